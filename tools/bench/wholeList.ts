import { account } from '../../demo/stores'
import { theoryExamApi, type UserExamItem } from '../../src/api/exams'
import type { BenchLine } from '../benchKit'

const MAX_RATIO = 1.5
const LIST = '/pages/exam/index/index'

/** Runs in the page: the ms from the way to the list until its first cards are drawn. */
async function timeOpening(path: string) {
  const frame = () => new Promise((done) => requestAnimationFrame(done))
  performance.clearResourceTimings()
  const start = performance.now()
  location.hash = path
  while (!document.querySelector('[data-front] .kv-card [role=timer]')) await frame()
  await new Promise((done) => setTimeout(done))
  const total = performance.now() - start
  const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  const reply = replies.find(({ name }) => name.endsWith('GetUserExamList'))!
  return { total, open: total - (reply.responseEnd - reply.responseStart), kb: reply.encodedBodySize / 1024 }
}

export default (async (bench) => {
  const measure = (length: number) =>
    bench.median(async ({ app, demo, page }) => {
      const { List } = await demo.call(theoryExamApi.GetUserExamList, { ExamName: '' })
      const exams = Array.from({ length }, (_, index): UserExamItem => {
        const exam = List[index % List.length]!
        return { ...exam, ExamId: `${account('learner').UserId}-${index}` }
      })
      // The first visit fetches the page's code, so that no start-up time hides the list's.
      await app.open(LIST)
      await page.evaluate(() => (location.hash = '/pages/index/index'))
      await app.settle()
      demo.answer(theoryExamApi.GetUserExamList, { List: exams, TotalCount: length })
      return page.evaluate(timeOpening, LIST)
    })

  const short = await measure(30)
  const long = await measure(3000)
  const figure = (name: 'total' | 'open') =>
    `${long[name].toFixed(0)} against ${short[name].toFixed(0)} ms, ${(long[name] / short[name]).toFixed(2)} times`
  return {
    // The server sends the whole list in one encrypted reply, and no app can shorten its download.
    met: long.open <= MAX_RATIO * short.open,
    text:
      `The first screen of a list of 3,000 against one of 30 (at most ${MAX_RATIO} times): ` +
      `less the reply's download ${figure('open')}. Not judged: with the download of ${long.kb.toFixed(0)} KB ${figure('total')}`,
  }
}) satisfies BenchLine
