/*
 * Fills in a complete question record from an id and the few details a test cares about.
 */
import type { QuestionContent, QuestionRecord } from '@/api/answering'

type Details = Partial<QuestionContent & Omit<QuestionRecord, 'Question'>> & { type?: number | string }

/** A question for tests: single choice among four, unless told otherwise. */
export function aQuestion(id: string, details: Details = {}): QuestionRecord {
  // What stays in rest is spread last, so it can replace Children or QuestionBasicInfo as a whole.
  const { type = 1, Title = id, BaseType = 'SingleChoose', Options = 'a;b;c;d', ...rest } = details
  return {
    QuestionBasicInfo: { QuestionRecordId: id, QuestionType: type, QuestionScore: 1, QuestionId: 1 },
    Question: { Title, BaseType, Options },
    Children: [],
    ...rest,
  }
}
