export type Query = Record<string, unknown>

export interface PageLocation {
  path: string
  query: Query
}

/** A text is JSON only when it is written exactly as JSON would write it, so "007" and long ids stay texts. */
function decodeValue(text: string): unknown {
  try {
    const value: unknown = JSON.parse(text)
    return value !== null && JSON.stringify(value) === text ? value : text
  } catch {
    return text
  }
}

function encodeValue(value: unknown): string {
  return typeof value === 'string' && decodeValue(value) === value ? value : JSON.stringify(value)
}

/** "/pages/a/b?tab=true". Absent values are left out; the others come back from `parseAddress` as they were. */
export function toAddress(path: string, query: object = {}): string {
  const present = Object.entries(query).filter(([, value]) => value != null && !Number.isNaN(value))
  const search = new URLSearchParams(present.map(([key, value]) => [key, encodeValue(value)])).toString()
  return search ? `${path}?${search}` : path
}

export function parseAddress(address: string): PageLocation {
  const [, path = '', search] = /^#?\/?([^?]*)\??(.*)$/s.exec(address) ?? []
  const entries = [...new URLSearchParams(search)].map(([key, text]) => [key, decodeValue(text)])
  return { path: `/${path}`, query: Object.fromEntries(entries) }
}
