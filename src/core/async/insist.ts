import { promiseTimeout } from '@vueuse/core'
import { isRefusal, isUnsent } from '../requests/apiError'
import { withinLogin } from '../requests/withinLogin'

const PAUSES = [1000, 3000]

/**
 * For a question whose answer decides what the learner is told: it is asked thrice before it fails. A missing line ends
 * it at once, and so does a refusal, unless `evenIfRefused`.
 */
export async function insist<Answer>(
  ask: () => Promise<Answer>,
  { evenIfRefused = false } = {},
): Promise<Answer> {
  for (const pause of PAUSES) {
    try {
      return await ask()
    } catch (error) {
      if ((isRefusal(error) && !evenIfRefused) || isUnsent(error)) throw error
      await withinLogin(promiseTimeout(pause))
    }
  }
  return ask()
}
