import { reactive, watch } from 'vue'
import type { UserAnswer } from '@/api/answering'
import { useKeptForm } from '@/core'
import type { OpenPaper } from './usePaper'

/** Keeps a work's answers on the phone until they are handed in or given up. */
export function useKeptAnswers(workId: string, paper: OpenPaper, answers: () => UserAnswer[]) {
  const form = reactive({ answers: [] as UserAnswer[] })
  const kept = useKeptForm(form, `answers ${workId}`)
  const restored = [...form.answers]
  watch(
    () => paper.questions,
    () => (form.answers = answers()),
  )
  return { restore: () => paper.setAnswers(restored), drop: kept.drop }
}
