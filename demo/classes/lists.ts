/*
 * Serves the class lists and the sign-up flow. Classes are sorted into the user's own, those on
 * offer and those in the past by enrolment state and dates, then mapped to wire items and paged.
 * Signing up adds a row in the auditing state that a later callback approves, and the lists and
 * counts read the same rows, so a change shows on the next request.
 */
import { SignupState, trainingClassApi as api, type TrainingClassItem } from '../../src/api/classes'
import { creditedSeconds } from '../courses'
import { awaitAudit, containing, HOUR, isPast, listOf, refuse, serve, timeOf } from '../frame'
import type { Person } from '../stores'
import { attends, classes, enrolmentIn, enrolments, isOver, type TrainingClass } from './model'
import { assessOf, examsOf, hasGraduated, resultsAt, studyIn } from './standing'

/**
 * A class hour has 45 minutes, so 5400 seconds of valid study count as 2.00.
 */
const CLASS_HOUR_SECONDS = 45 * 60

/**
 * Applications still being audited take up a place; a rejected one gives it back.
 */
const signedUp = ({ ClassId }: TrainingClass) =>
  enrolments.filter((row) => row.ClassId === ClassId && row.state !== SignupState.Rejected).length

/** Signed up for it, whether approved yet or not. */
const isOwn = (user: Person, held: TrainingClass) =>
  (enrolmentIn(user, held)?.state ?? SignupState.Rejected) !== SignupState.Rejected

/**
 * A class without stages has no chapters to measure, so its share is fixed at 0.
 */
const studyShare = (user: Person, held: TrainingClass) =>
  held.stages.length ? studyIn(user, held).progress : 0

function listItem(user: Person, held: TrainingClass): TrainingClassItem {
  const { facts, SignupBeginTime, SignupEndTime, Terminals, limit } = held
  const enrolment = enrolmentIn(user, held)
  return {
    ...{ ...facts, SignupBeginTime, SignupEndTime, Terminals },
    SignupState: enrolment?.state,
    State: enrolment?.state,
    IsAppoint: !!enrolment?.appointed,
    AuditOpinion: enrolment?.opinion,
    IsOpenClass: isPast(facts.BeginTime),
    StudyProgress: studyShare(user, held),
    IsRequireGraduation: !!held.requires.GraduationRequires,
    IsGraduation: hasGraduated(user, held),
    SignupCount: signedUp(held),
    IsLimitCount: !!limit,
    LimitCount: limit,
  }
}

serve(api.GetMyTrainingClass, ({ user, data, page }) => {
  // Includes classes whose sign-up is still being audited, and leaves out ended ones.
  const own = classes.filter((held) => isOwn(user, held) && !isOver(held))
  return listOf(
    own.map((held) => listItem(user, held)),
    page,
    { ClassName: containing(data?.ClassName) },
  )
})

serve(api.GetSignupTrainingClass, ({ user, data, page }) => {
  // Only the end of the window is checked, so a class whose sign-up has yet to begin is listed
  // too. A rejected learner sees the class here again while sign-up lasts.
  const offered = classes.filter((held) => !isOwn(user, held) && !isPast(held.SignupEndTime))
  return listOf(
    offered.map((held) => listItem(user, held)),
    page,
    { ClassName: containing(data?.ClassName) },
  )
})

serve(api.SignupTrainingClass, ({ user, data: { ClassId } }) => {
  const held = classes.get(ClassId)
  if (!isPast(held.SignupBeginTime) || isPast(held.SignupEndTime)) refuse('不在报名时间内')
  if (isOwn(user, held)) refuse('请勿重复报名')
  if (signedUp(held) >= (held.limit ?? Infinity)) refuse('报名人数已满')
  // The checks above leave either a rejected row or none. Removing it keeps one row per learner
  // and class, which matters because enrolmentIn returns the first match; with none, the filter
  // matches nothing.
  const rejected = enrolmentIn(user, held)
  enrolments.remove((row) => row === rejected)
  const enrolment = enrolments.add({ userId: user.UserId, ClassId, state: SignupState.Auditing })
  // The state is tested again when the callback runs, so a sign-up rejected in the meantime is not
  // turned into an approved one.
  awaitAudit(() => enrolment.state === SignupState.Auditing && (enrolment.state = SignupState.Approved))
})

serve(api.CancelSignup, ({ user, data }) => {
  const enrolment = enrolmentIn(user, classes.get(data.ClassId))
  // An approved or rejected sign-up cannot be withdrawn, and a missing one fails the same test.
  if (enrolment?.state !== SignupState.Auditing) refuse('当前状态不能取消报名')
  enrolments.remove((row) => row === enrolment)
})

/**
 * ClassDuration is the span from begin to end in hours: day -44 at 08:00 to day -42 at 18:00 gives
 * 58. AvgScore is null without an attempt, because resultsAt would report 0, which looks like a
 * real score.
 */
function historyItem(user: Person, held: TrainingClass) {
  const ValidTime = studyIn(user, held).seconds
  const finals = resultsAt(user, examsOf(held, 'Graduation'))
  return {
    ...held.facts,
    ...held.costs,
    CompanyId: 100600,
    ClassDuration: (timeOf(held.facts.EndTime) - timeOf(held.facts.BeginTime)) / HOUR,
    StudyTime: creditedSeconds(user, { projId: held.ClassId }),
    ValidTime,
    ClassHours: Number((ValidTime / CLASS_HOUR_SECONDS).toFixed(2)),
    AvgScore: finals.Times ? finals.AvgScore : null,
    IsPass: hasGraduated(user, held),
  }
}

serve(api.GetClassHistoryList, ({ user, data, page }) => {
  const past = classes.filter((held) => attends(user, held) && isOver(held))
  return listOf(
    past.map((held) => historyItem(user, held)),
    page,
    { ClassName: containing(data?.SearchText) },
  )
})

serve(api.GetClassCount, ({ user }) => {
  const running = classes.filter(
    (held) => attends(user, held) && isPast(held.facts.BeginTime) && !isOver(held),
  )
  // Evaluations whose requirements are not met yet are dropped here, so AssessComplate can never
  // exceed AssessNumber.
  const evaluations = running.map((held) => assessOf(user, held)).filter(({ ToAssess }) => ToAssess)
  return {
    CanStudy: running.length,
    Graduated: running.filter((held) => hasGraduated(user, held)).length,
    AssessNumber: evaluations.length,
    AssessComplate: evaluations.filter(({ WriteResult }) => WriteResult).length,
  }
})
