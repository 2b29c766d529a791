import type { PropertySelection, PropertyTree } from '@/api/categories'
import { toCategory, type SortGroup, type TreeChoice, type TreeGroup } from '@/components'
import { t, topCategories } from '@/core'
import type { TemplateNode } from '../templateTree'

/** What the filter starts with when the page is opened from a sub-node or from a knowledge point. */
function openingChoice(keyNode: TemplateNode, nodeId?: string): TreeChoice[] {
  return keyNode.Children.flatMap((subNode) => {
    const points = subNode.Children.filter(({ Id }) => subNode.Id === nodeId || Id === nodeId)
    return subNode.Id === nodeId || points.length
      ? [{ ...toCategory(subNode), Contexts: points.map(toCategory) }]
      : []
  })
}

export const subNodeGroup = (keyNode: TemplateNode, nodeId?: string): TreeGroup => ({
  type: 'tree',
  id: keyNode.Id,
  name: t('pages.island.course.course.all'),
  list: keyNode.Children,
  selection: openingChoice(keyNode, nodeId),
})

export const propertyGroup = (tree: PropertyTree): TreeGroup => ({
  type: 'tree',
  id: tree.PropertyId,
  name: tree.PropertyName,
  list: topCategories(tree),
  selection: [],
})

export const sortGroup = (): SortGroup => ({
  type: 'sort',
  name: t('kv.kvHanderFilter.sortName'),
  list: [
    { Field: 'CreateTime', name: t('pages.courseLearning.course.components.courseContent.createTime') },
    { Field: 'Name', name: t('pages.courseLearning.course.components.courseContent.title') },
  ],
})

/** The first entry always names the key node; with no contexts it stands for all of it. */
export function courseProperty(
  keyNodeId: string,
  [nodes, ...properties]: PropertySelection[],
): PropertySelection[] {
  return [{ Id: keyNodeId, Contexts: nodes?.Contexts ?? [] }, ...properties]
}
