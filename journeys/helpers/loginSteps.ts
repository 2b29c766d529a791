/*
 * Steps for the login page, which find their fields by exact label and take visible ones only.
 */
import { DEMO_PASSWORD } from '../../demo/frame'
import { lastCode } from '../../demo/stores'
import { expect, type App } from '../harness'

export const HOME = '/pages/index/index'
export const LOGIN = '/pages/login/index/index'

export const field = (app: App, label: string) =>
  app.front.getByLabel(label, { exact: true }).filter({ visible: true })

export async function fill(app: App, values: Record<string, string>) {
  for (const [label, value] of Object.entries(values)) await field(app, label).fill(value)
}

/** Asks for a code and types the one that arrives. */
export async function enterCode(app: App) {
  // The code is read only once the button counts down; before that, lastCode could still give an
  // earlier one.
  await app.tap('获取验证码')
  await expect(app.front.getByRole('button', { name: /s后重发/ })).toBeDisabled()
  await fill(app, { 验证码: lastCode() })
}

export async function logIn(app: App, username: string, password = DEMO_PASSWORD) {
  await fill(app, { 账号: username, 密码: password })
  // The terms are accepted before the login button is tapped.
  await app.front.getByRole('checkbox', { name: /我已阅读/ }).check()
  await app.tap('登录')
}
