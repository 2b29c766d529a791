import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

/** In place of a number of days: the access never ends. */
export const PERMANENT = -1

/** An order can be paid for so long after it was placed. */
export const PAYMENT_WINDOW_SECONDS = 1800

export interface GoodsInfo {
  GoodsId: string
  /** Whether the bank is sold at all. */
  EnablePayment: boolean
  /** Of one unit, in yuan. */
  Price: number
  /** The days of access that one unit buys, or `PERMANENT`. */
  EffectiveTime: number
  State: 'NoBought' | 'Bought' | 'PurchaseExpired'
  /** The days until a bought access ends. */
  RemainTime: number
}

export type OrderState = 'ToBePaid' | 'Paying' | 'Paid' | 'OrderExpired'
export type InvoiceState = 'Uninvoiced' | 'Invoiced'

interface Order {
  OrderState: OrderState
  OrderTime: string
  OrderNumber: string
  /** The bank's id. */
  ProjectId: string
  /** The units bought. */
  Count: number
}

export interface OrderRecord extends Order {
  UnitPrice: number
  /** The server spells it so. The days of access for each unit, or `PERMANENT`. */
  EffeciveTime: number
  /** When the access will end. */
  ExpireTime: string
}

export interface OrderEntry extends Order {
  OrderId: string
  AmountPrice: number
  InvoiceState: InvoiceState
}

export const TitleType = { company: 0, person: 1 } as const

export interface InvoiceRecord {
  OrderId: string
  TitleType: (typeof TitleType)[keyof typeof TitleType]
  Title: string
  /** The taxpayer number. */
  DutyNumber: string
  BankName: string
  BankNumber: string
  CompanyAddress: string
  CompanyPhone: string
}

export interface InvoiceInfo extends InvoiceRecord {
  CreateTime: string
  Amount: number
}

/** What the provider shows as the thing paid for: the bank's id and name. */
export interface PaidGoods {
  GoodsId: string
  GoodsName: string
}

export const orderApi = endpoints('Transaction/Order/', {
  CreateOrder: op<{ GoodsId: string; Count: number }, { Id: string } | null>(),
  GetOrderInfo: op<{ Id: string }, OrderRecord | null>(),
  GetOrderList: op<{ OrderState: OrderState | 'All' }, ListResult<OrderEntry>>(),
  SaveInvoice: op<InvoiceRecord>(),
  GetInvoiceInfo: op<{ Id: string }, InvoiceInfo | null>(),
})

export const aliPayApi = endpoints('Transaction/AliPay/', {
  /** `Body` is the provider's order: an HTML form, or its signed parameters. */
  StartPay: op<{ OrderId: string; GoodsInfo: PaidGoods }, { Body: string } | null>(),
  SearchOrderInfo: op<{ Id: string }, { OrderState: OrderState } | null>('searchOrderInfo'),
})

export const bankPaymentApi = endpoints('Transaction/QuestionBankPayment/', {
  GetQuestionBankPayEnable: op<Empty, boolean>(),
})
