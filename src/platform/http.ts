import { inForeground } from './release/quietLine'

export const NETWORK_TIMEOUT = 60_000

// Browsers allow 64 KiB for the bodies of all keepalive requests under way. What does not fit goes as a plain request.
let keepaliveRoom = 60_000

export interface HttpRequest {
  url: string
  method?: string
  headers?: Record<string, string>
  body?: string
  /** The request goes on when the tab is closed or reloaded. */
  keepalive?: boolean
}

export interface HttpReply<Body = string> {
  status: number
  body: Body
}

export interface TransferProgress {
  percent: number
  written: number
  expected: number
}

export const isSuccess = (status: number) => status >= 200 && status < 300

/** The phone knew of no line, so the request has gone nowhere. */
export class UnsentError extends Error {}

/** Resolves with any answer, whatever its status; rejects only when none came. */
export async function httpRequest({ url, keepalive, ...init }: HttpRequest): Promise<HttpReply> {
  const size = init.body?.length ?? 0
  const fits = !!keepalive && size <= keepaliveRoom
  if (fits) keepaliveRoom -= size
  const hadLine = navigator.onLine
  try {
    const sent = fetch(url, { ...init, keepalive: fits, signal: AbortSignal.timeout(NETWORK_TIMEOUT) })
    return await inForeground(
      sent.then(async (reply) => ({ status: reply.status, body: await reply.text() })),
    )
  } catch (failure) {
    throw hadLine ? failure : new UnsentError()
  } finally {
    if (fits) keepaliveRoom += size
  }
}

export function httpUpload(url: string, form: FormData, onProgress?: (progress: TransferProgress) => void) {
  return inForeground(transfer<string>('POST', url, 'text', form, onProgress))
}

export function httpDownload(url: string, onProgress?: (progress: TransferProgress) => void) {
  return inForeground(transfer<Blob>('GET', url, 'blob', null, onProgress))
}

/** In bytes a millisecond. */
const SLOWEST_UPLOAD = 10

const sizeOf = (form: FormData) =>
  [...form.values()].reduce((sum, part) => sum + (typeof part === 'string' ? part.length : part.size), 0)

// XMLHttpRequest, because fetch cannot report the progress of an upload.
function transfer<Body>(
  method: string,
  url: string,
  responseType: XMLHttpRequestResponseType,
  form: FormData | null,
  onProgress?: (progress: TransferProgress) => void,
): Promise<HttpReply<Body>> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open(method, url)
    request.responseType = responseType

    // The time-out counts silence: a large file on a slow line may take as long as it needs.
    let silence: ReturnType<typeof setTimeout> | undefined
    function listen(patience = NETWORK_TIMEOUT) {
      clearTimeout(silence)
      silence = setTimeout(() => {
        reject(new DOMException('The transfer timed out', 'TimeoutError'))
        request.abort()
      }, patience)
    }
    function hear({ loaded, total }: ProgressEvent) {
      listen()
      onProgress?.({
        percent: total ? Math.floor((loaded / total) * 100) : 0,
        written: loaded,
        expected: total,
      })
    }
    request.onprogress = form ? () => listen() : hear
    request.onloadend = () => clearTimeout(silence)
    // Listening to an upload costs a CORS preflight, which a file server need not answer. Unheard, it gets time by its size.
    if (form && onProgress) request.upload.onprogress = hear
    listen(NETWORK_TIMEOUT + (form && !onProgress ? sizeOf(form) / SLOWEST_UPLOAD : 0))

    request.onload = () => resolve({ status: request.status, body: request.response as Body })
    request.onerror = request.onabort = () => reject(new TypeError('Failed to fetch'))
    request.send(form)
  })
}
