import dayjs, { type ConfigType, type Dayjs } from 'dayjs'
import { locale } from './locale'
import { systemStore } from './systemStore'
import { MISSING } from './utils/texts'

/** The server's time in ms, as well as the device knows it. */
export function serverNow(): number {
  return Date.now() + (systemStore.servertimediff ?? 0)
}

/** A missing or unreadable date shows as "- -". */
export function formatDate(value: ConfigType, pattern = 'YYYY-MM-DD HH:mm'): string {
  // Read for its reactivity: month and weekday names follow the locale.
  void locale.value
  const date = dayjs(value || null)
  return date.isValid() ? date.format(pattern) : MISSING
}

/** The beginning of a day's week, which is a Monday in every locale. */
export const mondayOf = (day: Dayjs) => day.subtract((day.day() + 6) % 7, 'day').startOf('day')
