import type { ListResult, PageInfo } from '../../src/api/records'
import { field } from './anyCase'

/** Per field a value to equal or a test to pass. An empty value does not filter. */
export type Where<Item> = {
  [Field in keyof Item]?: Item[Field] | ((value: Item[Field]) => boolean) | '' | null
}

/** The test of a search box. */
export const containing = (keyword?: string | null) => (text?: string | null) =>
  (text ?? '').toLowerCase().includes((keyword ?? '').trim().toLowerCase())

function passes<Item>(item: Item, where: Where<Item>) {
  return Object.entries(where).every(([name, wanted]) => {
    const value = item[name as keyof Item]
    return typeof wanted === 'function' ? wanted(value) : wanted == null || wanted === '' || wanted === value
  })
}

function compare(a: object, b: object, name?: string, direction?: string) {
  if (!name) return 0
  const [x, y] = [field(a, name) ?? '', field(b, name) ?? '']
  const order =
    typeof x === 'string' && typeof y === 'string' ? x.localeCompare(y, 'zh') : Number(x) - Number(y)
  return direction?.toUpperCase() === 'DESC' ? -order : order
}

/** Filters, sorts by the fields that `page` names, and cuts out the page. Ties keep their order. */
export function listOf<Item extends object>(
  items: readonly Item[],
  page: PageInfo = {},
  where: NoInfer<Where<Item>> = {},
): ListResult<Item> {
  const sorted = items
    .filter((item) => passes(item, where))
    .sort(
      (a, b) =>
        compare(a, b, page.SortField1, page.SortType1) ||
        compare(a, b, page.SortField2, page.SortType2) ||
        compare(a, b, page.SortField3, page.SortType3),
    )
  const size = page.IsPage === false ? 0 : (page.PageSize ?? 0)
  const start = (page.CurrentPageIndex ?? 0) * size
  return { List: size > 0 ? sorted.slice(start, start + size) : sorted, TotalCount: sorted.length }
}
