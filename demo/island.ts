/*
 * Serves the island's practice and wrong-book requests from the demo's in-memory stores.
 * StartAnswer draws questions for each strategy, files them as a work and returns its id; the
 * calls for the paper, submission, judging and result then find that work again by user and id.
 * Submitted works feed the answer history, which in turn decides what the next draw may contain
 * and what the wrong book lists.
 */
import {
  islandStudentQuestionApi as questionApi,
  islandWrongQuestionApi as wrongApi,
  type IslandAnswerStrategy,
} from '../src/api/island'
import { day, idOf, refuse, rows, serve } from './frame'
import {
  account,
  allQuestions,
  answerHistory,
  partsOf,
  pastWork,
  withSolution,
  Work,
  works,
  type Person,
  type Question,
  type Subject,
} from './stores'

const MODULE = 'IslandResourceQuestion'

export const TEMPLATE_ID = idOf('island', 'template')
export const OPEN_PRACTICE_ID = idOf('island', 'open practice')
export const PAST_PRACTICE_ID = idOf('island', 'past practice')

/** Each subject of the pool is a knowledge node. */
export const nodeIdOf = (subject: Subject) => idOf('island', 'node', subject)

/**
 * Ids are recomputed and compared, never reversed, so an unknown node id gives an empty list and
 * not a refusal.
 */
const questionsOf = (nodeId: string) => allQuestions.filter(({ subject }) => nodeIdOf(subject) === nodeId)

const practice = (projectId: string, questions: Question[], id?: string) => ({
  id,
  module: MODULE,
  projectId,
  title: '知识岛题目练习',
  questions,
  earns: { task: MODULE },
})

// Both works hold the same questions under fixed ids: one is still open, the other was submitted
// two days ago with four mistakes.
works.seed(() => {
  const questions = questionsOf(nodeIdOf('operations'))
  const user = account('learner')
  return [
    new Work(user, practice(TEMPLATE_ID, questions, OPEN_PRACTICE_ID)),
    pastWork(user, practice(TEMPLATE_ID, questions, PAST_PRACTICE_ID), { at: day(-2, '20:15'), wrong: 4 }),
  ]
})

function draw(user: Person, projectId: string, { Id, Type, Count }: IslandAnswerStrategy) {
  const history = answerHistory(user, { module: MODULE, projectId })
  function stateOf(question: Question) {
    // History is kept per part. Unanswered parts drop out, so one answered part is enough to count
    // the question as answered; parts that ended Right and Wrong make it AnswerWrong.
    const states = partsOf(question).flatMap(({ id }) => history.get(id)?.lastState ?? [])
    if (!states.length) return 'NotAnswer'
    return states.includes('Wrong') ? 'AnswerWrong' : 'AnswerCorrect'
  }
  // The state filter runs before the cut, so Count limits matching questions; with fewer matches
  // the draw is simply shorter.
  return questionsOf(Id)
    .filter((question) => Type === 'All' || stateOf(question) === Type)
    .slice(0, Count)
}

serve(questionApi.StartAnswer, ({ user, data }) => {
  const questions = data.Strategies.flatMap((strategy) => draw(user, data.TemplateId, strategy))
  if (!questions.length) refuse('没有符合条件的题目')
  return { WorkId: works.create(user, practice(data.TemplateId, questions)).id }
})
serve(questionApi.GetAnswerQuestions, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).paper(),
}))
serve(questionApi.SubmitPratice, ({ user, data }) => works.ownedBy(user, data.WorkId).submit(data.Answers))
serve(questionApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.WorkId).judgeResult())
serve(questionApi.GetStudyResult, ({ user, data }) => ({ List: works.ownedBy(user, data.WorkId).result() }))
serve(questionApi.GetReviewQuestions, ({ data }) => ({ List: questionsOf(data.NodeId).map(withSolution) }))

/** Mistakes that were struck from the wrong book. A new mistake brings the question back. */
const struck = rows<{ workId: string; questionId: string }>()

serve(wrongApi.GetQuestions, ({ user, data }) => {
  const history = answerHistory(user, { module: MODULE, projectId: data.TemplateId })
  function isInBook({ id }: Question) {
    const work = history.get(id)?.lastWrong?.work
    // The strike is tied to the work of the mistake. After striking a mistake made in work A, a
    // mistake in work B has no matching row, so the part shows again.
    return !!work && !struck.find(({ workId, questionId }) => workId === work.id && questionId === id)
  }
  return {
    List: questionsOf(data.CellId)
      .filter((question) => partsOf(question).some(isInBook))
      .map(withSolution),
  }
})

serve(wrongApi.RemoveWrongQuestion, ({ user, data }) => {
  const history = answerHistory(user, { module: MODULE, projectId: data.TemplateId })
  const work = history.get(data.QuestionRecordId)?.lastWrong?.work
  // An id without a recorded mistake adds no row.
  if (work) struck.add({ workId: work.id, questionId: data.QuestionRecordId })
})
