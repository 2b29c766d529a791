// The tours are only as good as what they notice.
import { MINUTE, now } from '../demo/frame'
import { accountApi } from '../src/api/account'
import { expect, test } from './harness'
import { findBlemishes } from './harness/blemishes'

test('the tour notices what is wrong on the front page, and nothing else', async ({ page }) => {
  const wide = '<div style="width: 900px">宽</div>'
  // Maps the content of the front page to the kind of the first blemish expected, with `undefined`
  // for none. The last case holds a low sideways scroller and a hidden text, which must both pass.
  const cases = {
    '<p>pages.exam.list.title</p>': 'text',
    '<input placeholder="剩余{count}次">': 'text',
    '<p>得分NaN分</p>': 'text',
    '<img src="data:image/png,broken">': 'broken-picture',
    '<p aria-busy="true">加载中</p>': 'busy',
    [`<div style="height: 700px; overflow: auto">${wide}</div>`]: 'overflow',
    [`<nav style="overflow: auto">${wide}</nav><p hidden>undefined</p>`]: undefined,
  }
  for (const [content, kind] of Object.entries(cases)) {
    // The covered section holds a raw `undefined` in each case, so a search that looked beyond the
    // front page would report `text` everywhere.
    await page.setContent(`<meta name="viewport" content="width=device-width">
      <section class="page">undefined</section><section class="page" data-front>${content}</section>`)
    expect((await page.evaluate(findBlemishes))[0]?.kind, content).toBe(kind)
  }
})

test('a page error is noticed, and a dropped connection is not silently retried', async ({
  app,
  demo,
  page,
}) => {
  await app.login()
  demo.fail(/GetEncryptKey/, 'drop')
  // `void` keeps `evaluate` from waiting for the fetch, so its rejection stays uncaught in the
  // page and arrives as a page error.
  await page.evaluate(
    () => void fetch('/login-service/Api/ServiceInfo/GetEncryptKey').then((reply) => reply.text()),
  )
  // `splice` also empties the list, which the `app` fixture expects to be empty at the end.
  await expect.poll(() => app.errors.splice(0).join()).toContain('TypeError')
  expect(demo.requests(/GetEncryptKey/)).toHaveLength(1)
  expect((await demo.as('expert').call(accountApi.GetMyInfo)).Info.Username).toBe('expert')
})

test('both clocks move together, also across a restart of the app', async ({ app, page }) => {
  await app.controlClock()
  await app.login()
  await app.skip(30 * MINUTE)
  await app.pass(3000)
  await page.reload()
  // The jump of 30 minutes and the three steps of one second put the server's clock 30 minutes and
  // 3 seconds ahead, just over this bound.
  expect(now() - Date.now()).toBeGreaterThan(30 * MINUTE)
  expect(Math.abs((await page.evaluate(() => Date.now())) - now())).toBeLessThan(MINUTE)
})

test('a tap finds a control that gets another name while it waits', async ({ app, page }) => {
  // The new button's full name is `我的 27`, so the exact search by role no longer matches and the
  // tap has to find the span by its text.
  const renamed = `<button onclick="this.textContent = 'tapped'"><span>我的</span> 27</button>`
  await page.setContent('<section class="page" data-front><button disabled>我的</button></section>')
  // Not awaited yet: the tap waits on the disabled button while the swap comes 300 ms later.
  const tapped = app.tap('我的')
  await page
    .locator('section')
    .evaluate((front, html) => setTimeout(() => (front.innerHTML = html), 300), renamed)
  await tapped
  await expect(page.getByRole('button')).toHaveText('tapped')
})

test('a drag scrolls as a finger does', async ({ app, page }) => {
  await page.setContent('<main style="height: 600px; overflow: auto"><p style="height: 3000px">长</p></main>')
  await app.drag(page.locator('main'), { y: -200 })
  // Polled, as the scrolling may still be under way when the drag returns; half of the 200 px is
  // enough.
  await expect.poll(() => page.locator('main').evaluate((main) => main.scrollTop)).toBeGreaterThan(100)
})
