import { computed, ref } from 'vue'
import { usePagedList } from '@/components'
import { LATEST_FIRST } from '@/features/classes'
import { getMySubjects, getNoStartSubjects } from '../requests'
import { hasPendingPriority, type ListedTopic } from './topicCards'

/** Two lists of the server as one: the started topics to their end, then those that have not begun. */
export function useTopicList(SearchText?: string) {
  const allStartedIn = ref(false)

  const coming = usePagedList<ListedTopic>(
    async (page) => {
      const reply = await getNoStartSubjects({ SearchText }, page)
      return { ...reply, List: reply?.List?.map((topic) => ({ ...topic, unStart: true })) }
    },
    { page: LATEST_FIRST, immediate: false, clear: 'on-failure' },
  )

  const started = usePagedList<ListedTopic>((page) => getMySubjects({ SearchText }, page), {
    page: LATEST_FIRST,
    onLoad() {
      allStartedIn.value = started.status === 'no-more'
      if (allStartedIn.value) void coming.refresh()
    },
  })

  const items = computed(() => {
    if (!allStartedIn.value) return started.items
    // A topic that has begun since the last load is in both lists until the second one is renewed.
    const begun = new Set(started.items.map(({ SubjectId }) => SubjectId))
    return [...started.items, ...coming.items.filter(({ SubjectId }) => !begun.has(SubjectId))]
  })
  const current = () => (started.status === 'no-more' ? coming : started)

  const list: typeof started = {
    ...started,
    get items() {
      return items.value
    },
    get total() {
      if (!allStartedIn.value || started.total === undefined) return started.total
      // None so far is no answer while the second list is on its way.
      return started.total + (coming.total ?? 0) || coming.total
    },
    get status() {
      return current().status
    },
    get loading() {
      return started.loading || (!items.value.length && coming.loading)
    },
    get failed() {
      return current().failed
    },
    get empty() {
      return !items.value.length && current().empty
    },
    /** The first list alone does not know that the second one has failed. */
    refresh: () => (list.total === undefined ? started.reload() : started.refresh()),
    loadMore: () => current().loadMore(),
  }

  return { list, needPriority: computed(() => hasPendingPriority(started.items)) }
}
