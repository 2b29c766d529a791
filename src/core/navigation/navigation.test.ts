/*
 * Drives the real navigation functions against a mounted PageStackView: they change `pages`, the
 * view renders the result, and the logging pages write their life-cycle steps into the shared
 * `log`, which tests compare as one string. The stack and the guard's memory outlast a test, so
 * the setup relaunches page A and each scenario starts from the stack "A".
 */
import { flushPromises, mount } from '@vue/test-utils'
import { until } from '@vueuse/core'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, type Component } from 'vue'
import {
  appInForeground,
  onHide,
  onShow,
  onUnload,
  overlays,
  pages,
  PageStackView,
  showModal,
  usePage,
} from '@/platform'
import { everyRoute } from './everyRoute'
import { navigateBack, navigateTo, redirectTo, reLaunch } from './navigation'
import { registerRoutes } from './routes'

const [A, B, C] = ['/pages/index/index', '/pages/exam/index/index', '/pages/rank/index/index'] as const
const BROKEN = '/pages/exam/joinExam/index'
const names: Record<string, string> = { [A]: 'A', [B]: 'B', [C]: 'C' }

let log: string[] = []
let view: ReturnType<typeof mount>
const open = () => pages.value.map((page) => names[page.path]).join('')

const loggingPage = defineComponent(() => {
  const name = names[usePage().path]
  log.push(`load ${name}`)
  onShow(() => log.push(`show ${name}`))
  onHide(() => log.push(`hide ${name}`))
  onUnload(() => log.push(`unload ${name}`))
  return () => h('p')
})
const brokenPage = defineComponent(() => {
  throw new Error('no such record')
})

/**
 * Starts a fresh log, so that only this step counts, and lets the view catch up with the changed
 * stack before reading it.
 */
async function logOf(step: () => unknown) {
  log = []
  await step()
  await flushPromises()
  return log.join(', ')
}

beforeEach(async () => {
  // With only Date faked, the guard's 300 ms repeat window moves by hand, while the 200 ms timer
  // behind `slowPage` still runs for real.
  vi.useFakeTimers({ toFake: ['Date'] })
  registerRoutes([everyRoute(loggingPage), { [BROKEN]: async () => ({ default: brokenPage }) }])
  await reLaunch(A, {}, { wait: true })
  view = mount(PageStackView, {
    slots: { broken: 'empty view', unloaded: 'no network' },
    global: { config: { errorHandler() {} } },
  })
  vi.advanceTimersByTime(1000)
})

afterEach(() => view.unmount())

test('pages load, show, hide and unload in order', async () => {
  expect(await logOf(() => navigateTo(B))).toBe('hide A, load B, show B')
  expect(await logOf(() => (appInForeground.value = false))).toBe('hide B')
  expect(await logOf(() => (appInForeground.value = true))).toBe('show B')
  expect(await logOf(() => redirectTo(C))).toBe('unload B, load C, show C')
  expect(await logOf(() => navigateBack())).toBe('unload C, show A')
  expect(await navigateBack()).toBe(false)
})

test('covered pages that are closed never show again', async () => {
  await navigateTo(B)
  await logOf(() => navigateTo(C))
  expect(await logOf(() => navigateBack(2))).toBe('unload B, unload C, show A')
  await logOf(() => navigateTo(B))
  expect(await logOf(() => reLaunch(C))).toBe('unload A, unload B, load C, show C')
})

test('a question goes unanswered with the page that asked it, and only with that', async () => {
  const answered = vi.fn()
  await navigateTo(B)
  void showModal({ content: 'Leave?' }).then(answered)
  await navigateTo(C)
  await navigateBack()
  expect(overlays.modals).toHaveLength(1)
  // Going back left the guard no last address, so C is no repeat here although the clock has not
  // moved.
  await logOf(() => redirectTo(C))
  expect(overlays.modals).toEqual([])
  expect(answered).not.toHaveBeenCalled()
})

test('taps that overlap or repeat open one page, but a step that must happen waits its turn', async () => {
  expect(await Promise.all([navigateTo(B), navigateTo(C), navigateBack()])).toEqual([true, false, false])
  // A refused repeat still renews the guard's time stamp. The second try comes 400 ms after B
  // opened but only 200 ms after the first refusal, so it is refused too.
  for (const pause of [200, 200]) {
    vi.advanceTimersByTime(pause)
    expect(await navigateTo(B)).toBe(false)
  }
  vi.advanceTimersByTime(300)
  // The stack becomes A, B, B first; the redirect waits for that and then replaces the upper B.
  await Promise.all([navigateTo(B), redirectTo(C, {}, { wait: true })])
  expect(open()).toBe('ABC')
})

test('a page whose code cannot be fetched opens as the no-network screen', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  registerRoutes([everyRoute(loggingPage), { [B]: () => Promise.reject(new Error('offline')) }])
  await logOf(() => navigateTo(B))
  expect(view.text()).toBe('no network')
  await navigateTo(C)
  expect(open()).toBe('ABC')
})

test('the back arrow calls off a slow page, but not one that must replace this one', async () => {
  let arrive = () => {}
  const slow = () =>
    new Promise<{ default: Component }>((done) => (arrive = () => done({ default: loggingPage })))
  registerRoutes([everyRoute(loggingPage), { [C]: slow }])
  await navigateTo(B)

  for (const [wait, stack] of [
    [false, 'AB'],
    [true, 'AC'],
  ] as const) {
    // Date stands still, so in the second round C is a repeat after 0 ms and passes only through
    // `wait`. A replacing redirect with `wait` also cannot be called off, so going back is refused
    // and C arrives.
    const going = redirectTo(C, {}, { wait })
    await until(overlays.slowPage).toBe(true)
    await navigateBack()
    // In the first round the guard has already let go of this load, so its late arrival opens
    // nothing.
    arrive()
    expect([await going, open(), overlays.slowPage.value]).toEqual([wait, stack, false])
  }
})

test('a page that cannot be built gives way to the empty view', async () => {
  await logOf(() => navigateTo(BROKEN))
  expect(view.text()).toBe('empty view')
})
