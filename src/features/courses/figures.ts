/** A count above ten thousand in ten thousands, cut to one decimal. */
export const shortCount = (count: number, unit: string) =>
  count > 10000 ? `${Math.floor(count / 1000) / 10}${unit}` : String(count)

export const minutesText = (seconds: number) => (seconds / 60).toFixed(2)
