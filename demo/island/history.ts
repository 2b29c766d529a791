/*
 * Lists a user's finished theory tests and simulations as one history and breaks a single result
 * down on request. Both kinds are mapped to the same result shape, so that one call to listOf can
 * filter and page them together. Theory results are read from the works store and simulation
 * results from the simulations table.
 */
import {
  islandTestHistoryApi as historyApi,
  simulationExamApi,
  TestDataType,
  type IslandTestResult,
} from '../../src/api/island'
import { dateText, listOf, refuse, SECOND, serve, timeOf } from '../frame'
import { works, type Person } from '../stores'
import { matrixAt, matrixOf, pointsUnder } from './model'
import { isTest } from './practice'
import { MODULE } from './progress'
import { simulations } from './simulations'

/**
 * Practice and tests share one module, so isTest is what keeps practice out of this list.
 */
const theoryTests = (user: Person, ProjectId: string): IslandTestResult[] =>
  works
    .submittedBy(user, { module: MODULE, projectId: ProjectId })
    .filter(isTest)
    .map((work) => ({
      ResultId: work.id,
      ResultType: 'TheoryTest',
      ProjectId,
      BeginTime: dateText(work.startedAt),
      EndTime: dateText(work.submittedAt),
      TotalCount: work.verdicts.length,
      CorrectCount: work.tally.Right,
      FinalScore: work.score(),
    }))

/**
 * The end is not stored but derived: a start at 14:00 with 3000 seconds gives 14:50.
 */
const simulationTests = (user: Person, ProjectId: string): IslandTestResult[] =>
  simulations
    .filter(({ userId, templateId }) => userId === user.UserId && templateId === ProjectId)
    .map(({ id, startTime, seconds, items, score }) => ({
      ResultId: id,
      ResultType: 'SimTest',
      ProjectId,
      BeginTime: startTime,
      EndTime: dateText(timeOf(startTime) + seconds * SECOND),
      TotalCount: items.length,
      FinalScore: score,
    }))

serve(historyApi.GetList, ({ user, data: { PositionId, DataType, TimeScope }, page }) => {
  const { TemplateId } = matrixAt(PositionId)
  // Each type excludes the other; a DataType that is neither of the two yields both lists.
  const tests = [
    ...(DataType === TestDataType.Simulation ? [] : theoryTests(user, TemplateId)),
    ...(DataType === TestDataType.Theory ? [] : simulationTests(user, TemplateId)),
  ]
  // Without a TimeScope both bounds are infinite and every test passes. Both ends of a given scope
  // are inclusive.
  const [from = -Infinity, to = Infinity] = TimeScope?.map(timeOf) ?? []
  return listOf(tests, page, { BeginTime: (time) => timeOf(time) >= from && timeOf(time) <= to })
})

serve(historyApi.GetTheoryTestAnalyse, ({ user, data, page }) => {
  const { spec, verdicts } = works.ownedBy(user, data.Id)
  const points = pointsUnder(matrixOf(spec.projectId).chapters).map(({ id, name, links }) => {
    // Questions are matched by object identity, so verdicts must refer to the pool's own question
    // objects. The links are certain to exist because pointsUnder returns only cells that have
    // them.
    const asked = verdicts.filter(({ question }) => links!.questions.includes(question))
    const CorrectCount = asked.filter(({ AnswerState }) => AnswerState === 'Right').length
    return { Id: id, Name: name, CorrectCount, TotalCount: asked.length }
  })
  // Points the test did not touch are left out.
  return listOf(points, page, { TotalCount: (count) => count > 0 })
})

serve(simulationExamApi.GetExamResult, ({ user, data }) => {
  const { userId, items } = simulations.get(data.ResultId)
  // The table is read by result id alone, so ownership has to be checked here.
  return userId === user.UserId ? { ResultDetails: items } : refuse('无权查看他人的成绩', 'Forbidden')
})
