/*
 * Journeys through controls that several pages share: the image cropper, pulled and swiped lists,
 * the tab bar, the picker wheel and swipe rows. The first tests drag through `app.drag`; the last
 * group turns touch off and uses real mouse events through `dragMouse`. Layout is checked by
 * measuring boxes, and traffic by counting requests at the demo server. Changed settings and held
 * answers are put in place before the page that needs them opens.
 */
import type { Locator } from '@playwright/test'
import sharp from 'sharp'
import { shareId } from '../demo/experience'
import { patchWebSettings } from '../demo/frame'
import { getFile } from '../demo/stores'
import { theoryExamApi } from '../src/api/exams'
import { experienceShareApi } from '../src/api/experience'
import { feedbackApi } from '../src/api/feedback'
import { noticeApi } from '../src/api/notices'
import { jobQualificationApi } from '../src/api/qualification'
import { defaultTabbar } from '../src/core/settings/menus'
import { expect, test, type App } from './harness'

const NOTICES = '/pages/information/message/message'

async function dragMouse(element: Locator, x: number, y: number) {
  // The hover may scroll, so the box is measured after it. It also leaves the pointer at the
  // centre, from which x and y are counted.
  await element.hover()
  const { mouse } = element.page()
  const box = (await element.boundingBox())!
  await mouse.down()
  // Ten steps send intermediate moves; a single jump would hardly look like a drag to the page.
  await mouse.move(box.x + box.width / 2 + x, box.y + box.height / 2 + y, { steps: 10 })
  await mouse.up()
}

async function expectFrameCovered(app: App) {
  const gaps = await app.dialog.evaluate((cropper) => {
    const [picture, frame] = ['img', '.frame'].map((css) =>
      cropper.querySelector(css)!.getBoundingClientRect(),
    )
    // Each number is how far the picture reaches beyond the frame on one side: picture left 10 and
    // frame left 12 give 2, while picture left 14 gives -2, an empty edge.
    return [
      frame!.left - picture!.left,
      frame!.top - picture!.top,
      picture!.right - frame!.right,
      picture!.bottom - frame!.bottom,
    ]
  })
  // The worst side decides; half a pixel is allowed for rounding.
  expect(Math.min(...gaps)).toBeGreaterThan(-0.5)
}

test('the cropper shows no empty edge, and uploads the framed part', async ({ app, demo, page }) => {
  // Red above, blue below.
  const buffer = await sharp({ create: { width: 600, height: 600, channels: 3, background: 'red' } })
    .extend({ bottom: 600, background: 'blue' })
    .png()
    .toBuffer()
  await app.open('/pages/experience/operate/operate', { id: shareId('drum') })
  await app.tap('下一步')
  const cover = app.front.locator('.kv-image-uploader.cover')
  await cover.locator('.remove').tap()
  await cover.locator('.add').tap()
  // The wait begins before the tap, since the event could otherwise fire unheard.
  const chooser = page.waitForEvent('filechooser')
  await app.tap('照片图库')
  await (await chooser).setFiles({ name: 'picture.png', mimeType: 'image/png', buffer })

  const frame = app.dialog.locator('.frame')
  await app.drag(app.dialog.locator('[data-corner="bottom right"]'), { x: -120, y: -70, rest: true })
  await expectFrameCovered(app)
  await app.dialog.locator('.crop-area').dispatchEvent('wheel', { deltaY: 5000 })
  await expectFrameCovered(app)
  // Pulling the picture far up brings its lower, blue half under the frame; the colour check at
  // the end relies on this.
  await app.drag(frame, { x: 150, y: -400, rest: true })
  await expectFrameCovered(app)

  await app.tap('确定')
  await expect(app.dialog).toHaveCount(0)
  await app.settle()
  await app.tap('发布')
  await expect.poll(() => demo.requests(experienceShareApi.Add)).toHaveLength(1)
  // Searching the serialized body finds the id at whatever depth it lies; without a match the
  // destructuring throws and the test fails.
  const [, coverId] = /"CoverId":"(.*?)"/.exec(JSON.stringify(demo.lastData(experienceShareApi.Add)))!
  const picture = sharp(getFile(coverId).bytes())
  expect(await picture.metadata()).toMatchObject({ format: 'jpeg', width: 535, height: 301 })
  const [red, , blue] = (await picture.stats()).channels
  // The extremes cover the whole picture: the reddest pixel is below 20 and the least blue above
  // 235, so no red row came along. The margins allow for JPEG loss.
  expect(red!.max).toBeLessThan(20)
  expect(blue!.min).toBeGreaterThan(235)
})

test('a finger pulls a list down and swipes to the next tab', async ({ app, demo }) => {
  await app.open(NOTICES)
  const list = app.front.locator('.scroll-area')
  await app.drag(list, { y: 150, from: [0.5, 0.2] })
  // One request came from opening the page, the second from the pull.
  await expect.poll(() => demo.requests(noticeApi.GetStudentNoticeList)).toHaveLength(2)
  await app.settle()
  await app.drag(list, { x: -250, from: [0.8, 0.2] })
  await expect(app.front.getByRole('tab').nth(1)).toHaveAttribute('aria-selected', 'true')
})

test('a deployment’s own tabs open a linked system, a page on top, or say that they are not ready', async ({
  app,
  demo,
}) => {
  const [home, my] = defaultTabbar as [(typeof defaultTabbar)[0], (typeof defaultTabbar)[0]]
  patchWebSettings({
    currentTabbar: [
      home,
      { ...home, id: 'oa', name: '办公', type: 'InnerLogin', path: `${demo.addresses.app}demo/blank?a=1` },
      { ...home, id: 'live', name: '直播', type: 'OnDevelop', path: '' },
      { ...home, id: 'news', name: '消息', type: 'OtherPage', path: NOTICES },
      my,
    ],
  })
  const signOns: string[] = []
  // Listening starts before the login, so a sign-on made too early would be counted too. The later
  // check expects exactly one, from the tap on the tab.
  app.page.on('request', (request) => void (request.url().includes('token=') && signOns.push(request.url())))
  await app.login('learner', { web: true })
  await app.open('/pages/personal/index/index')
  const tab = (name: string) => app.front.locator('.kv-tabbar').getByRole('button', { name }).tap()
  await tab('办公')
  // The configured path already has a query, so the token must be joined with `&` and leave `a=1`
  // as it was.
  await expect(app.dialog.locator('iframe')).toHaveAttribute('src', /blank\?a=1&token=\w+/)
  await app.settle()
  expect(signOns).toHaveLength(1)
  await app.back()
  await tab('直播')
  await app.expectToast('开发中...')
  await tab('消息')
  await app.expectPage(NOTICES)
  await app.back()
  await app.expectPage('/pages/personal/index/index')
})

test('the tab bar follows a change of language made above it', async ({ app }) => {
  await app.open('/pages/personal/index/index')
  await app.front.locator('.kv-portrait').first().tap()
  await app.front.getByText('简体中文').tap()
  await app.drag(app.dialog.locator('.picker-wheels'), { y: -48, rest: true })
  await app.tap('确定')
  await expect(app.front).toContainText('English')
  await app.back()
  await expect(app.front.locator('.kv-tabbar')).toContainText('Home')
})

test('nothing slides when a late figure or choice arrives', async ({ app, demo }) => {
  const { front } = app
  // Each case names a page, the endpoint that is held, an element whose place is measured, and the
  // text that the late answer brings.
  for (const [path, late, neighbour, arriving] of [
    ['/pages/exam/index/index', theoryExamApi.GetUserExamList, front.getByText('近一月'), '近一月 (9)'],
    [
      '/pages/positionQualification/index/index',
      jobQualificationApi.GetJobCompliance,
      front.getByRole('tab', { name: '岗位证书' }),
      '岗位证书(50%)',
    ],
    [
      '/pages/personal/feedback/system/system',
      feedbackApi.GetQuestionTypeList,
      front.getByRole('textbox'),
      '功能异常',
    ],
  ] as const) {
    const release = demo.hold(late)
    await app.launch(path)
    await neighbour.waitFor()
    await expect(front.getByText(arriving)).toBeHidden()
    // Measured while the answer is still held. The comparison covers position and size, so `近一月`
    // growing to `近一月 (9)` must not even widen its box.
    const place = await neighbour.boundingBox()
    release()
    await front.getByText(arriving).waitFor()
    expect(await neighbour.boundingBox()).toEqual(place)
  }
})

test.describe('on a wide window, with a mouse', () => {
  test.use({ viewport: { width: 1280, height: 720 }, isMobile: false, hasTouch: false })

  test('lists are pulled and swiped without opening what was grabbed', async ({ app, demo }) => {
    await app.open(NOTICES)
    const card = app.front.locator('.as-cards > *').first()
    await dragMouse(card, 0, 60)
    await expect.poll(() => demo.requests(noticeApi.GetStudentNoticeList)).toHaveLength(2)
    await app.settle()
    // Letting go of the mouse over the card must not count as a click on it. The real click at the
    // end shows that the card can still be opened.
    await app.expectPage(NOTICES)
    await dragMouse(card, -260, 0)
    await expect(app.front.getByRole('tab').nth(1)).toHaveAttribute('aria-selected', 'true')
    await app.settle()
    await card.click()
    await app.expectPage('/pages/information/messageDet/messageDet')
  })

  test('a row is swiped open, and the next click only closes it', async ({ app }) => {
    await app.open('/pages/collection/collection')
    const row = app.front.locator('.kv-swipe-row').first()
    await dragMouse(row, -120, 0)
    await expect(row.locator('.swipe-action')).toBeInViewport({ ratio: 0.9 })
    // This click lands on an open row: it may close the row but must not follow it, so the page
    // stays the same.
    await row.click()
    await expect(row.locator('.swipe-action')).not.toBeInViewport({ ratio: 0.1 })
    await app.expectPage('/pages/collection/collection')
  })

  test('a sheet stays in the column, and its wheel turns', async ({ app }) => {
    await app.open('/pages/personal/account/index')
    await app.front.getByText('简体中文').click()
    // Both boxes are taken while the sheet is open; in a window 1280 wide the sheet must share the
    // left edge and width of the narrow column, not those of the window.
    const [column, sheet] = [await app.front.boundingBox(), await app.dialog.boundingBox()]
    expect(column!.width).toBeLessThan(600)
    expect(sheet).toMatchObject({ x: column!.x, width: column!.width })
    await dragMouse(app.dialog.locator('.picker-wheels'), 0, -48)
    await app.dialog.getByRole('button', { name: '确定' }).click()
    await expect(app.front).toContainText('English')
  })
})
