/*
 * Holds the certificate types and their operation projects. Both lists are derived from TYPES, and
 * a type's id is made from its name in both, so a project's typeId matches the type it stands
 * under.
 */
import type { AuditSubmitResult, CertificateCustomField } from '../../src/api/certificates'
import { idOf, table } from '../frame'

interface TypeOutline {
  fields: CertificateCustomField[]
  /** Each operation project, with what a submission for audit meets. */
  projects: Record<string, AuditSubmitResult>
}

/**
 * Only 'Ok' lets an audit begin; the other results are passed to the app and change nothing.
 */
const TYPES: Record<string, TypeOutline> = {
  特种作业操作证: {
    fields: [
      { ShowName: '初领日期', DataKey: 'firstIssue', DataType: 'dateTime', IsNull: true },
      { ShowName: '培训机构', DataKey: 'school', DataType: 'string', IsNull: false },
    ],
    projects: { 危险化学品安全作业: 'Ok', 低压电工作业: 'Ok', 熔化焊接与热切割作业: 'Ok', 高处作业: 'Ok' },
  },
  特种设备作业人员证: {
    fields: [{ ShowName: '考核成绩', DataKey: 'score', DataType: 'double', IsNull: true }],
    projects: { 固定式压力容器操作: 'Ok', 叉车司机: 'Ok', 起重机指挥: 'NotMatch' },
  },
  职业技能等级证书: { fields: [], projects: { 化工总控工: 'Ok', 仪器仪表维修工: 'NoneFlow' } },
}

/**
 * CustomFields travels as JSON text, or as null for a type that has no fields.
 */
export const types = Object.entries(TYPES).map(([name, { fields }]) => ({
  JobCertificateTypeId: idOf('certificate type', name),
  JobCertificateTypeName: name,
  CustomFields: fields.length ? JSON.stringify(fields) : null,
}))

/**
 * The type is not part of the id, so project names must be unique across all types.
 */
export const projectIdOf = (name: string) => idOf('certificate project', name)

export const projects = table<{
  ID: string
  Name: string
  typeId: string
  typeName: string
  /**
   * Can change while the demo runs: openAuditFlow sets it to 'Ok'.
   */
  flow: AuditSubmitResult
}>('ID', () =>
  Object.entries(TYPES).flatMap(([typeName, type]) =>
    Object.entries(type.projects).map(([Name, flow]) => ({
      ID: projectIdOf(Name),
      Name,
      typeId: idOf('certificate type', typeName),
      typeName,
      flow,
    })),
  ),
)
