import type { UserExamItem } from '@/api/exams'
import { dayjs, isPast, t } from '@/core'

type Timing = Pick<UserExamItem, 'StartTime' | 'EndTime' | 'IsAllowJoin' | 'NotAllowReason'>

/** What an exam's card offers at the time `now`. */
export function examStanding({ StartTime, EndTime, IsAllowJoin, NotAllowReason }: Timing, now: number) {
  const begun = !dayjs(StartTime).isAfter(now)
  const over = isPast(EndTime, now)
  // The one obstacle that goes away by itself. The server tells it by these words alone.
  const onlyEarly = NotAllowReason === t('pages.exam.components.cardNormal.beforeStartTip')
  const refused = !IsAllowJoin && !onlyEarly

  function button() {
    if (refused) return undefined
    if (over) return 'pastDue'
    if (begun) return 'start'
    return onlyEarly ? 'notStarted' : undefined
  }

  /** Not a number without an end. */
  const secondsLeft = Math.max(0, dayjs((begun ? EndTime : StartTime) ?? null).diff(now, 'second'))
  return { begun, refused, secondsLeft, button: button() } as const
}
