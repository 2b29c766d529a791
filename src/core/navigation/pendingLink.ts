import type { PageLocation, Query } from '@/platform'
import { isRoutePath, type RoutePath } from './routeTable'

export interface Link {
  path: RoutePath
  query: Query
}

// Only the start-up chain decides when these open.
const CHAIN_PAGES = /^\/pages\/(app\/|index\/index$|login(local)?\/(index|twoStepAuth)\/)/

let pending: Link | undefined

/** Keeps the page of a link or a reload until the start-up chain has passed. */
export function keepLink({ path, query }: PageLocation): void {
  pending = isRoutePath(path) && !CHAIN_PAGES.test(path) ? { path, query } : undefined
}

export const peekLink = () => pending

export function takeLink(): Link | undefined {
  const link = pending
  pending = undefined
  return link
}
