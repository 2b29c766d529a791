/*
 * Serves the purchase of question banks: an order is created, paid through the cashier's form and
 * may then get one invoice. Orders are found through `orderOf`, which refuses those of other
 * users, and their state is derived whenever it is asked for.
 */
import { aliPayApi, bankPaymentApi, orderApi, PERMANENT } from '../../src/api/purchase'
import { banks } from '../banks/catalogue'
import { dateText, listOf, newId, refuse, serve } from '../frame'
import { paymentForm } from './cashier'
import { goodsIdOf, isPayable, orderOf, orders, showOrder, stateOf } from './orders'

serve(bankPaymentApi.GetQuestionBankPayEnable, () => true)

serve(orderApi.CreateOrder, ({ user, data: { GoodsId, Count } }) => {
  const bank =
    banks.find((each) => each.offer && goodsIdOf(each) === GoodsId) ?? refuse('商品不存在', 'NotFound')
  // A permanent bank gains nothing from a second unit, so only one can be ordered.
  const most = bank.offer?.EffectiveTime === PERMANENT ? 1 : 999
  if (!Number.isInteger(Count) || Count < 1 || Count > most) refuse('购买数量有误', 'BadRequest')
  const order = { OrderId: newId(), userId: user.UserId, ProjectId: bank.QuestionBankId, Count }
  return { Id: orders.add({ ...order, OrderTime: dateText() }).OrderId }
})

serve(orderApi.GetOrderInfo, ({ user, data }) => showOrder(orderOf(user, data.Id)))

serve(orderApi.GetOrderList, ({ user, data, page }) => {
  const own = orders.filter(({ userId }) => userId === user.UserId).map(showOrder)
  // All is no state an order can have, so it is turned into null.
  return listOf(own, page, { OrderState: data.OrderState === 'All' ? null : data.OrderState })
})

serve(orderApi.SaveInvoice, ({ user, data }) => {
  const order = orderOf(user, data.OrderId)
  if (!order.paidAt) refuse('订单尚未支付')
  if (order.invoice) refuse('该订单已开具发票')
  order.invoice = { ...data, CreateTime: dateText() }
})

serve(orderApi.GetInvoiceInfo, ({ user, data }) => {
  const order = orderOf(user, data.Id)
  return order.invoice ? { ...order.invoice, Amount: showOrder(order).AmountPrice } : null
})

serve(aliPayApi.StartPay, ({ user, data, addresses }) => {
  const order = orderOf(user, data.OrderId)
  if (!isPayable(order)) refuse('订单已支付或已过期')
  // Paying still counts as payable, so a learner who closed the cashier can start again.
  order.paying = true
  return { Body: paymentForm(order, addresses.app) }
})

serve(aliPayApi.SearchOrderInfo, ({ user, data }) => ({ OrderState: stateOf(orderOf(user, data.Id)) }))
