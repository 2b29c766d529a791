/*
 * Submits a certificate form in a fixed order: check the dates, upload the files, save the record,
 * hand it to the audit. `save` and `find` share `savedId`, which keeps a try that failed after the
 * save from creating a second record. `find` looks on the server for traces of an earlier try and
 * fills `savedId` if the reply to a save was lost.
 */
import {
  CertificateAuditState,
  type CertificateFields,
  type JobCertificate,
  type JobCertificateProject,
} from '@/api/certificates'
import { refuse, useSubmit } from '@/components'
import { getMyInfo, ModuleCode, navigateBack, type KeptForm } from '@/core'
import { endsBeforeStart, type CertificateForm } from './certificateForm'
import {
  addAppCertificate,
  getAppCertificates,
  getAuditedInfo,
  modifyCertificate,
  submitToAudit,
} from './requests'

const REFUSALS = { NoneFlow: '暂未配置审核流！', NotMatch: '未匹配合适的审核流程！' }

/** Saves a certificate and hands it to the audit. Once it is saved, every further try modifies that record. */
export function useAuditSubmission(
  id: string | undefined,
  kept: KeptForm,
  uploadFiles: () => Promise<string[]>,
) {
  let savedId = id

  async function save(fields: CertificateFields) {
    if (savedId) await modifyCertificate({ ...fields, JobCertificateId: savedId })
    else savedId = (await addAppCertificate(fields)).JobCertificateId
    return savedId
  }

  async function send(form: CertificateForm, project: JobCertificateProject) {
    if (endsBeforeStart(form)) return refuse('有效期结束时间不能小于有效期开始时间，请重新选择')
    const { Info: me } = await getMyInfo()
    // The files go first because the record stores their ids, as one comma-separated text.
    const ImgIds = (await uploadFiles()).join(',')
    // `save` is awaited while the argument is built, so the audit call goes out only after the
    // save has succeeded.
    const { Result } = await submitToAudit({
      ModuleId: ModuleCode.Evaluation.Certificate.EvaluationCertificateUser,
      CompanyId: me.CompanyId,
      ProjectId: await save({ ...form, UserId: me.UserId, ImgIds, ExData: JSON.stringify(form.ExData) }),
      ProjectName: `${project.Name ?? ''}证书申请-${me.Realname ?? ''}[${me.Username}]`,
      Fillter: { JobCertificateProjectId: project.ID },
    })
    // True for 'Ok'; a result listed in `REFUSALS` goes to `refuse` with its text, and any other
    // gives false.
    return Result === 'Ok' || (Result in REFUSALS && refuse(REFUSALS[Result]))
  }

  // Without an id from the server, the record is recognised by its number together with its
  // project.
  async function findSaved(form: CertificateForm) {
    const isThis = (other: JobCertificate) =>
      other.JobCertificateCode === form.JobCertificateCode &&
      other.JobCertificateProjectId === form.JobCertificateProjectId
    const AuditState = Object.values(CertificateAuditState)
    const query = { JobCertificateTypeId: null, Expire: false, AuditState }
    return (await getAppCertificates(query, { IsPage: false })).List.find(isThis)?.JobCertificateId
  }

  return useSubmit(send, {
    loading: '提交中',
    kept,
    async find(_, form) {
      // Once it is saved, the next try only hands it in.
      savedId ??= await findSaved(form)
      if (!savedId) return false
      const { StepList } = await getAuditedInfo({ Id: savedId })
      // A current step shows that the audit is under way, so the hand-in has arrived.
      return !!StepList?.some(({ StepType }) => StepType === 'Current')
    },
    next: () => navigateBack(),
  })
}
