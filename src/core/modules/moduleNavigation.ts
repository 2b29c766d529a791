import { navigateTo } from '../navigation/navigation'
import { routePaths, routeTable, type RoutePath } from '../navigation/routeTable'
import type { ModuleSpec } from './moduleAccess'
import { getPropertyValue } from './moduleTree'

const targetOf = (module: ModuleSpec) => (typeof module === 'string' && getPropertyValue(module)) || module

function pathOf(moduleId: unknown): RoutePath | 'noPath' {
  return routePaths.find((path) => moduleId != null && routeTable[path].moduleId === moduleId) ?? 'noPath'
}

/** The page of a module given by its code, its leaf name or a text id. */
export function getModulePath(module: ModuleSpec): RoutePath | 'noPath' {
  return pathOf(targetOf(module))
}

/** The page of one project of a module; it takes the query `projectId`. */
export function getModuleDetailPath(module: ModuleSpec): RoutePath | 'noPath' {
  return pathOf(`${String(targetOf(module))}-detail`)
}

export function navigateToModule(module: ModuleSpec): Promise<boolean> | 'noPath' {
  const path = getModulePath(module)
  return path === 'noPath' ? path : navigateTo(path)
}
