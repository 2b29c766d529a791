import type { CompareSubject } from '@/api/face'
import { getValue, storeValue } from '@/core'

export interface FaceCheckRequest {
  ModuleId: number
  ProjectId: string | null | undefined
  /** The record that the check belongs to, when it exists already. */
  RecordId?: string | null
}

/** The outcome of the latest check, as the face-check page leaves it for its launcher. */
export interface FaceCheckRecord extends CompareSubject<string> {
  result: 'pass' | 'error'
  compareId?: string
}

const RECORD = 'kv-face-popup-record'
const RECORD_LIST = 'kv-face-popup-record-list'

export const storeFaceRecord = (record: FaceCheckRecord) => storeValue(RECORD, record)
export const storeFaceRecordList = (compareIds: string[]) => storeValue(RECORD_LIST, compareIds)

/** The ids of the compares of the latest check, in the order made. */
export const getFaceRecordList = () => getValue<string[]>(RECORD_LIST) ?? []

export function clearFaceRecords() {
  storeValue(RECORD, null)
  storeValue(RECORD_LIST, null)
}

/** Whether the stored outcome is a pass of this very check. */
export function hasPassed({ ModuleId, ProjectId, RecordId }: FaceCheckRequest): boolean {
  const record = getValue<FaceCheckRecord>(RECORD)
  return (
    record?.result === 'pass' &&
    Number(record.ModuleId) === ModuleId &&
    record.ProjectId === ProjectId &&
    (!RecordId || record.RecordId === RecordId)
  )
}
