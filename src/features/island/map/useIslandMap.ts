import { clamp } from '@vueuse/core'
import { computed, reactive, ref, watch } from 'vue'
import type { IslandFilter } from '@/api/island'
import { t, useLoad, useTurn } from '@/core'
import { getCompanies, getCompanyTree, getIslandSetting } from '../requests'
import { companyScope, companyTabs, getCategories, type CompanyTab } from './mapFilters'

const DEFAULT_COMPANY = 100000
const STYLES = 3

/** What the map needs before it can be drawn, and what the learner has chosen on it. */
export function useIslandMap() {
  /** The name is only known for a company that the learner picked. */
  const company = ref<{ id: number; name?: string }>()
  const tab = ref<CompanyTab['id']>('all')
  const mine = ref(false)
  const categoryIndex = ref<number>()
  const categories = useLoad(getCategories, { immediate: false })
  const category = computed(() => categories.data.value?.[categoryIndex.value ?? -1])

  async function fetchMap() {
    const { List: tree } = await getCompanyTree({ range: 'unlimit' })
    const root = company.value?.id ?? tree[0]?.Id ?? DEFAULT_COMPANY
    const tabs = companyTabs((await getCompanies({ CompanyId: root })).List)
    void categories.reload()
    return { tree, root, tabs, setting: await getIslandSetting({}) }
  }

  const {
    data: map,
    loading,
    failed,
    reload,
  } = useLoad(fetchMap, { onData: ({ tabs }) => (tab.value = tabs[0]!.id) })
  watch(company, reload)

  return reactive({
    loading,
    failed,
    reload,
    company,
    /** The choice of a category would push that of a company aside. */
    companyShown: useTurn(() => !map.value, categories.loading),
    tab,
    mine,
    categoryIndex,
    categories: computed(() => categories.data.value ?? []),
    tree: computed(() => map.value?.tree ?? []),
    tabs: computed(() => map.value?.tabs ?? []),
    root: computed(() => map.value?.root ?? DEFAULT_COMPANY),
    title: computed(() => map.value?.setting?.Name || t('global.module.matrix')),
    /** From 1. */
    style: computed(() => clamp((map.value?.setting?.IndexType ?? 0) + 1, 1, STYLES)),
    /** None until the map has loaded. */
    filter: computed<IslandFilter | undefined>(
      () =>
        map.value && {
          IsMine: mine.value,
          Id: category.value?.Id,
          ...companyScope(tab.value, map.value.root),
        },
    ),
  })
}
