import type { BenchLine } from '../benchKit'

const MAX_KB = 100
const CODE = /\.(js|css)$/

export default (async (bench) => {
  const login = await bench.median(async ({ page, timeUntil, kilobytes }) => {
    await page.goto(bench.addresses.app, { waitUntil: 'commit' })
    await timeUntil('section.page[data-path="/pages/login/index/index"]')
    return { kb: kilobytes(CODE) }
  })
  const home = await bench.median(async ({ app, timeUntil, kilobytes }) => {
    await app.launch()
    const ms = await timeUntil('.course-box .course-row')
    await app.settle()
    return { ms, kb: kilobytes(CODE) }
  })
  const more = home.kb - login.kb
  return {
    met: more <= MAX_KB,
    text:
      `From the login page to a filled home page: ${more.toFixed(0)} KB more of script and style ` +
      `(at most ${MAX_KB}); a cold start fills it in ${home.ms.toFixed(0)} ms`,
  }
}) satisfies BenchLine
