/*
 * Keeps a tree of branches that is fetched level by level, starting from a null parent. `toggle`
 * fetches a branch's children anew at each opening, while `refresh` walks the levels already
 * fetched and swaps in new nodes. Both change the existing branch objects in place, which is how
 * open levels survive a refresh; `reload` drops them all.
 */
import { computed } from 'vue'
import type { IslandChapterNode } from '@/api/island'
import { t, useLoad } from '@/core'
import { showToast } from '@/platform'
import { getChildNodes } from '../requests'

export interface Branch {
  node: IslandChapterNode
  /** Those of the last opening. */
  children: Branch[]
  open: boolean
  loading: boolean
}

export type NodeTree = ReturnType<typeof useNodeTree>

/** A template's key nodes, whose lower levels are loaded as they are opened. */
export function useNodeTree(templateId: string, { wrongCounts = false } = {}) {
  async function fetchLevel(ParentNodeId: string | null) {
    if (!templateId) return []
    const LoadWrongQuestionCount = wrongCounts ? 1 : undefined
    const { List } = await getChildNodes({ TemplateId: templateId, ParentNodeId, LoadWrongQuestionCount })
    return (List ?? []).map((node): Branch => ({ node, children: [], open: false, loading: false }))
  }

  const { data, loading, failed, reload } = useLoad(() => fetchLevel(null))

  async function toggle(branch: Branch) {
    // A second tap during loading is ignored, so two openings of one branch cannot overlap.
    if (branch.loading) return
    if (branch.open) return void (branch.open = false)
    branch.loading = true
    // Null marks a failure, which leaves the branch as it was; an empty list is a real answer and
    // brings the toast.
    const children = await fetchLevel(branch.node.NodeId).catch(() => null)
    branch.loading = false
    if (!children) return
    Object.assign(branch, { children, open: children.length > 0 })
    if (!branch.open) showToast(t('pages.island.study.components.templateCard.noMore'))
  }

  let newestRefresh = 0

  async function refreshLevel(shown: Branch[], parentId: string | null, round: number) {
    const fresh = await fetchLevel(parentId).catch(() => [])
    // If a second refresh starts while the first is waiting, the first one's replies are dropped
    // at every depth.
    if (round !== newestRefresh) return
    for (const { node } of fresh) {
      // Nodes are matched by id. New ones are not added, nor missing ones removed, until the level
      // is fetched afresh.
      const branch = shown.find((each) => each.node.NodeId === node.NodeId)
      if (!branch) continue
      branch.node = node
      if (branch.children.length) void refreshLevel(branch.children, node.NodeId, round)
    }
  }

  return {
    keyNodes: computed(() => data.value ?? []),
    loading,
    failed,
    toggle,
    /** From scratch, with every level closed. */
    reload() {
      // Cleared first, so that a `refresh` during the loading also starts from scratch.
      data.value = undefined
      return reload()
    },
    /** New counts for what is shown; open levels stay open. */
    refresh: () => (data.value ? refreshLevel(data.value, null, ++newestRefresh) : reload()),
  }
}
