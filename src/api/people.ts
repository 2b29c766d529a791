import { endpoints, op } from './endpoint'

export interface Person {
  UserId: number
  Realname: string
  Username: string
  CompanyName: string
  /** File id of the head picture. */
  Portrait?: string | null
  /** File id of the personnel photo. */
  Photo?: string | null
}

export interface Company {
  CompanyId: number
  CompanyName: string
  /** 0 or absent at the root. */
  ParentId?: number
  /** 1 marks the topmost company of a customer. */
  CustomerEnd?: number
}

export const peopleShowApi = endpoints('Common/PeopleShow/', {
  GetShowInfoList: op<{ List: number[] }, { List: Person[] }>(),
})

export interface CompanyTreeNode {
  Id: number
  Name: string
  /** The empty text or 0 for a root. */
  ParentId?: number | '' | null
  Children?: CompanyTreeNode[] | null
}

export const companyShowApi = endpoints('Common/CompanyShow/', {
  GetTreeNodes: op<{ range: 'manageRange' | 'applyRange' | 'unlimit' }, { List: CompanyTreeNode[] }>(),
  GetShowInfo: op<{ CompanyId: number }, { Company?: Company }>(),
  GetShowListInfo: op<{ List: number[] }, { List: Company[] }>(),
})
