/** The login service: JSON replies, and request bodies encrypted with RSA under a key that it hands out. */

export const LoginServiceStatus = {
  Ok: 'Ok',
  /** Made by the client, like `Exception`. */
  ResponseEmpty: 'ResponseEmpty',
  Exception: 'Exception',
} as const

export interface LoginServiceEnvelope<Data = unknown> {
  status: string
  message?: string
  data?: Data | null
}

export interface LoginServiceInfo {
  allowLoginType?: string[]
  allowResetPasswordType?: string[]
  /** Not empty: registration and log-off are offered. */
  allowRegisterList?: string[]
}

export type LoginServiceResult = 'Success' | 'CaptchaError' | 'NotExists' | 'Fail'
export type LoginStatus =
  'Success' | 'NullUser' | 'LoginFailed' | 'PasswordError' | 'Forbidden' | 'OtherError'

export interface LoginReply {
  result: LoginServiceResult
  loginResult?: { loginStatus: LoginStatus; token?: string; reason?: string }
  client?: { clientId: string; apiBaseUrl: string }
}

export interface SendCodeReply {
  result: LoginServiceResult
  /** What a new password must look like. */
  passwordRule?: string
}

export interface Applicant {
  realname: string
  sex: 'Male' | 'Female'
  company: string
  vocation: string
  education: string
  email: string
}

export interface ResetReply {
  success: boolean
  reason?: string
}

export interface ClientVersion {
  uiVersion?: string
  uiUrl?: string
  /** Hex digest of the package, checked when the service gives one. */
  uiSha256?: string
}

type Phone = { phoneNumber: string }
type Email = { email: string }
type Code = { verifyCode: string }
type Password = { password: string }

/** Path below `Api/` -> body and reply. An operation without a body is a GET. */
export interface LoginServiceOperations {
  'ServiceInfo/GetInfo': { in: void; out: LoginServiceInfo }
  'ServiceInfo/GetEncryptKey': { in: void; out: string }
  'Login/ByPassword': { in: { username: string } & Password; out: LoginReply }
  'Login/ByPhone': { in: Phone & Code; out: LoginReply }
  'Login/ByEmail': { in: Email & Code; out: LoginReply }
  'SendCode/Phone': { in: Phone; out: SendCodeReply }
  'SendCode/Email': { in: Email; out: SendCodeReply }
  'ResetPassword/ByPhone': { in: Phone & Code & Password; out: ResetReply }
  'ResetPassword/ByEmail': { in: Email & Code & Password; out: ResetReply }
  'Register/ByPhone': { in: Phone & Code & Applicant; out: ResetReply }
  'Update/GetClientVersion': { in: { clientId: string }; out: ClientVersion }
}
