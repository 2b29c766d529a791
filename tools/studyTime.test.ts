// The app's study engine against the demo's crediting. Neither may import the other, so their meeting is here.
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { course, creditedSeconds } from '../demo/courses'
import { HOUR, SECOND, seededRandom } from '../demo/frame'
import { handlerOf } from '../demo/frame/api'
import { moveClock } from '../demo/frame/clock'
import { reset } from '../demo/frame/store'
import { account } from '../demo/stores'
import { coursewareStudyApi as api, type StudyWare } from '../src/api/courses'
import type { Endpoint } from '../src/api/endpoint'
import { realTimer } from '../src/features/courses/engine/contracts'
import { chapter } from '../src/features/courses/engine/fixtures'
import { createStudyEngine } from '../src/features/courses/engine/studyEngine'
import { createLogbook } from '../src/features/courses/engine/logbook'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Random = ReturnType<typeof seededRandom>

interface Weather {
  /** The longest way to the server, and the longest way back, in ms. */
  delay: number
  /** Every way takes that long. */
  always?: boolean
  /** The shares of requests, and of replies, that never arrive. */
  lostRequests?: number
  lostReplies?: number
  /** The app goes to the background now and then, where a save may overtake another. */
  hides?: boolean
}

function network(random: Random, { delay, always, lostRequests = 0, lostReplies = 0 }: Weather) {
  async function travel(lost: number) {
    await realTimer.wait(always ? delay : random.int(0, random.chance(0.3) ? delay : 200))
    if (!random.chance(lost)) return
    await new Promise((_, reject) => random.chance(0.5) && reject(new Error('offline')))
  }
  const across =
    <In, Out>(endpoint: Endpoint<In, Out>) =>
    async (data: In) => {
      expect((data as { Timed?: number }).Timed ?? 0).toBeLessThanOrEqual(10)
      await travel(lostRequests)
      try {
        return handlerOf(endpoint)({ user: account('learner'), data })
      } finally {
        await travel(lostReplies)
      }
    }
  return {
    startStudy: across(api.StartStudy),
    saveStudyLog: across(api.SaveStudyLog),
    debLocking: across(api.Deblocking),
  }
}

/**
 * A learner does sixty things at random, in a course whose server demands checks. Returns each chapter's seconds, and
 * for how long the player was made to stand still.
 */
async function studyAtRandom(random: Random, weather: Weather) {
  reset()
  const { CourseId: projId, chapters: stored } = course('chemicals')
  const chapters = stored.map(({ WareId }) => ({ ...chapter(WareId), played: 0, told: 0 }))
  const chapterOf = ({ WareId }: StudyWare) => chapters.find((chapter) => chapter.WareId === WareId)!
  const logbook = createLogbook(network(random, weather), realTimer)

  // The player, with a watch of its own.
  let log: { chapter: (typeof chapters)[number]; ms: number; since?: number; heldSince?: number } | undefined
  let state = { wanted: false, checking: false, waiting: false }
  function follow(change: Partial<typeof state>) {
    Object.assign(state, change)
    if (!log) return
    const now = performance.now()
    log.ms += now - (log.since ?? now)
    stoodStill += now - (log.heldSince ?? now)
    const wants = state.wanted && !state.checking
    const plays = wants && !state.waiting
    log.since = plays ? now : undefined
    log.heldSince = wants && !plays ? now : undefined
    // As a real player does, it reports a moment later.
    queueMicrotask(plays ? engine.play : engine.pause)
  }
  function stop() {
    follow({ wanted: false })
    if (log) log.chapter.played += Math.round(log.ms / SECOND)
    log = undefined
    engine.end()
  }

  const openPage = () =>
    createStudyEngine({ ProjType: 310302, ProjId: projId, Proj2Id: null }, logbook, {
      onOpen(opened) {
        log = { chapter: chapterOf(opened), ms: 0 }
        state = { wanted: false, checking: false, waiting: false }
        follow({ wanted: true })
      },
      onCredit() {
        for (const { WareId: chapterId, AlreadyStudyTime } of chapters)
          expect(AlreadyStudyTime).toBeLessThanOrEqual(credited(chapterId))
      },
      onWait: (waiting) => follow({ waiting }),
      onCheck: () => follow({ checking: true }),
      onRelease: () => follow({ checking: false }),
      onClosing() {},
      onClosed(closed, lost) {
        losses.push(lost)
        chapterOf(closed).told += lost
      },
      onTimeout: stop,
      onFailure: stop,
    })
  const credited = (chapterId: string) => creditedSeconds(account('learner'), { projId, chapterId })
  const losses: number[] = []
  let stoodStill = 0
  let engine = openPage()

  function start() {
    stop()
    engine.start(random.pick(chapters))
  }
  function jumpDate() {
    const jump = random.int(-HOUR, HOUR)
    vi.setSystemTime(Date.now() + jump)
    moveClock(-jump)
  }
  const toggle = () => follow({ wanted: !state.wanted })
  const goOn = () => (log ? (state.checking ? engine.passCheck() : follow({ wanted: true })) : start())
  const comeAgain = () => (stop(), (engine = openPage()), start())
  const hide = () => weather.hides && (logbook.closeAtOnce(), stop())
  const deeds = [
    toggle,
    toggle,
    toggle,
    toggle,
    goOn,
    goOn,
    goOn,
    goOn,
    start,
    stop,
    comeAgain,
    hide,
    jumpDate,
  ]

  for (let step = 0; step < 60; step++) {
    random.pick(deeds)()
    await vi.advanceTimersByTimeAsync(random.int(0, random.pick([1, 4, 25]) * SECOND))
  }
  stop()
  await vi.advanceTimersByTimeAsync(120 * SECOND)
  expect(vi.getTimerCount()).toBe(0)
  return {
    losses,
    stoodStill,
    chapters: chapters.map((chapter) => ({ ...chapter, credited: credited(chapter.WareId) })),
  }
}

interface Outcome {
  loses: boolean
  exact: boolean
  /** The player was made to wait. */
  waits: boolean
}

test.each<[string, Weather, Outcome]>([
  ['a quick network', { delay: 200 }, { loses: false, exact: true, waits: false }],
  ['a slow server', { delay: 2250, always: true }, { loses: false, exact: true, waits: false }],
  // A check that is left unpassed costs what is still unsent.
  ['ten seconds for a save', { delay: 5000, always: true }, { loses: true, exact: true, waits: false }],
  ['late replies', { delay: 9000 }, { loses: false, exact: true, waits: true }],
  ['saves that overtake', { delay: 9000, hides: true }, { loses: true, exact: true, waits: true }],
  ['lost requests', { delay: 9000, lostRequests: 0.1 }, { loses: true, exact: true, waits: true }],
  // The server may then hold seconds that the learner was told were lost, never the other way round.
  [
    'all at once',
    { delay: 30_000, lostRequests: 0.05, lostReplies: 0.05, hides: true },
    { loses: true, exact: false, waits: true },
  ],
])(
  'credited is what was played, less what the learner was told of: %s',
  async (name, weather, outcome) => {
    const losses: number[] = []
    let stoodStill = 0
    for (let seed = 0; seed < 30; seed++) {
      const run = await studyAtRandom(seededRandom(name, seed), weather)
      losses.push(...run.losses)
      stoodStill += run.stoodStill
      for (const { played, told, credited, AlreadyStudyTime: onCard } of run.chapters) {
        expect(onCard, `seed ${seed}`).toBe(played - told)
        expect(credited, `seed ${seed}`).toBeGreaterThanOrEqual(onCard)
        expect(credited, `seed ${seed}`).toBeLessThanOrEqual(outcome.exact ? onCard : played)
      }
    }
    expect(stoodStill > 0).toBe(outcome.waits)
    expect(Math.max(...losses) > 0).toBe(outcome.loses)
    expect(Math.max(...losses)).toBeLessThanOrEqual(31)
  },
  60_000,
)
