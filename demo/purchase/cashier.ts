/*
 * Plays a payment provider's cashier for the demo. `paymentForm` gives the app a form that posts
 * the order's id here, the first route shows the amount with two buttons, and the second records
 * the choice on the order. The page then tells its parent window the outcome, unless the cashier
 * was silenced, in which case the app has to ask for the order's state itself.
 */
import { html } from 'hono/html'
import { banks } from '../banks/catalogue'
import { action, now, site, store } from '../frame'
import { isPayable, orders, showOrder, type Order } from './orders'

/** The order as a provider's library writes it: a form, and a script that sends it. */
export const paymentForm = (order: Order, host: string) =>
  `<form method="post" action="${host}cashier"><input type="hidden" name="order" value="${order.OrderId}"></form>` +
  '<script>document.forms[0].submit()</script>'

const cashier = store(() => ({ silent: false }))

/** As a real provider may, it then tells the page around it nothing. */
export const silenceCashier = action('silenceCashier', () => (cashier().silent = true))

// The cashier plays the payment provider. No money moves.
site.post('/cashier', async (c) => {
  // A form without an order becomes the text "undefined", which matches no order and ends as not
  // found.
  const order = orders.byId(String((await c.req.parseBody()).order))
  if (!order) return c.notFound()
  // The amount is worked out here from the order, so the form carries only an id.
  const { AmountPrice, OrderNumber } = showOrder(order)
  // Values reach the script through the body's data attributes, so its text stays the same for
  // every order. The buttons' ids, `pay` and `cancel`, become the last part of the address the
  // second route reads.
  return c.html(html`
    <!doctype html>
    <html lang="zh-Hans">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>演示收银台</title>
      <style>
        body {
          display: grid;
          gap: 12px;
          margin: 48px 24px;
          font: 14px/22px system-ui;
          text-align: center;
          color: #737373;
        }
        h1 {
          margin: 0;
          font-size: 16px;
          color: #262626;
        }
        strong {
          font-size: 36px;
          line-height: 48px;
          color: #262626;
        }
        p {
          margin: 0 0 24px;
        }
        button {
          height: 44px;
          border: 0;
          border-radius: 22px;
          font: 600 16px system-ui;
          color: #595959;
          background: #f5f5f5;
        }
        #pay {
          color: #fff;
          background: #198cff;
        }
      </style>
      <body data-order="${order.OrderId}" data-silent="${String(cashier().silent)}">
        <h1>演示收银台</h1>
        <strong>¥${AmountPrice.toFixed(2)}</strong>
        <p>
          ${banks.get(order.ProjectId).Name}
          <br />
          ${OrderNumber}
        </p>
        <button id="pay">确认付款</button>
        <button id="cancel">取消付款</button>
        <small>仅供演示，不会产生任何扣款</small>
        <script>
          for (const button of document.querySelectorAll('button')) {
            button.onclick = async () => {
              const reply = await fetch('cashier/' + document.body.dataset.order + '/' + button.id, {
                method: 'POST',
              })
              const outcome = await reply.json()
              document.querySelector('h1').textContent = outcome.paid ? '付款成功' : '付款未完成'
              if (document.body.dataset.silent !== 'true') parent.postMessage(outcome, '*')
            }
          }
        </script>
      </body>
    </html>
  `)
})

site.post('/cashier/:order/:choice', (c) => {
  const order = orders.byId(c.req.param('order'))
  if (!order) return c.notFound()
  // Paying twice keeps the first `paidAt`, which the expiry is counted from, and an expired order
  // stays unpaid.
  if (c.req.param('choice') === 'pay' && isPayable(order)) order.paidAt = now()
  // Either choice ends the visit, so an unpaid order goes back from Paying to ToBePaid.
  order.paying = false
  // Read from the order and not from the choice: cancelling an order already paid still answers
  // true.
  return c.json({ paid: !!order.paidAt })
})
