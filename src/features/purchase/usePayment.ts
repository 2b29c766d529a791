import { ref, type Ref } from 'vue'
import type { OrderState, PaidGoods } from '@/api/purchase'
import { signWhenSlow } from '@/components'
import { navigateTo, setting, toastError, useAlive, useOnce, usePoll } from '@/core'
import { onReturn, type AppPayment, type PaymentOrder } from '@/platform'
import { searchOrderInfo, startPay } from './requests'
import type { PayResultOrderInfo } from './routes'

export const alipayOrder = (orderInfo: string): PaymentOrder => ({
  provider: 'alipay',
  orderInfo,
  sandbox: setting.paymentSandbox,
})

/** The order's state on the server; undefined when it cannot be had. */
async function orderStateOf(Id: string) {
  return (await searchOrderInfo({ Id }).catch(() => null))?.OrderState
}

export const isFinal = (state?: OrderState) => state === 'Paid' || state === 'OrderExpired'

/** Asks for an order's state every second, until it is paid or has expired. */
export function useOrderOutcome(orderId: string, onOutcome: (paid: boolean) => unknown) {
  return usePoll(async (current) => {
    const state = await orderStateOf(orderId)
    if (!current() || !isFinal(state)) return false
    await onOutcome(state === 'Paid')
    return true
  })
}

/** Pays an order at the provider's cashier and opens the result. */
export function usePayment(orderId: string, cashier: Readonly<Ref<InstanceType<typeof AppPayment> | null>>) {
  const alive = useAlive()
  /** Back from an attempt, the learner is asked how it went. */
  const asking = ref(false)
  let attempted = false

  // A cashier need not say anything.
  const following = useOrderOutcome(orderId, (paid) => cashier.value?.end(paid))

  /** Whether the order is paid; undefined when neither the cashier nor the server has told. */
  async function payAtCashier(orderText: string) {
    following.start()
    const reported = await cashier.value?.request(alipayOrder(orderText))
    following.stop()
    attempted = true
    if (reported) return true
    // The learner may have paid and closed the cashier at once, and an order that is being paid may yet be.
    const state = await orderStateOf(orderId)
    return isFinal(state) ? state === 'Paid' : reported
  }

  const { run: pay, busy } = useOnce(async (orderInfo: PayResultOrderInfo, goodsInfo: PaidGoods) => {
    const start = await signWhenSlow(startPay({ OrderId: orderId, GoodsInfo: goodsInfo })).catch((error) => {
      toastError(error)
      return 'failed' as const
    })
    if (start === 'failed' || !alive()) return
    const paid = !!start?.Body && (await payAtCashier(start.Body))
    if (paid === undefined) asking.value = true
    else if (alive())
      await navigateTo(
        '/pages/questionBank/payResult/index',
        { status: paid ? 'success' : 'fail', orderInfo, goodsInfo },
        { wait: true },
      )
  })

  onReturn(() => (asking.value = attempted && !busy.value))

  return { pay, asking }
}
