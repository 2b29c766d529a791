import { TOPIC_MODULE, type SubjectItem } from '@/api/topics'
import { dayjs, navigateTo, serverNow } from '@/core'

export const PAST_DEADLINE = '截止日期已到，无法继续学习了'

export const isPastDeadline = (topic?: Pick<SubjectItem, 'EndTime'> | null) =>
  !!topic?.EndTime && dayjs(serverNow()).isAfter(topic.EndTime)

/** The study page always holds the whole topic; `stageName` is only its heading. */
export const studyTopic = (id: string, stageName: string) =>
  navigateTo('/pages/courseLearning/study/study', { course: id, moduleId: TOPIC_MODULE, stageName })
