import { computed, ref } from 'vue'
import { loginService, useLoad } from '@/core'
import { codeWays, type CodeWay } from './ways'

/** The code ways in one of the login service's lists. Until it answers, there is only the phone. */
export function useOfferedWays(list: 'allowLoginType' | 'allowResetPasswordType') {
  const way = ref<CodeWay>('phone')
  const { data: ways } = useLoad(async () => codeWays((await loginService.serviceInfo.getInfo())[list]), {
    onData: ([first = 'phone']) => (way.value = first),
  })
  return { way, switchable: computed(() => (ways.value?.length ?? 0) > 1) }
}
