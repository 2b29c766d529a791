/**
 * Reorders a list in place. The same seed (a GUID) and length always give the same order, which is how a work
 * shows the same paper each time it is opened; without a seed the order is random.
 */
export function arrayUnOrder<Item>(list: Item[], seed = ''): Item[] {
  const digits = seed.replaceAll('-', '')
  const unpicked = [...list]
  for (const place of list.keys()) {
    const share = digits ? (parseInt(digits.charAt(place % digits.length), 16) || 0) / 16 : Math.random()
    const picked = Math.min(Math.round(share * unpicked.length), unpicked.length - 1)
    list[place] = unpicked.splice(picked, 1)[0]!
  }
  return list
}

/** 0 for an empty list. */
export function sum(list: readonly number[]): number
export function sum<Item>(list: readonly Item[], valueOf: (item: Item) => number | null | undefined): number
export function sum<Item>(list: readonly Item[], valueOf = (item: Item): unknown => item): number {
  return list.reduce((total, item) => total + (Number(valueOf(item)) || 0), 0)
}

/** The groups of items with an equal key (compared as JSON text), in the order of their first items. */
export function groupBy<Item>(
  list: readonly Item[],
  keyOf = (item: Item): unknown => item,
): [Item, ...Item[]][] {
  const groups = new Map<string, [Item, ...Item[]]>()
  for (const item of list) {
    const key = JSON.stringify(keyOf(item))
    if (!groups.get(key)?.push(item)) groups.set(key, [item])
  }
  return [...groups.values()]
}

/** The first item of each distinct key. */
export function distinct<Item>(list: readonly Item[], keyOf = (item: Item): unknown => item): Item[] {
  const seen = new Set<unknown>()
  return list.filter((item) => !seen.has(keyOf(item)) && seen.add(keyOf(item)))
}

/** The items whose fields equal every criterion that is set. */
export function filterByObject<Item>(list: readonly Item[], criteria: Partial<Item>): Item[] {
  const keys = (Object.keys(criteria) as (keyof Item)[]).filter((key) => criteria[key])
  return list.filter((item) => keys.every((key) => item[key] === criteria[key]))
}

/** For each criterion, the values that it could take while the others stay as they are. */
export function getFilterArray<Item, Key extends keyof Item>(
  list: readonly Item[],
  criteria: Partial<Pick<Item, Key>>,
) {
  const choices = (Object.keys(criteria) as Key[]).map((key) => {
    const others = { ...criteria, [key]: null } as Partial<Item>
    return [key, distinct(filterByObject(list, others).map((item) => item[key]))]
  })
  return Object.fromEntries(choices) as { [K in Key]: Item[K][] }
}
