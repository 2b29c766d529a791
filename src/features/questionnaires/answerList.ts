import type { SurveyAnswer, SurveyQuestion } from '@/api/questionnaires'

/** What the learner has entered for one question. */
export interface Draft {
  /** Option ids, in the order of choosing. */
  chosen: string[]
  /** The text under each option. It stays while the option is not chosen. */
  notes: Record<string, string>
  text: string
  score?: number
}

export const emptyDraft = (): Draft => ({ chosen: [], notes: {}, text: '' })

export function choose({ BaseTx }: SurveyQuestion, chosen: string[], id: string) {
  if (BaseTx === 'Radio') return [id]
  return chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]
}

/** Nothing while the draft does not answer the question. */
function answerOf(question: SurveyQuestion, { chosen, notes, text, score }: Draft): SurveyAnswer | undefined {
  const { SurveyId, Score, SubjectId } = question
  const AnswerOption = chosen.map((id) => ({ AnswerId: id, AnswerContent: notes[id] ?? '' }))
  const answer = { AnswerOption, SurveyId, PScore: Score, SubjectId }
  switch (question.BaseTx) {
    case 'Question':
      return text ? { ...answer, Content: text } : undefined
    case 'Score':
      return score === undefined ? undefined : { ...answer, PScore: score, Content: '' }
    default:
      return chosen.length ? { ...answer, Content: question.text } : undefined
  }
}

/** The list in the order of first answering: a changed answer keeps its place, and an emptied one leaves. */
export function withAnswer(answers: SurveyAnswer[], question: SurveyQuestion, draft: Draft) {
  const answer = answerOf(question, draft)
  const place = answers.findIndex(({ SubjectId }) => SubjectId === question.SubjectId)
  if (!answer) return answers.filter((_, index) => index !== place)
  return place < 0 ? [...answers, answer] : answers.map((held, index) => (index === place ? answer : held))
}
