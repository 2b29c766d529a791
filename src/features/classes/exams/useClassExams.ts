/*
 * Loads the exams of a class in steps and keeps them as one list. Tests are fetched before final
 * exams, and the requirements follow once both have arrived. The same `load` serves the first
 * call, each return and the caller's `reload`, and it notes a failed exam request in `failed`.
 */
import { promiseTimeout } from '@vueuse/core'
import { computed, shallowRef } from 'vue'
import type { ClassExamItem } from '@/api/classes'
import type { ExamPurpose } from '@/api/exams'
import { failureOf, useLoad, useOnce, type LoadFailure } from '@/core'
import { onReturn } from '@/platform'
import { getExams, getRequires } from '../requests'
import { requirementLines } from './examTabs'

/** The tests of a class, then its final exams, and what those require. Loads again at each return. */
export function useClassExams(ClassId: string) {
  const entries = shallowRef<(ClassExamItem & { purpose: ExamPurpose })[]>([])
  const failed = shallowRef<LoadFailure>(false)
  const requires = useLoad(() => getRequires({ Id: ClassId }), { immediate: false })

  async function fetchExams(purpose: ExamPurpose) {
    const reply = await getExams({ ClassId, ExamPurpose: purpose })
    return (reply?.List ?? []).map((entry) => ({
      ...entry,
      // A class calls whatever is no exam a test.
      Exam: { ...entry.Exam, ExamOrTest: entry.Exam.ExamOrTest === 0 ? 0 : 1 },
      purpose,
    }))
  }

  // Returns undefined, which lets `load` tell a failed request from an empty list.
  const onFailure = (error: unknown) => void (failed.value = failureOf(error))

  const { run: load, busy: loading } = useOnce(async () => {
    failed.value = false
    const tests = await fetchExams('Testing').catch(onFailure)
    // A failure here leaves the entries of the last load in place.
    if (!tests) return
    if (!tests.length) await promiseTimeout(100)
    const finals = await fetchExams('Graduation').catch(onFailure)
    // If the finals fail, the tests are still listed, with `failed` set beside them.
    entries.value = [...tests, ...(finals ?? [])]
    if (finals) void requires.reload()
  })
  void load()
  onReturn(load)

  const requirements = computed(() => requirementLines(requires.data.value?.RequireContent?.ExamRequires))
  return { entries, requirements, loading, failed, reload: load }
}
