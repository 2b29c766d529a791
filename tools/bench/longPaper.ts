import { startLongWork } from '../../demo/answering'
import { toAddress } from '../../src/platform/pages/address'
import type { BenchLine } from '../benchKit'

const MAX_RATIO = 1.5
const SWIPES = 10

/** Runs in the page: the ms from letting go of a swipe until the next question is drawn, on average. */
async function timeSwipes(count: number) {
  const area = document.querySelector('.kv-question')!
  // Only a real pointer can be captured.
  area.setPointerCapture = () => {}
  const finger = (type: string, clientX: number) =>
    area.dispatchEvent(new PointerEvent(type, { clientX, isPrimary: true, bubbles: true }))
  const drawn = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)))

  let total = 0
  for (let swipe = 0; swipe < count; swipe++) {
    await new Promise((done) => setTimeout(done, 400))
    finger('pointerdown', 300)
    finger('pointermove', 100)
    await drawn()
    const start = performance.now()
    finger('pointerup', 100)
    await drawn()
    total += performance.now() - start
  }
  return total / count
}

/** Runs in the page: the ms from following a link until its first question is drawn, and the reply's share of them. */
async function timeOpening(address: string) {
  const frame = () => new Promise((done) => requestAnimationFrame(done))
  performance.clearResourceTimings()
  const start = performance.now()
  location.hash = address
  while (!document.querySelector('.kv-question .option')) await frame()
  await new Promise((done) => setTimeout(done))
  const total = performance.now() - start
  const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  const reply = replies.find(({ name }) => name.endsWith('GetAnswerQuestions'))!
  return {
    total,
    open: total - (reply.responseEnd - reply.responseStart),
    draw: start + total - reply.responseEnd,
    kb: reply.encodedBodySize / 1024,
  }
}

const PRACTICE = '/pages/answer/practice/practice'
const practiceOf = (length: number) => ({ moduleId: 'IslandResourceQuestion', workId: startLongWork(length) })

export default (async (bench) => {
  const measure = (length: number) =>
    bench.median(async ({ app, page }) => {
      await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
      // With the app running and the page's code fetched, no start-up time hides the paper's.
      await app.launch(PRACTICE, practiceOf(1))
      await page.locator('.kv-question').waitFor()
      await app.back()
      await app.tap('确定')
      await page.locator('.kv-question').waitFor({ state: 'detached' })
      await app.settle()
      const opening = await page.evaluate(timeOpening, toAddress(PRACTICE, practiceOf(length)))
      return { ...opening, swipe: await page.evaluate(timeSwipes, SWIPES) }
    })

  const short = await measure(20)
  const long = await measure(1000)
  const ratio = (name: keyof typeof long) => long[name] / short[name]
  const figure = (name: keyof typeof long) =>
    `${long[name].toFixed(0)} against ${short[name].toFixed(0)} ms, ${ratio(name).toFixed(2)} times`
  return {
    // The server sends the whole paper in one encrypted reply, and no app can shorten its download.
    met: ratio('open') <= MAX_RATIO && ratio('swipe') <= MAX_RATIO,
    text:
      `A paper of 1,000 questions against one of 20 (at most ${MAX_RATIO} times): a swipe ${figure('swipe')}; ` +
      `opening in the running app, less the reply's download, ${figure('open')}. ` +
      `Not judged: with the download of ${long.kb.toFixed(0)} KB ${figure('total')}; from reply to drawn ${figure('draw')}`,
  }
}) satisfies BenchLine
