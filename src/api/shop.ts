import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

/** The goods of a prize grade are chosen by its winners; those of a deduction grade are bought with points. */
export const GradeType = { Prize: 1, Deduction: 2 } as const

export interface ShopGrade {
  GradeId: string
  GradeName: string
  GradeType: number
  GradeImg: string
  ExchangeRemark?: string | null
}

export interface PrizeGoods {
  GoodsId: string
  GradeId: string
  GoodsName: string
  GoodsImg: string
  GoodsIntegral: number
  /** How many the user has exchanged. */
  ExchangeCount: number
  LimitPerUser: number
  SurplusAmount: number
  CanExchange: boolean
  /** It is delivered, so its exchange needs an address. */
  IsAddress: boolean
}

/** A win in a prize grade. */
export interface PreChooseRecord {
  GradeId: string
  GradeName: string
  GradeImg?: string
  WinnerId: string
  WinnerName: string
  /** 1 while the winner may still choose. */
  CanChoose: number
}

export interface PrizeChoice {
  GoodsId: string
  GradeId: string
  WinnerId: string
  GoodsName: string
  AddressId?: string
}

export interface WinnerAnnouncement {
  Id: string
  Name: string
  CreateTime: string
  WinnerCount: number
}

export interface WinnerDetail extends WinnerAnnouncement {
  Remark: string
  WinnerDetailList: { UserId: number; RealName: string; GradeName: string }[]
}

export interface Delivery {
  Receiver: string
  MobilePhone: string
  /** The region's names joined by blanks, then "&", then the detail. */
  Address: string
}

export interface PeopleAddress extends Delivery {
  AddressId: string
  UserId: number
}

export interface PrizeRecord extends Partial<Delivery> {
  GoodsName: string
  GoodsImg: string
  GoodsIntegral: number
  GradeName: string
  GradeImg: string
  GradeType: number
  CreateTime: string
}

export const gradeApi = endpoints('Integral/GradeStudent/', {
  GetList: op<{ Search: Empty }, ListResult<ShopGrade>>(),
})

export const prizeStudentApi = endpoints('Integral/PrizeStudent/', {
  GetList: op<{ GradeId: string; Search: Empty }, ListResult<PrizeGoods>>(),
  AvailableIntegral: op<void, number>(),
  Exchange: op<{ GoodsId: string; AddressId?: string }, boolean>(),
})

export const integralMallApi = endpoints('Integral/IntegralMallManage/', {
  GetPreChooseRecordList: op<Empty, { List: PreChooseRecord[] }>(),
  AddExchangeRecord: op<PrizeChoice>(),
})

export const winnerApi = endpoints('Integral/WinnerStudent/', {
  GetList: op<{ Search: Empty }, ListResult<WinnerAnnouncement>>(),
  GetInfo: op<{ Id: string }, WinnerDetail>(),
})

export const winnerDetailApi = endpoints('Integral/WinnerDetailStudent/', {
  GetList: op<void, ListResult<PrizeRecord>>(),
})

export const peopleAddressApi = endpoints('Common/PeopleAddress/', {
  GetList: op<void, PeopleAddress[]>(),
  Add: op<Omit<PeopleAddress, 'AddressId'>>(),
  Update: op<Omit<PeopleAddress, 'UserId'>>(),
  /** Takes the bare id. */
  Delete: op<string>(),
})
