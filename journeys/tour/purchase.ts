/*
 * Exports the stops for paying for a question bank: the payment page, cashier, payment result,
 * order history and invoices. Orders are chosen by demo key, and the cashier and result pages
 * share one payload built around the engineer's order.
 */
import { fromNow, MINUTE } from '../../demo/frame'
import { orderId } from '../../demo/purchase/orders'
import { stop, type App } from '../harness'

const id = orderId('engineer')
/**
 * A function, so the order time is worked out when the query runs and stays ten minutes back from
 * then.
 */
const payment = () => ({
  orderInfo: {
    orderId: id,
    orderNumber: '202503011430054821',
    totalPrice: '¥39.80',
    orderTime: fromNow(-10 * MINUTE),
  },
  goodsInfo: { GoodsId: '', GoodsName: '' },
})

/**
 * The pay element sits two iframes deep, so both frames have to load before this wait ends.
 */
const cashierShown = (app: App) =>
  app.front.frameLocator('iframe').frameLocator('iframe').locator('#pay').waitFor()

export default [
  stop('/pages/questionBank/payment/index', {
    query: { id, questionCount: 52 },
    steps: {
      cashier: (app) =>
        app.front
          .locator('.kv-bar-container .kv-button')
          .tap()
          .then(() => cashierShown(app)),
    },
  }),
  stop('/pages/questionBank/payment/index', { name: 'payment-expired', query: { id: orderId('manager') } }),
  stop('/pages/questionBank/aliPay/index', { query: payment }),
  stop('/pages/questionBank/payResult/index', {
    // Adds the status that tells success apart; the payResult-fail stop passes the same payload
    // without one.
    query: () => ({ ...payment(), status: 'success' as const }),
  }),
  stop('/pages/questionBank/payResult/index', { name: 'payResult-fail', query: payment }),
  stop('/pages/questionBank/orderHistory/index'),
  stop('/pages/questionBank/invoice/index', {
    query: { orderId: orderId('electrician') },
    steps: {
      company: (app) => app.front.getByRole('radio').first().tap(),
      expanded: (app) => app.front.locator('.expand').tap(),
    },
  }),
  stop('/pages/questionBank/invoice/index', {
    name: 'invoice-detail',
    query: { orderId: orderId('fitter'), isEdit: false },
  }),
]
