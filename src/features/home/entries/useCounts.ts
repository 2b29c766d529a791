/*
 * Keeps one count per source, shared by the entries that name it, and sums them into badges.
 */
import { onScopeDispose, reactive, watch } from 'vue'
import { distinct, sum } from '@/core'
import { onReturn } from '@/platform'
import { countSources, type CountSource, type ModuleEntry } from './moduleEntry'

/** Gives the badge of each entry, counted anew at each return. After a failure its figure stays. */
export function useCounts(entries: () => ModuleEntry[], inTurn: boolean) {
  const counts = reactive<Partial<Record<CountSource, number>>>({})
  const sources = () => distinct(entries().flatMap((entry) => entry.counts ?? []))
  let newest = 0

  async function recount() {
    // A later recount or the end of the scope raises `newest`, which makes answers still under way
    // count for nothing.
    const mine = ++newest
    for (const source of sources()) {
      const counting = countSources[source]().then(
        (count) => mine === newest && (counts[source] = count),
        () => {},
      )
      // Otherwise all sources are asked at once.
      if (inTurn) await counting
      if (mine !== newest) return
    }
  }

  // Joined to a string, an unchanged list of sources causes no recount.
  watch(() => sources().join(), recount)
  onReturn(recount)
  onScopeDispose(() => newest++)
  return (entry: ModuleEntry) => sum(entry.counts ?? [], (source) => counts[source] ?? 0)
}
