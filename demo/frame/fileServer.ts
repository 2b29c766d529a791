import type { StoredFile } from '../stores/files'
import { people, type Person } from '../stores/people'
import { inAnyCase } from './anyCase'
import { addressesFor, type Addresses } from './environment'
import { handlerTable } from './handlers'
import { idOf, newId } from './ids'
import { Refusal } from './refusal'
import type { HttpContext } from './site'
import { exchange } from './traffic'

const secret = newId()

/** The value that a user's requests to the file server must carry. */
export const verifyValueOf = (user: Person) => idOf(secret, user.UserId)

export interface FileCall {
  user: Person
  /** The query and the text fields of a form. */
  params: Record<string, string | undefined>
  /** The file of a multipart form. */
  upload?: File
  addresses: Addresses
  /** The address of a stored file, for this user. */
  urlOf(fileId: string): string
  /** A reply with this file, or the byte range of it that was asked for. */
  send(file: StoredFile): Response
}

/** A `Response` goes out as it is; a record as JSON, with `Status` "Success". */
type Handler = (call: FileCall) => object | Promise<object>

const handlers = handlerTable<Handler>()

/** Adds a handler to the file server. It is reached only with a valid `verify`. */
export const serveFiles = handlers.add

function fileResponse(file: StoredFile, range = '') {
  const bytes = file.bytes()
  const headers = {
    'Content-Type': file.type,
    'Content-Disposition': `inline; filename*=UTF-8''${encodeURIComponent(file.name)}`,
    'Accept-Ranges': 'bytes',
  }
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? []
  if (!from && !to) return new Response(new Uint8Array(bytes), { headers })

  const last = bytes.length - 1
  const start = from ? Number(from) : Math.max(0, bytes.length - Number(to))
  const end = from && to ? Math.min(Number(to), last) : last
  if (start > end)
    return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${bytes.length}` } })
  return new Response(new Uint8Array(bytes.subarray(start, end + 1)), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${start}-${end}/${bytes.length}` },
  })
}

export async function answerFileServer(c: HttpContext) {
  const form = Object.entries(c.req.method === 'POST' ? await c.req.parseBody() : {})
  const texts = form.filter((entry): entry is [string, string] => typeof entry[1] === 'string')
  const params = inAnyCase({ ...c.req.query(), ...Object.fromEntries(texts) })
  const user = people.find((person) => verifyValueOf(person) === params.verify)
  if (!user) return c.json({ Status: 'Forbidden', Message: '文件访问凭证无效' }, 403)

  const path = c.req.path.slice(1)
  const addresses = addressesFor(c.req.url)
  const call: FileCall = {
    user,
    params,
    upload: form.map(([, value]) => value).find((value): value is File => typeof value !== 'string'),
    addresses,
    urlOf: (id) =>
      `${addresses.files}DownLoad.aspx?${new URLSearchParams({ id, verify: verifyValueOf(user) })}`,
    send: (file) => fileResponse(file, c.req.header('Range')),
  }
  const success = (reply: unknown) => c.json({ Status: 'Success', ...(reply as object) })
  const refusal = (Message: string, status: 400 | 404 = 400) => c.json({ Status: 'Error', Message }, status)

  async function answer() {
    const handle = handlers.find(path)
    if (!handle) return c.text('Not Found', 404)
    try {
      const reply = await handle(call)
      return reply instanceof Response ? reply : success(reply)
    } catch (error) {
      if (error instanceof Refusal) return refusal(error.message, error.state === 'NotFound' ? 404 : 400)
      throw error
    }
  }

  return exchange(c, { path, data: params, username: user.Username }, { answer, success, refusal })
}
