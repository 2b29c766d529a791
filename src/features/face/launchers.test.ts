import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { navigateBack, navigateTo, redirectTo, registerRoutes, reLaunch } from '@/core'
import { everyRoute } from '@/core/navigation/everyRoute'
import { appInForeground, emitEvent, overlays, PAGE, pages, topPage } from '@/platform'
import { storeFaceRecord, type FaceCheckRecord } from './faceRecord'
import { useExamFaceCompare } from './useExamFaceCompare'
import { useFacePopup } from './useFacePopup'

const request = { ModuleId: 310102, ProjectId: 'exam', RecordId: 'work' }
const passed: FaceCheckRecord = { ...request, ModuleId: '310102', result: 'pass' }

enableAutoUnmount(afterEach)
beforeEach(async () => {
  vi.useFakeTimers()
  vi.spyOn(Math, 'random').mockReturnValue(0)
  registerRoutes([everyRoute({})])
  await reLaunch('/pages/index/index', {}, { wait: true })
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000)

function onPage<Result>(use: () => Result) {
  let result!: Result
  const setup = () => {
    result = use()
    return () => null
  }
  mount({ setup }, { global: { provide: { [PAGE as symbol]: topPage.value } } })
  return result
}

/** Plays the face-check page as it closes. */
async function endCheck(record?: FaceCheckRecord) {
  await wait()
  if (record) storeFaceRecord(record)
  emitEvent('kv-face-popup-result', topPage.value!.query.id as string)
  await navigateBack()
  await wait()
}

test.each<[string, FaceCheckRecord | undefined, string]>([
  ['its own pass', passed, 'pass'],
  ['a failure', { ...passed, result: 'error' }, 'error'],
  ['a pass for another project', { ...passed, ProjectId: 'other' }, 'error'],
  ['a pass without its record', { ...passed, RecordId: null }, 'error'],
  ['only the pass of an earlier check', undefined, 'error'],
])('a launcher that finds %s', async (_, record, expected) => {
  storeFaceRecord(passed)
  const outcome = onPage(() => useFacePopup(request)).open()
  await endCheck(record)
  expect(await outcome).toBe(expected)
})

test('a check that is left for the camera has no outcome, and says so once the learner is back', async () => {
  const heard = vi.fn()
  void onPage(() => useFacePopup(request))
    .open()
    .then(heard)
  await redirectTo('/pages/personal/face-camera/face-camera', {}, { wait: true })
  await wait()
  expect(heard).not.toHaveBeenCalled()
  await navigateBack()
  await wait()
  expect(heard).toHaveBeenCalledWith('none')
})

function randomChecks(remainTimes: number) {
  const heard = { onAnnounce: vi.fn(), onRandomCheck: vi.fn() }
  const checks = onPage(() => useExamFaceCompare({ request, randomCompare: true, remainTimes, ...heard }))
  return { ...checks, ...heard }
}

test('a random check is announced for six seconds, and the next follows its outcome', async () => {
  const { onRandomCheck } = randomChecks(300)
  await wait(300)
  expect(overlays.toast.value?.text).toContain(' 5 秒')
  await wait(5)
  expect([overlays.toast.value?.text, pages.value.length]).toEqual([expect.stringContaining(' 0 秒'), 1])
  await wait(1)
  await endCheck()
  expect(onRandomCheck.mock.calls).toEqual([['error']])
  await wait(306)
  expect(topPage.value?.query).toMatchObject({ recordId: 'work', isFixed: '' })
})

test.each<[string, () => unknown, () => unknown]>([
  ['covered', () => navigateTo('/pages/exam/index/index', {}, { wait: true }), () => navigateBack()],
  ['hidden', () => (appInForeground.value = false), () => (appInForeground.value = true)],
  [
    'under a loading box',
    () => (overlays.job.value = { text: 'Handing in' }),
    () => (overlays.job.value = null),
  ],
])('a random check waits while its page is %s, and is then announced anew', async (_, leave, comeBack) => {
  randomChecks(300)
  await wait(302)
  await leave()
  const open = pages.value.length
  await wait(600)
  expect([pages.value.length, overlays.toast.value]).toEqual([open, null])
  await comeBack()
  await wait(3)
  expect(overlays.toast.value?.text).toContain(' 5 秒')
  await wait(6)
  expect(topPage.value?.query).toMatchObject({ recordId: 'work' })
})

test('an announced check is owed until any check has an outcome', async () => {
  const { dialogCompare, onAnnounce, onRandomCheck } = randomChecks(300)
  await wait(302)
  void dialogCompare()
  await redirectTo('/pages/personal/face-camera/face-camera', {}, { wait: true })
  await navigateBack()
  await wait(4)
  expect(overlays.toast.value?.text).toContain(' 4 秒')
  void dialogCompare()
  await endCheck()
  void dialogCompare()
  await endCheck()
  expect([onAnnounce.mock.calls.length, onRandomCheck.mock.calls]).toEqual([1, [['error']]])
})

test('no random check falls within the last five minutes, unless it is owed', async () => {
  const { owe } = randomChecks(299)
  await wait(3600)
  expect(pages.value).toHaveLength(1)
  owe()
  await wait(10)
  expect(pages.value).toHaveLength(2)
})

test('one check never opens over another', async () => {
  const { dialogCompare } = randomChecks(300)
  void onPage(() => useFacePopup(request)).open()
  await wait(310)
  expect(pages.value).toHaveLength(2)
  await endCheck()

  await wait(300)
  expect(pages.value).toHaveLength(2)
  const handIn = dialogCompare(true)
  await endCheck(passed)
  expect([await handIn, pages.value.length]).toEqual(['pass', 1])
})
