/*
 * Stops at the pages for answering questions: practice, judging, result, viewing, wrong answers
 * and feedback. The steps of a stop build on each other, since a sheet opened by one is still open
 * for the next; changing their order breaks them.
 */
import { idOf } from '../../demo/frame'
import { nodeIdOf, OPEN_PRACTICE_ID, PAST_PRACTICE_ID, TEMPLATE_ID } from '../../demo/island'
import { islandStudentQuestionApi } from '../../src/api/island'
import { stop, type App } from '../harness'

/**
 * A fixed wait in real time that looks at nothing on the page, so a longer animation needs a
 * larger number.
 */
const CUP_ANIMATION_MS = 2000

const island = { moduleId: 'IslandResourceQuestion', projectId: TEMPLATE_ID }
const storage = { 'kv-exam-guide-show': { value: true } }

/**
 * The other questions are in the page too, but inert.
 */
const onScreen = (app: App) => app.front.locator('article:not([inert])')
const openSheet = (app: App) => app.front.locator('.answer-bar .kv-tool-button').last().tap()
/**
 * Needs the sheet to be open already. The index counts from zero, so pick(10) taps the eleventh
 * bubble.
 */
const pick = (index: number) => (app: App) => app.dialog.locator('.bubble').nth(index).tap()
/**
 * For steps that begin with the sheet closed: it opens the sheet, then picks.
 */
const jumpTo = (index: number) => (app: App) => openSheet(app).then(() => pick(index)(app))

export default [
  stop('/pages/answer/practice/practice', {
    query: { ...island, workId: OPEN_PRACTICE_ID },
    storage,
    steps: {
      async multiple(app) {
        await jumpTo(10)(app)
        await onScreen(app).getByRole('checkbox').first().tap()
        await app.front.locator('.answer-bar .kv-tool-button').first().tap()
      },
      async blanks(app) {
        await jumpTo(13)(app)
        await onScreen(app).getByRole('textbox').first().fill('通风')
      },
      essay: jumpTo(14),
      sheet: openSheet,
      // Uses pick and not jumpTo, because the step before has left the sheet open.
      async settings(app) {
        await pick(15)(app)
        await app.front.locator('.opener').tap()
      },
    },
  }),
  stop('/pages/answer/judge/judge', {
    query: { ...island, workId: PAST_PRACTICE_ID, time: 75 },
    steps: { cup: (app) => app.page.waitForTimeout(CUP_ANIMATION_MS) },
  }),
  stop('/pages/answer/judge/judge', {
    name: 'judge-waiting',
    // Fixes the judging state before the page opens, so that it stays on its waiting view.
    query(demo) {
      demo.answer(islandStudentQuestionApi.GetJudgeState, { State: 'Doing' })
      return { ...island, workId: PAST_PRACTICE_ID }
    },
  }),
  stop('/pages/answer/result/result', {
    query: { ...island, workId: PAST_PRACTICE_ID },
    steps: { sheet: openSheet, multiple: pick(11), blanks: jumpTo(13), essay: jumpTo(14) },
  }),
  stop('/pages/answer/view/view', {
    query: { ...island, project2Id: nodeIdOf('electrical'), show: true },
    storage,
    steps: {
      pictures: jumpTo(5),
      // Needs the question with pictures that the step before jumped to.
      viewer: (app) => onScreen(app).locator('.kv-image-show').first().tap(),
    },
  }),
  stop('/pages/answer/view/view', { name: 'guide', query: { ...island, project2Id: nodeIdOf('fire') } }),
  stop('/pages/answer/wrong/wrong', { query: { ...island, project2Id: nodeIdOf('operations') }, storage }),
  stop('/pages/answer/feedback/feedback', {
    query: { ModuleId: 360302, ProjectId: TEMPLATE_ID, AttributeId: idOf('question') },
  }),
  stop('/pages/answer/image/image', {
    storage: { 'answerSettting-currentImage': 'static/practice/credit.png' },
  }),
]
