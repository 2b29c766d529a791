import { expect, type Locator, type Page } from '@playwright/test'
import { moveClock, now, SECOND } from '../../demo/frame/clock'
import { CLIENT_ID, type Addresses } from '../../demo/frame/environment'
import { account, issueToken, type Account } from '../../demo/stores'
import { loginMark } from '../../src/core/navigation/openPageRecord'
import type { RoutePath } from '../../src/core/navigation/routeTable'
import { parseAddress, toAddress } from '../../src/platform/pages/address'
import { watchNetwork } from './network'
import { startNextAsReload } from './reload'
import { drag } from './touch'

export type QueryOf<Path> = Path extends keyof PageQueries ? Partial<PageQueries[Path]> : object

export interface PhoneState {
  /** The web build in place of the phone app. */
  web?: boolean
  locale?: 'zh-Hans' | 'en'
  /** Values to find in local storage, by key. */
  storage?: Record<string, unknown>
}

/** What the browser itself says of a request that failed. */
const NETWORK_NOTE = /^(Failed to load resource|Access to fetch at)/

/** The app on one phone. */
export class App {
  readonly page: Page
  /** The page in front. Covered pages stay in the document, so look for things from here. */
  readonly front: Locator
  /** The topmost open modal, dialog or sheet. */
  readonly dialog: Locator
  readonly toast: Locator
  /** Waits until the network is quiet and the replies are drawn. */
  readonly settle: () => Promise<void>
  readonly drag = drag
  /** Uncaught errors and `console.error`s. Any that are left at its end fail the journey. */
  readonly errors: string[] = []
  ownsClock = false

  private readonly addresses: Addresses
  private address?: string

  constructor(page: Page, addresses: Addresses) {
    this.page = page
    this.addresses = addresses
    this.front = page.locator('section.page[data-front]')
    this.dialog = page.getByRole('dialog').and(page.locator(':not([inert] *)')).last()
    this.toast = page.locator('.kv-toast')
    this.settle = watchNetwork(page)
    page.on('pageerror', (error) => this.errors.push(error.stack || String(error)))
    page.on('console', (message) => {
      const text = message.text()
      if (message.type() === 'error' && !NETWORK_NOTE.test(text)) this.errors.push(text)
    })
  }

  /** Leaves the phone as a login would, with the app not running. Null is a phone that nobody has logged in on. */
  async login(name: Account | null = 'learner', { web, locale = 'zh-Hans', storage }: PhoneState = {}) {
    this.address = web ? this.addresses.web : this.addresses.app
    const login = name && {
      'systemStore-userToken': issueToken(account(name)),
      'systemStore-apiMain': this.address,
      'systemStore-clientId': CLIENT_ID,
    }
    await this.quit()
    await this.page.evaluate(
      (values) => {
        localStorage.clear()
        sessionStorage.clear()
        for (const [key, value] of Object.entries(values)) localStorage.setItem(key, JSON.stringify(value))
      },
      { 'kv-locale': locale, ...login, ...storage },
    )
  }

  /** Starts the app afresh, from its icon or as a reload of this page would. Without a login it is `learner`. */
  async launch<Path extends RoutePath>(path?: Path, query?: QueryOf<Path>) {
    if (!this.address) await this.login()
    await this.quit()
    if (path) {
      const login = loginMark((await this.stored('systemStore-userToken')) as string | null)
      await startNextAsReload(this.page, { address: toAddress(path, query), login })
    }
    await this.page.goto(this.address + (path ? `#${path}` : ''), { waitUntil: 'commit' })
  }

  /** Closes the app. What it has stored stays. */
  async quit() {
    const blank = `${this.address ?? this.addresses.app}demo/blank`
    if (this.page.url() !== blank) await this.page.goto(blank)
  }

  /** Starts the app on a page, above home, and waits until that page has its data. */
  async open<Path extends RoutePath>(path: Path, query?: QueryOf<Path>) {
    await this.launch(path, query)
    await this.expectPage(path)
    await this.settle()
  }

  /** Waits for this page to be in front, with at least these values in its query. */
  async expectPage<Path extends RoutePath>(path: Path, query?: QueryOf<Path>) {
    await expect(this.front).toHaveAttribute('data-path', path)
    if (query) await expect.poll(() => this.query()).toMatchObject(query as Record<string, unknown>)
  }

  async expectToast(text: string | RegExp) {
    await expect(this.toast).toContainText(text)
  }

  query() {
    return parseAddress(new URL(this.page.url()).hash).query
  }

  /**
   * Taps the button, link or tab of this name, else this text: in the open dialog if any, else on the front page.
   * Like any `tap()`, it waits while the spot still ignores the rest of a double tap.
   */
  async tap(name: string | RegExp) {
    const within = this.front.or(this.dialog).last()
    const exact = { name, exact: true }
    const control = (['button', 'link', 'tab', 'radio', 'checkbox'] as const)
      .map((role) => this.page.getByRole(role, exact))
      .reduce((a, b) => a.or(b))
    const text = within.filter({ hasNot: control }).getByText(name, exact).filter({ visible: true })
    // One locator, so that a name that changes meanwhile is looked up anew.
    await within.locator(control).or(text).first().tap()
  }

  /** The phone's or the browser's back. */
  async back() {
    await this.page.evaluate(
      () =>
        new Promise((done) => {
          addEventListener('popstate', () => done(null), { once: true })
          history.back()
        }),
    )
    await this.settle()
  }

  background = () => this.setVisibility('hidden')
  foreground = () => this.setVisibility('visible')

  stored(key: string): Promise<unknown> {
    return this.page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? 'null'), key)
  }

  /** Call it before `open`. Time goes on as usual, but `skip` and `pass` can now move it. */
  async controlClock() {
    await this.page.clock.install({ time: now() })
    this.ownsClock = true
  }

  /** Both clocks jump, as when the phone sleeps: each timer that is due fires once. */
  async skip(ms: number) {
    this.moveServerClock(ms)
    await this.page.clock.fastForward(ms)
  }

  /** Both clocks run through this time a second at a time, and every timer fires as often as it would. */
  async pass(ms: number) {
    for (let left = ms; left > 0; left -= SECOND) {
      const step = Math.min(left, SECOND)
      this.moveServerClock(step)
      await this.page.clock.runFor(step)
    }
  }

  /** Only the phone's date moves, as when the learner sets it. */
  async setDate(shift: number) {
    await this.page.clock.setSystemTime((await this.page.evaluate(() => Date.now())) + shift)
  }

  /** A sleep as some phones have it: the date goes on, while timers and `performance.now()` stand still. */
  async sleep(ms: number) {
    this.moveServerClock(ms)
    await this.setDate(ms)
  }

  private moveServerClock(ms: number) {
    if (!this.ownsClock) throw new Error('Call app.controlClock() before the app is opened')
    moveClock(ms)
  }

  private setVisibility(state: DocumentVisibilityState) {
    return this.page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      Object.defineProperty(document, 'hidden', { value: value === 'hidden', configurable: true })
      document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
    }, state)
  }
}
