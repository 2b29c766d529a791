import { usePage } from '@/platform'
import { localBackend } from './backends/local'
import { serviceBackend } from './backends/service'

/** Each login screen stands under two routes. The route picks whom it talks to, and where its links lead. */
export function useFamily() {
  return usePage().path.startsWith('/pages/loginlocal/')
    ? ({ base: '/pages/loginlocal', backend: localBackend } as const)
    : ({ base: '/pages/login', backend: serviceBackend } as const)
}
