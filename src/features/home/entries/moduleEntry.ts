import { pendingCounts, type ModuleSpec } from '@/core'
import { getLiveCount } from '../requests'

export const countSources = { ...pendingCounts, liveClasses: getLiveCount }

export type CountSource = keyof typeof countSources

/** A way into a module, on the home page or in the personal centre. */
export interface ModuleEntry {
  title: string
  icon: string
  /** The entry is left out for a user who lacks it. */
  module?: ModuleSpec
  /** Their sum is the badge. */
  counts?: CountSource[]
  /** It keeps its cell and answers a tap, but shows nothing. */
  blank?: boolean
  open: () => unknown
}
