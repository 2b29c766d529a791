import type { StudentTask } from '@/api/classes'
import { getValue, storeValue } from '@/core'

/** One slot for all tasks. It holds the record as a JSON text inside JSON. */
const KEY = 'kv-homework-temp'

export const storeDraft = (task: StudentTask) => storeValue(KEY, { value: JSON.stringify(task) })

/** After a hand-in. A draft that waits for another task stays. */
export function dropDraftOf({ TaskId }: StudentTask) {
  if (readDraft().TaskId === TaskId) storeValue(KEY, null)
}

export function readDraft(): Partial<StudentTask> {
  try {
    return (JSON.parse(getValue<{ value?: string }>(KEY)?.value ?? '') as StudentTask | null) ?? {}
  } catch {
    return {}
  }
}
