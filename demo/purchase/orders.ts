/*
 * Keeps the orders for question banks and derives from them what the app sees: the state, the
 * amount and how long a bank stays open. An order stores only what happened to it, such as
 * `paidAt`, `paying` and `invoice`. The state is worked out from these and the clock at each
 * request, so nothing has to run when an order expires.
 */
import {
  PAYMENT_WINDOW_SECONDS,
  PERMANENT,
  TitleType,
  type GoodsInfo,
  type InvoiceRecord,
  type OrderState,
} from '../../src/api/purchase'
import { bankId, banks, type Bank, type BankName } from '../banks/catalogue'
import {
  dateText,
  day,
  DAY,
  fromNow,
  idOf,
  MINUTE,
  now,
  refuse,
  SECOND,
  seededRandom,
  table,
  timeOf,
} from '../frame'
import { account, type Person } from '../stores'

export interface Order {
  OrderId: string
  userId: number
  ProjectId: string
  Count: number
  OrderTime: string
  /** The learner is at the cashier. */
  paying?: boolean
  paidAt?: number
  invoice?: InvoiceRecord & { CreateTime: string }
}

/**
 * Built from the bank's name alone, so a second sample order for the same bank would get the same
 * id.
 */
export const orderId = (name: BankName) => idOf('order', name)
export const goodsIdOf = (bank: Bank) => idOf('goods', bank.QuestionBankId)

function placed(name: BankName, Count: number, OrderTime: string): Order {
  return {
    OrderId: orderId(name),
    userId: account('learner').UserId,
    ProjectId: bankId(name),
    Count,
    OrderTime,
  }
}

const paid = (order: Order): Order => ({ ...order, paidAt: timeOf(order.OrderTime) + MINUTE })

export const orders = table<Order>('OrderId', () => [
  placed('engineer', 2, fromNow(-10 * MINUTE)),
  placed('manager', 1, day(-3, '21:05')),
  paid(placed('electrician', 1, day(-20, '12:16'))),
  paid(placed('heights', 1, day(-75, '18:42'))),
  {
    ...paid(placed('fitter', 1, day(-40, '10:08'))),
    invoice: {
      OrderId: orderId('fitter'),
      TitleType: TitleType.company,
      Title: '澄江能源集团有限公司',
      DutyNumber: '91320000MA0000000X',
      BankName: '澄江银行滨江支行',
      BankNumber: '3200000000000001',
      CompanyAddress: '澄江市滨江区化工大道 18 号',
      CompanyPhone: '',
      CreateTime: day(-39, '09:12'),
    },
  },
])

export function orderOf(user: Person, id: string) {
  const order = orders.byId(id)
  // Another user's order is refused in the same words as one that doesn't exist.
  return order?.userId === user.UserId ? order : refuse('订单不存在', 'NotFound')
}

/**
 * The order of the checks matters. A paid order can't expire, while one whose learner is still at
 * the cashier can.
 */
export function stateOf({ paidAt, paying, OrderTime }: Order): OrderState {
  if (paidAt) return 'Paid'
  if (now() >= timeOf(OrderTime) + PAYMENT_WINDOW_SECONDS * SECOND) return 'OrderExpired'
  return paying ? 'Paying' : 'ToBePaid'
}

export const isPayable = (order: Order) => ['ToBePaid', 'Paying'].includes(stateOf(order))

/** An order as the server tells of it. The price is the bank's, whatever the app may have shown. */
export function showOrder(order: Order) {
  const { OrderId, ProjectId, Count, OrderTime } = order
  // Needs a bank with an offer. Below, the amount is rounded to cents, as 0.1 * 3 would give
  // 0.30000000000000004. The order number takes its last four digits from a generator seeded with
  // the id, so it is the same at each request. An unpaid order's ExpireTime counts from now and so
  // moves on.
  const { Price, EffectiveTime } = banks.get(ProjectId).offer!
  return {
    OrderId,
    ProjectId,
    Count,
    OrderTime,
    CreateTime: OrderTime,
    OrderNumber: OrderTime.replace(/\D/g, '') + seededRandom(OrderId).int(1000, 9999),
    OrderState: stateOf(order),
    InvoiceState: order.invoice ? ('Invoiced' as const) : ('Uninvoiced' as const),
    UnitPrice: Price,
    AmountPrice: Math.round(Price * Count * 100) / 100,
    EffeciveTime: EffectiveTime,
    ExpireTime: dateText((order.paidAt ?? now()) + EffectiveTime * Count * DAY),
  }
}

/** Each paid order adds its days to what is left of the earlier ones. */
export function goodsInfoOf(user: Person, bank: Bank): GoodsInfo {
  const { Price = 0, EffectiveTime = PERMANENT } = bank.offer ?? {}
  const bought = orders
    .filter(
      (order) => order.userId === user.UserId && order.ProjectId === bank.QuestionBankId && order.paidAt,
    )
    .sort((a, b) => a.paidAt! - b.paidAt!)
  // With 30 days per order, payments on days 0 and 20 last until day 60, but payments on days 0
  // and 40 until day 70, since the gap isn't filled. This needs the orders sorted by payment.
  const end = bought.reduce(
    (end, order) => Math.max(end, order.paidAt!) + EffectiveTime * order.Count * DAY,
    0,
  )
  // A bank without an offer falls back to PERMANENT, so what was bought stays open. RemainTime is
  // rounded up: an hour left shows as 1 day.
  const lasts = EffectiveTime === PERMANENT || end > now()
  return {
    GoodsId: goodsIdOf(bank),
    EnablePayment: !!bank.offer,
    Price,
    EffectiveTime,
    State: !bought.length ? 'NoBought' : lasts ? 'Bought' : 'PurchaseExpired',
    RemainTime: Math.max(Math.ceil((end - now()) / DAY), 0),
  }
}
