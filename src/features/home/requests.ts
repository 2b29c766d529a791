/*
 * Fetches what the home page shows: tag, counts, banners and notices. Banners and notices each
 * need an earlier answer, a company or a category, before their own request can go out.
 */
import { bannerApi, liveClassApi, tagApi } from '@/api/home'
import { NOTICE_MODULE } from '@/api/notices'
import { studentCourseApi } from '@/api/qualification'
import { getMyInfo, getPropertyTrees, wrap } from '@/core'
import { getStudentNoticeList } from '@/features/notices'

export const getMyTag = () => wrap(tagApi.GetMyTag)({})
export const getLiveCount = () => wrap(liveClassApi.GetLiveCount)()
export const getCountToBePromise = () => wrap(studentCourseApi.GetCountToBePromise)()

/**
 * Fails as a whole if the user's info cannot be had, since the company comes from it.
 */
export async function getBanners() {
  const { Info } = await getMyInfo()
  const page = { IsPage: false, PageSize: 12, CurrentPageIndex: 0 }
  return (await wrap(bannerApi.GetList)({ Company: Info.CompanyId }, page)).List
}

export async function getNewestNotices() {
  const trees = await getPropertyTrees({ Module: NOTICE_MODULE, MaxCount: -1 })
  // Only the first category is used; without one the filter is empty and notices are not narrowed.
  const Id = trees?.List?.[0]?.PropertyId
  const page = { SortType1: 'DESC', CurrentPageIndex: 0, SortField1: 'CreateTime', PageSize: 5 } as const
  return (await getStudentNoticeList(Id ? { Property: [{ Contexts: [], Id }] } : {}, page)).List
}
