import type { SubjectItem } from '@/api/topics'
import { isPastDeadline, PAST_DEADLINE } from '../topic'

export interface ListedTopic extends SubjectItem {
  /** It came from the list of topics that have not begun. */
  unStart?: boolean
}

export const hasPendingPriority = (topics: SubjectItem[]) =>
  topics.some(({ IsPriority, IsGraduate }) => IsPriority === 1 && !IsGraduate)

/** Why a topic that has begun cannot be studied. */
export function refusalOf(topic: SubjectItem, needPriority: boolean) {
  if (isPastDeadline(topic)) return PAST_DEADLINE
  if (needPriority && topic.IsPriority === 0) return '请完成优先学习课程后，再学习其他课程'
}
