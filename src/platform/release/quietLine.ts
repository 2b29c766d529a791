import { promiseTimeout } from '@vueuse/core'

/** A page's requests and pictures follow one another with shorter gaps than this. */
const LULL = 1000

let underWay = 0
let lastEnd = 0

const noteEnd = () => (lastEnd = performance.now())

/** Marks a request that the learner may be waiting for. */
export function inForeground<Reply>(exchange: Promise<Reply>): Promise<Reply> {
  underWay++
  return exchange.finally(() => {
    underWay--
    noteEnd()
  })
}

/** Resolves once no such request has been under way, and no picture has arrived, for a moment. */
export async function quietLine(): Promise<void> {
  document.addEventListener('load', noteEnd, { capture: true })
  while (underWay || performance.now() - lastEnd < LULL) await promiseTimeout(LULL / 4)
}
