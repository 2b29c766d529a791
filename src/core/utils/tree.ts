export type TreeNode<Fields> = Fields & { Children: TreeNode<Fields>[]; Parent?: TreeNode<Fields> }

interface TreeOptions<Item, Fields> {
  primaryKey?: keyof Item
  parentKey?: keyof Item
  /** Without them the tree holds no circles, and can be written as JSON. */
  parentLinks?: boolean
  /** Turns a copy of a record into the node that the tree holds. */
  nodeFormator?: (record: Item) => Fields
}

/**
 * A tree from records that name their parent. Ids are compared as texts, children keep the order of the list,
 * and a record whose parent is missing is among the `nodes` only.
 */
export function createTree<Item extends object, Fields extends object = Item>(
  list: readonly Item[],
  options: TreeOptions<Item, Fields> = {},
) {
  const { primaryKey = 'CellId' as keyof Item, parentKey = 'ParentId' as keyof Item } = options
  const { parentLinks = true, nodeFormator = (record: Item) => record as unknown as Fields } = options

  // Through JSON, since reactive records cannot be cloned.
  const rows = (JSON.parse(JSON.stringify(list)) as Item[]).map((record) => ({
    id: String(record[primaryKey]),
    parentId: record[parentKey],
    node: Object.assign(nodeFormator(record), { Children: [] }) as TreeNode<Fields>,
  }))
  const byId = new Map(rows.map(({ id, node }) => [id, node]))
  const getNode = (id: unknown) => byId.get(String(id))

  for (const { parentId, node } of rows) {
    const parent = parentId ? getNode(parentId) : undefined
    parent?.Children.push(node)
    if (parent && parentLinks) node.Parent = parent
  }
  return {
    nodes: rows.map(({ node }) => node),
    rootNodes: rows.filter(({ parentId }) => !parentId).map(({ node }) => node),
    getNode,
  }
}

/** Sorts every level of a tree in place. */
export function resort<Node extends { Children?: Node[] }>(
  nodes: Node[] | undefined,
  compare: (a: Node, b: Node) => number,
): void {
  for (const node of nodes?.sort(compare) ?? []) resort(node.Children, compare)
}
