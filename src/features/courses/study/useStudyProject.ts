/*
 * Loads a study project with its chapters and remembers which chapter was last started. Loading
 * first waits for the saves of the previous visit, then fills gaps in the server's answer and, for
 * a class, replaces the chapter list by that of one stage. Positions are stored as places in the
 * project's own list, so they are translated by WareId before use.
 */
import { computed } from 'vue'
import { CLASS_MODULE } from '@/api/classes'
import type { StudyWare } from '@/api/courses'
import { sum, useLoad } from '@/core'
import { TOPIC_STUDY } from '../modules'
import { getCoursewarePlayValue, setCoursewarePlayValue } from '../players/playPositions'
import { getStageContents, getStudyProject } from '../requests'
import { stageChapters } from './chapters'
import { logbookOfLogin } from './logbookOfLogin'
import type { StudySetup } from './studyQuery'

/** The project and its chapters. A class shows one stage, whose order is not the project's. */
export function useStudyProject(
  { target, stageId, stageName }: StudySetup,
  { onReady, onError }: { onReady(): void; onError(error: unknown): void },
) {
  const inClass = target.ProjType === CLASS_MODULE
  // The pending saves of a visit are looked up by this key, so ending a visit has to use the same
  // one.
  const projectKey = `${target.ProjType}_${target.ProjId}_${target.Proj2Id}`
  const positionKey = inClass ? `${projectKey}_${stageId}` : projectKey

  async function fetchProject() {
    // The saves that the last visit has left behind belong in the figures.
    await logbookOfLogin().lastVisit(projectKey)
    const [project, stages] = await Promise.all([
      getStudyProject(target),
      inClass ? getStageContents({ ClassId: target.ProjId }) : undefined,
    ])
    // An absent list is also set on the project itself, since the position lookups below read it
    // there.
    const chapters = (project.WareList ??= [])
    // Without these zeros, sums and comparisons of study time would give NaN or false.
    for (const chapter of chapters) {
      chapter.AlreadyStudyTime ??= 0
      chapter.Duration ??= 0
    }
    project.DoneMinute ??= sum(chapters.map(({ AlreadyStudyTime }) => AlreadyStudyTime))
    const contents = stages?.List?.find(({ StageId }) => String(StageId) === stageId)?.Content ?? []
    if (target.ProjType === TOPIC_STUDY && stageName) project.Name = stageName
    return { project, chapters: inClass ? stageChapters(chapters, contents) : chapters }
  }

  const { data, loading, failed, reload } = useLoad(fetchProject, { onData: onReady, onError })
  const project = computed(() => data.value?.project)
  const chapters = computed(() => data.value?.chapters ?? [])

  /** The chapter that was last started, or else the first. */
  function firstChapter() {
    // With nothing stored, index -1 finds no chapter and the first one shown is taken. A stored 3
    // means the project's fourth chapter, wherever the stage puts it.
    const last = project.value?.WareList[getCoursewarePlayValue(positionKey) ?? -1]
    return chapters.value.find(({ WareId }) => WareId === last?.WareId) ?? chapters.value[0]
  }

  function remember(chapter: StudyWare) {
    // A stage chapter that the project does not hold gives -1, which also leads back to the first.
    const index = project.value?.WareList.findIndex(({ WareId }) => WareId === chapter.WareId) ?? 0
    setCoursewarePlayValue(projectKey, index)
    // Each stage keeps its own place; outside a class both keys are equal and one write is enough.
    if (inClass) setCoursewarePlayValue(positionKey, index)
  }

  return { projectKey, project, chapters, loading, failed, reload, firstChapter, remember }
}
