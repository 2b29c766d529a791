import type { StudentTask } from '@/api/classes'
import { getValue, storeValue } from '@/core'

/** One slot for all tasks. It holds the record as a JSON text inside JSON. */
const KEY = 'kv-homework-temp'

/** False when the phone has no room for it. */
export const storeDraft = (task: StudentTask) => storeValue(KEY, { value: JSON.stringify(task) })

/** After a hand-in. A draft that waits for another task stays. */
export function dropDraftOf(taskId: string) {
  if (readDraft().TaskId === taskId) storeValue(KEY, null)
}

export function readDraft(): Partial<StudentTask> {
  try {
    return (JSON.parse(getValue<{ value?: string }>(KEY)?.value ?? '') as StudentTask | null) ?? {}
  } catch {
    return {}
  }
}
