import { promiseTimeout } from '@vueuse/core'
import type { TrainingClassItem } from '@/api/classes'
import type { EvaluationRecord } from '@/api/evaluations'
import { getAssess, getMyTrainingClass, getStudentAssessList } from './requests'

const PageSize = 30
const PAUSE = 100

async function listed(history: boolean) {
  const reply = await getStudentAssessList({ history }).catch(() => undefined)
  return reply?.List ?? []
}

async function myClasses() {
  const classes: TrainingClassItem[] = []
  for (let CurrentPageIndex = 0; ; CurrentPageIndex++) {
    const reply = await getMyTrainingClass(
      {},
      { IsPage: true, PageSize, CurrentPageIndex, SortField1: 'EndTime', SortType1: 'DESC' },
    ).catch(() => undefined)
    if (!reply?.List) return classes
    classes.push(...reply.List)
    if (reply.List.length < PageSize || classes.length >= reply.TotalCount) return classes
  }
}

async function evaluationOf({ ClassId, ClassName, BeginTime, EndTime, Terminals }: TrainingClassItem) {
  const reply = await getAssess({ ClassId }).catch(() => promiseTimeout(PAUSE))
  if (!reply?.ToAssess || !reply.Assess) return undefined
  return {
    AssessId: reply.Assess.AssessId,
    AssessmentId: reply.Assess.SatifyId,
    Name: reply.Assess.AssessName,
    BeginTime,
    EndTime,
    ClassName,
    Terminals,
    WriteResult: !!reply.AssessResult?.length,
    ProjId: ClassId,
    Count: reply.WriteCount,
  }
}

/**
 * The evaluations that the server lists, then those of the learner's classes. One call at a time; what fails is
 * left out. It gives up once it is no longer `wanted`.
 */
export async function gatherEvaluations({ first, wanted }: { first: boolean; wanted: () => boolean }) {
  const records: EvaluationRecord[] = [...(await listed(false))]
  if (first) await promiseTimeout(PAUSE)
  records.push(...(await listed(true)))
  for (const trainingClass of await myClasses()) {
    if (!wanted()) break
    const record = await evaluationOf(trainingClass)
    if (record) records.push(record)
  }
  return records
}
