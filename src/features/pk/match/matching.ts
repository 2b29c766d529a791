/*
 * Asks the server for a group until one comes, the server refuses, patience runs out or the
 * learner leaves. start sets off ask, which handles one reply and then books its own next call
 * through the timer, so requests do not overlap. The reactive state carries the phase to the page,
 * while gone ends the matching for good.
 */
import { reactive } from 'vue'
import type { PkJoinResult } from '@/api/pk'
import { isRefusal } from '@/core'
import type { Timer } from '../timer'

const RETRY_DELAY = 1000
const PATIENCE = 60

interface MatchingSetup {
  server: { join(): Promise<PkJoinResult>; endJoin(): void }
  timer: Timer
  onMatched(groupId: string): void
  onRefused(message: string): void
  onError(error: unknown): void
}

/** Queues for a battle. "stopped" follows a refusal; "failed" means that nobody came. */
export function createMatching({ server, timer, onMatched, onRefused, onError }: MatchingSetup) {
  const state = reactive({
    phase: 'idle' as 'idle' | 'waiting' | 'matched' | 'stopped' | 'failed',
    /** Replies without a group. */
    count: 0,
    othersWaiting: 0,
  })
  let cancelRetry: (() => void) | undefined
  let gone = false

  async function ask() {
    let stopped = false
    const reply = await server.join().catch((error) => {
      stopped = isRefusal(error)
      if (stopped && !gone) onError(error)
    })
    // The withdrawal at leaving may have overtaken this request.
    if (gone) return void (reply?.GroupId || server.endJoin())
    // A WaitCount of 5 shows 4 others; a missing one or 0 shows none. A lost reply leaves the last
    // number standing.
    if (reply) state.othersWaiting = Math.max((reply.WaitCount ?? 1) - 1, 0)
    if (reply?.GroupId) {
      state.phase = 'matched'
      return onMatched(reply.GroupId)
    }
    if (reply && !reply.Result) {
      stopped = true
      onRefused(reply.Msg ?? '')
    }
    // Lost requests count too, and the check comes before the increment, so the 61st try without a
    // group fails.
    if (state.count >= PATIENCE) {
      state.phase = 'failed'
      return server.endJoin()
    }
    state.count++
    if (stopped) state.phase = 'stopped'
    else cancelRetry = timer(ask, RETRY_DELAY)
  }

  function start() {
    // A second call while waiting would set off a second chain of requests.
    if (gone || (state.phase !== 'idle' && state.phase !== 'failed')) return
    state.phase = 'waiting'
    state.count = 0
    void ask()
  }

  /** Makes the server forget a learner who has no group. */
  function withdraw() {
    if (state.phase !== 'idle' && state.phase !== 'matched') server.endJoin()
  }

  function leave() {
    // Cancelling the timer covers the pause between two requests; this flag covers a request under
    // way.
    gone = true
    cancelRetry?.()
    withdraw()
  }

  return { state, start, withdraw, leave }
}
