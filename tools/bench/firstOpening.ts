import type { BenchLine } from '../benchKit'

const MAX_RATIO = 1.5

/** Runs in the page: the ms from the tap until the board is drawn with its levels. */
async function timeOpening(entry: HTMLElement) {
  const start = performance.now()
  entry.click()
  while (!document.querySelector('[data-front] .level-card')) await new Promise(requestAnimationFrame)
  await new Promise((done) => setTimeout(done))
  return performance.now() - start
}

export default (async (bench) => {
  const { first, second, files, roundTrip } = await bench.median(async (phone) => {
    const { app, page } = phone
    async function openBoard() {
      await page.waitForTimeout(1000)
      const ms = await app.front.getByRole('button', { name: '闯关答题' }).first().evaluate(timeOpening)
      await app.settle()
      await app.back()
      return ms
    }

    await phone.install()
    const filesAsked = phone.countFiles()
    const first = await openBoard()
    return { first, files: filesAsked(), second: await openBoard(), roundTrip: await phone.roundTrip() }
  })
  const ratio = first / second
  return {
    met: files === 0 && ratio <= MAX_RATIO,
    text:
      `The breakthrough board's first opening after the background fetch: ${files} files (none allowed), ` +
      `${(first / roundTrip).toFixed(1)} round trips, ${ratio.toFixed(2)} times (at most ${MAX_RATIO}) ` +
      `the ${(second / roundTrip).toFixed(1)} of its second`,
  }
}) satisfies BenchLine
