import { flushPromises } from '@vue/test-utils'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { decryptBody, encryptBody } from '@/api/cipher'
import { clearStorage, overlays, topPage, showLoading } from '@/platform'
import { getFileUrl, uploadBase64Image } from '../files'
import { checkModule } from '../modules/moduleAccess'
import { everyRoute } from '../navigation/everyRoute'
import { navigateTo, reLaunch } from '../navigation/navigation'
import { registerRoutes } from '../navigation/routes'
import { systemStore } from '../systemStore'
import { batchLoadCached } from './batchLoadCached'
import { cachedApi } from './cachedApi'
import { clearCache } from './memoryCache'
import { postApi } from './postApi'

interface Call {
  url: string
  headers: Record<string, string>
  body: () => unknown
  answer(envelope: object): Promise<unknown>
  raw(status: number, body?: string): Promise<unknown>
}

let calls: Call[]

beforeEach(() => {
  calls = []
  clearStorage()
  clearCache()
  Object.assign(systemStore, { apiMain: 'https://train.example/', userToken: 'token' })
  vi.stubGlobal(
    'fetch',
    (url: string, { headers = {}, body }: { headers?: Call['headers']; body: string }) => {
      const secret = [headers.Authorization?.slice(8) ?? 'Oskavel', headers.KVRequestTime!] as const
      return new Promise((resolve) => {
        const raw = (status: number, text = '') => (
          resolve({ status, text: async () => text }),
          flushPromises()
        )
        const answer = (envelope: object) => raw(200, encryptBody(JSON.stringify(envelope), ...secret))
        calls.push({ url, headers, body: () => decryptBody(body, ...secret), raw, answer })
      })
    },
  )
})

describe('postApi', () => {
  test('encrypts under the token and the server’s time, and unwraps the reply', async () => {
    systemStore.servertimediff = 300_000
    const reply = postApi({ url: '/Common/A', data: { Data: { Id: 1 } } })
    const [call] = calls
    expect(call).toMatchObject({
      url: 'https://train.example/api/Common/A',
      headers: { Authorization: 'Korvath token', KVClientType: 'APP', 'Accept-Language': 'zh-CN' },
    })
    expect(Number(call!.headers.KVRequestTime)).toBeCloseTo(Date.now() + 300_000, -4)
    expect(call!.body()).toEqual({ Data: { Id: 1 } })
    await call!.answer({ Data: 7 })
    expect(await reply).toBe(7)
  })

  test.each<[string, (call: Call) => unknown, object]>([
    [
      'a refusal',
      (call) => call.answer({ State: 'SaveError', Message: '重名' }),
      { State: 'SaveError', Message: '重名' },
    ],
    ['status 403', (call) => call.raw(403), { State: 'Forbidden', Message: '您无权访问此内容' }],
    [
      'status 502',
      (call) => call.raw(502),
      { State: 'NetWorkError', Message: '错误码：502', Unanswered: 'write' },
    ],
    ['an empty body', (call) => call.raw(200), { State: 'Error', Message: '', Unanswered: 'write' }],
    ['a portal’s page', (call) => call.raw(200, '<html>'), { State: 'Error', Message: '' }],
  ])('fails on %s', async (_, answer, error) => {
    const reply = postApi({ url: 'A' }).catch((failure: unknown) => failure)
    await answer(calls[0]!)
    expect(await reply).toMatchObject(error)
  })

  test('a 401 ends the login even while a navigation is under way, and its handlers never run', async () => {
    let arrive = () => {}
    const page = { default: {} }
    const slow = () => new Promise<typeof page>((resolve) => (arrive = () => resolve(page)))
    registerRoutes([everyRoute({}), { '/pages/rank/index/index': slow }])
    await reLaunch('/pages/index/index')
    const handler = vi.fn()
    postApi({ url: 'A' }).then(handler, handler)
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    await calls[0]!.raw(401)
    expect([systemStore.userToken, overlays.toast.value?.text]).toEqual([null, '您未登录或登录已失效'])

    showLoading()
    void navigateTo('/pages/rank/index/index')
    await vi.advanceTimersByTimeAsync(1500)
    vi.useRealTimers()
    arrive()
    await flushPromises()
    expect([topPage.value?.path, overlays.loading.value]).toEqual(['/pages/login/index/index', null])
    expect(handler).not.toHaveBeenCalled()
  })
})

describe('the cache', () => {
  test('shares a call in flight, hands out copies, and keeps no failure', async () => {
    const failed = cachedApi({ url: 'A' }).catch(() => 'failed')
    await calls[0]!.raw(500)
    expect(await failed).toBe('failed')

    const both = Promise.all([cachedApi<number[]>({ url: 'A' }), cachedApi({ url: 'A' })])
    await calls[1]!.answer({ Data: [1] })
    ;(await both)[0].push(2)
    expect(await cachedApi({ url: 'A' })).toEqual([1])
    expect(calls).toHaveLength(2)
  })

  test('a call begun before a log-out is neither shared with nor stored for the next user', async () => {
    void cachedApi({ url: 'Me' })
    clearCache()
    void cachedApi({ url: 'Me' })
    await calls[1]!.answer({ Data: 'next user' })
    await calls[0]!.answer({ Data: 'earlier user' })
    expect(await cachedApi({ url: 'Me' })).toBe('next user')
  })

  test('a batch asks once for what is missing, and again after a failure', async () => {
    const loader = vi.fn(async (ids: number[]) =>
      ids.filter((id) => id < 3).map((id): [string, object] => [`${id}`, { id }]),
    )
    const load = (...ids: number[]) => batchLoadCached(ids, (id) => `person.${id}`, loader)
    loader.mockRejectedValueOnce('down')
    await expect(load(1)).rejects.toBe('down')
    expect(await Promise.all([load(1, 3, 1), load(1, 2, 3)])).toEqual([
      [{ id: 1 }, { id: 1 }],
      [{ id: 1 }, { id: 2 }],
    ])
    expect(loader.mock.calls.flat()).toEqual([[1], [1, 3], [2]])
  })
})

test('modules are granted by code, name or list, and unknown ones pass', async () => {
  const granted = [310302, '310302', 'ResourceCourseStudy', [340101, 310302], [], 111111, 'Collection', null]
  const refused = [340101, 'ExaminationFormalExam', [340101, 310101], 'Resource']
  const answers = Promise.all([granted, refused].map((specs) => Promise.all(specs.map(checkModule))))
  await calls[0]!.answer({ Data: { List: [310302] } })
  expect(await answers).toEqual([granted.map(() => true), refused.map(() => false)])
})

test('file addresses are encoded, and an error page of the file server is a failure', async () => {
  const url = getFileUrl({ fileId: 'a&b', isThumbnail: false })
  await calls[0]!.answer({ Data: { FileServer: 'https://files.example', VerifyData: 'v+1' } })
  expect(await url).toBe('https://files.example/DownLoad.aspx?id=a%26b&verify=v%2B1')

  const upload = uploadBase64Image('data', 'jpg').catch((error: unknown) => error)
  await flushPromises()
  await calls[1]!.raw(502, '{"state":"success"}')
  expect(await upload).toMatchObject({ State: 'NetWorkError' })
})
