import type { TemplateCell } from '@/api/island'
import { createTree, resort, type TreeNode } from '@/core'

export type TemplateNode = TreeNode<{
  Id: string
  Name: string
  TextId: TemplateCell['TextId']
  OrderIndex: number
}>

/** `nodes` keep the order of the cells; `keyNodes` and all below them are in the order of the template. */
export function templateTree(cells: TemplateCell[]) {
  const { nodes, rootNodes: chapters } = createTree(cells, {
    parentLinks: false,
    nodeFormator: ({ CellId, TextContent, TextId, CellIndex }) => ({
      Id: CellId,
      Name: TextContent,
      TextId,
      OrderIndex: CellIndex,
    }),
  })
  resort(chapters, (a, b) => a.OrderIndex - b.OrderIndex)
  return { nodes, keyNodes: childrenOf(chapters) }
}

export const childrenOf = (nodes: TemplateNode[]) => nodes.flatMap(({ Children }) => Children)
