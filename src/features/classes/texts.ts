/*
 * Small helpers for class texts: telling projects apart, the bracketed online or offline label,
 * and values with units.
 */
import type { ClassFacts } from '@/api/classes'
import { MISSING, t } from '@/core'

export const isProject = ({ TrainingType }: ClassFacts) => TrainingType === 'TrainingProject'

export const kindText = (offline: boolean) =>
  `[${t(`pages.trainingClass.project.project.${offline ? 'offline' : 'online'}`)}]`

/**
 * Only null and undefined give `MISSING`; a 0 is kept and gets its unit.
 */
export const withUnit = (value: number | null | undefined, unit: string) =>
  value == null ? MISSING : value + unit
