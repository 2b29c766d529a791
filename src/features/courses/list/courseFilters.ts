/*
 * Builds the sort group and the upload time filter of the course list, with their texts looked up
 * at each call.
 */
import { sortChoice, type FilterGroup } from '@/components'
import { t } from '@/core'

/**
 * Pairs of text key and filter value. The first must stay the unlimited one, because
 * `courseFilters` takes the first child as the default.
 */
const UPLOADED_WITHIN = [
  ['noLimit', 'all'],
  ['threeDays', 3],
  ['oneWeek', 7],
  ['oneMonth', 30],
  ['threeMonths', 90],
] as const

/** What the filter bar offers after the two category trees. */
export function courseFilters(): FilterGroup[] {
  const uploadTime = t('pages.courseLearning.course.components.courseContent.createTime')
  const byTime = { Field: 'CreateTime', name: uploadTime }
  const byName = { Field: 'Name', name: t('pages.courseLearning.course.components.courseContent.title') }
  // One object serves as both the current and the default selection, so the list starts out in its
  // default order.
  const newestFirst = sortChoice(byTime, 'DESC')
  const children = UPLOADED_WITHIN.map(([text, type]) => ({
    name: t(`pages.courseLearning.course.components.courseContent.${text}`),
    type,
  }))
  return [
    {
      type: 'sort',
      name: newestFirst.name,
      list: [byTime, byName],
      selection: newestFirst,
      defaultSelection: newestFirst,
    },
    {
      type: 'filter',
      name: t('kv.kvHanderFilter.filterName'),
      list: [{ name: uploadTime, type: 'uploadTime', children }],
      defaultSelection: children.slice(0, 1),
    },
  ]
}
