import { computed, shallowRef } from 'vue'
import type { PageInfo, SortType } from '@/api/records'

/** Several sort keys, all descending at first. The one changed last leads, and the others keep their order. */
export function useSortKeys(fields: string[]) {
  const keys = shallowRef(fields.map((field): [string, SortType] => [field, 'DESC']))

  return {
    leading: computed(() => keys.value[0]?.[0]),
    page: computed<PageInfo>(() =>
      Object.fromEntries(
        keys.value.flatMap(([field, direction], index) => [
          [`SortField${index + 1}`, field],
          [`SortType${index + 1}`, direction],
        ]),
      ),
    ),
    sortBy(field: string, direction: SortType) {
      keys.value = [[field, direction], ...keys.value.filter(([other]) => other !== field)]
    },
  }
}
