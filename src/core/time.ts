import dayjs, { type ConfigType } from 'dayjs'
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
