/** What a colour says: action or current, done, waiting, failed, not begun. Set with `data-tone`. */
export type Tone = 'primary' | 'green' | 'orange' | 'red' | 'gray'

/** The tone of a completion rate in per cent. */
export function rateTone(rate: number): Tone {
  if (rate >= 100) return 'green'
  return rate >= 60 ? 'orange' : 'red'
}
