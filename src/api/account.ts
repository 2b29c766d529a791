import { endpoints, op } from './endpoint'
import type { Proof } from './login'

export interface MyInfo {
  UserId: number
  Realname: string
  Portrait?: string
  Username: string
  CompanyId: number
  CustomerId?: string
  CompanyName?: string
}

export const accountApi = endpoints('Common/Account/', {
  GetMyInfo: op<void, { Info: MyInfo }>(),
  UpdatePassword: op<{ OldPassword: string; NewPassword: string }>(),
  ChangeUserPhone: op<{ PhoneNumber: string } & Proof>(),
  ChangeUserEmail: op<{ Email: string } & Proof>(),
  LogOff: op<Proof>(),
})

export const PersonPictureType = { CardEmblem: 1, CardPortrait: 2, Graduation: 3 } as const

export interface PersonPicture {
  UserId: number
  PictureType: number
  PictureId: string
}

/** The server takes it back whole, with the fields that are not named here. */
export interface PersonalInfo extends MyInfo {
  CompanyId: number
  /** "Male", "Female" or empty. */
  Sex?: string
  /** File id of the head picture. */
  Portrait?: string
  /** File id of the personnel photo. */
  Photo?: string
  PictureList?: PersonPicture[] | null
  RealTelephone?: string
  Email?: string
}

export const personalCenterApi = endpoints('PersonalCenter/PersonalCenter/', {
  GetInfo: op<void, PersonalInfo>(),
  EditPeople: op<PersonalInfo>(),
  /** Empty when not bound. */
  GetSecurityInfo: op<void, { Phone: string; Email: string }>(),
})
