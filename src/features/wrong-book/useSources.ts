/*
 * Builds the source filter of the wrong book from the server's counts and turns the selection into
 * module ids. The selection is stored as list positions, so every recount has to translate it to
 * ids and back.
 */
import { computed, reactive } from 'vue'
import type { WrongModuleCount } from '@/api/wrong-book'
import type { MultiGroup } from '@/components'
import { MISSING, sum, t, useLoad } from '@/core'
import { getModuleCounts } from './requests'

/** The filter by source module, with the number of questions behind each. */
export function useSources() {
  const name = t('pages.wrongBook.index.components.top.resource')
  const group = reactive<MultiGroup>({ type: 'multi', name, list: [{ id: 'all', name }] })

  const chosen = computed(() => (group.selection ?? []).map((position) => group.list[position]?.id))
  // An empty result stands for both "all" and no selection. Positions without an entry are
  // dropped.
  const moduleIds = computed(() =>
    chosen.value.includes('all') ? [] : chosen.value.flatMap((id) => id ?? []),
  )

  function offer(counts: WrongModuleCount[]) {
    // Read before the list is replaced, since `chosen` looks the positions up in the current list.
    // Afterwards, sources that are gone give -1 and fall out, and with "all" chosen every new
    // entry is selected too.
    const ids = chosen.value
    group.list = [
      { id: 'all', name, number: sum(counts.map(({ WrongNum }) => WrongNum)) },
      ...counts.map((count) => ({
        id: count.MoudleId,
        name: count.MoudleName ?? MISSING,
        number: count.WrongNum ?? 0,
      })),
    ]
    // The selection holds positions, and those shift when a source runs out of questions.
    group.selection = ids.includes('all')
      ? [...group.list.keys()]
      : ids.map((id) => group.list.findIndex((entry) => entry.id === id)).filter((at) => at > 0)
  }

  const { reload } = useLoad(() => getModuleCounts(), { onData: ({ List }) => offer(List ?? []) })

  return { group, moduleIds, recount: reload }
}
