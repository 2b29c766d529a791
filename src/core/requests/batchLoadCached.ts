import { DEFAULT_CACHE_SECONDS } from './cachedApi'
import { memoryCache } from './memoryCache'

type Id = string | number

/** Fetches the records of some ids in one go, and gives each with its id. */
export type BatchLoader<Key extends Id, Item> = (ids: Key[]) => Promise<[id: Id, record: Item][]>

/**
 * Records by id. Only the ids that are neither cached nor on their way go to the loader. Ids without a record
 * are left out of the result, so find each record by its id.
 */
export async function batchLoadCached<Key extends Id, Item>(
  ids: readonly Key[],
  keyOf: (id: Key) => string,
  loader: BatchLoader<Key, Item>,
): Promise<Item[]> {
  type Entry = Promise<Item | undefined>
  const missing = [...new Set(ids)].filter((id) => !memoryCache.get(keyOf(id)))

  if (missing.length) {
    const loaded = loader(missing).then((pairs) => new Map(pairs.map(([id, record]) => [String(id), record])))
    for (const id of missing) {
      const key = keyOf(id)
      const entry: Entry = loaded.then((records) => records.get(String(id)))
      memoryCache.set(key, entry, DEFAULT_CACHE_SECONDS * 1000)
      entry.catch(() => memoryCache.get(key) === entry && memoryCache.delete(key))
    }
  }

  const records = await Promise.all(ids.map((id) => memoryCache.get<Entry>(keyOf(id))))
  return structuredClone(records.filter((record) => record != null))
}
