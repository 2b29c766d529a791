/*
 * Builds the table of job certificates held by the learner account, keyed by an id derived from
 * the project name. One local helper fills in a complete approved certificate, and the rows then
 * override only the fields in which they differ, so the table covers online, revoked, in-audit and
 * returned cases. The waiting audit step is exported separately, so other modules can put a
 * certificate into the same state.
 */
import { CertificateAuditState, type AuditStep, type JobCertificate } from '../../src/api/certificates'
import { day, idOf, table } from '../frame'
import { account, colleagues, diskFile, figure } from '../stores'
import { projectIdOf, projects } from './catalog'

export const APPROVED = 1

export interface Certificate extends JobCertificate {
  steps: AuditStep[]
  revoked?: boolean
}

/**
 * The id depends only on the project name, so a second row for the same project would get the same
 * key.
 */
export const certificateIdOf = (project: string) => idOf('certificate', project)

export const waitingStep = (): AuditStep => ({
  StepType: 'Current',
  UserList: colleagues()
    .slice(0, 2)
    .map(({ UserId }) => UserId),
})

export const certificates = table<Certificate>('JobCertificateId', () => {
  const scans = [figure('identification-card', '证书正面'), figure('page-facing-up', '证书背面')]
  const pdf = diskFile(new URL('../articles/checklist.pdf', import.meta.url), '实操考核记录.pdf')
  // Dates follow from start, counted in days from today: review falls 1095 days later and expiry
  // 2190. A start of -2150 expires in 40 days, while -2230 expired 40 days ago. The spread of more
  // comes last, so its null dates or empty ImgIds replace the defaults.
  const held = (
    project: string,
    code: string,
    start: number,
    more: Partial<Certificate> = {},
  ): Certificate => ({
    JobCertificateId: certificateIdOf(project),
    UserId: account('learner').UserId,
    JobCertificateCode: code,
    JobCertificateTypeId: projects.get(projectIdOf(project)).typeId,
    JobCertificateProjectId: projectIdOf(project),
    IssuingAuthorityName: '澄江市应急管理局',
    StarTime: day(start, '00:00'),
    ReviewDate: day(start + 1095, '00:00'),
    EndTime: day(start + 2190, '00:00'),
    ImgIds: [...scans, pdf].join(),
    AuditState: APPROVED,
    ExData: JSON.stringify({ school: '澄江安全技术培训中心' }),
    Online: false,
    steps: [],
    ...more,
  })
  return [
    held('危险化学品安全作业', 'T370286140', -400, { Online: true }),
    held('固定式压力容器操作', 'T370286277', -2150, { IssuingAuthorityName: '澄江市市场监督管理局' }),
    held('化工总控工', 'S000137021', -900, {
      EndTime: null,
      ReviewDate: null,
      ImgIds: '',
      IssuingAuthorityName: '澄江集团技能认定中心',
    }),
    held('高处作业', 'T370286414', -2230),
    held('叉车司机', 'N100452918', -1500, { revoked: true }),
    held('低压电工作业', 'T370291006', -20, {
      AuditState: CertificateAuditState.InAudit,
      steps: [waitingStep()],
    }),
    held('熔化焊接与热切割作业', 'T370290853', -45, {
      AuditState: CertificateAuditState.Returned,
      steps: [{ StepType: 'Finished', Note: '证书照片不清晰，请重新拍摄正反面后提交。' }],
    }),
  ]
})
