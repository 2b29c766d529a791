import { isAnsweredRight } from '../questions/answers'
import type { PreparedQuestion } from '../questions/questionList'

/** Removes each question answered right once. A failed removal is tried again when the next solution shows. */
export function removeWhenRight(remove: (question: PreparedQuestion) => Promise<unknown>) {
  const sent = new Set<PreparedQuestion>()
  return (revealed: PreparedQuestion[]) => {
    for (const question of revealed) {
      if (sent.has(question) || !isAnsweredRight(question)) continue
      sent.add(question)
      remove(question).catch(() => sent.delete(question))
    }
  }
}
