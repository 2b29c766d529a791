/** Rounded to some decimals, halves upwards. */
export function digital(value: number, decimals = 2): number {
  const scale = 10 ** (decimals < 0 ? 2 : decimals)
  return Math.round(value * scale) / scale
}

/** A rate from 0 to 100, unrounded. `whenEmpty` is the rate when there is nothing to pass. */
export const percent = (passed: number, total: number, whenEmpty: number) =>
  total ? Math.min(100, (100 * passed) / total) : whenEmpty
