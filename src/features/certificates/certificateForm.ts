/*
 * Turns a certificate record into the values of a form and judges those values. `formOf` replaces
 * missing texts with empty ones, cuts times to days and unpacks the custom values from the JSON in
 * `ExData`. `customFieldsOf` reads the definitions of those values, and `DataKey` links the two.
 * The checks rely on the shape that `formOf` gives.
 */
import { CertificateAuditState, type CertificateCustomField, type JobCertificate } from '@/api/certificates'
import { formatDate } from '@/core'

export type CertificateForm = ReturnType<typeof formOf>

/**
 * Gives undefined for missing, empty or broken text. The text 'null' parses to null, so callers
 * still check the kind of value they get.
 */
function parsed(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '')
  } catch {
    return undefined
  }
}

const dayOf = (time?: string | null) => (time ? formatDate(time, 'YYYY-MM-DD') : '')

/** Without a certificate, the empty form. */
export function formOf(certificate: Partial<JobCertificate> = {}) {
  const values = parsed(certificate.ExData)
  return {
    JobCertificateCode: certificate.JobCertificateCode ?? '',
    JobCertificateTypeId: certificate.JobCertificateTypeId ?? '',
    JobCertificateProjectId: certificate.JobCertificateProjectId ?? '',
    IssuingAuthorityName: certificate.IssuingAuthorityName ?? '',
    StarTime: dayOf(certificate.StarTime),
    EndTime: dayOf(certificate.EndTime),
    ReviewDate: dayOf(certificate.ReviewDate),
    AuditState: certificate.AuditState ?? CertificateAuditState.Pending,
    ExData: (values instanceof Object ? values : {}) as Record<string, string | number | null | undefined>,
  }
}

export function customFieldsOf(text?: string | null): CertificateCustomField[] {
  const fields = parsed(text)
  return Array.isArray(fields) ? fields : []
}

/**
 * `??` keeps a score of 0 as '0', which counts as filled in; null and undefined become ''.
 */
export const customValue = ({ ExData }: CertificateForm, { DataKey }: CertificateCustomField) =>
  String(ExData[DataKey] ?? '')

export const canBeEntered = ({ DataType }: CertificateCustomField) =>
  ['string', 'int', 'double', 'dateTime'].includes(DataType)

export const fileIdsOf = (ImgIds?: string | null) => (ImgIds ?? '').split(',').filter(Boolean)

export function isComplete(form: CertificateForm, fields: CertificateCustomField[]) {
  // `IsNull` marks a field that may stay empty, so the others are required.
  const custom = fields.filter(({ IsNull }) => !IsNull).map((field) => customValue(form, field))
  const {
    JobCertificateTypeId,
    JobCertificateProjectId,
    JobCertificateCode,
    StarTime,
    IssuingAuthorityName,
  } = form
  return [
    JobCertificateTypeId,
    JobCertificateProjectId,
    JobCertificateCode,
    StarTime,
    IssuingAuthorityName,
    ...custom,
  ].every((value) => String(value).trim())
}

/**
 * Days written as YYYY-MM-DD sort as texts in the order of time. The same day passes, and so does
 * an empty end.
 */
export const endsBeforeStart = ({ StarTime, EndTime }: CertificateForm) => !!EndTime && EndTime < StarTime
