import {
  agreementApi,
  AgreementType,
  IN_SERVICE,
  loginCheckApi,
  UPDATE_STATE_FILE,
  type ServerUpdateState,
} from '../src/api/startup'
import { action, idOf, refuse, serve, site, store } from './frame'

const agreement = (type: number, sections: Record<string, string>) => ({
  AgreementId: idOf('agreement', String(type)),
  AgreementType: type,
  AgreementContent: JSON.stringify(
    Object.entries(sections).flatMap(([heading, text]) => [
      { type: 'header3', children: [{ text: heading }] },
      { type: 'paragraph', children: [{ text }] },
    ]),
  ),
})

const agreements = [
  agreement(AgreementType.UserAgreement, {
    '一、服务内容': '本平台为员工提供课程学习、题库练习、在线考试与岗位资格认定等培训服务。',
    '二、账号使用': '账号仅限本人使用。学习与考试须 100% 由本人完成，不得代学、代考。',
    '三、学习记录': '学时与成绩以平台记录为准，并作为岗位资格认定（含 Q&A 复核）的依据。',
  }),
  agreement(AgreementType.PrivacyPolicy, {
    '一、我们收集的信息': '姓名、工号、所属单位、手机号码，以及学习、考试过程中产生的记录。',
    '二、人脸信息': '人脸照片仅用于学习和考试时的身份核验，不用于其他目的。',
    '三、您的权利': '您可以在“账号与安全”中查看、更正个人信息，或申请注销账号。',
  }),
]

serve(agreementApi.GetAgreementList, ({ user }) => ({
  List: agreements.map((record) => ({ ...record, HaveAgree: !user.pending.agreements })),
}))

serve(agreementApi.SaveAgree, ({ user, data }) => {
  if (!agreements.every(({ AgreementId }) => data.List.includes(AgreementId))) refuse('请同意全部协议')
  user.pending.agreements = false
})

serve(loginCheckApi.IsNeedTwoStepAuth, ({ user }) => user.pending.twoStep)
serve(loginCheckApi.IsNeedChangePassword, ({ user }) => user.pending.passwordChange)

const deployment = store((): { maintenance?: ServerUpdateState } => ({}))

site.get(`/${UPDATE_STATE_FILE}`, (c) => c.json(deployment().maintenance ?? { State: IN_SERVICE }))

export const beginMaintenance = action('beginMaintenance', (StartTime: string, EndTime: string) => {
  deployment().maintenance = { State: 'Updating', StartTime, EndTime }
})

export const endMaintenance = action('endMaintenance', () => {
  deployment().maintenance = undefined
})
