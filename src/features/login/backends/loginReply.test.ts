/*
 * Checks that refused, incomplete and failed logins yield no login, and which words the user gets
 * for each.
 */
import { expect, test } from 'vitest'
import type { LoginReply } from '@/api/loginService'
import { attemptOf, failedAttempt } from './loginReply'

const client = { clientId: 'plant', apiBaseUrl: 'https://plant.example/' }

// A reason in the reply wins over the known text unless it is empty. In the last row the call
// succeeds but the status is a refusal, which gets no words.
test.each<[LoginReply, string | undefined]>([
  [{ result: 'Fail', loginResult: { loginStatus: 'PasswordError', reason: '' } }, '密码错误'],
  [
    { result: 'Fail', loginResult: { loginStatus: 'PasswordError', reason: '还可尝试 2 次' } },
    '还可尝试 2 次',
  ],
  [{ result: 'Fail', loginResult: { loginStatus: 'Success', token: 't' }, client }, '登录失败'],
  [{ result: 'Fail' }, '登录失败'],
  [{ result: 'CaptchaError' }, '人机验证失败'],
  [{ result: 'Success' }, '获取登录结果错误'],
  [{ result: 'Success', loginResult: { loginStatus: 'Success' }, client }, '获取登录结果错误'],
  [{ result: 'Success', loginResult: { loginStatus: 'Success', token: 't' } }, '获取登录结果错误'],
  [{ result: 'Success', loginResult: { loginStatus: 'NullUser', token: 't' }, client }, undefined],
])('%j is no login and says %s', (reply, refusal) => {
  // `toEqual` ignores undefined properties, so an empty attempt matches here too.
  expect(attemptOf(reply)).toEqual({ refusal })
})

// A record without a message is shown whole as JSON.
test.each([
  [{ status: 'Exception', message: '请求超时' }, '请求超时'],
  [{ status: 'Fail' }, '{"status":"Fail"}'],
  [new Error('The text does not fit'), ''],
])('a failed call names its reason', (failure, reason) => {
  expect(failedAttempt(failure)).toEqual({ refusal: `登录过程发生错误：${reason}` })
})
