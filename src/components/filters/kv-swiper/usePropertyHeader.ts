import { computed, reactive, ref, shallowRef } from 'vue'
import type { PropertyTree } from '@/api/categories'
import { getPropertyTrees, useLoad } from '@/core'
import type { FilterGroup } from '../kv-filter-group/filterGroup'
import { headerGroups, headerTabs, type GroupOptions, type TabOptions } from './header'

export interface HeaderOptions extends TabOptions, GroupOptions {
  /** The module whose category trees give the tabs and the tree groups. */
  moduled?: number
  /** How many of its trees are used. */
  propertyLookNumber?: number
  /** The owner's groups, after the built ones. */
  customGroup?: FilterGroup[]
}

/** Tabs and groups are empty until the trees have come, so that the first list is asked for only once. */
export function usePropertyHeader(options: HeaderOptions) {
  const { moduled = 0, propertyLookNumber = 2 } = options
  const trees = shallowRef<PropertyTree[]>([])
  const built = ref<FilterGroup[]>([])
  const own = computed(() => (options.customGroup ?? []).map((group): FilterGroup => reactive(group)))

  const { loading, failed, reload } = useLoad(() => getPropertyTrees({ Module: moduled, MaxCount: -1 }), {
    immediate: moduled > 0,
    onData({ List }) {
      trees.value = List.slice(0, Math.max(0, propertyLookNumber))
      built.value = headerGroups(trees.value, options)
    },
  })
  // Also after a failure: the owner's own tabs and groups serve without the trees.
  const ready = computed(() => !loading.value)

  return {
    ready,
    failed,
    reload,
    trees,
    tabs: computed(() => (ready.value ? headerTabs(trees.value[0], options) : [])),
    groups: computed(() => (ready.value ? [...built.value, ...own.value] : [])),
  }
}
