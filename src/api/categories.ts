import { endpoints, op } from './endpoint'
import type { ModuleRef } from './records'

export interface Category {
  Id: string
  Name: string
}

export interface PropertyNode extends Category {
  Children?: PropertyNode[] | null
}

/** One way of classifying a module's records. The root's children are the top-level categories. */
export interface PropertyTree {
  PropertyId: string
  PropertyName: string
  RootNode: PropertyNode
}

/** The chosen categories of one tree, as list requests take them. An empty record restricts nothing. */
export interface PropertySelection {
  Id?: string
  Name?: string
  Contexts?: Category[]
}

export const propertyContextApi = endpoints('Common/PropertyContext/', {
  /** A `MaxCount` of -1 asks for all trees. */
  GetTrees: op<{ Module: number; MaxCount: number }, { List: PropertyTree[] }>(),
})

export interface CategoryLabel {
  ContextName: string
  /** Empty for a top-level category. */
  ParentContextName?: string | null
}

export const propertyResourceApi = endpoints('Common/PropertyResource/', {
  GetRelationLabels: op<
    { customer: string | null; resourceId: string; module: ModuleRef },
    { List: CategoryLabel[] }
  >(),
})
