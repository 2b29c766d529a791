/*
 * Gathers evaluation records for one learner from two kinds of source into a single array. The
 * server's own lists come first, without and then with history; after them each training class is
 * asked for its assessment and gives at most one record. A failed request is caught where it is
 * made and comes back as undefined, so it shortens the result instead of ending the run.
 */
import { promiseTimeout } from '@vueuse/core'
import type { TrainingClassItem } from '@/api/classes'
import type { EvaluationRecord } from '@/api/evaluations'
import { getAssess, getMyTrainingClass, getStudentAssessList } from './requests'

const PageSize = 30
const PAUSE = 100

type OnFailure = () => undefined

async function listed(history: boolean, onFailure: OnFailure) {
  const reply = await getStudentAssessList({ history }).catch(onFailure)
  return reply?.List ?? []
}

async function myClasses(onFailure: OnFailure) {
  const classes: TrainingClassItem[] = []
  for (let CurrentPageIndex = 0; ; CurrentPageIndex++) {
    const reply = await getMyTrainingClass(
      {},
      { IsPage: true, PageSize, CurrentPageIndex, SortField1: 'EndTime', SortType1: 'DESC' },
    ).catch(onFailure)
    // A page that fails ends the paging, but the classes of the earlier pages are kept.
    if (!reply?.List) return classes
    classes.push(...reply.List)
    // With 45 classes the second page brings 15, fewer than 30, and ends the loop. With 60 it is
    // full, and the total ends it without a request for an empty page.
    if (reply.List.length < PageSize || classes.length >= reply.TotalCount) return classes
  }
}

async function evaluationOf(
  { ClassId, ClassName, BeginTime, EndTime, Terminals }: TrainingClassItem,
  onFailure: OnFailure,
) {
  // The pause comes before the failure is told, so the next class is asked later too.
  const reply = await getAssess({ ClassId }).catch(() => promiseTimeout(PAUSE).then(onFailure))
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
 * left out, and told to `onFailure`. It gives up once it is no longer `wanted`.
 */
export async function gatherEvaluations({
  first,
  wanted,
  onFailure = () => {},
}: {
  first: boolean
  wanted: () => boolean
  onFailure?: OnFailure
}) {
  const records: EvaluationRecord[] = [...(await listed(false, onFailure))]
  if (first) await promiseTimeout(PAUSE)
  records.push(...(await listed(true, onFailure)))
  for (const trainingClass of await myClasses(onFailure)) {
    // Asked again before each class; the records gathered so far are still returned.
    if (!wanted()) break
    const record = await evaluationOf(trainingClass, onFailure)
    if (record) records.push(record)
  }
  return records
}
