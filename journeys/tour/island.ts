/*
 * Exports the stops for the island pages: the map in several styles, studying, courses,
 * collection, ranking, history, analysis, wrong questions and the report. One template fixes the
 * equipment and position at import time, and most queries are built from those ids, so the pages
 * describe the same matrix. Other stops change settings, add course records or replace an API
 * answer inside their query. The tap, afterBack and reveal helpers return step functions, which
 * lets steps be declared without inline code.
 */
import { courseId } from '../../demo/courses'
import {
  courseRecords,
  matrices,
  matrixOf,
  nodeIdOf,
  PAST_SIMULATION_ID,
  PAST_TEST_ID,
  setIslandSetting,
  TEMPLATE_ID as templateId,
} from '../../demo/island'
import { account } from '../../demo/stores'
import { islandStatisticsReportApi, MatrixCourseStudyState } from '../../src/api/island'
import { expect, stop, type App } from '../harness'

const { EquipmentId: equipmentId, PositionId: positionId } = matrixOf(templateId)
const matrix = { equipmentId, positionId, templateId }
/**
 * Picks the first matrix whose equipment name has 13 characters or more. The demo data must hold
 * one, otherwise reading its id below fails on import.
 */
const longNamed = matrices.find(({ EquipmentName }) => EquipmentName.length > 12)!
/**
 * Marks the brief as seen for this one position. The first study stop passes it as storage, while
 * the brief and long-name stops leave it out.
 */
const briefSeen = { 'kv-island-student-overview-noOpen': { [positionId]: { value: true } } }

/**
 * The index is zero-based and defaults to the first match, so tap('[role=tab]', 2) taps the third
 * tab.
 */
const tap =
  (selector: string, index = 0) =>
  (app: App) =>
    app.front.locator(selector).nth(index).tap()
/**
 * Leaves the page or overlay opened by the step before, then runs the given step. Without the
 * return, its selector would be looked up in the wrong place.
 */
const afterBack = (step: (app: App) => Promise<void>) => (app: App) => app.back().then(() => step(app))
const reveal = (selector: string) => (app: App) => app.front.locator(selector).last().scrollIntoViewIfNeeded()

/**
 * Opens the first chapter and then its first sub-node; the second tap depends on the first having
 * unfolded the tree. Once a knowledge point is visible, the chapter card is scrolled to the top so
 * that the opened branch is in view.
 */
async function unfold(app: App) {
  await tap('.keyNode > .name')(app)
  await tap('.subNode > .name')(app)
  await expect(app.front.locator('.knowledgePoint').first()).toBeVisible()
  await app.front
    .locator('.keyNode')
    .first()
    .evaluate((card) => card.scrollIntoView())
}

/**
 * Builds a map stop that differs from its siblings by IndexType. The setting is written when the
 * query runs, not when the list is built, so the 0 of sea and the 1 of night do not overwrite each
 * other on import.
 */
const mapStyle = (name: string, IndexType: number) =>
  stop('/pages/island/index/index', {
    name,
    async query() {
      setIslandSetting({ IndexType })
      return {}
    },
    steps: { category: tap('.map-filter-bar .box', 1) },
  })

export default [
  stop('/pages/island/index/index', { steps: { company: tap('.map-filter-bar .box') } }),
  mapStyle('sea', 0),
  mapStyle('night', 1),
  stop('/pages/island/index/index', {
    name: 'list',
    query: { tab: true },
    steps: { mastery: tap('.filter-button') },
  }),
  stop('/pages/island/study/study', {
    query: { id: equipmentId, positionId },
    storage: briefSeen,
    steps: {
      position: tap('.kv-select'),
      test: afterBack(tap('.tests .test')),
      practice: afterBack(tap('.node-actions .kv-button', 2)),
      tree: afterBack(unfold),
    },
  }),
  stop('/pages/island/study/study', { name: 'brief', query: { id: equipmentId } }),
  stop('/pages/island/study/study', {
    name: 'long-name',
    query: { id: longNamed.EquipmentId },
    steps: { content: tap('.island-brief .kv-button') },
  }),
  stop('/pages/island/explain/explain', {
    storage: {
      'kv-island-student-overview-position-explain':
        '一、严格执行工艺纪律、操作规程和交接班制度。\n二、按规定的路线和频次巡回检查。',
    },
  }),
  stop('/pages/island/course/course', {
    query: { templateId, nodeId: nodeIdOf('equipment') },
    steps: { filter: tap('.filter-button') },
  }),
  stop('/pages/island/course/course', {
    name: 'offline',
    query: { templateId, nodeId: nodeIdOf('electrical') },
    steps: {
      async search(app) {
        await tap('.kv-search')(app)
        await app.page.getByRole('searchbox').fill('安全')
        await app.page.keyboard.press('Enter')
      },
    },
  }),
  stop('/pages/island/course/course', {
    name: 'offline-passed',
    // Opens the same node as the offline stop, but first gives the learner a finished record for
    // the lockout course.
    async query() {
      courseRecords.add({
        userId: account('learner').UserId,
        courseId: courseId('lockout'),
        state: MatrixCourseStudyState.Finished,
      })
      return { templateId, nodeId: nodeIdOf('electrical') }
    },
  }),
  stop('/pages/island/collection/collection', {
    storage: { 'kv-collect-guide-show': { value: true } },
    query: { templateId },
    steps: { questions: tap('[role=tab]', 1) },
  }),
  stop('/pages/island/rank/rank', {
    query: matrix,
    steps: {
      tip: tap('.rank-list .kv-tooltip', 3),
      simulation: tap('[role=tab]', 1),
      course: tap('[role=tab]', 2),
      scrolled: reveal('.kv-rank-row'),
    },
  }),
  stop('/pages/island/history/history', {
    query: { positionId },
    steps: { dates: tap('.date-range-field') },
  }),
  stop('/pages/island/analyze/analyze', { query: { workId: PAST_TEST_ID, type: 'TheoryTest' } }),
  stop('/pages/island/analyze/analyze', {
    name: 'simulation',
    query: { workId: PAST_SIMULATION_ID, type: 'SimTest' },
  }),
  stop('/pages/island/wrong/wrong', { query: matrix, steps: { tree: unfold } }),
  stop('/pages/island/report/report', {
    query: { templateId, positionId },
    steps: { radars: reveal('.legend') },
  }),
  stop('/pages/island/report/report', {
    name: 'report-50',
    // Fetches the genuine report first, then registers an enlarged copy as the answer to the same
    // call. The demo must supply at least one cell, and one cell without a parent to hang the
    // additions on.
    async query(demo) {
      const { GetUserTheory } = islandStatisticsReportApi
      const report = await demo.call(GetUserTheory, { PositionId: positionId, UserId: null })
      const cells = report.Template!.Cells!
      const chapter = cells.find(({ ParentId }) => !ParentId)!.CellId
      // Copies the first cell 45 times under that chapter. Ids run from more 0 to more 44 and
      // CellIndex from 100 to 144, so the copies stay distinct from one another.
      const more = Array.from({ length: 45 }, (_, index) => ({
        ...cells[0]!,
        CellId: `more ${index}`,
        TextId: `more ${index}`,
        ParentId: chapter,
        CellIndex: 100 + index,
        TextContent: `离心泵单体试车与联锁确认${index}`,
      }))
      demo.answer(GetUserTheory, { ...report, Template: { Cells: [...cells, ...more] } })
      return { templateId, positionId }
    },
    steps: { radars: reveal('.legend') },
  }),
]
