/*
 * Words how far a job's requirements are met, for the names of the tabs and the lines above their
 * lists. A kind of requirement is also part of the field names and message keys, so one function
 * serves several kinds. A missing reply is kept apart from a reply with zeros.
 */
import type { ExamCompliance, JobCompliance, MatrixCompliance, RequirementKind } from '@/api/qualification'
import { MISSING, percent, t } from '@/core'

export const TEXTS = 'pages.positionQualification.index.components'

export type MatrixKind = 'Course' | 'Question'

/** Whether a kind of requirement is met, and what it asks for. */
export interface Requirement {
  met: boolean
  text: string
}

/**
 * The cast keeps the literal type, which toLowerCase would widen to string.
 */
const lowerCase = <Kind extends RequirementKind>(kind: Kind) => kind.toLowerCase() as Lowercase<Kind>

/** Without the server's counts there is no rate: missing counts would read as all met. */
function rateText(kind: RequirementKind, compliance?: JobCompliance) {
  if (!compliance) return kind === 'Exam' ? MISSING : `${MISSING}%`
  // Within a reply a missing count is 0, so 0 of 0 makes an exam passed.
  const met = compliance[`Finished${kind}Count`] ?? 0
  const set = compliance[`Total${kind}Count`] ?? 0
  if (kind === 'Exam') return t(`${TEXTS}.content.${met >= set ? 'passed' : 'unpass'}`)
  return `${Math.round(percent(met, set, 100))}%`
}

export const tabName = (kind: RequirementKind, compliance?: JobCompliance) =>
  `${t(`${TEXTS}.content.${lowerCase(kind)}`)}(${rateText(kind, compliance)})`

export function matrixRequirement(
  kind: MatrixKind,
  matrices: MatrixCompliance[] = [],
): Requirement | undefined {
  // No matrices means that nothing is asked, which differs from a requirement that is not met.
  if (!matrices.length) return undefined
  // A matrix without a figure requires 0, and the text shows that 0% as well.
  const required = (matrix: MatrixCompliance) => matrix[`Require${kind}Progress`] ?? 0
  const parts = matrices.map(
    (matrix) =>
      `${matrix.MatrixName ?? ''}${t(`${TEXTS}.${lowerCase(kind)}.requireRate`)}${required(matrix)}%`,
  )
  return {
    met: matrices.every((matrix) => matrix[`User${kind}Progress`] >= required(matrix)),
    text: t(`${TEXTS}.course.require`) + parts.join(t(`${TEXTS}.course.comma`)),
  }
}

export function examRequirement(exams?: ExamCompliance): Requirement {
  // Until there is a reply the requirement is unmet and says nothing.
  if (!exams) return { met: false, text: '' }
  // Where a pass is enough the text names no score; otherwise a missing score shows the
  // placeholder.
  const score = exams.ExamRequirePass
    ? t(`${TEXTS}.exam.tip1`)
    : t(`${TEXTS}.exam.tip2`) + (exams.ExamRequireScore ?? MISSING) + t(`${TEXTS}.exam.score`)
  return { met: exams.IsReached, text: t(`${TEXTS}.exam.require`) + score }
}
