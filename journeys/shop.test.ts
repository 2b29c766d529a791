/*
 * Takes learners through the points shop: exchanging goods, claiming prizes and managing delivery
 * addresses. The journeys turn on two things, that an exchange is sent once whatever happens to
 * clicks and replies, and that the chosen address agrees with the server. That choice lives in the
 * browser's storage, where tests put it before the app starts or read it afterwards. Goods that
 * need delivery go through the exchange page, the others through a dialog, and both end in the
 * same kind of request.
 */
import { idOf } from '../demo/frame'
import { addresses } from '../demo/shop/addresses'
import { goodsId, gradeId } from '../demo/shop/catalogue'
import { LATEST } from '../demo/shop/winners'
import { account, issueToken } from '../demo/stores'
import { pointsRankingApi } from '../src/api/points'
import { integralMallApi, peopleAddressApi, prizeStudentApi } from '../src/api/shop'
import { expect, test, type App } from './harness'
import { earn } from './helpers/points'

/**
 * Storage key of the chosen address. The value is the whole address and not just its id, so it can
 * differ from what the server has.
 */
const CHOSEN = 'kv-address-selection-intergral-shop'
const GOODS = '/pages/integralShop/award/award'
const EXCHANGE = '/pages/integralShop/exchange/exchange'
const ADDRESSES = '/pages/integralShop/address/address'
const GIFTS = { gradeId: gradeId('积分好礼'), gradeType: 2, integral: 1000 }

const card = (app: App, name: string) => app.front.getByRole('article').filter({ hasText: name })

test('an exchange with a new address survives a failure and spends the points once', async ({
  app,
  demo,
}) => {
  earn()
  // Read before the exchange, to work out the balance that is expected at the end.
  const before = await demo.call(prizeStudentApi.AvailableIntegral)
  await app.open('/pages/integralShop/index/index')
  await app.tap(/积分好礼/)
  await card(app, '折叠伞').getByRole('button').tap()
  await app.expectPage(EXCHANGE)
  const confirm = app.front.getByRole('button', { name: '确定' })
  await expect(confirm).toBeDisabled()

  await app.tap(/请选择收货地址/)
  await app.tap('新增地址')
  await app.front.getByLabel('姓名').fill('王芳')
  // Ten digits that begin with 2, which the form has to refuse; the form stays open and is
  // corrected below.
  await app.front.getByLabel('手机号').fill('2380000000')
  await app.front.getByLabel('详细地址').fill('R&D大楼')
  await app.tap(/所在地区/)
  for (const name of ['浙江省', '杭州市', '西湖区', '灵隐街道']) await app.tap(name)
  await expect(app.dialog).toBeHidden()
  await app.tap('保存')
  await app.expectToast('手机号格式有误')
  await app.front.getByLabel('手机号').fill('13800000000')
  await app.tap('保存')
  await app.expectPage(ADDRESSES)
  await app.tap(/灵隐街道RD大楼/)
  // The address list shows the text without ampersands. Here they are all present, including the
  // one that joins the street to the details.
  await expect(app.front).toContainText('浙江省 杭州市 西湖区 灵隐街道&R&D大楼')

  demo.fail(prizeStudentApi.Exchange)
  await confirm.tap()
  await app.expectToast('兑换失败，请稍后重试')
  // Both clicks happen before the page can react. The failed attempt and one successful request
  // make the 2 expected below.
  await confirm.evaluate((button: HTMLElement) => [button.click(), button.click()])
  await app.expectToast('兑换成功')
  await expect(card(app, '折叠伞')).toContainText('库存 35')
  expect(demo.requests(prizeStudentApi.Exchange)).toHaveLength(2)
  expect(demo.lastData(prizeStudentApi.Exchange)).toEqual({
    GoodsId: goodsId('晴雨两用折叠伞'),
    AddressId: addresses.all().at(-1)!.AddressId,
  })

  await app.back()
  // The umbrella costs 120 points, taken off once: from 1000 the page would show "880.0/".
  await expect(app.front).toContainText(`${(before - 120).toFixed(1)}/`)
})

test('a good without delivery is exchanged once from its dialog', async ({ app, demo }) => {
  earn()
  await app.open(GOODS, GIFTS)
  await card(app, '咖啡券').getByRole('button', { name: '再次兑换' }).tap()
  await app.dialog
    .getByRole('button', { name: '确定' })
    .evaluate((ok: HTMLElement) => [ok.click(), ok.click()])
  await expect(card(app, '咖啡券')).toContainText('已兑换2件')
  // Goods without delivery are sent without an address, and the double click leaves a single
  // request.
  expect(demo.requests(prizeStudentApi.Exchange).map(({ data }) => data)).toEqual([
    { GoodsId: goodsId('职工食堂咖啡券') },
  ])
})

test('two vouchers, one soon after the other: a lost request is not taken for the first one', async ({
  app,
  demo,
}) => {
  earn()
  await app.open(GOODS, GIFTS)
  const exchange = async () => {
    await card(app, '咖啡券').getByRole('button', { name: '再次兑换' }).tap()
    await app.tap('确定')
  }
  // Set after the page has loaded its list, so it is the refresh following the first exchange that
  // waits. The second exchange then fails while the page still has the old count, and the first
  // voucher must not pass for it.
  const release = demo.hold(prizeStudentApi.GetList)
  await exchange()
  await app.expectToast('兑换成功')
  demo.fail(prizeStudentApi.Exchange, 'drop')
  await exchange()
  await app.expectToast('兑换失败')
  release()
  await app.tap('确定')
  await app.expectToast('兑换成功')
  // One from before and the two exchanges here make 3; the lost request adds nothing.
  await expect(card(app, '咖啡券')).toContainText('已兑换3件')
})

test('an exchange that is answered after its page was left is sent once, and still shows', async ({
  app,
  demo,
}) => {
  earn()
  await app.login('learner', { storage: { [CHOSEN]: addresses.get(idOf('address', 'home')) } })
  await app.open(GOODS, GIFTS)
  await card(app, '折叠伞').getByRole('button').tap()
  await app.expectPage(EXCHANGE)
  const release = demo.hold(prizeStudentApi.Exchange)
  await app.tap('确定')
  // The parcel goes where the page says.
  await expect(app.front.locator('[inert]')).toContainText('澄江家园')
  await app.tap('返回')
  // The second request for the list shows that the goods page is back and has refreshed while the
  // exchange is still unanswered.
  await expect.poll(() => demo.requests(prizeStudentApi.GetList)).toHaveLength(2)
  await card(app, '折叠伞').getByRole('button').tap()
  await app.expectPage(EXCHANGE)
  await app.tap('确定')
  // The pending exchange outlives its page: a second one for the same goods is refused until the
  // first is answered.
  await app.expectToast('上一次提交尚未完成')
  release()
  await app.expectToast('兑换成功')
  await expect(card(app, '折叠伞')).toContainText('库存 35')
  expect(demo.requests(prizeStudentApi.Exchange)).toHaveLength(1)
})

test('the exchange page offers an address only as the server has it', async ({ app, demo }) => {
  earn()
  const home = addresses.get(idOf('address', 'home'))
  // The stored copy has an outdated receiver, so the text on screen tells whether it came from
  // storage or from the server.
  await app.login('learner', { storage: { [CHOSEN]: { ...home, Receiver: '旧收件人' } } })
  await app.open(GOODS, GIFTS)
  demo.fail(peopleAddressApi.GetList)
  await card(app, '折叠伞').getByRole('button').tap()
  await expect(app.front).toContainText('请选择收货地址')
  const confirm = app.front.getByRole('button', { name: '确定' })
  await expect(confirm).toBeDisabled()

  // Returning to the app loads the addresses again. The failure was for one request, so this time
  // the button becomes usable.
  await app.background()
  await app.foreground()
  await expect(confirm).toBeEnabled()
  await expect(app.front).toContainText(home.Receiver)
})

test('after another tab has changed the login, the next learner does not see the last one’s address', async ({
  app,
  demo,
}) => {
  earn()
  earn('learner2')
  const home = addresses.get(idOf('address', 'home'))
  await app.login('learner', { storage: { [CHOSEN]: home } })
  await app.open(GOODS, GIFTS)
  await card(app, '折叠伞').getByRole('button').tap()
  await expect(app.front).toContainText(home.Receiver)

  const other = await app.page.context().newPage()
  // A page at the same origin shares the storage without running the app in it, so it can change
  // the login from outside.
  await other.goto(`${demo.addresses.app}demo/blank`)
  await other.evaluate(
    ([chosen, token]) => {
      // With the stored choice gone, the address could come back just from the memory of the first
      // tab.
      localStorage.removeItem(chosen!)
      localStorage.setItem('systemStore-userToken', JSON.stringify(token))
    },
    [CHOSEN, issueToken(account('learner2'))],
  )
  await app.expectPage('/pages/index/index')
  // Moves on by the hash because a reload would clear that memory and with it what is being
  // tested.
  await app.page.evaluate((hash) => (location.hash = hash), '/pages/integralShop/index/index')
  await app.tap(/积分好礼/)
  // Held so that the check sees the page before the new learner's own addresses have arrived.
  const release = demo.hold(peopleAddressApi.GetList)
  await card(app, '折叠伞').getByRole('button').tap()
  await expect(app.front).toContainText('请选择收货地址')
  release()
})

test('after a reload the exchange page has nothing to send', async ({ app }) => {
  earn()
  await app.open(GOODS, GIFTS)
  await card(app, '折叠伞').getByRole('button').tap()
  await app.expectPage(EXCHANGE)
  await app.page.reload()
  // What was to be exchanged does not outlast the reload, so the app has to leave this page.
  await expect.poll(() => app.page.url()).not.toContain(EXCHANGE)
})

test('a winner chooses a prize', async ({ app, demo }) => {
  await app.login('learner2')
  await app.open('/pages/integralShop/myAward/my-award')
  await app.tap('前往兑换')
  await card(app, '工具箱').getByRole('button').tap()
  await app.tap('确定')
  await app.expectToast('兑换成功')
  // No address is sent, as this prize is collected on the spot.
  expect(demo.lastData(integralMallApi.AddExchangeRecord)).toEqual({
    GoodsId: goodsId('家用工具箱'),
    GradeId: gradeId('二等奖'),
    WinnerId: LATEST,
    GoodsName: '家用工具箱',
  })
  await app.back()
  await expect(card(app, '工具箱')).toContainText('奖品现场领取')
  await expect(app.front).not.toContainText('前往兑换')
})

test('nothing is sent until the win is known, and the prizes still show', async ({ app, demo }) => {
  // Fails without end until `recover` is called, so repeated attempts do not help before then.
  const recover = demo.fail(integralMallApi.GetPreChooseRecordList, 500, Infinity)
  const winner = demo.as('learner2')
  // The second learner gets an address of their own. It is the last in the list, which is how the
  // next line finds it.
  await winner.call(peopleAddressApi.Add, addresses.get(idOf('address', 'home')))
  await app.login('learner2', { storage: { [CHOSEN]: addresses.all().at(-1) } })
  await app.open(GOODS, { gradeId: gradeId('二等奖'), gradeType: 1 })
  await card(app, '背包').getByRole('button').tap()
  await app.expectPage(EXCHANGE)
  await app.tap('确定')
  await app.expectPage(GOODS)
  await app.expectToast('数据加载中，请稍后重试')
  await card(app, '工具箱').getByRole('button').tap()
  await app.tap('确定')
  await expect(app.dialog).toBeVisible()
  // Both ways were tried by now, the exchange page for the backpack and the dialog for the
  // toolbox.
  expect(demo.requests(integralMallApi.AddExchangeRecord)).toEqual([])

  recover()
  await app.tap('取消')
  await card(app, '工具箱').getByRole('button').tap()
  // Gives the records time to arrive before confirming; otherwise the exchange would be refused as
  // before.
  await app.settle()
  await app.tap('确定')
  await app.expectToast('兑换成功')
  // With the records failing again, the prize page still has to list what was won.
  demo.fail(integralMallApi.GetPreChooseRecordList, 500, Infinity)
  await app.open('/pages/integralShop/myAward/my-award')
  await expect(card(app, '工具箱')).toBeVisible()
})

test('the chosen address follows its edit and its deletion', async ({ app, demo }) => {
  const home = addresses.get(idOf('address', 'home'))
  await app.login('learner', { storage: { [CHOSEN]: home } })
  await app.open(ADDRESSES)
  // Found by the address and not by the receiver, whose name the first edit changes. The locator
  // is looked up anew on each use, so it serves for both edits.
  const edit = card(app, '澄江家园').getByRole('button', { name: '编辑' })

  await edit.tap()
  await app.front.getByLabel('姓名').fill('张先生')
  await app.tap('保存')
  await app.expectPage(ADDRESSES)
  expect(await app.stored(CHOSEN)).toMatchObject({ Receiver: '张先生', Address: home.Address })

  await edit.tap()
  await app.tap('删除')
  await app.tap('确定')
  await app.expectToast('地址删除成功')
  expect(demo.lastData(peopleAddressApi.Delete)).toBe(home.AddressId)
  // Deleting the address also clears the choice, so no exchange can go to it.
  expect(await app.stored(CHOSEN)).toBeNull()
})

test('an address that was deleted on another phone is no longer the chosen one', async ({ app, demo }) => {
  const home = addresses.get(idOf('address', 'home'))
  // Deleted on the server before the app starts, while the phone still has it stored as chosen.
  await demo.call(peopleAddressApi.Delete, home.AddressId)
  await app.login('learner', { storage: { [CHOSEN]: home } })
  await app.open(ADDRESSES)
  expect(await app.stored(CHOSEN)).toBeNull()
})

test('a remark arrives whole and stays text', async ({ app }) => {
  // These characters have a meaning in addresses or markup. An `&` or `#` left unencoded would cut
  // the text short, and decoding twice would fail at the bare `%`.
  const exchangeRemark = '<img src=x onerror=alert(1)>\nA&B 100% #1'
  await app.open(GOODS, { ...GIFTS, exchangeRemark })
  await app.tap(/A&B/)
  await app.expectPage('/pages/integralShop/awardDetail/award-detail')
  expect(await app.front.locator('.remark').innerText()).toBe(exchangeRemark)
})

test('a winner reaches the prizes though the ranking cannot be read', async ({ app, demo }) => {
  earn()
  demo.fail(pointsRankingApi.GetMyRanking, 500, 9)
  await app.open('/pages/integralShop/index/index')
  await app.tap(/三等奖/)
  await expect(card(app, '羽毛球拍')).toBeVisible()
  await app.back()
  await app.tap(/积分好礼/)
  await expect(card(app, '咖啡券').getByRole('button')).toHaveText('再次兑换')
})

test('an address on its way to the server cannot be changed', async ({ app, demo }) => {
  await app.open(ADDRESSES)
  await app.front.getByRole('button', { name: '编辑' }).first().tap()
  const release = demo.hold(peopleAddressApi.Update)
  await app.front.getByLabel('姓名').fill('王芳')
  await app.tap('保存')
  // The form is inert while the request is under way, so what is on screen stays the same as what
  // was sent.
  await expect(app.front.locator('[inert]').getByLabel('姓名')).toHaveValue('王芳')
  release()
  await app.expectToast('地址编辑成功')
})

test('an address that cannot be read is no empty form', async ({ app, demo }) => {
  demo.fail(peopleAddressApi.GetList)
  await app.open('/pages/integralShop/address/address-add', {
    edit: true,
    addressId: idOf('address', 'home'),
  })
  // Blank fields here would look like an address without content, and saving them could overwrite
  // the real one.
  await expect(app.front.getByRole('textbox')).toHaveCount(0)
  await app.tap('刷新')
  await expect(app.front.getByLabel('姓名')).toHaveValue('张明远')
})
