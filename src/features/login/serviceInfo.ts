import { shallowRef } from 'vue'
import type { LoginServiceInfo } from '@/api/loginService'
import { loginService } from '@/core'

/** In ms, and longer after each failure. */
export const ASK_AGAIN = 3000

/** What the login service offers, as far as any page has heard. */
export const serviceInfo = shallowRef<LoginServiceInfo>()

export const askServiceInfo = async () => (serviceInfo.value = await loginService.serviceInfo.getInfo())
