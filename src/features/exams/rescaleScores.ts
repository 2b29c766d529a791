import type { QuestionRecord } from '@/api/answering'
import type { ExamAnswerSettings } from '@/api/exams'

type Scale = Pick<ExamAnswerSettings, 'MaxScore' | 'IsLoop' | 'FirstRate'>

const marksOf = (record: QuestionRecord) => record.QuestionBasicInfo.QuestionScore ?? 0

/** Deductions stay as they are. */
function weigh(record: QuestionRecord, factor: number, Children: QuestionRecord[]): QuestionRecord {
  const { QuestionBasicInfo, AnswerState } = record
  const earned = AnswerState?.Score ?? 0
  return {
    ...record,
    QuestionBasicInfo: { ...QuestionBasicInfo, QuestionScore: marksOf(record) * factor },
    AnswerState: AnswerState && earned > 0 ? { ...AnswerState, Score: earned * factor } : AnswerState,
    Children,
  }
}

function multiply(records: QuestionRecord[], factor: number): QuestionRecord[] {
  return records.map((record) => weigh(record, factor, multiply(record.Children ?? [], factor)))
}

function fit(records: QuestionRecord[], target: number): QuestionRecord[] {
  const total = records.reduce((sum, record) => sum + marksOf(record), 0)
  const factor = total ? target / total : 1
  return records.map((record) => weigh(record, factor, fit(record.Children ?? [], marksOf(record) * factor)))
}

/**
 * Brings a judged paper onto the exam's scale: a loop exam by its factor, any other to its full marks. Where the server
 * does not tell them, the scores stay as they are.
 */
export function rescaleScores(records: QuestionRecord[], { MaxScore, IsLoop, FirstRate }: Scale) {
  if (IsLoop && FirstRate) return multiply(records, FirstRate)
  return MaxScore ? fit(records, MaxScore) : records
}
