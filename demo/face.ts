/*
 * Plays the server's part in face photos and face comparison. An uploaded photo waits as an audit
 * until decide settles it, and a user's current photo is that of their latest passed audit. A
 * compare gets its result when it is added, from the queued results or else from whether the user
 * has a photo, and gives it out when polled. The exported actions settle or remove audits, queue
 * results and approve compares from outside.
 */
import {
  faceCompareApi,
  facePhotoApi,
  type CompareReview,
  type CompareSubject,
  type FaceCompareResult,
  type FacePhotoAuditRecord,
} from '../src/api/face'
import {
  action,
  awaitAudit,
  dateText,
  day,
  idOf,
  listOf,
  newId,
  now,
  refuse,
  rows,
  SECOND,
  serve,
  table,
} from './frame'
import { account, getFile, portrait, type Account, type Person } from './stores'

/**
 * `userId` ties an audit to its owner and is taken out before the history is sent.
 */
type Audit = FacePhotoAuditRecord & { userId: number }

/**
 * `polls` counts the GetResult calls so far; `result` is settled on creation but held back from
 * the first of them.
 */
interface Compare extends CompareSubject, CompareReview {
  Id: string
  userId: number
  time: number
  result: FaceCompareResult
  polls: number
}

const AUDITOR = '欧阳静'
const [IN_HELMET, BAREHEADED] = [0, 1]

/**
 * Builds a seeded audit: 35 days ago with 'Reject' is created that day at 09:12, decided at 15:40
 * and shows the helmet portrait. One still waiting has neither auditor nor update time.
 */
function audited(name: Account, daysAgo: number, AuditState: Audit['AuditState'], AuditMessage = ''): Audit {
  const { UserId, Sex } = account(name)
  const waiting = AuditState === 'ToAduit'
  return {
    AuditId: idOf('face-audit', name, daysAgo),
    userId: UserId,
    CreateTime: day(-daysAgo, '09:12'),
    UpdateTime: waiting ? null : day(-daysAgo, '15:40'),
    AuditState,
    AuditorName: waiting ? '' : AUDITOR,
    NewPhotoId: portrait(Sex, AuditState === 'Reject' ? IN_HELMET : BAREHEADED),
    AuditMessage,
  }
}

/** Oldest first. `limited` and `newcomer` have no photo. */
const audits = table<Audit>('AuditId', () => [
  audited('learner', 400, 'Pass'),
  audited('learner', 35, 'Reject', '安全帽遮挡了额头，请在光线充足处免冠重新拍摄。'),
  audited('learner', 29, 'Pass', '照片清晰，符合要求。'),
  audited('learner2', 92, 'Pass'),
  audited('expert', 211, 'Pass'),
  audited('expert', 1, 'ToAduit'),
])

/**
 * Keeps the table's order, oldest first, which both readers of the newest audit rely on when they
 * search from the end.
 */
const auditsOf = ({ UserId }: Person) => audits.filter(({ userId }) => userId === UserId)
/**
 * A later rejected or waiting audit leaves the passed photo in use. The learner's audits of 400,
 * 35 and 29 days ago are pass, reject, pass, so the last one counts. Without a pass the id is
 * empty, which AddCompare takes as having no photo.
 */
const photoOf = (user: Person) =>
  auditsOf(user).findLast(({ AuditState }) => AuditState === 'Pass')?.NewPhotoId ?? ''

/**
 * Only a waiting audit can be decided. So rejectFacePhotos may run over the whole table without
 * touching past decisions, and the approval due after an upload does nothing if a rejection came
 * first.
 */
function decide(audit: Audit, AuditState: Audit['AuditState'], AuditMessage = '') {
  if (audit.AuditState === 'ToAduit')
    Object.assign(audit, { AuditState, AuditMessage, AuditorName: AUDITOR, UpdateTime: dateText() })
}

// The state is that of the newest audit, so it may be waiting or rejected while the id still names
// an older passed photo. A user with no audits gets 'Pass' with an empty id.
serve(facePhotoApi.GetMyFacePhoto, ({ user }) => ({
  FacePhotoId: photoOf(user),
  AuditState: auditsOf(user).at(-1)?.AuditState ?? 'Pass',
}))

serve(facePhotoApi.GetMyAuditHistory, ({ user, page }) =>
  listOf(
    auditsOf(user).map(({ userId, ...audit }) => audit),
    page,
  ),
)

serve(facePhotoApi.UploadMyFacePhoto, ({ user, data }) => {
  // Looked up before anything is removed: if this fails, the user's waiting audit is still there.
  const NewPhotoId = getFile(data.Id).id
  // A new upload takes the place of the waiting one, while decided audits stay as history.
  audits.remove(({ userId, AuditState }) => userId === user.UserId && AuditState === 'ToAduit')
  const audit = audits.add({
    AuditId: newId(),
    userId: user.UserId,
    CreateTime: dateText(),
    UpdateTime: null,
    AuditState: 'ToAduit',
    AuditorName: '',
    NewPhotoId,
    AuditMessage: '',
  })
  awaitAudit(() => decide(audit, 'Pass'))
  return true
})

export const rejectFacePhotos = action('rejectFacePhotos', (message: string) => {
  for (const audit of audits.all()) decide(audit, 'Reject', message)
})

export const removeFacePhoto = action('removeFacePhoto', (name: Account) => {
  audits.remove(({ userId }) => userId === account(name).UserId)
})

/** No faces are compared here: whoever has a photo passes, unless other results are waiting. */
export const compares = table<Compare>('Id')
const comingResults = rows<FaceCompareResult>()

/** The results of the next compares; "Wait" is one that is never decided. */
export const setCompareResults = action('setCompareResults', (...results: FaceCompareResult[]) => {
  results.forEach(comingResults.add)
})

export const approveCompares = action('approveCompares', () => {
  for (const compare of compares.all())
    Object.assign(compare, { Reviewer: account('expert').UserId, ReviewTime: dateText(), Review: 0 })
})

function ownCompare(user: Person, id: string) {
  const compare = compares.get(id)
  return compare.userId === user.UserId ? compare : refuse('无权访问该记录', 'Forbidden')
}

serve(faceCompareApi.AddCompare, ({ user, data: { ModuleId, ProjectId, RecordId, SourceId } }) => {
  // The returned file is not used. A failing lookup ends the call before a compare is added or a
  // queued result is used up.
  getFile(SourceId)
  // `shift` takes the oldest queued result, so each serves one compare. `time` is kept in ms
  // because GetResultLasSeconds does arithmetic with it.
  const { Id } = compares.add({
    Id: newId(),
    userId: user.UserId,
    ModuleId,
    ProjectId,
    RecordId,
    time: now(),
    result: comingResults.all().shift() ?? (photoOf(user) ? 'OK' : 'NoTarget'),
    polls: 0,
    Reviewer: null,
    ReviewTime: null,
    Review: null,
  })
  return { Id }
})

serve(faceCompareApi.GetResult, ({ user, data }) => {
  const compare = ownCompare(user, data.Id)
  // The first call raises polls to 1 and answers 'Wait'; the second raises it to 2 and gives the
  // stored result.
  const Result = ++compare.polls > 1 ? compare.result : 'Wait'
  return { Result, SimilarityRate: Result === 'OK' ? 0.93 : 0 }
})

serve(faceCompareApi.GetResultLasSeconds, ({ user, data }) => {
  // LastSeconds of 30 keeps compares added within the last 30,000 ms. ModuleId is made a number
  // first, as a text would never strictly equal the stored one.
  const recent = compares.filter(
    ({ userId, ModuleId, ProjectId, time }) =>
      userId === user.UserId &&
      ModuleId === Number(data.ModuleId) &&
      ProjectId === data.ProjectId &&
      time >= now() - data.LastSeconds * SECOND,
  )
  return { List: recent.map(({ Reviewer, ReviewTime, Review }) => ({ Reviewer, ReviewTime, Review })) }
})

serve(faceCompareApi.ChangeRecordId, ({ user, data }) => {
  for (const id of data.CompareIds) ownCompare(user, id).RecordId = data.RecordId
})
