import { computed, shallowRef } from 'vue'
import type { PageInfo, SortType } from '@/api/records'

export type SortKey<Field extends string = string> = [field: Field, direction: SortType]

/** Several sort keys, all descending at first. The one changed last leads, and the others keep their order. */
export function useSortKeys<Field extends string>(fields: readonly Field[]) {
  const keys = shallowRef(fields.map((field): SortKey<Field> => [field, 'DESC']))

  return {
    keys,
    leading: computed(() => keys.value[0]?.[0]),
    page: computed<PageInfo>(() =>
      Object.fromEntries(
        keys.value.flatMap(([field, direction], index) => [
          [`SortField${index + 1}`, field],
          [`SortType${index + 1}`, direction],
        ]),
      ),
    ),
    sortBy(field: Field, direction: SortType) {
      keys.value = [[field, direction], ...keys.value.filter(([other]) => other !== field)]
    },
  }
}
