import { digital } from './numbers'

/** What stands in the place of a missing value. */
export const MISSING = '- -'

/** A figure with what it counts. */
export const withUnit = (figure: number | string | null | undefined, unit: string) =>
  (figure ?? MISSING) + unit

/** Whether a name matches a search. A missing one matches only the empty search. */
export const nameMatches = (name: string | null | undefined, searchText: string) =>
  (name ?? '').includes(searchText)

/** 85, but 85.50. */
export function scoreText(value?: number | null) {
  if (value == null) return MISSING
  // 100 × 0.07 is not quite 7.
  const exact = digital(value, 8)
  return Number.isInteger(exact) ? String(exact) : exact.toFixed(2)
}

export type Placeholders = Record<string, string | number | null | undefined>

/** Fills each `{name}` with its value, literally. A placeholder without a value stays. */
export function format(text: string, values?: Placeholders): string {
  if (!values) return text
  return text.replace(/\{(\w+)\}/g, (mark, name: string) =>
    name in values ? String(values[name] ?? '') : mark,
  )
}

/** "" for none, "99+" above 99. */
export function badgeText(count: number | null | undefined): string {
  if (!count || count < 0) return ''
  return count > 99 ? '99+' : String(count)
}

export interface TextMatch {
  index: number
  len: number
  /** May be replaced, or set to null, before `rebuild`. */
  value: string | null
  groups: string[]
}

/** Splits a text into the matches of a global pattern and the runs before each; a last run only when there is one. */
export function matchCollection(pattern: RegExp, text: string) {
  pattern.lastIndex = 0
  const matches: TextMatch[] = []
  const unmatches: string[] = []
  let end = 0
  for (const match of text.matchAll(pattern)) {
    const { index } = match
    const [value, ...groups] = match
    matches.push({ index, len: value.length, value, groups })
    unmatches.push(text.slice(end, index))
    end = index + value.length
  }
  if (end < text.length || !matches.length) unmatches.push(text.slice(end))
  const rebuild = () => unmatches.map((run, place) => run + (matches[place]?.value ?? '')).join('')
  return { matches, unmatches, rebuild }
}
