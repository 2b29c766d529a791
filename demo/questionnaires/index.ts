/*
 * Answers the survey requests, from the count and the list through opening and submitting to the
 * results. Surveys are only read here, while submitting adds to the responses. A survey's state is
 * not stored but derived from the user's response and the end time, so a submission completes it
 * at once. Statistics are counted afresh from the responses whenever they are asked for.
 */
import { ResultAccess, surveyApi, SurveyState, type SurveyQuestion } from '../../src/api/questionnaires'
import { containing, dateText, isPast, listOf, newId, refuse, serve } from '../frame'
import { grantPoints, type Person } from '../stores'
import { detailsOf, responseId, responses } from './responses'
import { surveyId, surveys, type StoredSurvey } from './surveys'

export { responseId, surveyId }

const responsesTo = (id: string) => responses.filter(({ SurveyId }) => SurveyId === id)
/**
 * Looks up the id derived from survey and user, which is the id that a user's first response gets.
 */
const responseOf = (user: Person, id: string) => responses.byId(responseId(id, user))

/**
 * The response is checked first, so an answered survey stays completed after its end. The start is
 * not looked at here; openSurvey checks it.
 */
function stateOf(user: Person, { SurveyId, EndTime }: StoredSurvey) {
  if (responseOf(user, SurveyId)) return SurveyState.Completed
  return isPast(EndTime) ? SurveyState.PastDue : SurveyState.Underway
}

const surveysIn = (user: Person, state: SurveyState) =>
  surveys.filter((survey) => stateOf(user, survey) === state)

/**
 * Gives the survey only between its start and its end. Reading the questions and submitting both
 * pass through here, so a survey that ends while it is being filled in refuses the answers.
 */
function openSurvey(id: string) {
  const survey = surveys.get(id)
  if (!isPast(survey.BeginTime)) refuse('问卷尚未开始')
  return isPast(survey.EndTime) ? refuse('问卷已结束') : survey
}

/**
 * Without a score, each detail filed under the option counts; with one, only the ratings of that
 * value. The option's id is enough to find them, as it is derived from its question.
 */
function votesFor(survey: string, option: string, score?: number) {
  return responsesTo(survey).flatMap(({ UserId, details }) =>
    details
      .filter(({ OptionId, Score }) => OptionId === option && (score === undefined || Score === score))
      .map((detail) => ({ UserId, ...detail })),
  )
}

/**
 * When counting is off, the counts are undefined and not 0, so a hidden figure can't pass for an
 * option without votes.
 */
function withStatistics(question: SurveyQuestion, counted: boolean): SurveyQuestion {
  const options = question.Subject_Options!
  const count = (option: string, score?: number) =>
    counted ? votesFor(question.SurveyId, option, score).length : undefined
  // Ratings are filed under the question's first option. Details without a score drop out, and
  // with no ratings the sum is divided by 1, giving 0 instead of NaN. Ratings of 5, 4 and 4
  // average 13 / 3, shown as 4.33.
  const ratings = votesFor(question.SurveyId, options[0]!.OptionId).flatMap(({ Score }) => Score ?? [])
  return {
    ...question,
    Subject_Options: options.map((option) => ({ ...option, Count: count(option.OptionId) })),
    ScoreOption: question.ScoreOption?.map(({ Score }) => ({
      Score,
      Count: count(options[0]!.OptionId, Score),
    })),
    SoreAverage: Number((ratings.reduce((sum, score) => sum + score, 0) / (ratings.length || 1)).toFixed(2)),
  }
}

// A user without this module gets 0, whatever surveys are open.
serve(surveyApi.StudentGetSurveyCount, ({ user }) =>
  user.modules.includes(210101) ? surveysIn(user, SurveyState.Underway).length : 0,
)

serve(surveyApi.StudentGetSurveyList, ({ user, data, page }) => {
  const found = surveysIn(user, data.AnswerState).map(({ SurveyId, Name, BeginTime, EndTime }) => {
    const CompleteTime = responseOf(user, SurveyId)?.time
    const ResutlNum = responsesTo(SurveyId).length
    return { SurveyId, Name, BeginTime, EndTime, CompleteTime, FillTime: CompleteTime, ResutlNum }
  })
  return listOf(found, page, { Name: containing(data.SearchText) })
})

serve(surveyApi.StudentGetSurveyQuestion, ({ data }) => {
  const { Name, questions } = openSurvey(data.SurveyId)
  return { SurveyTitle: Name, SubjectResponses: questions }
})

serve(surveyApi.StudentSubimitAnswer, ({ user, data: { AnswersList } }) => {
  // The survey is taken from the first answer, so an empty list is refused at once.
  const { SurveyId, Name, questions } = openSurvey(AnswersList[0]?.SurveyId ?? refuse('问卷未完成'))
  // Goes by the survey's questions and not by the answers sent: a question without an answer is
  // refused before anything is stored, and answers to other questions are ignored.
  const details = questions.flatMap((question) =>
    detailsOf(
      question,
      AnswersList.find(({ SubjectId }) => SubjectId === question.SubjectId) ?? refuse('问卷未完成'),
    ),
  )
  // A second submission is a second response.
  const Id = responseOf(user, SurveyId) ? newId() : responseId(SurveyId, user)
  // Later responses have new ids, so responseOf goes on finding the first one.
  responses.add({ Id, SurveyId, UserId: user.UserId, time: dateText(), details })
  grantPoints(user, { task: 'EvaluationSurvey', points: 2, title: Name, recordId: Id })
  return { Id }
})

serve(surveyApi.StudentGetResultId, ({ user, data }) => ({
  Id: responseOf(user, data.Id)?.Id ?? refuse('尚未填写该问卷', 'NotFound'),
}))

serve(surveyApi.StudentGetSurveyResult, ({ user, data }) => {
  const { SurveyId, UserId, details } = responses.get(data.Id)
  // Results are reached through a response's id, so the response must be the user's own.
  if (UserId !== user.UserId) refuse('无权查看', 'Forbidden')
  const { Name, AllowSeeResult, questions } = surveys.get(SurveyId)
  return {
    SurveyTitle: Name,
    AllowSeeResult,
    UserCount: responsesTo(SurveyId).length,
    SubjectResponses: questions.map((question) => withStatistics(question, AllowSeeResult > 0)),
    ResultDetailResponses: details,
  }
})

serve(surveyApi.GetSubjectDetails, ({ data }) => {
  // The id asked for may be that of a question or of one of its options; either leads to the
  // survey.
  const survey = surveys.find(({ questions }) =>
    questions.some(({ SubjectId, Subject_Options }) =>
      [SubjectId, ...Subject_Options!.map(({ OptionId }) => OptionId)].includes(data.OptionId),
    ),
  )
  // An id that matches no survey leaves this undefined and is refused in the same way.
  if (survey?.AllowSeeResult !== ResultAccess.Answerers) return refuse('无权查看', 'Forbidden')
  return { List: votesFor(survey.SurveyId, data.OptionId, data.Score) }
})
