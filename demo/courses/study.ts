/*
 * Serves the study calls for courses: project details, starting a log, saving seconds to it and
 * answering a presence check. A start puts one sitting per user in memory; each save credits
 * seconds to that sitting's log, grants points and may raise a check, which Deblocking clears.
 * Both of these later calls find the sitting through sittingOf, so a start has to come first.
 */
import {
  coursewareStudyApi,
  customerConfigApi,
  StudyStatus,
  type SaveStudyLogReply,
  type StudyRefusal,
} from '../../src/api/courses'
import { dateText, MINUTE, newId, now, refuse, SECOND, serve, store } from '../frame'
import type { Person } from '../stores'
import { courses } from './catalog'
import { ratingOf } from './grades'
import { creditedSeconds, projectOf, studyLogs, totalSeconds, type StudyLog } from './progress'
import { grantStudyPoints } from './studyPoints'

/** A course that checks presence does so after this many credited seconds, and then every five minutes. */
const FIRST_CHECK_AFTER = 20
const NEXT_CHECK_AFTER = 300
/**
 * A demand older than this is reported as timed out, and even the right key no longer clears it.
 */
const CHECK_TIME = 2 * MINUTE
const IDLE_TIME = 30 * MINUTE

interface Sitting {
  log: StudyLog
  status: StudyStatus
  openedAt: number
  /**
   * Time of the start or of the last save that arrived while playing; the idle limit counts from
   * here.
   */
  playedAt: number
  /** Every second that was accepted, played or not. */
  reported: number
  /**
   * Credited seconds of this log at which the next check falls due; Infinity never comes due.
   */
  checkAfter: number
  check?: { key: number; until: number }
}

/** By user: nobody has two open logs. */
const sittings = store(() => new Map<number, Sitting>())

/**
 * The save handler calls this without returning, so it depends on refuse not coming back.
 */
const stop = (message: string, ErrorCode: StudyRefusal['ErrorCode']) =>
  refuse(message, 'Error', { ErrorCode })

/**
 * A new start replaces the user's map entry, so a terminal still saving to the former log gets
 * Kick. A log that is unknown or belongs to somebody else gets Error.
 */
function sittingOf(user: Person, logId: string): Sitting {
  const sitting = sittings().get(user.UserId)
  if (sitting?.log.LogId === logId) return sitting
  return studyLogs.byId(logId)?.userId === user.UserId
    ? stop('账号已在其他终端学习', 'Kick')
    : stop('学习记录不存在', 'Error')
}

/**
 * Key 0 means that nothing is demanded. A real key is the credited seconds when the check was
 * raised, which is at least 20 and so never 0.
 */
const demandOf = ({ check }: Sitting): SaveStudyLogReply =>
  check ? { VerifyKey: check.key, IsVerify: true, VerifyTimeout: now() > check.until } : { VerifyKey: 0 }

serve(coursewareStudyApi.GetStudyProject, ({ user, data: { ProjType, ProjId: projId } }) => {
  const { Name, chapters, IsForceOrder = false } = projectOf(user, ProjType, projId)
  const learners = new Set(studyLogs.filter((log) => log.projId === projId).map(({ userId }) => userId))
  return {
    Name,
    IsForceOrder,
    Evaluation: ratingOf(projId).Grade,
    StudyUserCount: (courses.byId(projId)?.earlierLearners ?? 0) + learners.size,
    TotalMinute: totalSeconds(chapters),
    DoneMinute: creditedSeconds(user, { projId }),
    WareCount: chapters.length,
    WareList: chapters.map((chapter, OrderIndex) => {
      const { WareId, CoursewareId, Fid, Name, ResType, Duration, CoverFileId, QuestionCount, IsSim } =
        chapter
      // Progress below is capped at 1, and a chapter without a duration counts as finished instead
      // of dividing by zero.
      const AlreadyStudyTime = creditedSeconds(user, { projId, chapterId: WareId })
      return {
        ...{ WareId, CoursewareId, Fid, Name, ResType, Duration, CoverFileId, QuestionCount, IsSim },
        OrderIndex,
        AlreadyStudyTime,
        Progress: Duration ? Math.min(1, AlreadyStudyTime / Duration) : 1,
      }
    }),
  }
})

serve(
  coursewareStudyApi.StartStudy,
  ({ user, data: { ProjType: module, ProjId: projId, WareId: chapterId } }) => {
    const chapter = projectOf(user, module, projId).chapters.find(({ WareId }) => WareId === chapterId)
    if (!chapter) return stop('课件不存在', 'Error')
    const log = {
      LogId: newId(),
      userId: user.UserId,
      module,
      projId,
      chapterId,
      seconds: 0,
      time: dateText(),
    }
    // The sitting begins paused, so seconds are credited only after a save has reported Playing.
    sittings().set(user.UserId, {
      log: studyLogs.add(log),
      status: StudyStatus.Paused,
      openedAt: now(),
      playedAt: now(),
      reported: 0,
      checkAfter: courses.byId(projId)?.checksPresence ? FIRST_CHECK_AFTER : Infinity,
    })
    return { LogId: log.LogId }
  },
)

serve(coursewareStudyApi.SaveStudyLog, ({ user, data }) => {
  const sitting = sittingOf(user, data.LogId)
  const { log } = sitting
  if (sitting.status === StudyStatus.Ended) stop('本次学习已结束', 'Error')
  // The status is still the one left by the previous save, that is, the state during the stretch
  // now being reported.
  if (sitting.status === StudyStatus.Playing) sitting.playedAt = now()
  else if (now() - sitting.playedAt > IDLE_TIME) stop('长时间未学习', 'OnHook')

  // A second of grace: the app rounds each stretch to whole seconds.
  const passed = Math.ceil((now() - sitting.openedAt) / SECOND) + 1
  // No more seconds are accepted than have passed since the start. After 60.4 seconds the limit is
  // 61 + 1 = 62, so with 50 already reported at most 12 more count; negative input counts as 0.
  const timed = Math.max(0, Math.min(data.Timed, passed - sitting.reported))
  // Grows even when the seconds are not credited, so they cannot be claimed again later.
  sitting.reported += timed
  // The pause that answers a demand still brings the seconds played until then.
  const locked = sitting.check && (data.StudyStatus === StudyStatus.Playing || now() > sitting.check.until)
  // Points are worked out from the log's seconds, so the log is updated before they are granted.
  if (sitting.status === StudyStatus.Playing && !locked) {
    Object.assign(log, { seconds: log.seconds + timed, time: dateText() })
    grantStudyPoints(user, log)
  }
  sitting.status = data.StudyStatus
  // An open check keeps its key and deadline; replacing it on each save would keep putting the
  // timeout off.
  if (sitting.status === StudyStatus.Playing && log.seconds >= sitting.checkAfter)
    sitting.check ??= { key: log.seconds, until: now() + CHECK_TIME }
  return demandOf(sitting)
})

serve(coursewareStudyApi.Deblocking, ({ user, data }) => {
  const sitting = sittingOf(user, data.LogId)
  const demand = demandOf(sitting)
  if (sitting.check && (demand.VerifyTimeout || demand.VerifyKey !== data.VerifyKey))
    return { IsOk: false, Retry: demand }
  sitting.check = undefined
  // Counts from the credit at the time of the answer: cleared at 25 seconds, the next check is due
  // at 325.
  sitting.checkAfter = sitting.log.seconds + NEXT_CHECK_AFTER
  return { IsOk: true }
})

serve(customerConfigApi.GetCurrentCustomerConfig, () => ({ IntegralDetailEnbale: true }))
