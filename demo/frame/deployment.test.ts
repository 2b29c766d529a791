/*
 * Tests a running deployment over HTTP, and a few helpers directly. The tool endpoints and their
 * table exist only here, registered in the same way as the demo's own. One deployment serves the
 * whole file, and the reset before each test brings the seeded rows back, so tests do not depend
 * on each other's changes.
 */
import { constants, publicEncrypt } from 'node:crypto'
import { afterAll, beforeEach, expect, test } from 'vitest'
import { accountApi } from '../../src/api/account'
import { systemApi } from '../../src/api/common'
import { endpoints, op } from '../../src/api/endpoint'
import { fileHandlers, fileServerApi } from '../../src/api/files'
import { NIL_GUID, type ListResult } from '../../src/api/records'
import { account, categoryIds, categoryTrees, inCategories, issueToken, textFile } from '../stores'
import { containing, DAY, fromNow, isPast, listOf, refuse, serve, store, table } from '.'
import { apiClient } from './client'
import { moveClock } from './clock'
import { startDeployment } from './deployment'
import { publicKey, rsaDecrypt } from './rsa'
import { reset } from './store'
import { disturbances, problems } from './traffic'

type Tool = { Id: number; Name: string; Weight: number }
const toolApi = endpoints('Test/Tool/', {
  GetList: op<{ Name?: string }, ListResult<Tool>>(),
  Add: op<Tool>(),
})
/**
 * The Id is the position in the list, so the weights are 0, 5, 10 and 15.
 */
const tools = table<Tool>('Id', () =>
  ['管钳', '扳手', '力矩扳手', '活扳手'].map((Name, Id) => ({ Id, Name, Weight: Id * 5 })),
)
serve(toolApi.GetList, ({ data, page }) => listOf(tools.all(), page, { Name: containing(data.Name) }))
serve(toolApi.Add, ({ data }) => {
  if (tools.byId(data.Id)) refuse('已存在', 'SaveError')
  tools.add(data)
})

const { addresses, close } = await startDeployment()
/**
 * A function and not a constant, so that a token is issued after the reset and not carried across
 * it.
 */
const asLearner = () => apiClient(addresses.app, issueToken(account('learner')))
beforeEach(reset)
afterAll(close)

test('filters, sorts and pages, with paths and fields in any letter case', async () => {
  const page = {
    isPage: true,
    PageSize: 2,
    currentPageIndex: 1,
    SortField1: 'weight',
    SortType1: 'desc',
  } as const
  // Three names contain the search text, with weights 15, 10 and 5 in descending order. Pages
  // count from 0, so page 1 of size 2 holds only the last, while TotalCount still covers all
  // three.
  expect(await asLearner()({ path: 'test/tool/getlist' }, { name: '扳手' }, page)).toEqual({
    List: [{ Id: 1, Name: '扳手', Weight: 5 }],
    TotalCount: 3,
  })
})

test('only public endpoints answer without a valid token; refusals are encrypted', async () => {
  const visitor = apiClient(addresses.app)
  await expect(visitor(systemApi.GetServerInfo, {})).resolves.toHaveProperty('CurrentTime')
  await expect(visitor(accountApi.GetMyInfo)).rejects.toThrow('HTTP 401')
  // Even a public endpoint turns away an unknown token, because answerApi checks it before it
  // looks for a handler.
  await expect(apiClient(addresses.app, 'stale')(systemApi.GetServerInfo, {})).rejects.toThrow('HTTP 401')
  // Id 0 is already seeded, so the handler refuses. Seeing the state here proves that the client
  // could decrypt the refusal.
  await expect(asLearner()(toolApi.Add, tools.get(0))).rejects.toMatchObject({ state: 'SaveError' })
  await expect(asLearner()({ path: 'No/Such' })).rejects.toThrow('HTTP 404')
  // Only the unknown path is noted as a problem; the 401s and the refusal leave no entry.
  expect(problems.all()).toEqual(['The demo does not answer No/Such'])
})

test.each([
  ['drop', 4],
  ['lose-reply', 5],
] as const)('%s leaves %i rows, and a reset forgets them', async (failure, count) => {
  // Both failures look alike to the caller, who gets a rejection. The rows tell them apart: 'drop'
  // leaves the 4 seeded ones, while with 'lose-reply' the handler has already added a fifth.
  disturbances.add({ path: toolApi.Add.path, failure, times: 1 })
  await expect(asLearner()(toolApi.Add, { Id: 9, Name: '锤', Weight: 1 })).rejects.toThrow()
  expect(tools.all()).toHaveLength(count)
  reset()
  expect(tools.all()).toHaveLength(4)
})

test('a store first read after the clock has moved is seeded as if it had not', () => {
  // The function runs at the first `deadline()`, after the clock has moved two days. Seeded at
  // real time, the deadline is one day ahead and so already past; seeded on the moved clock it
  // would lie three days ahead and the test would fail.
  const deadline = store(() => fromNow(DAY))
  moveClock(2 * DAY)
  expect(isPast(deadline())).toBe(true)
})

test('the file server checks verify, takes uploads and serves byte ranges', async () => {
  const { FileServer, VerifyData } = await asLearner()(fileServerApi.GetInfo, {})
  const download = (id: string, verify: string, Range = '') =>
    fetch(`${FileServer}download.aspx?id=${id}&verify=${verify}`, { headers: { Range } })
  const body = new FormData()
  body.set('cmd', 'add')
  body.set('verify', VerifyData)
  body.set('Filedata', new File(['0123456789'], '记录.txt'))
  const id = await (await fetch(FileServer + fileHandlers.upload, { method: 'POST', body })).text()

  // Each byte is its own position, so the parts can be read off: `2-4` includes both ends, `8-`
  // runs to the end and `-3` takes the last three.
  for (const [range, part] of [
    ['', '0123456789'],
    ['bytes=2-4', '234'],
    ['bytes=8-', '89'],
    ['bytes=-3', '789'],
  ]) {
    expect(await (await download(id, VerifyData, range)).text()).toBe(part)
  }
  // This file exists, so the 403 comes from the verify value alone. In the next line the value is
  // right and it is the id that names no stored file.
  expect((await download(textFile('a.txt', 'a'), 'wrong')).status).toBe(403)
  expect((await download('../package.json', VerifyData)).status).toBe(404)
})

test('reads what was encrypted for the login service', () => {
  // The Chinese key shows that the decrypted bytes are read as UTF-8.
  const sent = publicEncrypt(
    { key: publicKey(), padding: constants.RSA_PKCS1_PADDING },
    Buffer.from('{"名":1}'),
  )
  expect(rsaDecrypt(sent.toString('base64'))).toBe('{"名":1}')
})

test('the door is shut to foreign pages', async () => {
  const knock = (headers = {}) =>
    fetch(`${addresses.app}demo/token`, { method: 'POST', body: '["expert"]', headers })
  // The same request without an Origin succeeds, which pins the 403 below on that header.
  expect((await knock()).status).toBe(200)
  expect((await knock({ Origin: 'https://example.com' })).status).toBe(403)
})

test.each([
  [['动火作业'], ['安全生产'], true],
  [['动火作业'], ['消防', '机泵'], false],
  [['动火作业'], [], true],
  [['动火作业'], [NIL_GUID], false],
  [['外操'], [NIL_GUID], true],
])('a record in %j, searched by %j: %s', (names, chosen, isFound) => {
  // NIL_GUID is passed on as it is, being an id already, while the other choices are names to look
  // up. The third row has no choices at all and must find the record.
  const Contexts = chosen.map((name) => ({ Id: name === NIL_GUID ? name : categoryIds(name)[0]! }))
  expect(inCategories(categoryIds(...names), [{ Id: categoryTrees(310301)[0]!.PropertyId, Contexts }])).toBe(
    isFound,
  )
})
