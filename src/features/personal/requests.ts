/*
 * Fetches the island settings through `wrapCached`, with an empty request.
 */
import { islandStudentIndexApi } from '@/api/island'
import { wrapCached } from '@/core'

export const getIslandSetting = () => wrapCached(islandStudentIndexApi.getIslandSetting)({})
