/*
 * Drives study sessions from the page's query to the saved seconds, with the server calls and the
 * lesson lookup mocked and the clock faked. The session tests open one or more sessions in an
 * effect scope through `open`, move time on with `pass`, and then read what was started, saved,
 * stored or toasted. Stopping the scope stands for leaving the page. Storage, login, scope and
 * toast are reset around each test, since sessions within one test are meant to meet what earlier
 * ones left behind. The closing table checks `skipsAhead` alone.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import type { ClassStage } from '@/api/classes'
import type { StudyProject } from '@/api/courses'
import { systemStore } from '@/core'
import { appInForeground, clearStorage, emitEvent, overlays } from '@/platform'
import { realTimer } from '../engine/contracts'
import { chapter } from '../engine/fixtures'
import { loadLesson } from '../players/lesson'
import { getCoursewarePlayValue, setCoursewarePlayValue } from '../players/playPositions'
import { getStageContents, getStudyProject, saveStudyLog, startStudy } from '../requests'
import { skipsAhead } from './chapters'
import { readStudyQuery, type StudyQuery } from './studyQuery'
import { useStudySession } from './useStudySession'

vi.mock('../requests')
// The user is the first character of the token, so 'A1' and 'A3' are two logins of one user, while
// 'B2' is somebody else.
vi.mock('@/core/lookups', () => ({
  getMyInfo: async () => (systemStore.userToken ? { Info: { UserId: systemStore.userToken[0] } } : null),
}))
vi.mock('../players/lesson')

const IN_CLASS = { course: 'class', moduleId: 320101, stageId: 'stage' }
const STAGE_KEY = '320101_class_null_stage'
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const started = () => vi.mocked(startStudy).mock.calls.map(([{ WareId }]) => WareId)
let scope: EffectScope
let logins = 0
const logIn = (user: 'A' | 'B') => (systemStore.userToken = `${user}${++logins}`)
const told = () => overlays.toast.value?.text

/**
 * Runs inside `scope` because the session registers clean-up with `onScopeDispose`. With 0 seconds
 * only work that is already due gets done, so a test can act before any time has passed.
 */
async function open(query: StudyQuery, seconds = 3) {
  const session = scope.run(() => useStudySession(readStudyQuery(query)))!
  await pass(seconds)
  return session
}

beforeEach(() => {
  vi.useFakeTimers()
  // This drops the mocked answers as well, which is why the defaults below are set again for each
  // test.
  vi.resetAllMocks()
  clearStorage()
  logIn('A')
  scope = effectScope()
  const Content = ['courseware c', 'courseware a', 'elsewhere'].map((CourseOrWareID) => ({ CourseOrWareID }))
  const stages = { List: [{ StageId: 'stage', Content } as ClassStage], TotalCount: 1 }
  // The stage takes 2 seconds of the faked clock, so the default 3 seconds of `open` outlast it,
  // and an `open` of 1 second returns while it is still on its way.
  vi.mocked(getStageContents).mockImplementation(() => realTimer.wait(2000).then(() => stages))
  vi.mocked(getStudyProject).mockImplementation(
    async () => ({ DoneMinute: 0, WareList: [chapter('a'), chapter('b'), chapter('c')] }) as StudyProject,
  )
  vi.mocked(saveStudyLog).mockResolvedValue({ VerifyKey: 0 })
  vi.mocked(startStudy).mockResolvedValue({ LogId: 'log' })
  vi.mocked(loadLesson).mockImplementation(async ({ WareId }) => ({ kind: 'video', url: WareId }))
})

afterEach(() => {
  // Disposal closes the session, so it comes before the real timers return.
  scope.stop()
  overlays.toast.value = null
  vi.useRealTimers()
})

test('a class waits for its slow stage, and goes through the stage in the order of the stage', async () => {
  const session = await open(IN_CLASS)
  expect(session.current?.CoursewareId).toBe('courseware c')
  // The stored position counts in the project's own list a, b, c, so chapter c is 2 although it
  // comes first in the stage.
  expect(getCoursewarePlayValue(STAGE_KEY)).toBe(2)

  session.finish()
  // The countdown lasts 5 seconds; the extra half second lets the next chapter start.
  await pass(5.5)
  expect(session.current?.CoursewareId).toBe('courseware a')
  session.finish()
  await pass(5.5)
  // The stage's third entry matches no chapter of the project. The session moves on to it but
  // stops with 'sim', and no log is asked for.
  expect(session.stopped).toBe('sim')
  expect(started()).toEqual(['c', 'a'])
})

// Stored index 1 is chapter b, which the stage does not contain, so the class falls back to its
// first chapter, c. The text 'undefined' counts as no `proj2Id`, and index 9 lies beyond the list,
// so the course begins at a.
test.each([
  [IN_CLASS, STAGE_KEY, 0, 'a'],
  [IN_CLASS, STAGE_KEY, 1, 'c'],
  [{ projectId: 'x', proj2Id: 'undefined' }, '310302_x_null', 1, 'b'],
  [{ course: 'x', proj2Id: 'period' }, '310302_x_period', 9, 'a'],
])('%j with %s at %i starts %s', async (query, key, index, chapter) => {
  setCoursewarePlayValue(key, index)
  await open(query)
  expect(started()).toEqual([chapter])
})

test('neither an unknown user nor missing figures keep a course from being studied', async () => {
  systemStore.userToken = null
  const sparse = {
    WareList: [{ ...chapter('a'), AlreadyStudyTime: undefined, Duration: undefined }, chapter('b')],
  }
  vi.mocked(getStudyProject).mockResolvedValue(sparse as unknown as StudyProject)
  const session = await open({ course: 'x' }, 0)
  expect(session.project?.DoneMinute).toBe(0)
  session.play()
  // Ten seconds of play are enough for a save without closing the log. The absent study time
  // counts as 0, so both figures become 10.
  await pass(10)
  expect([session.chapters[0]?.AlreadyStudyTime, session.project?.DoneMinute]).toEqual([10, 10])
})

test('the last chapter starts no countdown, and a chosen chapter ends a running one', async () => {
  const session = await open({ course: 'x' })
  session.finish()
  // Chosen while the countdown to b is running. Were it not stopped, b would start within the 6
  // seconds that follow.
  session.start(session.chapters[2])
  await pass(6)
  session.finish()
  await pass(6)
  expect([started(), session.stopped]).toEqual([['a', 'c'], 'playEnd'])
})

test('a course does not wait for the saves of another, only its lesson does', async () => {
  const first = await open({ course: 'x' }, 0)
  first.play()
  // Set after the log is open, so the save that closes the first visit is the one that takes 4
  // seconds.
  vi.mocked(saveStudyLog).mockImplementation(() => realTimer.wait(4000).then(() => ({ VerifyKey: 0 })))
  await pass(1)
  scope.stop()
  scope = effectScope()
  const [other, again] = [await open({ course: 'y' }, 0), await open({ course: 'x' }, 0)]
  // Course y has its chapters at once, but its log still waits. Course x has not even its
  // chapters, since its figures depend on the save under way.
  expect([other.chapters.length, again.chapters.length, started()]).toEqual([3, 0, ['a']])
  await pass(5)
  expect([again.chapters.length, started()]).toEqual([3, ['a', 'a', 'a']])
})

test("a slow lookup never plays under another chapter's log", async () => {
  // The lookup for a ends after 5 seconds. By then b was chosen at second 3, so the late answer
  // must be dropped.
  vi.mocked(loadLesson).mockImplementationOnce(() =>
    realTimer.wait(5000).then(() => ({ kind: 'web', url: 'a' })),
  )
  const session = await open({ course: 'x' })
  session.start(session.chapters[1])
  await pass(5)
  expect(session.lesson).toMatchObject({ url: 'b' })
})

test('nothing starts in the background, and every stay there ends the log', async () => {
  const session = await open(IN_CLASS, 1)
  // Sent at second 1, before the stage arrives at second 2. The arrival must not start anything.
  emitEvent('appHide')
  await pass(5)
  expect(started()).toEqual([])
  // Both stays are shorter than the 10 seconds after which a save comes by itself, so the seconds
  // seen here belong to the closing save. Together they make the 10 checked at the end.
  for (const Timed of [4, 6]) {
    session.replay()
    await pass(1)
    session.play()
    await pass(Timed)
    emitEvent('appHide')
    expect(saveStudyLog).toHaveBeenLastCalledWith(expect.objectContaining({ Timed, StudyStatus: 3 }))
  }
  await pass(0)
  expect(session.project?.DoneMinute).toBe(10)
})

test('after a failed save the video goes back by the seconds that were lost', async () => {
  const session = await open({ course: 'x' }, 0)
  session.play()
  setCoursewarePlayValue('file a', 34)
  vi.mocked(saveStudyLog).mockRejectedValue({ State: 'Error', Data: { ErrorCode: 'Kick' } })
  // The save of 10 seconds fails, nothing is credited, and the video position goes from 34 back to
  // 24.
  await pass(10)
  expect([session.stopped, session.project?.DoneMinute, getCoursewarePlayValue('file a')]).toEqual([
    'Kick',
    0,
    24,
  ])
})

test('it also goes back for a failed closing save, and the learner is told once the app is seen', async () => {
  const session = await open({ course: 'x' }, 0)
  session.play()
  setCoursewarePlayValue('file a', 100)
  vi.mocked(saveStudyLog).mockRejectedValueOnce(new Error('offline'))
  await pass(7)
  // The loss of 7 seconds occurs out of sight, so the toast has to wait for the foreground. The
  // position goes from 100 to 93.
  appInForeground.value = false
  emitEvent('appHide')
  await pass(60)
  appInForeground.value = true
  await pass(0)
  expect([getCoursewarePlayValue('file a'), told()]).toEqual([93, '《a》有 7 秒学习时间未能保存'])
})

test.each([
  ['is answered late', () => realTimer.wait(8000).then(() => ({ VerifyKey: 0 }))],
  ['never settles', () => new Promise<never>(() => {})],
])('what waits behind a save that %s is neither sent nor told under the next login', async (_, save) => {
  const session = await open({ course: 'x' }, 0)
  // Only the first save hangs. The closing save, with the 4 seconds of chapter a, and the log of
  // chapter b queue up behind it.
  vi.mocked(saveStudyLog).mockImplementationOnce(save)
  session.play()
  await pass(4)
  session.start(session.chapters[1])
  logIn('B')
  await open({ course: 'x' }, 0)
  expect(started()).toEqual(['a', 'a'])
  // Looks after each second, so that a toast shown only for a moment would be noticed too.
  for (let second = 0; second < 30; second++) await pass(1).then(() => expect(told()).toBeUndefined())
  expect(started()).toHaveLength(2)
  expect(saveStudyLog).not.toHaveBeenCalledWith(expect.objectContaining({ StudyStatus: 3 }))

  // A new token for the same user. The 4 seconds were kept for that user and are told now.
  logIn('A')
  await open({ course: 'x' }, 0)
  expect(told()).toContain(' 4 秒')
})

// Only the chapter right before the target matters: going to 4 is allowed although 2 is
// unfinished, because 3 has a `Duration` of 0. In the second row 600 unconfirmed seconds are
// enough to finish chapter 2. Staying or going back is no skip.
test.each([
  [2, 3, 0, true],
  [2, 3, 600, false],
  [2, 4, 0, false],
  [2, 2, 0, false],
  [2, 0, 0, false],
  [0, 2, 0, false],
])(
  'under forced order, from %i to %i with %i seconds unconfirmed skips ahead: %s',
  (current, target, unconfirmed, skips) => {
    const done = { AlreadyStudyTime: 600 }
    const chapters = [
      chapter('a', done),
      chapter('b', done),
      chapter('c'),
      chapter('d', { Duration: 0 }),
      chapter('e'),
    ]
    expect(skipsAhead(chapters, current, target, () => unconfirmed)).toBe(skips)
  },
)
