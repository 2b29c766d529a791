import type { ClassFacts } from '@/api/classes'
import { formatDate, MISSING, t } from '@/core'

export const isProject = ({ TrainingType }: ClassFacts) => TrainingType === 'TrainingProject'

export const timeText = (time?: string) => formatDate(time, 'YYYY.MM.DD HH:mm')

export const periodText = (begin?: string, end?: string) => `${timeText(begin)} ~ ${timeText(end)}`

export const kindText = (offline: boolean) =>
  `[${t(`pages.trainingClass.project.project.${offline ? 'offline' : 'online'}`)}]`

export const withUnit = (value: number | null | undefined, unit: string) =>
  value == null ? MISSING : value + unit
