const GATEWAYS = {
  alipay: {
    live: 'https://openapi.alipay.com/gateway.do',
    sandbox: 'https://openapi-sandbox.dl.alipaydev.com/gateway.do',
  },
}

export interface PaymentOrder {
  provider: keyof typeof GATEWAYS
  /** As the server made it: an HTML form, or the order's signed parameters. */
  orderInfo: string
  /** Where parameters go; a form names its own address. */
  sandbox?: boolean
}

/** The order as the HTML form that leads to the provider's cashier. */
export function orderForm({ provider, orderInfo, sandbox }: PaymentOrder): string {
  if (/<form\b/i.test(orderInfo)) return orderInfo
  const form = document.createElement('form')
  form.method = 'post'
  form.action = `${GATEWAYS[provider][sandbox ? 'sandbox' : 'live']}?${orderInfo}`
  return form.outerHTML
}
