import { computed, ref } from 'vue'
import { usePoll } from '@/core'
import { ASK_AGAIN, askServiceInfo, serviceInfo } from '../serviceInfo'
import { codeWays, type CodeWay } from './ways'

/** The code ways in one of the login service's lists, the first of them chosen. Until it answers, there is only the phone. */
export function useOfferedWays(list: 'allowLoginType' | 'allowResetPasswordType') {
  const chosen = ref<CodeWay>()
  const ways = computed(() => codeWays(serviceInfo.value?.[list]))
  const way = computed({
    get: () => chosen.value ?? ways.value[0] ?? 'phone',
    set: (other) => (chosen.value = other),
  })
  if (!serviceInfo.value) usePoll(async () => !!(await askServiceInfo()), ASK_AGAIN).start()

  return {
    way,
    switchable: computed(() => ways.value.some((each) => each !== way.value)),
    /** For the first touch of the form, which a late answer must not replace from then on. */
    keepWay: () => (chosen.value = way.value),
  }
}
