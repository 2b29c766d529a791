/** Rounded to some decimals, halves upwards. */
export function digital(value: number, decimals = 2): number {
  const scale = 10 ** (decimals < 0 ? 2 : decimals)
  return Math.round(value * scale) / scale
}
