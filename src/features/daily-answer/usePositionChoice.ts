/*
 * Feeds a picker with two dependent wheels and keeps the position chosen in it. The equipments
 * load first; the selected row yields an equipment, and each change of it empties the second wheel
 * and loads that equipment's positions. Moving a wheel does not alter `chosen`, only `choose`
 * does.
 */
import { computed, ref, watch } from 'vue'
import { useLoad } from '@/core'
import { getEquipments, getPositions } from './requests'

/** Two wheels, equipments and the positions of one of them. The very first position is chosen at once. */
export function usePositionChoice() {
  const chosen = ref<{ id: string; name: string; rows: number[] }>()
  const equipmentRow = ref(0)

  const equipments = useLoad(async () => (await getEquipments({})).List)
  const equipment = computed(() => equipments.data.value?.[equipmentRow.value])
  // Not loaded at once, because no equipment is known yet. The watcher below starts the first
  // load.
  const positions = useLoad(
    async () => equipment.value && (await getPositions({ Id: equipment.value.EquipmentId })).List,
    {
      immediate: false,
      // Chooses by itself only while nothing is chosen and the first wheel is still at row 0.
      onData: () => chosen.value || equipmentRow.value || choose(0),
    },
  )

  // Runs synchronously, so that no `choose` can slip in between the change of row and the
  // clearing.
  watch(
    equipment,
    () => {
      // The previous equipment's positions must not be chosen under this one's name.
      positions.data.value = undefined
      void positions.reload()
    },
    { flush: 'sync' },
  )

  function choose(positionRow: number): void {
    // While the positions are loading, or for a row outside the list, the earlier choice stays.
    const position = positions.data.value?.[positionRow]
    if (!position) return
    // An empty name is left out together with its hyphen.
    const name = [equipment.value?.EquipmentName, position.PositionName].filter(Boolean).join('-')
    chosen.value = { id: position.PositionId, name, rows: [equipmentRow.value, positionRow] }
  }

  return {
    chosen,
    equipmentRow,
    choose,
    loading: computed(() => equipments.loading.value || positions.loading.value),
    failed: computed(() => equipments.failed.value || positions.failed.value),
    // If the equipments failed, there is nothing to load positions for. Once they arrive, the
    // watcher fetches the positions.
    retry: () => (equipments.failed.value ? equipments : positions).reload(),
    columns: computed(() => [
      equipments.data.value?.map(({ EquipmentName }) => EquipmentName) ?? [],
      positions.data.value?.map(({ PositionName }) => PositionName) ?? [],
    ]),
  }
}
