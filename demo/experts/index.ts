/*
 * Answers the question-and-answer endpoints between users and experts. Reads go through showExpert
 * and showQuestion, which join a stored record with the people in it and shape it for the user who
 * asks. Changes to an existing question first pass questionFor, which checks the user's part in
 * it. Editing, deleting and answering then pass unanswered, so an answered question stays as it is
 * until its answer is deleted.
 */
import { expertApi } from '../../src/api/experts'
import { containing, dateText, listOf, newId, refuse, serve } from '../frame'
import { findCategory, grantPoints, inCategories, people, showPerson, type Person } from '../stores'
import { experts, questions, type Expert, type Question } from './desk'

export { expertId, expertQuestionId } from './desk'

const isAsker = (user: Person, question: Question) => question.askerId === user.UserId
const isAsked = (user: Person, question: Question) => experts.get(question.ExpertId).userId === user.UserId

/**
 * One matching right is enough: deletion names both isAsker and isAsked, so either side may do it.
 * With no rights given, everybody is refused.
 */
function questionFor(user: Person, id: string, ...rights: (typeof isAsker)[]) {
  const question = questions.get(id)
  return rights.some((has) => has(user, question)) ? question : refuse('没有权限', 'Forbidden')
}

/**
 * Hands back the same object it was given, so callers can wrap questionFor in it and change the
 * question through the result.
 */
const unanswered = (question: Question) => (question.answer ? refuse('该问题已被答复') : question)

function showExpert(user: Person, { userId, categories, ...expert }: Expert) {
  const { Realname, Portrait } = people.get(userId)
  const asked = questions.filter(({ ExpertId }) => ExpertId === expert.ExpertId)
  // An unanswered question contributes an empty array, which flatMap drops. The date texts sort as
  // times do, so the last one is the latest answer, or undefined when there is none.
  const answerTimes = asked.flatMap(({ answer }) => answer?.AnswTime ?? []).sort()
  // AskCount counts people and AnswerCount counts answers: three answered questions from two
  // askers give 2 and 3.
  return {
    ...expert,
    Realname,
    Photo: Portrait,
    AskCount: new Set(asked.map(({ askerId }) => askerId)).size,
    AnswerCount: answerTimes.length,
    AnswerTime: answerTimes.at(-1),
    Expert: userId === user.UserId,
  }
}

function showQuestion(user: Person, question: Question) {
  const { QuestionId, ExpertId, QuesTime, UpdateTime, answer, categories } = question
  // Anonymity holds against the expert too; only the asker still sees their own name. A hidden
  // asker stays undefined, so the name falls back to the placeholder and photo and company are
  // left out.
  const hidden = question.Anonymous && !isAsker(user, question)
  const asker = hidden ? undefined : showPerson(people.get(question.askerId))
  const expert = people.get(experts.get(ExpertId).userId)
  // Spreading `answer` brings in `Answer`, the field that the solved and unsolved lists filter by.
  // Spreading undefined adds nothing, so an open question has no such field.
  return {
    QuestionId,
    ExpertId,
    Question: question.Content,
    QuestionType: findCategory(categories[0] ?? '')?.Name,
    QuesName: asker?.Realname ?? '匿名用户',
    QuesImg: asker?.Portrait,
    QuesCompany: asker?.CompanyName,
    QuesTime,
    UpdateTime,
    Questioner: isAsker(user, question),
    Expert: isAsked(user, question),
    AnswName: expert.Realname,
    AnswImg: expert.Portrait,
    ...answer,
    AnswerTime: answer?.AnswTime,
  }
}

/**
 * Lists filter this shown form and not the stored one, because Questioner and the flat Answer
 * exist only here.
 */
const shownTo = (user: Person) => questions.all().map((question) => showQuestion(user, question))
const isBlank = (answer?: string) => !answer

serve(expertApi.GetStudentExpertList, ({ user, data, page }) =>
  listOf(
    experts
      .filter(({ categories }) => inCategories(categories, data.ExpertType))
      .map((expert) => showExpert(user, expert)),
    page,
  ),
)

serve(expertApi.GetStudentExpertInfo, ({ user, data }) => showExpert(user, experts.get(data.ExpertId)))

serve(expertApi.GetSolvedQuestionList, ({ user, data, page }) =>
  listOf(shownTo(user), page, { ExpertId: data.ExpertId, Answer: Boolean }),
)

serve(expertApi.GetUnSolvedQuestionList, ({ user, data, page }) =>
  listOf(shownTo(user), page, { ExpertId: data.ExpertId, Answer: isBlank }),
)

// Index picks the test on Answer: 1 keeps answered questions, 2 unanswered ones, and 0 passes null
// in place of a test.
serve(expertApi.GetQuestionHistorytList, ({ user, data, page }) =>
  listOf(shownTo(user), page, {
    Questioner: true,
    Question: containing(data.SearchText),
    Answer: [null, Boolean, isBlank][Number(data.Index)],
  }),
)

serve(expertApi.GetQuestionInfo, ({ data }) => {
  const { Content, Anonymous } = questions.get(data.QuestionId)
  return { Content, Anonymous }
})

serve(expertApi.AddQuestion, ({ user, data: { ExpertId, Content, Anonymous } }) => {
  if (experts.get(ExpertId).userId === user.UserId) refuse('专家不能向自己提问')
  const times = { QuesTime: dateText(), UpdateTime: dateText() }
  const question = { QuestionId: newId(), ExpertId, askerId: user.UserId, Content, Anonymous, categories: [] }
  return questions.add({ ...question, ...times }).QuestionId
})

serve(expertApi.UpdateQuestion, ({ user, data: { QuestionId, Content, Anonymous } }) => {
  Object.assign(unanswered(questionFor(user, QuestionId, isAsker)), {
    Content,
    Anonymous,
    UpdateTime: dateText(),
  })
})

serve(expertApi.DelQuestion, ({ user, data }) => {
  const question = unanswered(questionFor(user, data.QuestionId, isAsker, isAsked))
  questions.remove((other) => other === question)
})

serve(expertApi.AddAnswer, ({ user, data }) => {
  const question = unanswered(questionFor(user, data.QuestionId, isAsked))
  // Set only after both checks, so a refused call neither replaces an answer nor grants points.
  question.answer = { AnswerId: newId(), Answer: data.Content, AnswTime: dateText() }
  grantPoints(user, {
    task: 'CommunicationExpertCenterAnswerd',
    points: 3,
    title: question.Content,
    recordId: question.QuestionId,
  })
})

// Does without unanswered, since an answer is what it removes. Afterwards the question passes that
// check again: its asker can edit it and the expert can answer anew.
serve(expertApi.DelAnswer, ({ user, data }) => {
  delete questionFor(user, data.QuestionId, isAsked).answer
})
