/*
 * Tests `useTopicList` and `refusalOf` with the server requests mocked. `serve` sets what the two
 * server lists hold, `openList` runs the composable in an effect scope, and `settled` lets pending
 * loads finish before the list is read. The cases follow the step from started topics to coming
 * ones through paging, duplicates, a missing reply, a failure and a renewed load. `serve` has to
 * come before `openList`, because the first request goes out as soon as the list opens.
 */
import { describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { ListResult, PageInfo } from '@/api/records'
import type { SubjectItem } from '@/api/topics'
import { getMySubjects, getNoStartSubjects } from '../requests'
import { PAST_DEADLINE } from '../topic'
import { refusalOf } from './topicCards'
import { useTopicList } from './useTopicList'

vi.mock('../requests')

const topic = (SubjectId: string, fields?: Partial<SubjectItem>): SubjectItem => ({
  SubjectId,
  Name: '',
  CompanyId: 1,
  BeginTime: '',
  ...fields,
})
const many = (name: string, length: number) => Array.from({ length }, (_, index) => topic(name + index))
/**
 * A timer callback runs after the promise callbacks already queued, so the chained mock replies
 * have arrived by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
const openList = () => effectScope().run(useTopicList)!

/**
 * Pages hold 12 topics and count from 0, and a call without page info gets the first one. A second
 * call to `serve` replaces both lists for later requests.
 */
function serve(started: SubjectItem[], coming: SubjectItem[]) {
  const pages =
    (all: SubjectItem[]) =>
    async (_: unknown, { CurrentPageIndex = 0 }: PageInfo = {}): Promise<ListResult<SubjectItem>> => ({
      List: all.slice(CurrentPageIndex * 12, (CurrentPageIndex + 1) * 12),
      TotalCount: all.length,
    })
  vi.mocked(getMySubjects).mockImplementation(pages(started))
  vi.mocked(getNoStartSubjects).mockImplementation(pages(coming))
}

describe('the topic list', () => {
  it.each([
    [0, 0, [0]],
    [0, 3, [3]],
    [12, 2, [14]],
    [13, 14, [12, 25, 27]],
  ])('pages %i started topics, then %i others, as %j', async (started, coming, steps) => {
    serve(many('started', started), many('coming', coming))
    const { list } = openList()
    // With 13 started and 14 coming, the first load holds 12. The next brings the 13th, which ends
    // the started list and pulls in 12 coming topics, making 25. The last adds the remaining 2,
    // making 27.
    for (const held of steps) {
      await settled()
      expect(list.items).toHaveLength(held)
      void list.loadMore()
    }
    expect(list).toMatchObject({ status: 'no-more', total: started + coming, empty: !started && !coming })
    expect(list.items.filter(({ unStart }) => unStart)).toEqual(list.items.slice(started))
  })

  it('counts a priority topic only once it has begun, and never shows it twice', async () => {
    const urgent = topic('urgent', { IsPriority: 1, IsGraduate: false })
    serve([], [urgent])
    const { list, needPriority } = openList()
    await settled()
    expect(needPriority.value).toBe(false)

    serve([urgent], [])
    // This reply never arrives, so the second list still holds its old copy of the topic while the
    // first already has it. The result must be the started copy, without `unStart`.
    vi.mocked(getNoStartSubjects).mockReturnValueOnce(new Promise(() => {}))
    await list.refresh()
    expect(list.items).toEqual([urgent])
    expect(needPriority.value).toBe(true)
  })

  it('ends when the server has no list of topics to come', async () => {
    serve(many('started', 2), [])
    vi.mocked(getNoStartSubjects).mockResolvedValueOnce(null as never)
    const { list } = openList()
    await settled()
    expect(list).toMatchObject({ total: 2, failed: false, status: 'no-more' })
  })

  it('keeps the started topics when the others fail, and asks for those again', async () => {
    serve(many('started', 2), many('coming', 1))
    // Only the first request fails. The next one falls back to what `serve` set up, so `loadMore`
    // can succeed.
    vi.mocked(getNoStartSubjects).mockRejectedValueOnce(new Error('offline'))
    const { list } = openList()
    await settled()
    expect(list).toMatchObject({ total: 2, failed: true, status: 'more' })
    await list.loadMore()
    expect(list.items).toHaveLength(3)
  })

  it('is loading, not empty, while topics that could not be loaded are asked for again', async () => {
    serve([], many('coming', 1))
    vi.mocked(getNoStartSubjects).mockRejectedValueOnce(new Error('offline'))
    const { list } = openList()
    await settled()
    // Not awaited, because the state to check exists only while the request is under way.
    void list.refresh()
    expect(list).toMatchObject({ loading: true, empty: false })
  })
})

it('tells the deadline before the priority, which holds back only ordinary topics', () => {
  expect(refusalOf(topic('', { IsPriority: 0, EndTime: '2020-01-01T00:00:00' }), true)).toBe(PAST_DEADLINE)
  // Only an explicit 0 marks a topic as ordinary; a missing priority holds nothing back.
  const held = [0, 1, null, undefined].map((IsPriority) => !!refusalOf(topic('', { IsPriority }), true))
  expect(held).toEqual([true, false, false, false])
})
