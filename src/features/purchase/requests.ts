import { questionBankApi } from '@/api/banks'
import { aliPayApi, bankPaymentApi, orderApi } from '@/api/purchase'
import { wrap } from '@/core'

export const getQuestionBankInfo = wrap(questionBankApi.GetQuestionBankInfo)
export const getQuestionBankPayEnable = wrap(bankPaymentApi.GetQuestionBankPayEnable)

export const createOrder = wrap(orderApi.CreateOrder)
export const getOrderInfo = wrap(orderApi.GetOrderInfo)
export const getOrderList = wrap(orderApi.GetOrderList)
export const saveInvoice = wrap(orderApi.SaveInvoice)
export const getInvoiceInfo = wrap(orderApi.GetInvoiceInfo)

export const startPay = wrap(aliPayApi.StartPay)
export const searchOrderInfo = wrap(aliPayApi.SearchOrderInfo)
