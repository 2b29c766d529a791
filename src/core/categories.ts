import {
  propertyContextApi,
  propertyResourceApi,
  type PropertyRelation,
  type PropertyTree,
} from '@/api/categories'
import { insist } from './async/insist'
import { wrap } from './requests/wrap'

export const getPropertyTrees = wrap(propertyContextApi.GetTrees)
const saveRelations = wrap(propertyResourceApi.SaveRelations)

/** Sent twice it does no harm, so a lost request alone fails no save. */
export const saveResourceRelations = (ResourceId: string, Module: number, Properties: PropertyRelation[]) =>
  insist(() => saveRelations({ ResourceId, Module, Properties }))

export const topCategories = (tree?: PropertyTree) => tree?.RootNode?.Children ?? []
