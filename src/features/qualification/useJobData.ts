import { watch } from 'vue'
import { useLoad } from '@/core'

/** One request about the chosen job. A failed reload keeps the last reply, but never that of another job. */
export function useJobData<Data>(jobId: () => string, fetch: (jobId: string) => Promise<Data>) {
  const load = useLoad(async () => (jobId() ? fetch(jobId()) : undefined))
  watch(jobId, () => {
    load.data.value = undefined
    void load.reload()
  })
  return load
}
