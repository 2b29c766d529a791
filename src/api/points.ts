import { endpoints, op } from './endpoint'

export const studyTaskApi = endpoints('StudyTask/Student/', {
  GetEnabledTaskType: op<void, { List?: string[] }>(),
  /** Null until the record's points are settled. */
  GetRecordIntegral: op<{ RecordId: string }, { Integral?: number } | null>(),
})
