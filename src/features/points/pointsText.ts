import { digital, MISSING } from '@/core'

/** What a learner has, the same on every page: a tenth more or less is compared. 12, but 2170.4. */
export const pointsText = (points?: number | null) => (points == null ? MISSING : String(digital(points, 1)))

/** A sum at the head of its page, which always shows the decimal: 12.0. */
export const pointsSumText = (points?: number | null) =>
  points == null ? MISSING : digital(points, 1).toFixed(1)
