import dayjs, { type ConfigType } from 'dayjs'

export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

let offset = 0

/** The deployment's time in ms. Nothing in the demo reads `Date.now()` but this. */
export const now = () => Date.now() + offset

export function moveClock(ms: number) {
  offset += ms
}

export function resetClock() {
  offset = 0
}

/** Runs `work` as if nobody had moved the clock. */
export function atRealTime<Result>(work: () => Result): Result {
  const moved = offset
  offset = 0
  try {
    return work()
  } finally {
    offset += moved
  }
}

/** A time as the server writes it: local, without a zone. Such texts sort and compare as times do. */
export const dateText = (time: ConfigType = now()) => dayjs(time).format('YYYY-MM-DDTHH:mm:ss')

/** The ms of a date text in any of the forms that the app sends. */
export const timeOf = (text: string) => dayjs(text).valueOf()

export const fromNow = (ms: number) => dateText(now() + ms)

/** `day(-3, '14:30')` is half past two, three days ago. */
export const day = (fromToday: number, time = '00:00') =>
  dateText(`${dayjs(now()).add(fromToday, 'day').format('YYYY-MM-DD')} ${time}`)

export const isPast = (text: string) => timeOf(text) <= now()

/** The beginning of a time's week. */
export const mondayOf = (time: ConfigType) =>
  dayjs(time)
    .subtract((dayjs(time).day() + 6) % 7, 'day')
    .startOf('day')

/** A day as the points name it: 20250301. */
export const dayNumber = (time: ConfigType) => Number(dayjs(time).format('YYYYMMDD'))
