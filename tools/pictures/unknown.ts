/** The table is hand-written JSON: a slip in it must stop the build, not draw a blank. */
export function unknown(kind: string, name: unknown): never {
  throw new Error(`Unknown ${kind} "${name}"`)
}
