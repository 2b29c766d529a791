/*
 * Binds the endpoints for question banks, orders, invoices and payment to functions for the
 * purchase pages. The payment flow uses the last two: one starts a payment, the other asks for the
 * order's state.
 */
import { questionBankApi } from '@/api/banks'
import { aliPayApi, bankPaymentApi, orderApi } from '@/api/purchase'
import type { PageInfo } from '@/api/records'
import { wrap } from '@/core'

export const getQuestionBankInfo = wrap(questionBankApi.GetQuestionBankInfo)
export const getQuestionBankPayEnable = wrap(bankPaymentApi.GetQuestionBankPayEnable)

export const createOrder = wrap(orderApi.CreateOrder)
export const getOrderInfo = wrap(orderApi.GetOrderInfo)
/**
 * The sort fields come after the spread, so a caller's page cannot change the newest-first order.
 */
export const getNewestOrders = (page: PageInfo = { IsPage: true, PageSize: 12, CurrentPageIndex: 0 }) =>
  wrap(orderApi.GetOrderList)({ OrderState: 'All' }, { ...page, SortField1: 'createtime', SortType1: 'desc' })
export const saveInvoice = wrap(orderApi.SaveInvoice)
export const getInvoiceInfo = wrap(orderApi.GetInvoiceInfo)

export const startPay = wrap(aliPayApi.StartPay)
export const searchOrderInfo = wrap(aliPayApi.SearchOrderInfo)
