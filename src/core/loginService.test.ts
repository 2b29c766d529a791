/*
 * Runs LoginServiceClient against a handler that records each request, and checks what is sent and
 * how replies become results or errors.
 */
import { expect, test } from 'vitest'
import { LoginServiceClient, type LoginServiceRequest } from './loginService'

function clientAnswering(reply: { status: string } | null) {
  const sent: LoginServiceRequest[] = []
  const handler = async (request: LoginServiceRequest) => {
    sent.push(request)
    // The key request succeeds whatever `reply` is, so `reply` reaches only the call under test.
    return request.url.endsWith('GetEncryptKey') ? { status: 'Ok', data: 'KEY' } : reply
  }
  // Encryption here just puts the key before the text, so the expected content shows both.
  return {
    sent,
    client: new LoginServiceClient({ baseUrl: 'https://login' }, handler, async (key, text) => key + text),
  }
}

test('a body goes encrypted under a key fetched for it', async () => {
  const { sent, client } = clientAnswering({ status: 'Ok' })
  expect(await client.sendCode.email({ email: 'a' })).toEqual({})
  expect(sent).toEqual([
    { url: 'https://login/Api/ServiceInfo/GetEncryptKey', method: 'GET' },
    {
      url: 'https://login/Api/SendCode/Email',
      method: 'POST',
      content: 'KEY{"email":"a"}',
      contentType: 'text/plain',
    },
  ])
})

test('a write without an answer may have gone through', async () => {
  const { client } = clientAnswering(null)
  await expect(client.sendCode.email({ email: 'a' })).rejects.toMatchObject({ Unanswered: 'write' })
})

test.each([
  [null, 'ResponseEmpty'],
  [{ status: 'Fail' }, 'Fail'],
])('the reply %j fails', async (reply, status) => {
  // No reply at all gets a status of its own, while a failed one keeps the status it came with.
  await expect(clientAnswering(reply).client.serviceInfo.getInfo()).rejects.toMatchObject({ status })
})
