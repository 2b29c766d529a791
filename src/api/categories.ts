import { endpoints, op } from './endpoint'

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
