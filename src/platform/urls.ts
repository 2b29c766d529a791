/** The absolute form of an address that may be relative to the app. */
export function absoluteUrl(address: string): string {
  return new URL(address, document.baseURI).href
}

/** The address of a file shipped with the app, such as "/static/icon/a.svg"; the app may live in a sub-folder. */
export function asset(path: string): string {
  return /^\/(static|hybrid)\//.test(path) ? path.slice(1) : path
}

/** An address from outside, when it is http or https (`inDocument`: also mailto or tel); otherwise "". */
export function safeUrl(address: string | null | undefined, { inDocument = false } = {}): string {
  const allowed = inDocument ? /^(https?|mailto|tel):$/ : /^https?:$/
  try {
    const url = new URL(address ?? '')
    return allowed.test(url.protocol) ? url.href : ''
  } catch {
    return ''
  }
}

/** Opens an address from outside in the system's browser; false when it is not safe to open. */
export function openUrl(address: string | null | undefined, options?: { inDocument?: boolean }): boolean {
  const url = safeUrl(address, options)
  if (url) window.open(url, '_blank', 'noopener,noreferrer')
  return Boolean(url)
}

/** What a foreign page may do in a frame. Without "allow-same-origin" it belongs to no origin. */
export const SANDBOX = 'allow-scripts allow-forms allow-popups allow-modals allow-downloads'

/** Opens a foreign page that lies on the app's own origin in a new tab, where it cannot reach the app's storage. */
export function openIsolated(address: string, title: string): void {
  const tab = window.open()
  if (!tab) return
  tab.opener = null
  const { document } = tab
  const viewport = Object.assign(document.createElement('meta'), {
    name: 'viewport',
    content: 'width=device-width',
  })
  const frame = Object.assign(document.createElement('iframe'), {
    sandbox: SANDBOX,
    src: safeUrl(address),
    style: 'position: fixed; inset: 0; width: 100%; height: 100%; border: 0',
  })
  document.title = title
  document.head.append(viewport)
  document.body.append(frame)
}

/** https, or this very machine: what code and payments may travel over. */
export function isSecureUrl(address: string): boolean {
  const url = safeUrl(address)
  if (!url) return false
  const { protocol, hostname } = new URL(url)
  return protocol === 'https:' || /^(localhost|127(\.\d+){3}|\[::1\])$/.test(hostname)
}
