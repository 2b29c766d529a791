import { buildSettings } from './buildSettings'

export const FALLBACK_PASS_PHRASE = buildSettings.VITE_PASS_PHRASE ?? ''
export const DEMO_PASSWORD = process.env.DEMO_PASSWORD || 'Oskavel-2024'
export const CLIENT_ID = 'demo'

/** What `startDeployment` settled on. */
export const running = {
  /** True when a person tries the app, false under the tests. */
  attended: false,
  ports: { app: 0, web: 0, files: 0 },
}

export interface Addresses {
  /** The phone app, and the platform server that it talks to. Each address ends in "/". */
  app: string
  web: string
  files: string
}

/** The three servers under the name by which the caller reached one of them. */
export function addressesFor(url: string): Addresses {
  const { hostname } = new URL(url)
  const at = (port: number) => `http://${hostname}:${port}/`
  const { app, web, files } = running.ports
  return { app: at(app), web: at(web), files: at(files) }
}
