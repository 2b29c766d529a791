/*
 * Makes up the certificates a user holds and serves them by job, along with the history of each.
 * Everything is derived from one short table whose dates are relative to today, so the examples
 * keep their age.
 */
import {
  jobQualificationApi as api,
  JobState,
  PositionCertificateState as State,
  type PositionCertificate,
} from '../../src/api/qualification'
import { day, idOf, isPast, refuse, serve } from '../frame'
import { jobOf, type Job } from './jobs'

const date = (days: number) => day(days).slice(0, 10)

/** Each runs six years from its start, in days from today, and is due for review after three. */
const HELD: [name: string, type: string, start: number, state: number][] = [
  ['危险化学品安全作业', '特种作业操作证', -400, State.Normal],
  ['固定式压力容器操作', '特种设备作业人员证', -2150, State.Expiring],
  ['高处安装、维护、拆除作业', '特种作业操作证', -2230, State.Expired],
  ['红十字救护员', '应急救护证', -1070, State.PendingReview],
  ['低压电工作业', '特种作业操作证', -1160, State.ReviewOverdue],
]

export function heldCertificate(index: number): PositionCertificate {
  // The state is taken from the table and not worked out, so it has to be changed along with the
  // start. A start of -2150 ends on day 40 and is marked Expiring; one of -1160 was due for review
  // on day -65 and is marked ReviewOverdue.
  const [CertProjName, CertTypeName, start, CurrentState] = HELD[index]!
  return {
    CertId: idOf('position certificate', index),
    CertProjName,
    CertTypeName,
    CertCode: `T3702${86140 + index * 137}`,
    StarTime: date(start),
    RecheckTime: date(start + 1095),
    EndTime: date(start + 2190),
    IssuingAuthority: '澄江市应急管理局',
    CurrentState,
  }
}

const allHeld = () => HELD.map((_, index) => heldCertificate(index))

export function certificatesFor({ state }: Job): PositionCertificate[] {
  // Only a job being learned shows the whole range, with one certificate still to be obtained.
  if (state !== JobState.Learning) return [heldCertificate(0)]
  const missing = {
    CertId: '',
    CertProjName: '加氢工艺作业',
    CertTypeName: '特种作业操作证',
    CurrentState: State.NotObtained,
  }
  return [...allHeld(), missing]
}

export const isValid = ({ CurrentState }: PositionCertificate) =>
  [State.Normal, State.Expiring, State.PendingReview].some((state) => state === CurrentState)

serve(api.GetJobCertificates, ({ user, data }) => certificatesFor(jobOf(user, data)))

serve(api.GetCertificateRecords, ({ data }) => {
  const held = allHeld().find(({ CertId }) => CertId === data) ?? refuse('证书不存在', 'NotFound')
  const until = `有效期至${held.EndTime!.replaceAll('-', '/')}`
  const review = held.CurrentState === State.ReviewOverdue ? '逾期未复审' : `复审通过，${until}`
  // Newest first, with events still ahead removed: the certificate that ends on day 40 shows its
  // review and its start, but no expiry.
  return [
    { UpdateTime: `${held.EndTime}T00:00:00`, RecordText: '证书过期' },
    { UpdateTime: `${held.RecheckTime}T00:00:00`, RecordText: review },
    { UpdateTime: `${held.StarTime}T00:00:00`, RecordText: `获得证书，${until}` },
  ].filter(({ UpdateTime }) => isPast(UpdateTime))
})
