import { CertificateAuditState, type CertificateQuery, type JobCertificate } from '@/api/certificates'
import type { PageInfo, SortType } from '@/api/records'
import { dayjs, MISSING } from '@/core'
import { getAppCertificates } from './requests'

/** The server knows no search here, so it is done on the phone. */
export async function findCertificates(query: CertificateQuery, page: PageInfo, searchText: string) {
  const reply = await getAppCertificates(query, page)
  if (!searchText) return reply
  const List = reply.List.filter(({ ProjectName }) => ProjectName?.includes(searchText))
  return { List, TotalCount: List.length }
}

/** A long-term certificate counts as the earliest. */
export function byEndTime(certificates: JobCertificate[], direction: SortType) {
  const end = ({ EndTime }: JobCertificate) => (EndTime ? dayjs(EndTime).valueOf() : 0)
  return [...certificates].sort((a, b) => (direction === 'ASC' ? end(a) - end(b) : end(b) - end(a)))
}

export const isPending = ({ AuditState }: JobCertificate) =>
  AuditState === CertificateAuditState.Pending || AuditState === CertificateAuditState.InAudit

export function sourceOf({ Online }: JobCertificate) {
  if (typeof Online === 'string' && Online) return Online
  return Online ? '线上' : '线下'
}

export const validityText = (start: string, end?: string | null) =>
  end ? `${start || MISSING} ～ ${end}` : '长期'

/** A certificate may lack its number, and its project a name. */
export const fullName = (number?: string | null, name?: string | null) =>
  [number, name].filter(Boolean).join(' ')
