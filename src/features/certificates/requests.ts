/*
 * Passes the server calls on certificates, their types, projects and audit through `wrap` for the
 * rest of the feature.
 */
import {
  auditProjectApi,
  jobCertificateApi,
  jobCertificateProjectApi,
  jobCertificateTypeApi,
} from '@/api/certificates'
import { wrap } from '@/core'

export const getAppCertificates = wrap(jobCertificateApi.getAppCertificates)
export const getAppCertificateInfo = wrap(jobCertificateApi.getAppCertificateInfo)
export const addAppCertificate = wrap(jobCertificateApi.addAppCertificate)
export const modifyCertificate = wrap(jobCertificateApi.modifyCertificate)

export const getJobCertificateTypeList = wrap(jobCertificateTypeApi.getJobCertificateTypeList)
export const getCertificateTypeInfo = wrap(jobCertificateTypeApi.getCertificateTypeInfo)
export const getJobCertificateProjectList = wrap(jobCertificateProjectApi.getJobCertificateProjectList)

export const getAuditedInfo = wrap(auditProjectApi.getAuditedInfo)
/**
 * The certificate must be saved first: its id goes in as `ProjectId`, and `getAuditedInfo` is
 * asked by the same id.
 */
export const submitToAudit = wrap(auditProjectApi.submitToAudit)
