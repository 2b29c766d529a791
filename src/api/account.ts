import { endpoints, op } from './endpoint'

export interface MyInfo {
  UserId: number
  Realname: string
  Username: string
  CompanyId: number
}

export const accountApi = endpoints('Common/Account/', {
  GetMyInfo: op<void, { Info: MyInfo }>(),
})

export interface PersonalInfo {
  Realname: string
  Username: string
}

export const personalCenterApi = endpoints('PersonalCenter/PersonalCenter/', {
  GetInfo: op<void, PersonalInfo>(),
  /** Empty when not bound. */
  GetSecurityInfo: op<void, { Phone: string; Email: string }>(),
})
