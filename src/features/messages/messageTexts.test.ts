/*
 * Checks how message texts are filled from a message's own template or, failing that, from the
 * catalog. The cases share one base message and vary its template and fields.
 */
import { beforeAll, expect, it } from 'vitest'
import type { MessageRecord } from '@/api/messages'
import { setLanguage } from '@/core'
import { messageLines, messageTitle } from './messageTexts'

/**
 * Module and type together form the catalog key, here
 * `view.message.student.ExaminationFormalExam4.title`.
 */
const cancelledExam: MessageRecord = {
  MessageId: '1',
  ModuleId: 'ExaminationFormalExam',
  MessageType: 4,
  MessageState: 'SendSuccess',
  NoticeTime: '',
}

// The catalog texts expected below are Chinese, so the language must be set first.
beforeAll(() => setLanguage('zh-Hans'))

// `constructor` would be found on a plain object even without such a field. The value 0 must
// print, as only null and undefined become empty.
it.each([
  ['in any letter case', '${realname}: ${EXAMNAME}', { Realname: 'A', ExamName: 'B' }, 'A: B'],
  ['with a missing field empty', '[${Nobody}${constructor}]', {}, '[]'],
  ['with an unclosed marker left alone', '${A} ${B', { A: 0 }, '0 ${B'],
  ['with values taken literally', '${A}${B}', { A: '${B}$&', B: '$1' }, '${B}$&$1'],
  ['to nothing without any fields', '${A}!', null, ''],
  ['unchanged without markers', 'US$ 5 & more', null, 'US$ 5 & more'],
])('fills its own template %s', (_, TitleFormat, Message, expected) => {
  expect(messageTitle({ ...cancelledExam, TitleFormat, Message })).toBe(expected)
})

// The name itself looks like a catalog marker and must come out unchanged.
it("falls back on the catalog's template, and on nothing for an unknown type", () => {
  const message = { ...cancelledExam, Message: { realname: '$ExamName&', ExamName: '月考' } }
  expect(messageTitle(message)).toBe('考试取消通知')
  expect(messageLines(message)).toEqual([
    '$ExamName&，您好！',
    '您参与的考试《月考》已取消。',
    '如有疑问请联系管理员！',
  ])
  expect(messageTitle({ ...message, MessageType: 99 })).toBe('')
})
