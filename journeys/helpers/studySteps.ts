/*
 * Opens a course in the player and moves its time on, with locators and the credited seconds to
 * check the result by. Call study first: it returns once a saved log reports StudyStatus 1, so
 * studyFor starts from a running video.
 */
import { courseId, creditedSeconds, type CourseKey } from '../../demo/courses'
import { SECOND } from '../../demo/frame'
import { account } from '../../demo/stores'
import { coursewareStudyApi } from '../../src/api/courses'
import { expect, type App, type Demo } from '../harness'

export const STUDY = '/pages/courseLearning/study/study'

export const credited = (key: CourseKey) => creditedSeconds(account('learner'), { projId: courseId(key) })
export const video = (app: App) => app.front.locator('video')
export const chapter = (app: App, index: number) => app.front.locator('.chapter').nth(index)
export const playing = (demo: Demo) =>
  expect.poll(() => demo.lastData(coursewareStudyApi.SaveStudyLog)).toMatchObject({ StudyStatus: 1 })

export async function study(app: App, demo: Demo, key: CourseKey) {
  await app.open(STUDY, { course: courseId(key) })
  await playing(demo)
}

/** Lets the network keep up with the false clock: the player waits for a save that takes more than ten seconds. */
export async function studyFor(app: App, seconds: number) {
  // Goes in parts of at most nine seconds, settling before each: 20 becomes 9, 9 and 2.
  for (let left = seconds; left > 0; left -= 9) {
    await app.settle()
    await app.pass(Math.min(left, 9) * SECOND)
  }
}
