/*
 * Buys question banks from the sheet through payment and cashier to result, order list and
 * invoice. The orders live in the demo's `orders`, and setting paidAt there stands for a payment
 * the page has not been told of. The app can learn an outcome from the cashier's message or by
 * querying the order, so tests silence one, or hold or fail the other, to see what remains. Where
 * neither gives an answer, the learner is asked instead of being told that it failed.
 */
import { bankId } from '../demo/banks'
import { DAY, MINUTE, now, SECOND } from '../demo/frame'
import { moveClock } from '../demo/frame/clock'
import { silenceCashier } from '../demo/purchase/cashier'
import { orderId, orders } from '../demo/purchase/orders'
import { aliPayApi, orderApi } from '../src/api/purchase'
import { expect, test, type App } from './harness'

const PAYMENT = '/pages/questionBank/payment/index'
const RESULT = '/pages/questionBank/payResult/index'
const ORDERS = '/pages/questionBank/orderHistory/index'

const unpaid = { id: orderId('engineer') }

const card = (app: App, name: string) => app.front.locator('.kv-card', { hasText: name }).first()
/**
 * The cashier sits two frames deep: the app's own frame holds another one. Locators are resolved
 * when used, so this may be called before the frames exist.
 */
const cashier = (app: App) => app.front.frameLocator('iframe').frameLocator('iframe')
const atCashier = (app: App, name: string) => cashier(app).getByRole('button', { name }).tap()

test('a purchase is cancelled, then paid, then invoiced', async ({ app, demo }) => {
  await app.open('/pages/questionBank/index/index')
  await card(app, '高处作业').getByRole('button', { name: '立即购买' }).tap()
  // Three units of 30 days at ¥9.90 give the 90 days and ¥29.70 expected next.
  await app.dialog.getByRole('spinbutton').fill('3')
  await expect(app.dialog).toContainText('¥29.70 / 90天')
  await app.tap('下一步')
  await app.expectPage(PAYMENT, { questionCount: 10 })
  await app.settle()

  await app.tap('立即支付')
  await atCashier(app, '取消付款')
  await app.expectPage(RESULT, { status: 'fail' })
  expect(demo.lastData(aliPayApi.StartPay)?.GoodsInfo).toEqual({
    GoodsId: bankId('heights'),
    GoodsName: '高处作业复审题库',
  })
  // The failed result leads back to payment, so the same purchase is paid at the second attempt.
  await app.tap('去付款')
  await app.tap('立即支付')
  await atCashier(app, '确认付款')
  await app.expectPage(RESULT, { status: 'success' })
  await expect(app.front).toContainText('¥29.70')

  await app.tap('去练习')
  await expect(card(app, '高处作业')).toContainText('90 天后到期')
  // Going back past the payment brings up the question whether it was paid; 已支付 leads on to the
  // orders.
  await app.back()
  await app.back()
  await app.tap('已支付')
  await app.expectPage(ORDERS)

  await card(app, '¥29.70').getByRole('button', { name: '去开发票' }).tap()
  const submit = app.front.getByRole('button', { name: '提交' })
  await app.front.getByRole('textbox', { name: '发票抬头' }).fill('澄江能源集团')
  await expect(submit).toBeEnabled()
  // A title is enough for the default kind of invoice, but a company also needs its tax number, so
  // the button locks again until that is filled in.
  await app.tap('企业单位')
  await expect(submit).toBeDisabled()
  await app.front.getByRole('textbox', { name: '单位税号' }).fill('91320000')

  demo.fail(orderApi.SaveInvoice)
  // The first submission fails and the second passes with the form untouched, so a failure must
  // not clear what was entered.
  for (const toast of ['提交失败', '提交成功']) {
    await submit.tap()
    await app.tap('确定')
    await app.expectToast(toast)
  }
  await app.back()
  await card(app, '¥29.70').getByRole('button', { name: '查看详情' }).tap()
  // The s flag lets the dots cross line breaks between the fields.
  await expect(app.front).toContainText(/¥29\.70.*企业单位.*91320000/s)
})

test('an order without an answer is not placed again, though another bank was ordered in between', async ({
  app,
  demo,
}) => {
  const order = async (name: string) => {
    await card(app, name).getByRole('button', { name: '立即购买' }).tap()
    await app.tap('下一步')
  }
  await app.open('/pages/questionBank/index/index')
  const before = orders.all().length
  // The order is created but its reply is lost, and with the list queries dropped as well the app
  // cannot find out, hence the cautious toast.
  demo.fail(orderApi.CreateOrder, 'lose-reply')
  demo.fail(orderApi.GetOrderList, 'drop', 3)
  await order('高处作业')
  await app.expectToast('操作可能已经成功')
  await app.back()
  for (const name of ['考前精练', '高处作业']) {
    await order(name)
    await app.expectPage(PAYMENT)
    // One step leaves the payment page, the next the purchase sheet that waited under it.
    await app.back()
    await app.back()
  }
  // One order whose reply was lost and one for 考前精练. The second attempt at 高处作业 must take up the
  // first order, though the other bank came in between.
  expect(orders.all()).toHaveLength(before + 2)
})

test('who buys again gets a new order, not one without an answer that was paid or has run out since', async ({
  app,
  demo,
}) => {
  const order = async () => {
    await app.open('/pages/questionBank/index/index')
    await card(app, '高处作业').getByRole('button', { name: '立即购买' }).tap()
    await app.tap('下一步')
  }
  // The forgotten order is paid in the first round and left unpaid in the second.
  for (const paidAt of [now(), undefined]) {
    demo.fail(orderApi.CreateOrder, 'lose-reply')
    demo.fail(orderApi.GetOrderList, 'drop', 3)
    await order()
    await app.expectToast('操作可能已经成功')
    const { OrderId } = Object.assign(orders.all().at(-1)!, { paidAt })
    // 31 days outlast both the 30 days bought and the half hour for paying, so neither order may
    // be taken up again.
    moveClock(31 * DAY)
    await order()
    await app.expectPage(PAYMENT)
    expect(app.query().id).not.toBe(OrderId)
  }
})

test('an order runs out half an hour after it was placed', async ({ app }) => {
  await app.controlClock()
  await app.open(ORDERS)
  // The demo's order is about ten minutes old, which leaves 20 of its 30 minutes; the pattern
  // allows ten seconds for loading.
  await expect(app.front.getByRole('timer')).toHaveText(/^(19:5\d|20:00)$/)
  await app.tap('去付款')
  await app.expectPage(PAYMENT)
  expect(app.query()).toEqual(unpaid)
  await expect(app.front).toContainText('¥39.80 / 730天')

  // One second beyond the longest time the timer could have shown.
  await app.skip(20 * MINUTE + SECOND)
  await expect(app.front).toContainText('当前订单已过期')
  await expect(app.front.getByRole('button', { name: '重新购买' })).toBeVisible()
  await app.back()
  await expect(card(app, '考前精练')).toContainText('已过期')
})

test('who has paid and leaves the cashier early is not told that it failed', async ({ app, demo }) => {
  await app.open(PAYMENT, unpaid)
  // Keeps the query open, so the app does not yet know the state when the learner turns back.
  const release = demo.hold(aliPayApi.SearchOrderInfo)
  await app.tap('立即支付')
  await expect(cashier(app).getByRole('heading')).toBeVisible()
  // Paid on the server without a tap in the cashier, so no message can announce it.
  orders.get(unpaid.id).paidAt = now()
  await app.tap('返回')
  release()
  await app.expectPage(RESULT, { status: 'success' })
})

test('who leaves a silent cashier while the order is being paid is asked, and a paid order is not offered again', async ({
  app,
}) => {
  silenceCashier()
  await app.open(PAYMENT, unpaid)
  await app.tap('立即支付')
  await expect(cashier(app).getByRole('heading')).toBeVisible()
  await app.tap('返回')
  await expect(app.dialog).toContainText('请尽快完成支付')
  await app.tap('已支付')
  await app.expectPage(ORDERS)
  // The payment arrives after the learner has left for the orders. Answering 未支付 afterwards must
  // not reopen the order, since the server's state outweighs the answer.
  orders.get(unpaid.id).paidAt = now()
  await app.back()
  await app.tap('未支付')
  await app.back()
  await expect(app.front).toContainText('当前订单已完成')
})

test('a cashier that says nothing: an unknown state is no failure, and a payment is noticed', async ({
  app,
  demo,
}) => {
  silenceCashier()
  await app.open(PAYMENT, unpaid)
  await app.tap('立即支付')
  // With the cashier silent, this success can come only from querying the order.
  await atCashier(app, '确认付款')
  await app.expectPage(RESULT, { status: 'success' })

  Object.assign(orders.get(unpaid.id), { paidAt: undefined })
  // Now the queries fail too: the cashier shows 付款成功, but the app has no way to know it.
  demo.fail(aliPayApi.SearchOrderInfo, 500, 99)
  await app.open(PAYMENT, unpaid)
  await app.tap('立即支付')
  await atCashier(app, '确认付款')
  await expect(cashier(app).getByRole('heading')).toHaveText('付款成功')
  await app.back()
  await app.tap('已支付')
  await app.expectPage(ORDERS)
})

test('the payment page runs nothing of the order, and sends it only to a secure address', async ({
  app,
  demo,
}) => {
  // The image's handler and the script would each set a flag on the top window if they ran.
  const attack = `<img src="x" onerror="top.attacked = true"><script>top.attacked = true</script>`
  // The first address would run as script, the second is not encrypted; each must end in the
  // failed result.
  for (const action of ['javascript:top.attacked = true', 'http://pay.example.com/']) {
    demo.answer(aliPayApi.StartPay, { Body: `${attack}<form action="${action}"></form>` })
    await app.open(PAYMENT, unpaid)
    await app.tap('立即支付')
    await app.expectPage(RESULT, { status: 'fail' })
    expect(await app.page.evaluate(() => 'attacked' in window)).toBe(false)
  }
})

test('the web payment follows the order on the server, through a failed query', async ({ app, demo }) => {
  demo.fail(aliPayApi.SearchOrderInfo)
  // Handed over whole and expected unchanged on the result page, price included.
  const orderInfo = { orderId: unpaid.id, totalPrice: '¥39.80' }
  await app.launch('/pages/questionBank/aliPay/index', {
    orderInfo,
    goodsInfo: { GoodsId: '', GoodsName: '' },
  })
  await atCashier(app, '确认付款')
  await app.expectPage(RESULT, { status: 'success', orderInfo })
})

test('the purchase sheet waits under an unpaid order, and closes once the bank is bought', async ({
  app,
}) => {
  await app.open('/pages/questionBank/index/index')
  await card(app, '高处作业').getByRole('button', { name: '立即购买' }).tap()
  await app.tap('下一步')
  await app.expectPage(PAYMENT)
  await app.back()
  // Works at once because the sheet is still open after the way back.
  await app.tap('下一步')
  await app.expectPage(PAYMENT)
  // Marked as paid behind the page's back, so the list has to notice it on return and close the
  // sheet itself.
  orders.get(String(app.query().id)).paidAt = now()
  await app.back()
  await expect(card(app, '高处作业')).toContainText('30 天后到期')
  await expect(app.dialog).toBeHidden()
})

test('the payment page takes an order only from the app, and an outcome only from the cashier', async ({
  app,
}) => {
  await app.open(PAYMENT, unpaid)
  await app.tap('立即支付')
  // Sends a form from inside the cashier to the frame around it, which must not take it for an
  // order.
  await cashier(app)
    .getByRole('heading')
    .evaluate(() => parent.postMessage('<form action="https://pay.example.com/"></form>', '*'))
  // The reverse case: the app's own window claims a payment, which is the cashier's to report.
  await app.front
    .locator('iframe')
    .evaluate((frame: HTMLIFrameElement) => frame.contentWindow!.postMessage({ paid: true }, '*'))
  // The cashier can still be used and its cancellation counts, so neither message had an effect.
  await atCashier(app, '取消付款')
  await app.expectPage(RESULT, { status: 'fail' })
})
