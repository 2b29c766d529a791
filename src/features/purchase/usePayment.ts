import { ref } from 'vue'
import type { PaidGoods } from '@/api/purchase'
import { navigateTo, setting, useAlive, useOnce } from '@/core'
import { onReturn, type PaymentOrder } from '@/platform'
import { searchOrderInfo, startPay } from './requests'
import type { PayResultOrderInfo } from './routes'

export const alipayOrder = (orderInfo: string): PaymentOrder => ({
  provider: 'alipay',
  orderInfo,
  sandbox: setting.paymentSandbox,
})

/** The order's state on the server; undefined when it cannot be had. */
export async function orderStateOf(Id: string) {
  return (await searchOrderInfo({ Id }).catch(() => null))?.OrderState
}

/** Pays an order at the provider's cashier and opens the result. */
export function usePayment(requestPayment: (order: PaymentOrder) => Promise<boolean>) {
  const alive = useAlive()
  /** Back from an attempt, the learner is asked how it went. */
  const asking = ref(false)
  let attempted = false

  async function payAtCashier(orderId: string, orderText: string) {
    const reported = await requestPayment(alipayOrder(orderText))
    // The learner may have paid and then closed the cashier before it could say so.
    const paid = reported || (await orderStateOf(orderId)) === 'Paid'
    attempted = true
    return paid
  }

  const { run: pay, busy } = useOnce(async (orderInfo: PayResultOrderInfo, goodsInfo: PaidGoods) => {
    const { orderId } = orderInfo
    const start = await startPay({ OrderId: orderId, GoodsInfo: goodsInfo }).catch(() => 'failed' as const)
    if (start === 'failed' || !alive()) return
    const status = start?.Body && (await payAtCashier(orderId, start.Body)) ? 'success' : 'fail'
    if (alive())
      await navigateTo(
        '/pages/questionBank/payResult/index',
        { status, orderInfo, goodsInfo },
        { wait: true },
      )
  })

  onReturn(() => (asking.value = attempted && !busy.value))

  return { pay, asking }
}
