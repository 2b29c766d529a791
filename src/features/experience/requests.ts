/*
 * Gives the feature its server calls, each an API method passed through `wrap`, along with a page
 * size and a helper that puts a sort order into paging terms.
 */
import { experienceShareApi as api } from '@/api/experience'
import type { PageInfo } from '@/api/records'
import type { FieldSort } from '@/components'
import { wrap } from '@/core'

export const PAGE_SIZE = 10

/**
 * Holds no page number or size, so callers spread it into their own paging.
 */
export const sortedBy = ({ field, direction }: FieldSort): PageInfo => ({
  IsSelectTop: false,
  SortField1: field,
  SortType1: direction,
})

export const getExperienceInfosList = wrap(api.GetInfosList)
/**
 * Despite the plural, callers pass one id and get a single `Info` with its `Contents`.
 */
export const getExperienceInfos = wrap(api.GetInfos)
export const saveShare = wrap(api.Add)
export const deleteShares = wrap(api.Delete)
export const unpublishShare = wrap(api.Unpublish)
export const experienceUserAction = wrap(api.UserAction)

export const getComments = wrap(api.GetComment)
export const saveComment = wrap(api.SaveComment)
export const deleteComment = wrap(api.DeleteComment)

export const getExperienceUserInfo = wrap(api.GetUserInfo)
export const getCollectedShares = wrap(api.GetUserSharingOperation)
export const getUserComments = wrap(api.GetCommentInfoList)
export const getShareCensus = wrap(api.GetShareCensus)
