import { endpoints, op } from './endpoint'

export interface TagHours {
  TagName: string
  /** The page shows the types "Course", "SimExercise" and "Question". */
  List?: { ProjType: string; Hours?: number }[]
}

/** Credit hours from the start of the year up to a month. */
export interface ArchiveHours {
  TrainingHours?: number
  ExternalSystemHours?: number
  StudyHours?: number
  Study?: TagHours[] | null
}

export interface ArchiveQuery {
  Year: number
  Month: number
  /** False also asks for the figures up to the month before. */
  IsSum: boolean
}

export interface ArchiveReply {
  ThisData: ArchiveHours | null
  LastData?: ArchiveHours | null
}

export const CreditResource = { course: 1, question: 2, simulation: 3 } as const

/** How many minutes, or right answers, make one credit hour. */
export interface CreditRule {
  ResourceType: number
  Modules?: string[]
  CalculatePattern?: number | string
  CalculateValue: number
}

export const historyYearsApi = endpoints('PersonalCenter/PersonalCenter/', {
  GetYearList: op<void, { YearList: number[] }>(),
})

export const archivesUserApi = endpoints('DataCenter/ArchivesUserDetails/', {
  GetMonthDataByMonth: op<ArchiveQuery, ArchiveReply>(),
})

export const archivesManageApi = endpoints('DataCenter/ArchivesManage/', {
  // The server spells it so.
  GetCreitHoursPrecept: op<
    { customerId: string | null; year: number; isDefault: boolean },
    { Precept: CreditRule[] | null }
  >(),
})
