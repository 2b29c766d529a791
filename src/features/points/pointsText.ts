import { digital, MISSING } from '@/core'

/** Points as they come, the same on every page: courses give hundredths. 12, but 0.04. */
export const pointsText = (points?: number | null, decimals = 2) =>
  points == null ? MISSING : String(digital(points, decimals))

/** A sum at the head of its page, which always shows one decimal: 12.0. */
export const pointsSumText = (points?: number | null) =>
  points == null ? MISSING : digital(points, 1).toFixed(1)
