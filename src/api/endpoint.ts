/** One operation of the platform server: where it is, what its `Data` holds and what it answers. */
export interface Endpoint<In = void, Out = void> {
  /** Below `api/`, spelled as the server spells it. */
  readonly path: string
  /** Never set: it only carries the types. */
  readonly types?: { in: In; out: Out }
}

export type DataOf<E> = E extends Endpoint<infer In, unknown> ? In : never
export type ReplyOf<E> = E extends Endpoint<unknown, infer Out> ? Out : never

/** An entry of a table; `void` in means that no `Data` is sent. `name` is for a key that differs from the path. */
export function op<In = void, Out = void>(name = ''): Endpoint<In, Out> {
  return { path: name }
}

/** The operations of one controller. Each key is the last segment of its path. */
export function endpoints<Table extends Record<string, Endpoint<unknown, unknown>>>(
  base: string,
  table: Table,
): Table {
  const entries = Object.entries(table).map(([key, { path }]) => [key, { path: base + (path || key) }])
  return Object.fromEntries(entries) as Table
}
