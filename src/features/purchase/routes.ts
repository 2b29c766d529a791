/*
 * Ties the purchase pages to their paths and types what they hand to one another. The order and
 * the goods travel together from the cashier page to the result page.
 */
import type { PaidGoods } from '@/api/purchase'
import type { Routes } from '@/core'

/** What the result of a payment tells of its order. */
export interface PayResultOrderInfo {
  orderId: string
  orderNumber?: string
  /** As it is shown: "¥23.00". */
  totalPrice?: string
  orderTime?: string
  questionCount?: number
}

/**
 * The web cashier page needs both parts. The result page takes them as optional beside a required
 * status, so it has to cope with a status alone.
 */
interface Payment {
  orderInfo: PayResultOrderInfo
  goodsInfo: PaidGoods
}

declare global {
  interface PageQueries {
    '/pages/questionBank/payment/index': { id: string; questionCount?: number }
    '/pages/questionBank/aliPay/index': Payment
    '/pages/questionBank/payResult/index': Partial<Payment> & { status: 'success' | 'fail' }
    '/pages/questionBank/invoice/index': { orderId: string; isEdit?: boolean }
  }
}

/**
 * The check against Routes keeps the literal paths as the type of the table.
 */
export default {
  '/pages/questionBank/payment/index': () => import('./pages/PaymentPage.vue'),
  '/pages/questionBank/aliPay/index': () => import('./pages/WebPaymentPage.vue'),
  '/pages/questionBank/payResult/index': () => import('./pages/PayResultPage.vue'),
  '/pages/questionBank/orderHistory/index': () => import('./pages/OrderHistoryPage.vue'),
  '/pages/questionBank/invoice/index': () => import('./pages/InvoicePage.vue'),
} satisfies Routes
