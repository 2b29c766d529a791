import { propertyContextApi, propertyResourceApi, type PropertyTree } from '@/api/categories'
import { wrap } from './requests/wrap'

export const getPropertyTrees = wrap(propertyContextApi.GetTrees)
export const saveResourceRelations = wrap(propertyResourceApi.SaveRelations)

export const topCategories = (tree?: PropertyTree) => tree?.RootNode?.Children ?? []
