/*
 * Keeps sort fields in order of weight, writes them as the numbered parameters of a page request,
 * and compares two times in either direction.
 */
import type { PageInfo, SortType } from '@/api/records'
import { dayjs } from '@/core'

export interface SortPlace<Field extends string = string> {
  field: Field
  direction: SortType
}

/** The field that was tapped last decides; the others break ties, in the order they had. */
export const sortFirstBy = <Field extends string>(places: SortPlace<Field>[], first: SortPlace<Field>) => [
  first,
  ...places.filter(({ field }) => field !== first.field),
]

/**
 * Numbers start at 1, so the first place becomes `SortField1` and `SortType1`.
 */
export const sortFields = (places: SortPlace[]): PageInfo =>
  Object.fromEntries(
    places.flatMap(({ field, direction }, index) => [
      [`SortField${index + 1}`, field],
      [`SortType${index + 1}`, direction],
    ]),
  )

export function compareTimes(
  a: string | null | undefined,
  b: string | null | undefined,
  direction: SortType,
) {
  // A missing time counts as the start of 1970, so it comes before later times when ascending and
  // after them when descending.
  const order = dayjs(a ?? 0).diff(b ?? 0)
  return direction === 'ASC' ? order : -order
}
