import dates, { type ConfigType, type Dayjs } from 'dayjs'
import chinese from 'dayjs/locale/zh-cn'
import relativeTime from 'dayjs/plugin/relativeTime'
import { watch } from 'vue'
import { locale } from './locale'
import { serverNow } from './serverTime'
import { MISSING } from './utils/texts'

const dateLocaleMap = { 'zh-Hans': chinese, en: 'en' }

function inStepWithLocale() {
  dates.extend(relativeTime)
  watch(locale, (id) => dates.locale(dateLocaleMap[id]), { immediate: true, flush: 'sync' })
  return dates
}

/** The date library, speaking the app's language. It is set up here, so the login page does without it. */
export const dayjs = inStepWithLocale()

/** A missing or unreadable date shows as "- -". */
export function formatDate(value: ConfigType, pattern = 'YYYY-MM-DD HH:mm'): string {
  // Read for its reactivity: month and weekday names follow the locale.
  void locale.value
  const date = dayjs(value || null)
  return date.isValid() ? date.format(pattern) : MISSING
}

/** A time as cards show it. */
export const timeText = (time: ConfigType) => formatDate(time, 'YYYY.MM.DD HH:mm')

/** A narrow card breaks it at the dash, never between a day and its hour. */
export const periodText = (begin: ConfigType, end: ConfigType, dash = '~') =>
  [begin, end].map((time) => timeText(time).replace(' ', '\u00a0')).join(` ${dash} `)

/** Whether an end has come. What has none goes on. */
export const isPast = (end: ConfigType, now: ConfigType = serverNow()) => !!end && !dayjs(end).isAfter(now)

/** The beginning of a day's week, which is a Monday in every locale. */
export const mondayOf = (day: Dayjs) => day.subtract((day.day() + 6) % 7, 'day').startOf('day')
