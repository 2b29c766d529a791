import type { OwnSurveyAnswer, SurveyQuestion } from '@/api/questionnaires'

const KINDS = ['Radio', 'Checkbox', 'Question', 'Score']

/** A kind that the app cannot show is left out, so that it does not bar the submission. */
export const numbered = (questions?: SurveyQuestion[] | null) =>
  (questions ?? [])
    .map((question, index) => ({ question, number: index + 1 }))
    .filter(({ question }) => KINDS.includes(question.BaseTx))

export const ratingsOf = ({ ScoreOption }: SurveyQuestion) =>
  (ScoreOption ?? []).filter(({ Score }) => Score != null).sort((a, b) => a.Score - b.Score)

/** One without options or ratings could never be answered, and would bar the submission. */
export function canBeAnswered(question: SurveyQuestion) {
  if (question.BaseTx === 'Question') return true
  return (question.BaseTx === 'Score' ? ratingsOf(question) : (question.Subject_Options ?? [])).length > 0
}

export function ownAnswersTo({ SubjectId, Subject_Options }: SurveyQuestion, all?: OwnSurveyAnswer[] | null) {
  const ids = [SubjectId, ...(Subject_Options ?? []).map(({ OptionId }) => OptionId)]
  return (all ?? []).filter(({ OptionId }) => ids.includes(OptionId))
}

/** In per cent: two decimals, but none for nobody and everybody. */
export function voteShare(votes: number, people: number) {
  if (!votes || !people) return '0'
  return votes === people ? '100' : ((100 * votes) / people).toFixed(2)
}
