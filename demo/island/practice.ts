/*
 * Runs practice, tests and the wrong book for any matrix, and seeds the works that give the demo
 * its past. Each request first resolves the template and node in the model, then asks standingIn
 * which questions fit the wanted state. StartAnswer turns them into a work, and the later calls
 * address that work by its id and owner. The wrong-book calls go through the same standing, so
 * counts, draws and mistakes agree.
 */
import {
  islandStudentQuestionApi as questionApi,
  islandWrongQuestionApi as wrongApi,
} from '../../src/api/island'
import { collectedQuestions } from '../collection'
import { day, idOf, refuse, seededRandom, serve } from '../frame'
import {
  account,
  pastWork,
  withSolution,
  Work,
  works,
  type Person,
  type Question,
  type Subject,
} from '../stores'
import { allQuestionsUnder, cellOf, matrixOf, nodeIdOf, questionsUnder, TEMPLATE_ID } from './model'
import { MODULE, standingIn, veterans } from './progress'

export const OPEN_PRACTICE_ID = idOf('island', 'open practice')
export const PAST_PRACTICE_ID = idOf('island', 'past practice')
export const PAST_TEST_ID = idOf('island', 'past test')

/**
 * The title is also the only mark that separates tests from practice, so the two texts must
 * differ.
 */
const TITLES = { TheoryQuestion: '知识岛题目练习', TheoryTest: '知识岛能力测验' }

export const isTest = (work: Work) => work.spec.title === TITLES.TheoryTest

/**
 * Leaves out earns, so that each caller decides whether the work carries it.
 */
const spec = (type: keyof typeof TITLES, projectId: string, questions: Question[], id?: string) => ({
  id,
  module: MODULE,
  projectId,
  title: TITLES[type],
  questions,
})
const earns = { task: MODULE }

works.seed(() => {
  const learner = account('learner')
  const matrix = matrixOf(TEMPLATE_ID)
  // cellOf refuses a subject that the matrix does not teach, so seeds may name only subjects of
  // the first matrix.
  const nodes = (...subjects: Subject[]) => subjects.map((subject) => cellOf(matrix, nodeIdOf(subject)))
  const practice = (questions: Question[], id?: string) => spec('TheoryQuestion', TEMPLATE_ID, questions, id)
  // The count applies to each of the three key nodes: test(3) holds at most 9 questions and
  // test(6) at most 18.
  const test = (count: number, id?: string) => {
    const questions = nodes('electrical', 'chemicals', 'equipment').flatMap((node) =>
      questionsUnder([node]).slice(0, count),
    )
    return spec('TheoryTest', TEMPLATE_ID, questions, id)
  }
  const veteranWork = (user: Person, index: number) => {
    // Seeded by user id, so each colleague gets the same numbers on every run. The length is drawn
    // before the mistakes; swapping the draws would change both.
    const random = seededRandom('island practice', user.UserId)
    const questions = questionsUnder(matrix.chapters).slice(0, random.int(30, 65))
    // Each veteran is placed one day further back: the first 8 days ago, the eleventh 18.
    return pastWork(user, practice(questions), { at: day(-8 - index, '19:00'), wrong: random.int(1, 7) })
  }
  // Includes the subjective questions, which questionsUnder would drop; the other seeded works are
  // objective only.
  const operations = allQuestionsUnder(nodes('operations'))
  return [
    new Work(learner, { ...practice(operations, OPEN_PRACTICE_ID), earns }),
    pastWork(
      learner,
      { ...practice(operations, PAST_PRACTICE_ID), earns },
      { at: day(-2, '20:15'), wrong: 4 },
    ),
    pastWork(learner, practice(questionsUnder(nodes('fire', 'equipment'))), { at: day(-12, '12:40') }),
    pastWork(learner, test(3), { at: day(-20, '16:05'), wrong: 3 }),
    pastWork(learner, test(6, PAST_TEST_ID), { at: day(-5, '10:30'), wrong: 4 }),
    ...veterans().map(veteranWork),
  ]
})

collectedQuestions.seed(() => {
  // Takes the questions at indexes 1, 14, 27 and so on, which spreads them over the matrix.
  const questions = questionsUnder(matrixOf(TEMPLATE_ID).chapters).filter((_, index) => index % 13 === 1)
  // This index counts the chosen questions only, so they were collected 2, 5, 8 and so on days
  // ago.
  return questions.map(({ id }, index) => ({
    userId: account('learner').UserId,
    ModuleId: 360302,
    ProjectId: TEMPLATE_ID,
    QuestionRecordId: id,
    time: day(-2 - 3 * index, '20:40'),
  }))
})

/**
 * Unknown templates and nodes are refused here. The cell is wrapped in a list because the methods
 * of a standing take lists.
 */
function nodeOf(user: Person, templateId: string, nodeId: string) {
  const matrix = matrixOf(templateId)
  return { standing: standingIn(user, matrix), cells: [cellOf(matrix, nodeId)] }
}

serve(questionApi.GetKnowledgeQuestionInfo, ({ user, data }) => {
  const { standing, cells } = nodeOf(user, data.TemplateId, data.NodeId)
  // Counted by the same function that StartAnswer draws with, so each count is the most a strategy
  // of that type can get from the node.
  const states = ['All', 'NotAnswer', 'AnswerWrong', 'AnswerCorrect'] as const
  return {
    SelectTypeCounts: Object.fromEntries(
      states.map((state) => [state, standing.questions(cells, state).length]),
    ),
  }
})

serve(questionApi.StartAnswer, ({ user, data: { TemplateId, TestType, Strategies } }) => {
  const questions = Strategies.flatMap(({ Id, Type, Count }) => {
    const { standing, cells } = nodeOf(user, TemplateId, Id)
    // The cut comes after the state filter: a Count of 10 with 4 matching questions gives 4.
    return standing.questions(cells, Type).slice(0, Count)
  })
  if (!questions.length) refuse('没有符合条件的题目')
  // TestType selects the title, and with it whether the submitted work appears among the theory
  // tests of the history.
  return { WorkId: works.create(user, { ...spec(TestType, TemplateId, questions), earns }).id }
})
serve(questionApi.GetAnswerQuestions, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).paper(),
}))
serve(questionApi.SubmitPratice, ({ user, data }) => works.ownedBy(user, data.WorkId).submit(data.Answers))
serve(questionApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.WorkId).judgeResult())
serve(questionApi.GetStudyResult, ({ user, data }) => ({ List: works.ownedBy(user, data.WorkId).result() }))
// Review also shows the subjective questions, which practice leaves out.
serve(questionApi.GetReviewQuestions, ({ data }) => ({
  List: allQuestionsUnder([cellOf(matrixOf(data.TemplateId), data.NodeId)]).map(withSolution),
}))

serve(wrongApi.GetQuestions, ({ user, data }) => {
  const { standing, cells } = nodeOf(user, data.TemplateId, data.CellId)
  return { List: standing.wrongBook(cells).map(withSolution) }
})
serve(wrongApi.RemoveWrongQuestion, ({ user, data }) =>
  standingIn(user, matrixOf(data.TemplateId)).strike(data.QuestionRecordId),
)
serve(wrongApi.ClearWrongQuestion, ({ user, data }) => {
  const matrix = matrixOf(data.Id)
  const standing = standingIn(user, matrix)
  // The list is complete before the loop starts, so striking entries does not disturb the
  // iteration.
  for (const { id } of standing.wrongBook(matrix.chapters)) standing.strike(id)
})
