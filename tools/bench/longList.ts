import type { BenchLine } from '../benchKit'

const MAX_RATIO = 1.2
const CARDS = 500
const FRAMES = 240

const CARD_LIST = `
import '@/styles/tokens.css'
import '@/styles/base.css'
import '@/styles/tones.css'
import { createApp, h, markRaw } from 'vue'
import { KvButton, KvCard, KvForm, KvLayoutView, KvNavBar, PagedList, usePagedList } from '@/components'
import { openPage, PageStackView } from '@/platform'

const rows = [{ label: '考试时间', data: '2025.03.01 14:30' }, { label: '考试地点', data: '培训中心二楼' }]
const card = ({ item }) =>
  h(KvCard, { title: item.title, tag: '正式', onClick() {} }, {
    default: () => h(KvForm, { list: rows }),
    foot: () => '距离结束 3 天',
    action: () => h(KvButton, { size: 'small' }, () => '开始考试'),
  })
const List = Array.from({ length: ${CARDS} }, (_, index) => ({ title: '有限空间作业安全考试 ' + index }))
const page = markRaw({
  setup() {
    const list = usePagedList(async () => ({ List }), { end: 'first' })
    return () => h(KvLayoutView, null, {
      nav: () => h(KvNavBar, { title: '我的考试' }),
      default: () => h(PagedList, { list, pull: true }, card),
    })
  },
})
openPage({ path: '/bench', query: {}, component: page }, 0, 'none')
createApp(PageStackView).mount('#app')
`

/** Runs in the page: leaves the same elements and styles, without any component or listener behind them. */
function stripToElements() {
  const app = document.querySelector('#app')!
  app.replaceWith(app.cloneNode(true))
}

/** Runs in the page: the ms that a frame takes on average while the list scrolls from its top to its end. */
async function timeFrames(frames: number) {
  const area = document.querySelector('.scroll-area')!
  const frame = () => new Promise((done) => requestAnimationFrame(done))
  const step = (area.scrollHeight - area.clientHeight) / frames
  await frame()
  const start = performance.now()
  for (let count = 1; count <= frames; count++) {
    area.scrollTop = count * step
    await frame()
  }
  return (performance.now() - start) / frames
}

/** Runs in the page: a list draws its rows as they are scrolled to. */
async function drawAll(count: number) {
  const area = document.querySelector('.scroll-area')!
  while (document.querySelectorAll('.kv-card').length < count) {
    area.scrollTop = area.scrollHeight
    await new Promise((done) => requestAnimationFrame(done))
  }
  area.scrollTop = 0
}

export default (async (bench) => {
  const address = await bench.page('cards', CARD_LIST)
  const measure = (bare: boolean) =>
    bench.median(async ({ page, app }) => {
      await page.goto(address)
      await page.locator('.kv-card').first().waitFor()
      await page.evaluate(drawAll, CARDS)
      if (bare) await page.evaluate(stripToElements)
      await app.settle()
      return { ms: await page.evaluate(timeFrames, FRAMES) }
    })

  const bare = await measure(true)
  const cards = await measure(false)
  const ratio = cards.ms / bare.ms
  return {
    met: ratio <= MAX_RATIO,
    text:
      `Scrolling ${CARDS} cards: ${cards.ms.toFixed(1)} ms a frame, ${ratio.toFixed(2)} times (at most ${MAX_RATIO}) ` +
      `the ${bare.ms.toFixed(1)} ms of the same list as bare elements`,
  }
}) satisfies BenchLine
