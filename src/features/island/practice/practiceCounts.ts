const STEP = 10
const MOST = 70

/** The round numbers below the count of questions there are. */
export function presetCounts(available: number): number[] {
  const all = Array.from({ length: MOST / STEP }, (_, index) => (index + 1) * STEP)
  return all.filter((count) => count < available)
}

/** Why a typed count cannot be practised, as the last part of the message key. */
export function countProblem(typed: string, available: number) {
  const count = Number(typed)
  if (!Number.isInteger(count) || count < 1) return 'pleaseInputNum'
  return count > available ? 'numOverLimit' : undefined
}
