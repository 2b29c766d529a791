/*
 * Stops at the training classes, from the list through study, tests and classwork to homework and
 * notices. Most pages take the same class, though some name its id classId and others id. The
 * homework page is visited once to view a hand-in and once to add one.
 */
import { classId, handInId, taskId } from '../../demo/classes'
import { noticeId } from '../../demo/notices'
import { stop, type App } from '../harness'

const id = classId('safety')
/**
 * Counts from zero, so the tab shown on arrival needs no step and tab(1) is the second.
 */
const tab = (index: number) => (app: App) => app.front.getByRole('tab').nth(index).tap()
/**
 * An index of -1 means the last card. The browser's own scrollIntoView moves the card to the top
 * even when it is already visible, unlike Playwright's scrollIntoViewIfNeeded.
 */
const card = (index: number) => (app: App) =>
  app.front
    .locator('.kv-card')
    .nth(index)
    .evaluate((element) => element.scrollIntoView())

export default [
  stop('/pages/trainingClass/index/index', {
    query: { tab: true },
    steps: { signUp: card(3), more: card(-1), filter: (app) => app.front.locator('.filter-button').tap() },
  }),
  stop('/pages/trainingClass/history/history'),
  stop('/pages/trainingClass/study/study', {
    query: { classId: id },
    steps: { stages: card(-1), closed: (app) => app.front.locator('.kv-button--locked').tap() },
  }),
  stop('/pages/trainingClass/study/study', {
    name: 'study-notice',
    query: { classId: id },
    account: 'learner2',
  }),
  stop('/pages/trainingClass/introduction/introduction', {
    query: { id },
    steps: { statistics: tab(1), group: (app) => app.front.locator('.fold-head').tap() },
  }),
  stop('/pages/trainingClass/project/project', {
    query: { classId: classId('pumps') },
    steps: { more: card(2) },
  }),
  stop('/pages/trainingClass/questionbank/questionbank', { query: { id } }),
  stop('/pages/trainingClass/download/download', { query: { id } }),
  stop('/pages/trainingClass/exam/exam', {
    query: { id },
    steps: { refused: card(-1), completed: tab(1), pastdue: tab(2) },
  }),
  stop('/pages/trainingClass/classwork/classwork', {
    query: { id },
    steps: { completed: tab(1), pastdue: tab(2) },
  }),
  stop('/pages/trainingClass/homework/homework', {
    name: 'homework-view',
    query: {
      classId: id,
      type: 'view',
      taskId: taskId('extinguishers'),
      studentTaskId: handInId('extinguishers'),
    },
  }),
  stop('/pages/trainingClass/homework/homework', {
    query: { classId: id, type: 'add', taskId: taskId('hazards') },
  }),
  stop('/pages/trainingClass/notice/notice', { query: { classId: id } }),
  stop('/pages/trainingClass/noticeDetail/noticeDetail', { query: { noticeId: noticeId('class-final') } }),
  stop('/pages/trainingClass/limited/limited', { allow: ['empty'] }),
]
