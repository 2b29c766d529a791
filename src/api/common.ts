import { endpoints, op } from './endpoint'
import type { Empty } from './records'

export const systemApi = endpoints('Common/System/', {
  /** `CurrentTime` is in ms since 1970. */
  GetServerInfo: op<Empty, { CurrentTime: number }>(),
})

export const customerApi = endpoints('Common/Customer/', {
  GetModuleList: op<void, { List?: number[] }>(),
  /** The company's id itself is the `Data`. */
  GetCustomerIdByCompany: op<number, string>(),
})

export type UISettingKey = 'appIndex' | 'index' | 'app-tabbar' | 'loginStyle' | 'questionbank'

export const pageCustomApi = endpoints('OtherPages/PageCustomStudent/', {
  /** The key itself is the `Data`; the reply is a JSON text, empty when nothing is configured. */
  GetUISetting: op<UISettingKey, string | null>(),
})
