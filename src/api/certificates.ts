import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

export const CertificateAuditState = { Returned: 2, Pending: 4, InAudit: 5 } as const

export const JobCertificateState = { Normal: 0, Expired: 1, Invalid: 2 } as const

/** What the learner enters. */
export interface CertificateFields {
  UserId: number | string
  JobCertificateCode: string
  JobCertificateTypeId: string
  JobCertificateProjectId: string
  IssuingAuthorityName: string
  /** The server spells it so. */
  StarTime: string
  /** Empty for a long-term certificate. */
  EndTime?: string | null
  ReviewDate?: string | null
  /** File ids, joined with ",". */
  ImgIds?: string | null
  AuditState: number
  /** JSON text: the values of the type's custom fields by their `DataKey`. */
  ExData?: string | null
}

export interface JobCertificate extends CertificateFields {
  JobCertificateId: string
  JobCertificateTypeName?: string
  ProjectName?: string | null
  CertificateState?: number
  /** Its source, as a flag or as a word. */
  Online?: boolean | number | string | null
}

export interface CertificateQuery {
  /** Null for all types. */
  JobCertificateTypeId: string | null
  /** Only those that expire within 90 days. */
  Expire: boolean
  AuditState?: number[]
}

export const jobCertificateApi = endpoints('Certificate/JobCertificate/', {
  getAppCertificates: op<CertificateQuery, ListResult<JobCertificate>>('GetAppCertificates'),
  getAppCertificateInfo: op<{ JobCertificateId: string }, JobCertificate>('GetAppCertificateInfo'),
  addAppCertificate: op<CertificateFields, JobCertificate>('AddAppCertificate'),
  modifyCertificate: op<CertificateFields & { JobCertificateId: string }, JobCertificate>(
    'ModifyCertificate',
  ),
})

export interface JobCertificateType {
  JobCertificateTypeId: string
  JobCertificateTypeName: string
}

export interface CertificateCustomField {
  ShowName: string
  DataKey: string
  /** "string", "int", "double" and "dateTime" can be entered in the app. */
  DataType: string
  /** It may stay empty. */
  IsNull?: boolean
}

export const jobCertificateTypeApi = endpoints('Certificate/JobCertificateType/', {
  getJobCertificateTypeList: op<void, ListResult<JobCertificateType>>('GetJobCertificateTypeList'),
  /** `CustomFields` is the JSON text of a list of `CertificateCustomField`. */
  getCertificateTypeInfo: op<
    { JobCertificateTypeId: string },
    JobCertificateType & { CustomFields?: string | null }
  >('GetJobCertificateTypeInfo'),
})

export interface JobCertificateProject {
  ID: string
  Name: string
}

export const jobCertificateProjectApi = endpoints('Certificate/JobCertificateProject/', {
  /** Takes a list of type ids. */
  getJobCertificateProjectList: op<string[], ListResult<JobCertificateProject>>(
    'GetJobCertificateProjectList',
  ),
})

export interface AuditStep {
  /** "Current" for the step that waits. */
  StepType: string
  UserList?: number[] | null
  Note?: string | null
}

export interface AuditSubmission {
  ModuleId: number
  CompanyId: number
  /** The certificate. */
  ProjectId: string
  ProjectName: string
  /** The server spells it so. */
  Fillter: { JobCertificateProjectId: string }
}

export type AuditSubmitResult = 'Ok' | 'NoneFlow' | 'NotMatch'

export const auditProjectApi = endpoints('Audit/Student/Project/', {
  getAuditedInfo: op<{ Id: string }, { StepList?: AuditStep[] | null }>('GetAuditedInfo'),
  submitToAudit: op<AuditSubmission, { Result: AuditSubmitResult }>('SubmitToAudit'),
})
