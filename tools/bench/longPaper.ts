import { startLongWork } from '../../demo/answering'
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

export default (async (bench) => {
  const measure = (length: number) =>
    bench.median(async ({ app, page, timeUntil, kilobytes }) => {
      await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
      const workId = startLongWork(length)
      await app.launch('/pages/answer/practice/practice', { moduleId: 'IslandResourceQuestion', workId })
      const shown = await timeUntil('.kv-question .option')
      const arrived = await page.evaluate(() => {
        const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
        return replies.find(({ name }) => name.endsWith('GetAnswerQuestions'))!.responseEnd
      })
      return {
        open: shown,
        draw: shown - arrived,
        kb: kilobytes(/GetAnswerQuestions/),
        swipe: await page.evaluate(timeSwipes, SWIPES),
      }
    })

  const short = await measure(20)
  const long = await measure(1000)
  const ratio = (name: keyof typeof long) => long[name] / short[name]
  const figure = (name: keyof typeof long) =>
    `${long[name].toFixed(0)} against ${short[name].toFixed(0)} ms, ${ratio(name).toFixed(2)} times`
  return {
    met: ratio('open') <= MAX_RATIO && ratio('swipe') <= MAX_RATIO,
    text:
      `A paper of 1,000 questions against one of 20 (at most ${MAX_RATIO} times): opening from a link ${figure('open')}, ` +
      `of which after the reply of ${long.kb.toFixed(0)} KB ${figure('draw')}; a swipe ${figure('swipe')}`,
  }
}) satisfies BenchLine
