import { computed, watch } from 'vue'
import {
  checkModule,
  getUISetting,
  locale,
  setting,
  translate,
  useLoad,
  useStored,
  type TabbarItem,
} from '@/core'
import { ISLAND_PATH, moduleTabList } from './moduleTabs'

type TabSetting = Pick<TabbarItem, 'name' | 'enName' | 'moduleCode'>

const defaultTabs = () => setting.currentTabbar.map((tab) => ({ ...tab, name: translate(tab.name) }))

function addedTab({ name, enName, moduleCode }: TabSetting): TabbarItem | [] {
  const known = moduleTabList.find((tab) => tab.moduleCode.some((code) => moduleCode?.includes(code)))
  return known ? { ...known, name, enName, moduleCode, type: 'Page' } : []
}

async function fetchTabs(): Promise<TabbarItem[]> {
  const entries = await getUISetting<TabSetting[]>('app-tabbar')
  const tabs = defaultTabs()
  tabs.splice(-1, 0, ...(entries ?? []).flatMap(addedTab))

  const island = tabs.find(({ path }) => path === ISLAND_PATH)
  if (island) {
    const home = await getUISetting<{ components?: string[] }>('index')
    if (home?.components?.includes('islandMy') === false) island.type = 'OtherPage'
  }

  // Gated before they are stored, or a tab that the user lacks would flash on every page.
  const granted = await Promise.all(tabs.map((tab) => checkModule(tab.moduleCode).catch(() => true)))
  return tabs.filter((_, index) => granted[index])
}

/** The stored tabs at once and the fresh ones when they come. Never none: they are the only way to "my". */
export function useTabList() {
  const stored = useStored<TabbarItem[]>('kv-tabbar-last-info-list', [])
  const { reload } = useLoad(fetchTabs, { onData: (tabs) => (stored.value = tabs) })
  watch(locale, reload)
  return computed(() => (stored.value.length ? stored.value : defaultTabs()))
}
