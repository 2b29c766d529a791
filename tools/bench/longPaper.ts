import { longPaper } from '../../demo/answering'
import { examIdOf, exams } from '../../demo/exams'
import { theoryExamApi } from '../../src/api/exams'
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

/** Runs in the page: the ms from the tap into an exam until its first question is drawn. */
async function timeOpening(button: HTMLElement) {
  const frame = () => new Promise((done) => requestAnimationFrame(done))
  performance.clearResourceTimings()
  const start = performance.now()
  button.click()
  while (!document.querySelector('.kv-question .option')) await frame()
  await new Promise((done) => setTimeout(done))
  const total = performance.now() - start
  const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  const reply = replies.find(({ name }) => name.endsWith('GetExamQuestions'))!
  return {
    total,
    open: total - (reply.responseEnd - reply.responseStart),
    draw: start + total - reply.responseEnd,
    kb: reply.encodedBodySize / 1024,
  }
}

export default (async (bench) => {
  const measure = (length: number) =>
    bench.median(async ({ app, demo, page }) => {
      async function attempt(key: string, questions: number) {
        const examId = examIdOf(key)
        exams.get(examId).questions = longPaper(questions)
        const { WorkId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
        return { examId, workId: WorkId, moduleId: 340101 }
      }

      await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
      // Another exam first fetches the page's code, so that no start-up time hides the paper's.
      await app.launch('/pages/exam/study/study', await attempt('chemicals', 1))
      await page.locator('.kv-question').waitFor()
      await attempt('quarterly', length)
      await page.evaluate(() => (location.hash = '/pages/exam/index/index'))
      const card = app.front.locator('.kv-card', { hasText: '季度安全生产' })
      await card.getByRole('button', { name: /^(开始|继续)考试$/ }).tap()
      await app.expectPage('/pages/exam/confirm/confirm')
      const enter = app.front.getByRole('button', { name: '继续考试' })
      await enter.waitFor()
      await app.settle()
      return { ...(await enter.evaluate(timeOpening)), swipe: await page.evaluate(timeSwipes, SWIPES) }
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
