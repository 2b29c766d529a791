import { propertyContextApi } from '@/api/categories'
import { wrap } from './requests/wrap'

export const getPropertyTrees = wrap(propertyContextApi.GetTrees)
