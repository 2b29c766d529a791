/*
 * Drives `usePagedList` against a fake server that cuts pages of 3 from an array. `open` runs the
 * list in an effect scope of its own and waits for the first load to settle, and `leave` stops
 * that scope as the end of a page would. The tests then compare the rows and state held with the
 * page indexes that the server was asked for.
 */
import { flushPromises } from '@vue/test-utils'
import { describe, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import type { ListResult, PageInfo } from '@/api/records'
import { camelKeys, usePagedList, type PageFetch, type PagedListOptions } from './usePagedList'

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index)

/**
 * `total` is called for each request, so by default it follows rows that a test removes from the
 * array later.
 */
function serverOf(rows: number[], total = () => rows.length) {
  return vi.fn(async ({ CurrentPageIndex: index = 0, PageSize: size = 0 }: PageInfo) => ({
    List: rows.slice(index * size, (index + 1) * size),
    TotalCount: total(),
  }))
}

async function open(fetch: PageFetch<number>, options?: PagedListOptions<number>) {
  const scope = effectScope()
  const list = scope.run(() => usePagedList(fetch, { size: 3, ...options }))!
  await flushPromises()
  return { list, leave: () => scope.stop() }
}

const askedPages = (server: ReturnType<typeof serverOf>) =>
  server.mock.calls.map(([page]) => page.CurrentPageIndex)

describe('usePagedList', () => {
  // With 4 rows of a stated 99, page 1 brings a single row: "either" ends on that short page,
  // while "total" holds 4 of 99 and needs the empty page 2 to end. With 6 rows of a stated 2,
  // "short" ignores the 2, ends on the empty page 2 and reports the 6 rows held.
  it.each([
    { end: 'either', rows: 6, said: 6, pages: [0, 1], total: 6 },
    { end: 'either', rows: 4, said: 99, pages: [0, 1], total: 99 },
    { end: 'total', rows: 4, said: 99, pages: [0, 1, 2], total: 99 },
    { end: 'short', rows: 6, said: 2, pages: [0, 1, 2], total: 6 },
    { end: 'first', rows: 3, said: 99, pages: [0], total: 99 },
  ] as const)('ends by $end with $rows rows of a stated $said', async ({ end, rows, said, pages, total }) => {
    const server = serverOf(numbers(rows), () => said)
    const { list } = await open(server, { end })
    expect(await list.loadAll()).toBe(true)
    await list.loadMore()
    expect(askedPages(server)).toEqual(pages)
    expect(list).toMatchObject({ items: numbers(rows), total, status: 'no-more' })
  })

  // If a later 0 replaced the 9 of page 0, the list would count as complete at 6 rows.
  it.each([0, undefined])('goes on to the total of page 0 when later pages tell %s', async (later) => {
    const server = serverOf(numbers(9))
    const { list } = await open(async (page) => {
      const reply = await server(page)
      return page.CurrentPageIndex ? { ...reply, TotalCount: later } : reply
    })
    expect(await list.loadAll()).toBe(true)
    expect(list).toMatchObject({ items: numbers(9), total: 9 })
  })

  it('spells the page record as told and reloads when the sort or the query changes', async () => {
    const sort = ref<PageInfo>({ SortType1: 'DESC' })
    const text = ref('')
    const fetch = vi.fn(async () => null)
    const { list } = await open(fetch, { keys: camelKeys, page: sort, query: () => text.value })
    expect(list).toMatchObject({ empty: true, total: 0, status: 'no-more' })

    sort.value = { SortType1: 'ASC' }
    // A flush after each change keeps the two apart; changed together, they would cause one reload
    // instead of two.
    await flushPromises()
    text.value = 'pump'
    await flushPromises()
    expect(fetch).toHaveBeenCalledTimes(3)
    expect(fetch).toHaveBeenLastCalledWith({
      isPage: true,
      pageSize: 3,
      currentPageIndex: 0,
      SortType1: 'ASC',
    })
  })

  it('asks for a failed page again, also when that is page 0 under kept rows', async () => {
    const server = serverOf(numbers(9))
    const { list } = await open(server)
    server.mockRejectedValueOnce(new Error())
    expect(await list.loadAll()).toBe(false)
    await list.loadMore()
    // The failed reload has set the offset back to 0 but kept the 6 rows, so the next `loadMore`
    // asks for page 0 and its 3 rows replace them.
    server.mockRejectedValueOnce(new Error())
    await list.reload()
    expect(list).toMatchObject({ items: numbers(6), failed: true, loading: false, status: 'more' })

    await list.loadMore()
    expect(askedPages(server)).toEqual([0, 1, 1, 0, 0])
    expect(list).toMatchObject({ items: numbers(3), failed: false })
  })

  it.each([
    { clear: 'before', during: 0 },
    { clear: 'on-failure', during: 3 },
  ] as const)('clears its rows $clear, and its total with a failure', async ({ clear, during }) => {
    const server = serverOf(numbers(9))
    const { list } = await open(server, { clear })
    server.mockRejectedValueOnce(new Error())
    const reloading = list.reload()
    // Read before the reply: the total outlasts cleared rows until the failure is known.
    expect([list.items.length, list.empty, list.total]).toEqual([during, false, 9])
    await reloading
    expect([list.empty, list.total]).toEqual([true, undefined])
  })

  it.each([
    { held: 'a failure', answer: () => Promise.reject(new Error()), loading: true, empty: false },
    { held: 'no rows', answer: serverOf([]), loading: false, empty: true },
    { held: 'rows', answer: serverOf([1]), loading: false, empty: false },
  ])('a refresh over $held: loading $loading, empty $empty', async ({ answer, loading, empty }) => {
    const { list } = await open(answer)
    // Not awaited, as the state during the refresh is what counts. After a failure the total is
    // unknown and the refresh becomes a reload, hence `loading`; a total of 0 is known, so the
    // empty list stays in view.
    void list.refresh()
    expect(list).toMatchObject({ loading, empty })
  })

  it('lets only the newest load write, and none after its page has gone', async () => {
    const replies: ((result: ListResult<number>) => void)[] = []
    const { list, leave } = await open(() => new Promise((resolve) => replies.push(resolve)))
    void list.reload()
    // The second request answers first, and the late reply to the first must not overwrite it.
    replies[1]!({ List: [2], TotalCount: 1 })
    await flushPromises()
    replies[0]!({ List: [1], TotalCount: 1 })
    await flushPromises()
    void list.reload()
    leave()
    replies[2]!({ List: [3], TotalCount: 1 })
    await flushPromises()
    expect(list.items).toEqual([2])
  })

  // Six rows are held at first. Removing row 1 moves the offset from 6 to 5, so page 1 is asked
  // for again and brings 4, 5 and 6; the first 5 % 3 = 2 of them are held already, and just 6 is
  // added.
  it.each([[[1]], [[0, 4]], [[0, 1, 2, 3]], [[0, 1, 2, 3, 4, 5]]])(
    'neither skips nor repeats a row after removing %j',
    async (removed) => {
      const rows = numbers(11)
      const { list } = await open(serverOf(rows))
      await list.loadMore()
      for (const row of removed) {
        // The server's row goes first: removing the last held row starts a load at once, which
        // would otherwise bring that row back.
        rows.splice(rows.indexOf(row), 1)
        list.remove(row)
      }
      expect(list.total).toBe(rows.length)
      await list.loadAll()
      expect(list.items).toEqual(rows)
    },
  )
})
