/*
 * Holds the survey responses and fills them with made-up ones from colleagues and the learner.
 * Seeded and submitted answers both pass through detailsOf, so the statistics meet one shape.
 */
import type { OwnSurveyAnswer, SurveyAnswer, SurveyQuestion } from '../../src/api/questionnaires'
import { dateText, DAY, idOf, seededRandom, table, timeOf } from '../frame'
import { account, colleagues, type Person } from '../stores'
import { surveyId, surveys, type StoredSurvey } from './surveys'

/**
 * Details of all questions lie in one list; only the option's id leads back to the question.
 */
interface Response {
  Id: string
  SurveyId: string
  UserId: number
  time: string
  details: OwnSurveyAnswer[]
}

const SUGGESTIONS = [
  '希望多安排现场实操，结合本装置的事故案例来讲。',
  '倒班人员时间不固定，建议每个班次都安排一场。',
  '总体不错，希望意见提出后能及时得到反馈。',
  '建议请经验丰富的老师傅多讲讲异常工况的处理。',
]

/**
 * The same survey and user give the same id, so a response can be looked up without a search.
 */
export const responseId = (survey: string, user: Person) => idOf('survey response', survey, user.Username)

/** A free text or a rating is filed under the question's only option. */
export function detailsOf(question: SurveyQuestion, answer: SurveyAnswer): OwnSurveyAnswer[] {
  const OptionId = question.Subject_Options![0]!.OptionId
  if (question.BaseTx === 'Question') return [{ OptionId, AnswerHandwrite: answer.Content }]
  if (question.BaseTx === 'Score') return [{ OptionId, Score: answer.PScore }]
  return answer.AnswerOption.map((option) => ({
    OptionId: option.AnswerId,
    AnswerHandwrite: option.AnswerContent,
  }))
}

function pastResponse({ SurveyId, BeginTime, questions }: StoredSurvey, user: Person): Response {
  // Seeded by survey and user, so that the same person gives the same answers each time. Values
  // are drawn in sequence; another draw in between would change the later ones.
  const random = seededRandom(SurveyId, user.Username)
  const details = questions.flatMap((question) => {
    // A checkbox question gets two different options, other kinds one.
    const chosen = random.shuffle(question.Subject_Options!).slice(0, question.BaseTx === 'Checkbox' ? 2 : 1)
    return detailsOf(question, {
      SurveyId,
      SubjectId: question.SubjectId,
      AnswerOption: chosen.map((option) => ({
        AnswerId: option.OptionId,
        AnswerContent: option.AllowHandwrite ? '视班组实际情况而定' : '',
      })),
      PScore: random.int(3, 5),
      Content: random.pick(SUGGESTIONS),
    })
  })
  // Between 5 and 35 hundredths of a day after the start: a draw of 10 on a survey that starts at
  // 08:00 gives 10:24.
  const time = dateText(timeOf(BeginTime) + (random.int(5, 35) * DAY) / 100)
  return { Id: responseId(SurveyId, user), SurveyId, UserId: user.UserId, time, details }
}

/**
 * The coming survey is left out before the index is counted, so the others ask for 11, 14, 17 and
 * so on, as far as there are colleagues. The learner has no seeded response to "missed", which
 * therefore shows as past due.
 */
export const responses = table<Response>('Id', () => [
  ...surveys
    .filter(({ SurveyId }) => SurveyId !== surveyId('coming'))
    .flatMap((survey, index) =>
      colleagues()
        .slice(0, 11 + 3 * index)
        .map((colleague) => pastResponse(survey, colleague)),
    ),
  ...['online', 'gear', 'culture'].map((key) => pastResponse(surveys.get(surveyId(key)), account('learner'))),
])
