import { endpoints, op } from './endpoint'
import type { ModuleRef } from './records'

export interface Category {
  Id: string
  Name: string
}

export interface PropertyNode extends Category {
  Children?: PropertyNode[] | null
}

/** One way of classifying a module's records. A tree without categories may lack its root. */
export interface PropertyTree {
  PropertyId: string
  PropertyName: string
  RootNode?: PropertyNode | null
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
  /** The same operation, as the category chooser spells its request. */
  getTreesToChoose: op<{ module: number; maxCount: number }, { List: PropertyTree[] }>('GetTrees'),
})

export interface CategoryLabel {
  ContextName: string
  /** Empty for a top-level category. */
  ParentContextName?: string | null
}

/** The categories of one tree under which a resource is filed. */
export interface PropertyRelation {
  Id: string
  Name: string
  Contexts: { Id: string }[]
}

export const propertyResourceApi = endpoints('Common/PropertyResource/', {
  GetRelations: op<{ resourceId: string; module: number }, { List: { ContextId: string }[] }>(),
  SaveRelations: op<{ ResourceId: string; Module: number; Properties: PropertyRelation[] }>(),
  GetRelationLabels: op<
    { customer: string | null; resourceId: string; module: ModuleRef },
    { List: CategoryLabel[] }
  >(),
})
