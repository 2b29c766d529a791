import { computed, watch } from 'vue'
import { PAYMENT_WINDOW_SECONDS } from '@/api/purchase'
import { useCountdown } from '@/components'
import { dayjs } from '@/core'

/** The time left to pay an order. It stands still while the order's time is not known. */
export function usePaymentWindow(orderTime: () => string | undefined) {
  const { left, text, until } = useCountdown()

  watch(
    orderTime,
    (time) => time && until(dayjs(time).startOf('second').add(PAYMENT_WINDOW_SECONDS, 'second')),
    { immediate: true },
  )

  return { clock: text, over: computed(() => left.value === 0) }
}
