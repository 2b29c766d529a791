/*
 * Serves the user's certificates and the audit that they pass through. A certificate is added as
 * Pending, submitToAudit moves it to InAudit with a waiting step, and decide ends the audit as
 * approved or returned. Records are changed in place, and show derives the state that the app sees
 * from the revoked mark and the end date on each call. Reading or changing a single certificate
 * starts with ownedBy, which refuses other people's.
 */
import {
  auditProjectApi,
  CertificateAuditState as Audit,
  jobCertificateApi,
  jobCertificateProjectApi,
  jobCertificateTypeApi,
  JobCertificateState as State,
  type CertificateFields,
} from '../../src/api/certificates'
import { action, awaitAudit, day, isPast, listOf, newId, refuse, serve } from '../frame'
import { getFile, type Person } from '../stores'
import { projectIdOf, projects, types } from './catalog'
import { APPROVED, certificates, waitingStep, type Certificate } from './records'

export { certificateIdOf, certificates } from './records'

function ownedBy(user: Person, id: string) {
  const certificate = certificates.get(id)
  return certificate.UserId === user.UserId ? certificate : refuse('无权访问该证书', 'Forbidden')
}

function show({ steps: _, revoked, ...certificate }: Certificate) {
  const { Name, typeName } = projects.get(certificate.JobCertificateProjectId)
  // Without an EndTime a certificate does not expire. Being revoked outranks both results of the
  // date.
  const byDate = certificate.EndTime && isPast(certificate.EndTime) ? State.Expired : State.Normal
  return {
    ...certificate,
    ProjectName: Name,
    JobCertificateTypeName: typeName,
    CertificateState: revoked ? State.Invalid : byDate,
  }
}

/**
 * Covers the next 90 days; a certificate that has already expired, or has no end, is not included.
 */
const expiresSoon = (end?: string | null) => !!end && !isPast(end) && end <= day(90)

/**
 * Both checks run before a caller stores anything, so a refused form leaves no trace.
 */
function entered(user: Person, fields: CertificateFields) {
  if (projects.get(fields.JobCertificateProjectId).typeId !== fields.JobCertificateTypeId)
    refuse('操作项目不属于所选证书类别')
  // ImgIds is a comma-separated list. If it is missing, split still yields one empty id, and
  // getFile is asked for that too.
  for (const id of (fields.ImgIds ?? '').split(',')) getFile(id)
  return { ...fields, UserId: user.UserId }
}

serve(jobCertificateTypeApi.getJobCertificateTypeList, () => listOf(types))

serve(
  jobCertificateTypeApi.getCertificateTypeInfo,
  ({ data }) =>
    types.find((type) => type.JobCertificateTypeId === data.JobCertificateTypeId) ??
    refuse('证书类别不存在', 'NotFound'),
)

serve(jobCertificateProjectApi.getJobCertificateProjectList, ({ data }) =>
  listOf(projects.filter(({ typeId }) => data.includes(typeId)).map(({ ID, Name }) => ({ ID, Name }))),
)

// The records pass through show first, so listOf filters what the app would see.
serve(jobCertificateApi.getAppCertificates, ({ user, data, page }) =>
  listOf(certificates.all().map(show), page, {
    UserId: user.UserId,
    JobCertificateTypeId: data.JobCertificateTypeId,
    // Without a choice of states only approved certificates are listed.
    AuditState: (state) => (data.AuditState ?? [APPROVED]).includes(state),
    // Every end date passes unless Expire is asked for.
    EndTime: (end) => !data.Expire || expiresSoon(end),
  }),
)

serve(jobCertificateApi.getAppCertificateInfo, ({ user, data }) => show(ownedBy(user, data.JobCertificateId)))

serve(jobCertificateApi.addAppCertificate, ({ user, data }) =>
  show(
    certificates.add({
      ...entered(user, data),
      JobCertificateId: newId(),
      AuditState: Audit.Pending,
      Online: false,
      steps: [],
    }),
  ),
)

serve(jobCertificateApi.modifyCertificate, ({ user, data }) => {
  const certificate = ownedBy(user, data.JobCertificateId)
  if (certificate.AuditState === APPROVED) refuse('已通过审核的证书不能修改')
  // The last argument is evaluated before the assignment starts, so it restores the present
  // AuditState whatever the form carried.
  return show(Object.assign(certificate, entered(user, data), { AuditState: certificate.AuditState }))
})

serve(auditProjectApi.getAuditedInfo, ({ user, data }) => ({ StepList: ownedBy(user, data.Id).steps }))

function decide(certificate: Certificate, AuditState: number, Note: string) {
  // Makes the first decision final: if a certificate is returned while its approval is still
  // awaited, the later callback finds it no longer InAudit and does nothing.
  if (certificate.AuditState !== Audit.InAudit) return
  certificate.AuditState = AuditState
  // Closes the waiting step that submitToAudit added last, rather than adding another.
  Object.assign(certificate.steps.at(-1)!, { StepType: 'Finished', Note })
}

serve(auditProjectApi.submitToAudit, ({ user, data }) => {
  const certificate = ownedBy(user, data.ProjectId)
  const { flow } = projects.get(data.Fillter.JobCertificateProjectId)
  // A second submission during an audit adds no step and no callback, yet still answers 'Ok'.
  if (flow === 'Ok' && certificate.AuditState !== Audit.InAudit) {
    certificate.AuditState = Audit.InAudit
    certificate.steps.push(waitingStep())
    awaitAudit(() => decide(certificate, APPROVED, '同意'))
  }
  return { Result: flow }
})

/**
 * Goes through decide, so it works only while the certificate is under audit.
 */
export const returnCertificate = action('returnCertificate', (id: string, note: string) =>
  decide(certificates.get(id), Audit.Returned, note),
)

/**
 * Takes the project's name and affects submissions from then on; one that was turned away has to
 * be sent again.
 */
export const openAuditFlow = action('openAuditFlow', (project: string) => {
  projects.get(projectIdOf(project)).flow = 'Ok'
})
