import { until } from '@vueuse/core'
import type { StudyWare } from '@/api/courses'
import { getMyInfo, getValue, storeValue, t } from '@/core'
import { appInForeground, showToast } from '@/platform'
import { rewindVideo } from '../players/playPositions'

const KEY = 'kv-study-unconfirmed'
const TOLD_FOR = 5000

/**
 * Tells the learner of played seconds that were not credited, and lets a video go back by them. Until then the phone
 * keeps what the chapter should have reached, for the app may be closed or the login end first.
 */
export function lossesOf(projectKey: string, loggedIn: () => boolean) {
  /** Who is studying. While that is not known the phone keeps nothing, for it could be told to somebody else. */
  let userId: number | undefined
  const userKnown = getMyInfo()
    .then(({ Info }) => void (userId = Info.UserId))
    .catch(() => {})

  const all = () => getValue<Record<string, number | undefined>>(KEY) ?? {}
  const keyOf = ({ WareId }: StudyWare) => `${userId}_${projectKey}_${WareId}`
  function keep(chapter: StudyWare, seconds?: number) {
    if (userId) storeValue(KEY, { ...all(), [keyOf(chapter)]: seconds })
  }

  function expect(chapter: StudyWare, unconfirmed: number) {
    if (unconfirmed) keep(chapter, chapter.AlreadyStudyTime + unconfirmed)
  }

  async function tell(chapter: StudyWare, seconds: number) {
    if (seconds <= 0) return keep(chapter)
    await until(appInForeground).toBe(true)
    if (!loggedIn()) return
    keep(chapter)
    rewindVideo(chapter, seconds)
    const text = t('pages.courseLearning.study.study.timeLost', { name: chapter.Name, seconds })
    showToast(text, { duration: TOLD_FOR })
  }

  /** Holds what is kept against the chapters as the server has just sent them. */
  async function catchUp(chapters: StudyWare[]) {
    await userKnown
    for (const chapter of chapters) {
      const expected = all()[keyOf(chapter)]
      if (expected) void tell(chapter, expected - chapter.AlreadyStudyTime)
    }
  }

  return { expect, tell, catchUp }
}
