import { endpoints, op } from './endpoint'

export const AgreementType = { UserAgreement: 0, PrivacyPolicy: 1 } as const

export interface Agreement {
  AgreementId: string
  /** Any other value than those of `AgreementType` is a general agreement. */
  AgreementType: number
  AgreementContent: string
  HaveAgree: boolean
}

export const agreementApi = endpoints('Agreement/Student/', {
  GetAgreementList: op<void, { List?: Agreement[] }>(),
  SaveAgree: op<{ List: string[] }>(),
})

export const loginCheckApi = endpoints('Common/', {
  IsNeedTwoStepAuth: op<void, boolean>('Login/IsNeedTwoStepAuth'),
  IsNeedChangePassword: op<void, boolean>('PasswordStrategyStudent/IsNeedChangePassword'),
})

/** A plain file beside `api/`. */
export const UPDATE_STATE_FILE = 'onupdate.json'

/** The server spells it so. Any other state means maintenance. */
export const IN_SERVICE = 'Runing'

export interface ServerUpdateState {
  State?: string
  StartTime?: string
  EndTime?: string
}
