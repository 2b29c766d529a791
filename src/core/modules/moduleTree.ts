import { ModuleCode } from './moduleCode'

interface ModuleNode {
  readonly [name: string]: ModuleNode | number
}

/** Every name below a node with its value, depth first, a group before what it holds. */
function entriesBelow(node: ModuleNode): [string, ModuleNode | number][] {
  return Object.entries(node).flatMap((entry) =>
    typeof entry[1] === 'number' ? [entry] : [entry, ...entriesBelow(entry[1])],
  )
}

const entries = entriesBelow(ModuleCode)

/** The name of the first leaf with this code, or "". */
export function getPropertyName(code: unknown): string {
  return entries.find(([, value]) => value === code)?.[0] ?? ''
}

/** A code, or a whole group: a name that a sub-group shares with its leaf gives the sub-group. */
export function getPropertyValue(name: string): ModuleNode | number | undefined {
  return entries.find(([key]) => key === name)?.[1]
}

export const getStringValue = getPropertyName

/** The code of a module given by its code, by its code as text or by its leaf name. */
export function getIntValue(module: number | string | null | undefined): number | undefined {
  const leaf = () => entries.find(([key, value]) => key === module && typeof value === 'number')
  return Number(module) || (leaf()?.[1] as number | undefined)
}
