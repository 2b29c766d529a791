import { propertyContextApi, propertyResourceApi } from '@/api/categories'
import { wrap } from './requests/wrap'

export const getPropertyTrees = wrap(propertyContextApi.GetTrees)
export const saveResourceRelations = wrap(propertyResourceApi.SaveRelations)
