/*
 * Exports the stops for position qualification: the main page with its tabs and audit states,
 * course history, certificates and the promise page. The main page is revisited with different
 * positions chosen through the picker, because the audit labels shown depend on that choice. Steps
 * follow on from each other, so some go back before they continue.
 */
import { courseId } from '../../demo/courses'
import { heldCertificate } from '../../demo/qualification'
import { stop, type App } from '../harness'

const POSITION = '/pages/positionQualification/index/index'

const tab = (index: number) => (app: App) => app.front.getByRole('tab').nth(index).tap()
const label = (index: number) => (app: App) => app.front.locator('.audit-state button').nth(index).tap()
const lastButton = (app: App) => app.dialog.getByRole('button').last().tap()

/**
 * Picks a position by its visible name and confirms it with the dialog's last button. Waiting
 * until the dialog is hidden keeps the next step from tapping while it still covers the page.
 */
const job = (name: string) => async (app: App) => {
  await app.front.locator('.kv-select').tap()
  await app.dialog.getByText(name).tap()
  await lastButton(app)
  await app.dialog.waitFor({ state: 'hidden' })
}

export default [
  stop(POSITION, {
    steps: {
      questions: tab(1),
      async practice(app) {
        await app.front.locator('.progress button').first().tap()
      },
      // The practice step before this one left the main page, so it returns there before choosing
      // tab 2.
      async certificates(app) {
        await app.back()
        await tab(2)(app)
      },
      exams: tab(3),
      requirement: (app) => app.front.locator('.kv-tooltip').last().tap(),
    },
  }),
  stop(POSITION, { name: 'in-audit', steps: { state: job('内操'), auditors: label(0) } }),
  stop(POSITION, {
    name: 'approved',
    steps: {
      state: job('巡检'),
      history: label(0),
      // Closes the history opened by the previous step, then opens the second audit label.
      async licence(app) {
        await app.back()
        await label(1)(app)
      },
    },
  }),
  stop(POSITION, { name: 'none', account: 'limited' }),
  stop('/pages/positionQualification/history/history', {
    query: { CourseId: courseId('extinguisher') },
    steps: { earlier: (app) => app.front.locator('.fold-head').last().tap() },
  }),
  stop('/pages/positionQualification/certificate/certificate', { query: { info: heldCertificate(1) } }),
  stop('/pages/positionQualification/certificateRecord/certificateRecord', {
    query: { CertId: heldCertificate(2).CertId! },
  }),
  stop('/pages/positionQualification/promise/promise', {
    steps: { single: (app) => app.front.locator('button.course').first().tap() },
  }),
]
