/*
 * Puts the collection API's add and delete calls through wrap.
 */
import { collectionApi } from '@/api/collection'
import { wrap } from './requests/wrap'

export const addCollection = wrap(collectionApi.AddCollection)
export const deleteCollection = wrap(collectionApi.DeleteCollection)
