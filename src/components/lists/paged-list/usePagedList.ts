import { onScopeDispose, ref, shallowReactive, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import type { ListResult, PageInfo } from '@/api/records'
import { failureOf, type LoadFailure } from '@/core'

export type ListStatus = 'more' | 'loading' | 'no-more'

export type PageFetch<Item> = (page: PageInfo) => Promise<Partial<ListResult<Item>> | null | undefined>

export interface PagedListOptions<Item> {
  /** 12 unless given. */
  size?: number
  /** The sort and any further keys of the page record. The list reloads when they change. */
  page?: MaybeRefOrGetter<PageInfo>
  /** How the page record spells its index and size. */
  keys?: (index: number, size: number) => PageInfo
  /** Whatever else the request depends on. The list reloads when it changes. */
  query?: () => unknown
  /** What ends the list: holding `TotalCount` rows, a short page, either (the default), or the first reply. */
  end?: 'total' | 'short' | 'either' | 'first'
  /** Rows stay until page 0 replaces them, unless they are cleared before it is asked for or when it fails. */
  clear?: 'before' | 'on-failure'
  /** False leaves the first load to the owner. */
  immediate?: boolean
  onError?: (error: unknown) => void
  /** After each page that was taken in. */
  onLoad?: (items: Item[], total: number) => void
}

export type PagedListState<Item> = ReturnType<typeof usePagedList<Item>>

type Load = 'reload' | 'refresh' | 'more'

const pascalKeys = (index: number, size: number): PageInfo => ({
  IsPage: true,
  PageSize: size,
  CurrentPageIndex: index,
})

/** For the lists that send no `IsPage`. */
export const bareKeys = (index: number, size: number): PageInfo => ({
  PageSize: size,
  CurrentPageIndex: index,
})

export const camelKeys = (index: number, size: number): PageInfo => ({
  isPage: true,
  pageSize: size,
  currentPageIndex: index,
})

/** A list that the server hands out page by page. Only the newest load writes, and no page is skipped. */
export function usePagedList<Item>(fetch: PageFetch<Item>, options: PagedListOptions<Item> = {}) {
  const { size = 12, keys = pascalKeys, end = 'either', clear, immediate = true } = options

  const items = ref([]) as Ref<Item[]>
  const state = shallowReactive({
    total: undefined as number | undefined,
    ended: false,
    failed: false as LoadFailure,
    settled: false,
    running: undefined as Load | undefined,
  })
  /** Where in the server's list the held rows end; 0 until page 0 of the current query is in. */
  let offset = 0
  /** The server's total, which some lists tell only with page 0. */
  let told: number | undefined
  let newest: Promise<void> | undefined
  let alive = true

  function take(index: number, rows: Item[], total?: number) {
    // After a removal the page begins with rows that are held already.
    items.value = offset ? [...items.value, ...rows.slice(offset % size)] : rows
    if (total || !offset) told = total
    offset = (index + 1) * size

    const held = items.value.length
    const short = rows.length < size
    const complete = told !== undefined && held >= told
    state.ended = !rows.length || { total: complete, short, either: complete || short, first: true }[end]
    state.total = end === 'short' && short ? held : (told ?? held)
    options.onLoad?.(items.value, state.total)
  }

  function fail(error: unknown) {
    if (!offset && clear) items.value = []
    if (!items.value.length) state.total = undefined
    state.failed = failureOf(error)
    options.onError?.(error)
  }

  function load(kind: Load) {
    if (kind !== 'more') offset = 0
    if (kind === 'reload' && clear === 'before') items.value = []
    Object.assign(state, { running: kind, ended: false, failed: false })

    const index = Math.floor(offset / size)
    const request = async () => fetch({ ...keys(index, size), ...toValue(options.page) })

    function settle(write: () => void) {
      if (!alive) return
      // Whoever waits for an overtaken load waits for the one that overtook it.
      if (newest !== current) return newest
      Object.assign(state, { running: undefined, settled: true })
      write()
    }

    const current: Promise<void> = request().then(
      (reply) => settle(() => take(index, [...(reply?.List ?? [])], reply?.TotalCount ?? undefined)),
      (error) => settle(() => fail(error)),
    )
    return (newest = current)
  }

  const reload = () => load('reload')

  async function loadMore() {
    if (state.running) await newest
    else if (!state.ended) await load('more')
  }

  watch(() => JSON.stringify([toValue(options.page), options.query?.()]), reload)
  onScopeDispose(() => (alive = false))
  if (immediate) void reload()

  return {
    get items() {
      return items.value
    },
    /** Undefined until the first answer, and after a failure that leaves no rows. */
    get total() {
      return state.total
    },
    get status(): ListStatus {
      return state.running ? 'loading' : state.ended ? 'no-more' : 'more'
    },
    /** A reload is under way. */
    get loading() {
      return state.running === 'reload' || (!!state.running && !state.settled)
    },
    get failed() {
      return state.failed
    },
    /** Loaded, and without rows. */
    get empty() {
      return state.settled && !items.value.length && (!state.running || state.running === 'refresh')
    },
    /** Starts again at the top, under the loading box. */
    reload,
    /** Asks for page 0 again without disturbing the reader. It is a reload where nothing is known, or where one runs. */
    refresh: () => load(state.total === undefined || state.running === 'reload' ? 'reload' : 'refresh'),
    loadMore,
    /** Loads on to the last page; false when a page failed. */
    async loadAll() {
      do await loadMore()
      while (alive && !state.ended && !state.failed)
      return state.ended
    },
    /** Drops a row that the server has dropped, too. */
    remove(row: Item | ((item: Item) => boolean)) {
      const index = row instanceof Function ? items.value.findIndex(row) : items.value.indexOf(row)
      if (index < 0) return
      items.value.splice(index, 1)
      state.total = Math.max(state.total! - 1, 0)
      if (told) told--
      offset = Math.max(offset - 1, 0)
      // A reply on its way may have been made before the row went.
      if (state.running) void load(state.running)
      else if (!items.value.length) void loadMore()
    },
  }
}
