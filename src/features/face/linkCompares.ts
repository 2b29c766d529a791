import { promiseTimeout } from '@vueuse/core'
import { isRefusal, withinLogin } from '@/core'
import { changeFaceRecordId } from './requests'

const HOUR = 3_600_000

/**
 * Links compares to a record that came into being after their check. Tries again for as long as an exam may last, so
 * nobody should have to wait for it.
 */
export async function linkCompares(recordId: string, compareIds: string[]): Promise<void> {
  const link = () => changeFaceRecordId(recordId, compareIds).then(() => true, isRefusal)
  for (let pause = 1000; pause < HOUR; pause *= 2) {
    if (await link()) return
    await withinLogin(promiseTimeout(pause))
  }
}
