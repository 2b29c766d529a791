import { expect, test } from 'vitest'
import { routeTable, type Routes } from '@/core'

const features = import.meta.glob<Routes>('./features/*/routes.ts', { eager: true, import: 'default' })

test('each route has its page in exactly one feature', () => {
  const served = Object.values(features).flatMap((routes) => Object.keys(routes))
  expect(served.toSorted()).toEqual(Object.keys(routeTable).toSorted())
})
