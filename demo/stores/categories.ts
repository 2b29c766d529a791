import { NIL_GUID } from '../../src/api/records'
import { idOf } from '../frame/ids'

export interface CategoryNode {
  Id: string
  Name: string
  Children: CategoryNode[]
}

export interface CategoryTree {
  PropertyId: string
  PropertyName: string
  RootNode: CategoryNode
}

/** Top-level categories, each with the names of its sub-categories. */
type Outline = Record<string, string[]>

const treesByModule = new Map<number, CategoryTree[]>()
const everyTree = () => [...treesByModule.values()].flat()

const node = (Name: string, Children: CategoryNode[] = []) => ({ Id: idOf('category', Name), Name, Children })
const flatten = (from: CategoryNode): CategoryNode[] => [from, ...from.Children.flatMap(flatten)]
const everyNode = () => everyTree().flatMap(({ RootNode }) => flatten(RootNode))

/** Sets the trees of these modules, by tree name. A category is known by its name, in whichever tree. */
export function defineCategories(modules: number[], outlines: Record<string, Outline>) {
  const trees = Object.entries(outlines).map(([name, outline]) => {
    const tops = Object.entries(outline).map(([top, subs]) =>
      node(
        top,
        subs.map((sub) => node(sub)),
      ),
    )
    return { PropertyId: idOf('tree', name), PropertyName: name, RootNode: node(name, tops) }
  })
  for (const module of modules) treesByModule.set(module, trees)
}

export const categoryTrees = (module: number | string) => treesByModule.get(Number(module)) ?? []

export const findCategory = (id: string) => everyNode().find(({ Id }) => Id === id)

/** For seeds: `categoryIds('有限空间', '外操')`. */
export function categoryIds(...names: string[]): string[] {
  return names.map((name) => {
    const { Id } = node(name)
    if (!findCategory(Id)) throw new Error(`There is no category named ${name}`)
    return Id
  })
}

type CategoriesOf = (resourceId: string) => string[] | undefined
const owners: CategoriesOf[] = []

/** Lets the app read the labels of a feature's records: `labelResources((id) => courses.byId(id)?.categories)`. */
export const labelResources = (categoriesOf: CategoriesOf) => void owners.push(categoriesOf)

/** Files a resource anew, in the very list that its feature has handed to `labelResources`. */
export function fileResource(resourceId: string, ids: string[]) {
  for (const categoriesOf of owners) categoriesOf(resourceId)?.splice(0, Infinity, ...ids)
}

/** The categories of a resource, each with the one above it unless it is top-level. */
export function resourceCategories(resourceId: string) {
  const ids = owners.flatMap((categoriesOf) => categoriesOf(resourceId) ?? [])
  const belowRoots = everyTree().flatMap(({ RootNode }) => RootNode.Children.flatMap(flatten))
  return ids.flatMap((id) => {
    const category = findCategory(id)
    const parent = belowRoots.find(({ Children }) => Children.some(({ Id }) => Id === id))
    return category ? [{ category, parent }] : []
  })
}

interface Selection {
  Id?: string
  Contexts?: { Id: string | number }[]
}

/**
 * Whether a record in these categories is found by the `Property` of a search. Every tree that has something
 * chosen must match; a category includes those below it, and the nil id means "in none of this tree".
 */
export function inCategories(ids: readonly string[], selections?: readonly Selection[] | null): boolean {
  const holdsRecord = (from?: CategoryNode) => !!from && flatten(from).some(({ Id }) => ids.includes(Id))
  return (selections ?? []).every(({ Id: treeId, Contexts }) => {
    const root = everyTree().find(({ PropertyId }) => PropertyId === treeId)?.RootNode
    const candidates = root ? flatten(root) : everyNode()
    return (
      !Contexts?.length ||
      Contexts.some(({ Id }) =>
        Id === NIL_GUID ? !holdsRecord(root) : holdsRecord(candidates.find((each) => each.Id === Id)),
      )
    )
  })
}

const SUBJECTS: Outline = {
  安全生产: ['有限空间', '动火作业', '高处作业', '电气安全', '危化品管理'],
  设备操作: ['机泵', '压缩机', '换热设备', '仪表自控'],
  工艺技术: ['常减压', '催化裂化', '加氢'],
  应急管理: ['消防', '急救', '应急预案'],
  职业健康: ['劳动防护', '职业病防治'],
  通用素养: [],
}
const POSITIONS: Outline = {
  操作岗: ['外操', '内操', '班长'],
  检维修岗: ['钳工', '电工', '仪表工'],
  管理岗: ['安全员', '工艺员'],
}

defineCategories([310301, 310302], { 课程分类: SUBJECTS, 适用岗位: POSITIONS })
defineCategories([310101], { 题库分类: SUBJECTS, 适用岗位: POSITIONS })
defineCategories([310501], { 资料分类: SUBJECTS })
defineCategories([310701, 410101], { 经验分类: SUBJECTS })
defineCategories([410201, 410202], { 专业领域: SUBJECTS })
defineCategories([420201], { 公告分类: { 培训通知: [], 考试安排: [], 安全通报: [], 公司新闻: [] } })
