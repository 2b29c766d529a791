/*
 * Answers two families of collection calls for the calling user. Plain ids go straight to
 * `isCollected`, `collect` and `uncollect` in the stores, while questions are held here in
 * `collectedQuestions`. The check, add and delete handlers recognise a row through `entryOf`, and
 * the list joins the user's rows with the question data before `listOf` filters them.
 */
import { collectionApi, questionsCollectionApi, type QuestionCollectionKey } from '../src/api/collection'
import { bankId, banks } from './banks'
import { containing, dateText, day, listOf, rows, serve } from './frame'
import {
  account,
  CHOICE_TYPES,
  collect,
  findQuestion,
  isCollected,
  uncollect,
  withSolution,
  type Person,
} from './stores'

serve(collectionApi.IsCollection, ({ user, data }) => isCollected(user, data.Id))
serve(collectionApi.AddCollection, ({ user, data }) => collect(user, data.Id))
serve(collectionApi.DeleteCollection, ({ user, data }) => uncollect(user, data.Id))

/** A question is collected under the module and project in which it was met. */
export const collectedQuestions = rows<QuestionCollectionKey & { userId: number; time: string }>(() => {
  const ProjectId = bankId('safety')
  const { questions } = banks.get(ProjectId)
  const choices = questions.filter(({ Question }) => CHOICE_TYPES.includes(Question.BaseType))
  // Each later question is dated one day further back: index 0 gets yesterday, index 13 fourteen
  // days ago.
  return choices.slice(0, 14).map(({ id }, index) => ({
    userId: account('learner').UserId,
    ModuleId: 2,
    ProjectId,
    QuestionRecordId: id,
    time: day(-1 - index, '20:30'),
  }))
})

/**
 * All four parts must match, so a question met in two projects makes two separate entries.
 */
const entryOf =
  (user: Person, key: QuestionCollectionKey) => (entry: QuestionCollectionKey & { userId: number }) =>
    entry.userId === user.UserId &&
    entry.ModuleId === key.ModuleId &&
    entry.ProjectId === key.ProjectId &&
    entry.QuestionRecordId === key.QuestionRecordId

serve(questionsCollectionApi.IsCollection, ({ user, data }) => !!collectedQuestions.find(entryOf(user, data)))

serve(questionsCollectionApi.AddCollection, ({ user, data }) => {
  // Adding again leaves the existing row and its original time untouched.
  if (!collectedQuestions.find(entryOf(user, data)))
    collectedQuestions.add({ ...data, userId: user.UserId, time: dateText() })
})

serve(questionsCollectionApi.DeleteCollection, ({ user, data }) =>
  collectedQuestions.remove(entryOf(user, data)),
)

serve(questionsCollectionApi.GetList, ({ user, data: { Search }, page }) => {
  const entries = collectedQuestions
    .filter((entry) => entry.userId === user.UserId)
    .flatMap(({ ModuleId, ProjectId, QuestionRecordId, time }) => {
      const question = findQuestion(QuestionRecordId)
      // The empty array makes `flatMap` drop an entry whose question can't be found.
      if (!question) return []
      // Title is lifted to the top level because the filter below reads it there.
      const sortable = { CreateTime: time, Title: question.Question.Title }
      return { ...withSolution(question), ModuleId, ProjectId, CollectTime: time, ...sortable }
    })
  const { ModuleId, ProjectId, QuestionTitle } = Search
  return listOf(entries, page, { ModuleId, ProjectId, Title: containing(QuestionTitle) })
})
