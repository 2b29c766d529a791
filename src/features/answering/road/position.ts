/*
 * Stores the positions of all question sets under one key, by project and then by second id.
 */
import { getValue, storeValue } from '@/core'

const KEY = 'kv-answer-view-cache'

type Positions = Record<string, Record<string, { value: number } | undefined> | undefined>

/** Where the learner last stood in a set of questions. */
export function rememberedPosition(projectId: string, secondId?: string) {
  const slot = secondId || 'default'
  const all = () => getValue<Positions>(KEY) ?? {}
  return {
    read: () => all()[projectId]?.[slot]?.value ?? 0,
    write(value: number) {
      // Read afresh, so that positions written meanwhile for other sets are kept.
      const positions = all()
      storeValue(KEY, { ...positions, [projectId]: { ...positions[projectId], [slot]: { value } } })
    },
  }
}
