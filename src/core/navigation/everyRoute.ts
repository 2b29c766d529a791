import type { Component } from 'vue'
import type { Routes } from './routes'
import { routePaths } from './routeTable'

/** For tests: one stand-in page behind every route. */
export function everyRoute(page: Component): Routes {
  return Object.fromEntries(routePaths.map((path) => [path, async () => ({ default: page })]))
}
