/*
 * Holds the state of the two filters for course notes, whose notes and from which courses, and
 * derives the request filter from it. The source tree starts empty and is filled once the
 * categories and their courses are loaded. `filter` follows the selections by itself, whereas the
 * caption of the source group changes only when `renameSource` is called.
 */
import { computed, reactive } from 'vue'
import type { Category, PropertyTree } from '@/api/categories'
import type { CourseNoteFilter } from '@/api/courses'
import { NIL_GUID } from '@/api/records'
import type { RadioGroup, TreeGroup } from '@/components'
import { getPropertyTrees, t, topCategories, useLoad } from '@/core'
import { ANY_COMPANY, COURSE_CATEGORIES } from '../modules'
import { getCourseList } from '../requests'

/**
 * Gets the first twelve courses of a category, newest first. A failed request counts as no
 * courses, so it drops this category and leaves the others standing.
 */
async function withCourses({ PropertyId, PropertyName }: PropertyTree, { Id, Name }: Category) {
  const Property = [{ Id: PropertyId, Name: PropertyName, Contexts: [{ Id, Name }] }]
  const reply = await getCourseList(
    {
      Company: ANY_COMPANY,
      IsFavorite: false,
      IsSutdy: false,
      Search: { Property },
      IsOffline: false,
      TagEnable: false,
    },
    { IsPage: false, PageSize: 12, CurrentPageIndex: 0, SortField1: 'CreateTime', SortType1: 'DESC' },
  ).catch(() => null)
  return {
    Id,
    Name,
    Children: reply?.List?.map((course) => ({ Id: course.CourseId, Name: course.Name ?? '' })) ?? [],
  }
}

/** The categories with their courses. One without courses is left out: choosing it would restrict nothing. */
async function loadSources() {
  // Only the first tree is used; without one there are no sources.
  const [tree] = (await getPropertyTrees({ Module: COURSE_CATEGORIES, MaxCount: -1 })).List
  if (!tree) return []
  const unclassified = { Id: NIL_GUID, Name: t('pages.courseNote.components.sourceFilter.unknownProperty') }
  const categories = [unclassified, ...topCategories(tree)]
  // The requests run side by side, and the order of the categories is kept.
  const sources = await Promise.all(categories.map((category) => withCourses(tree, category)))
  return sources.filter(({ Children }) => Children.length)
}

/** Whose notes, and from which courses. */
export function useNoteFilters() {
  const mine = { id: 1, name: t('pages.courseNote.components.list.my') }
  const everyone = { id: 0, name: t('pages.courseNote.components.list.total') }
  const whose = reactive<RadioGroup>({
    type: 'radio',
    name: mine.name,
    list: [everyone, mine],
    selection: mine,
  })

  const caption = t('pages.courseNote.components.sourceFilter.noteSource')
  const source = reactive<TreeGroup>({ type: 'tree', name: caption, list: [], selection: [] })
  useLoad(loadSources, { onData: (list) => (source.list = list) })

  // The ids of the chosen courses in one flat list, which is empty when nothing is chosen.
  const filter = computed<CourseNoteFilter>(() => ({
    IsCurPeople: whose.selection?.id !== everyone.id,
    CourseId: source.selection?.flatMap(({ Contexts }) => Contexts.map(({ Id }) => Id)) ?? [],
  }))

  function renameSource() {
    // The chosen names are joined without a separator; with none, the caption returns.
    source.name = source.selection?.map(({ Name }) => Name).join('') || caption
  }

  return { groups: [whose, source], filter, renameSource }
}
