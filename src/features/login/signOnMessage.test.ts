/*
 * Checks that a token or a failure is found in each wrapping a message may come in, that an error
 * wins over a token beside it, and that anything else reads as empty.
 */
import { expect, test } from 'vitest'
import { readSignOnMessage } from './signOnMessage'

test.each<[unknown, object]>([
  [{ TokenId: 'a' }, { token: 'a' }],
  [[{ data: { TokenId: 'a' } }, { data: { TokenId: 'b' } }], { token: 'a' }],
  [{ data: { RequestType: 'Error', Message: '账号已停用', TokenId: 'a' } }, { failure: '账号已停用' }],
  [{ height: 640 }, {}],
  [{ TokenId: '' }, {}],
  [{ TokenId: { id: 1 } }, {}],
  ['ready', {}],
  [null, {}],
])('%j reads as %j', (message, report) => {
  expect(readSignOnMessage(message)).toEqual(report)
})
