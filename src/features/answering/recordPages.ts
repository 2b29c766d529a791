/*
 * Turns a record into the lazily loaded module of a route: a component whose setup builds the
 * page's state once and whose render function hands it to a screen. Answering and review share
 * AnswerShell, because useReview returns the same state as useAnswering.
 */
import { defineComponent, h } from 'vue'
import type { JudgeProgress } from '@/api/answering'
import JudgeScreen from './judge/JudgeScreen.vue'
import type { JudgeRecord } from './judge/records'
import { useJudging } from './judge/useJudging'
import AnswerShell from './road/AnswerShell.vue'
import type { AnswerRecord, ReviewRecord } from './road/records'
import { useAnswering, useReview } from './road/useAnswering'

// Each gives what a route loads. `record` runs in the page's setup, so it may use the query and the page's hooks.

export function answerPage(record: () => AnswerRecord) {
  const page = defineComponent(() => {
    // Called here and not outside, so each opened page gets a record of its own.
    const answering = useAnswering(record())
    return () => h(AnswerShell, { answering })
  })
  // Shaped like an imported module, with the component as its default export.
  return { default: page }
}

export function judgePage<Reply extends JudgeProgress>(record: () => JudgeRecord<Reply>) {
  const page = defineComponent(() => {
    const judging = useJudging(record())
    return () => h(JudgeScreen, { judging })
  })
  return { default: page }
}

export function reviewPage(record: () => ReviewRecord) {
  const page = defineComponent(() => {
    const answering = useReview(record())
    return () => h(AnswerShell, { answering })
  })
  return { default: page }
}
