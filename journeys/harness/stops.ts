import { existsSync, readdirSync } from 'node:fs'
import type { Account } from '../../demo/stores'
import type { RoutePath } from '../../src/core/navigation/routeTable'
import type { App, PhoneState, QueryOf } from './app'
import type { Demo } from './demo'

type Step = (app: App, demo: Demo) => Promise<unknown>

/**
 * What a page may do on purpose: wait for something, scroll sideways, show a lost picture, refuse back,
 * show the empty view whatever the server says, or show a failure.
 */
export type Allowance = 'busy' | 'overflow' | 'broken-picture' | 'no-back' | 'empty' | 'failure'

interface StopOptions<Query> extends Omit<PhoneState, 'locale'> {
  /** Of the screenshot; by default the path. Needed when a page has several stops. */
  name?: string
  /** A function may also prepare the demo's data. */
  query?: Query | ((demo: Demo) => Query | Promise<Query>)
  /** `learner` by default; null is logged out. */
  account?: Account | null
  /** The way to a page that cannot start from a query. */
  arrive?: Step
  /** Run one after the other, each followed by the checks and a screenshot under its name. */
  steps?: Record<string, Step>
  allow?: Allowance[]
}

export interface Stop extends StopOptions<object> {
  path: RoutePath
  name: string
}

export function stop<Path extends RoutePath>(path: Path, options: StopOptions<QueryOf<Path>> = {}): Stop {
  const segments = new Set(path.split('/').slice(2))
  return { path, name: [...segments].join('-'), ...options }
}

/** The stops of the features in FEATURES, or else of all; a feature without a file in `journeys/tour/` has none. */
export async function loadTours(): Promise<{ feature: string; stops: Stop[] }[]> {
  const known = ['src/features', 'journeys/tour']
    .flatMap((folder) => (existsSync(folder) ? readdirSync(folder) : []))
    .map((name) => name.replace(/\.ts$/, ''))
  const tours = []
  for (const feature of new Set(process.env.FEATURES?.split(',') ?? known)) {
    if (!known.includes(feature)) throw new Error(`There is no feature named ${feature}`)
    const file = new URL(`../tour/${feature}.ts`, import.meta.url)
    tours.push({ feature, stops: existsSync(file) ? (await import(file.href)).default : [] })
  }
  return tours
}

/** Prepares the demo and the phone for a stop, and returns its query. */
export async function prepare(app: App, demo: Demo, at: Stop, locale?: PhoneState['locale']) {
  const query: object | undefined = typeof at.query === 'function' ? await at.query(demo) : at.query
  await app.login(at.account, { ...at, locale })
  return query
}
