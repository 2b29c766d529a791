export type ApiState =
  | 'OK'
  | 'BadRequest'
  | 'Unauthorized'
  | 'Forbidden'
  | 'NotFound'
  | 'InternalServerError'
  | 'SaveError'
  | 'Error'

export interface RequestBody<Data = unknown> {
  Data?: Data
  PageInfo?: PageInfo
}

export interface ResponseEnvelope<Data = unknown> {
  /** Absent counts as "OK". */
  State?: ApiState
  Message?: string
  Data?: Data
}

export type SortType = 'ASC' | 'DESC'

/** Passed on as the caller wrote it: some lists leave fields out or use the lower-case spellings. */
export interface PageInfo {
  IsPage?: boolean
  PageSize?: number
  CurrentPageIndex?: number
  SortField1?: string
  SortType1?: SortType | Lowercase<SortType>
  SortField2?: string
  SortType2?: SortType | Lowercase<SortType>
  SortField3?: string
  SortType3?: SortType
  IsSelectTop?: boolean
  isPage?: boolean
  pageSize?: number
  currentPageIndex?: number
  sortField1?: string
  sortType1?: Lowercase<SortType>
}

export interface ListResult<Item> {
  List: Item[]
  TotalCount: number
}

/** A `Data` that is sent as `{}`. */
export type Empty = Record<string, never>

/** A module as requests name it: by its code or by its leaf name. */
export type ModuleRef = number | string

export type JudgeState = 'Wait' | 'Doing' | 'Complete' | 'Error'

/** A record without the field counts as "Paper". */
export type AnswerShowMode = 'Secrecy' | 'OnlyScore' | 'Paper'

export const NIL_GUID = '00000000-0000-0000-0000-000000000000'
