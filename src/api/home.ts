import { endpoints, op } from './endpoint'
import type { Empty, ModuleRef } from './records'

export const BannerLink = { page: 1, address: 2 } as const

export interface Banner {
  /** File id of the picture for phones. */
  APPImg: string
  LinkType?: number
  LinkModuleId?: ModuleRef
  LinkProjectId?: string
  LinkHref?: string
}

export const bannerApi = endpoints('Banner/Banner/', {
  GetList: op<{ Company: number }, { List: Banner[] }>(),
})

export const tagApi = endpoints('Common/Tags/', {
  /** The tag by which directed learning chooses the user's courses. */
  GetMyTag: op<Empty, { TagName?: string } | null>(),
})

export const liveClassApi = endpoints('Learning/LiveClass/', {
  GetLiveCount: op<void, number>(),
})
