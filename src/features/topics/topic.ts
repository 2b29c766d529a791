import { TOPIC_MODULE, type SubjectItem } from '@/api/topics'
import { dayjs, formatDate, navigateTo } from '@/core'

type Period = Pick<SubjectItem, 'BeginTime' | 'EndTime'>

export const PAST_DEADLINE = '截止日期已到，无法继续学习了'

export const isPastDeadline = (topic?: Period | null) => !!topic?.EndTime && dayjs().isAfter(topic.EndTime)

export const periodText = ({ BeginTime, EndTime }: Period, dash: string) =>
  [BeginTime, EndTime].map((time) => formatDate(time, 'YYYY.MM.DD HH:mm')).join(` ${dash} `)

/** The study page always holds the whole topic; `stageName` is only its heading. */
export const studyTopic = (id: string, stageName: string) =>
  navigateTo('/pages/courseLearning/study/study', { course: id, moduleId: TOPIC_MODULE, stageName })
