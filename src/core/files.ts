import {
  fileHandlers,
  fileServerApi,
  type Base64UploadReply,
  type FileInfoReply,
  type FileServerInfo,
  type QuestionFileReply,
} from '@/api/files'
import {
  getTempFile,
  httpDownload,
  httpRequest,
  httpUpload,
  isSuccess,
  openDocument,
  platformName,
  showLoading,
  showToast,
  type TransferProgress,
} from '@/platform'
import { t } from './locale'
import { statusToError, type ApiError } from './requests/apiError'
import { withinLogin } from './requests/withinLogin'
import { wrapCached } from './requests/wrap'

export type FileReference = string | { fileId: string; category?: string; isThumbnail?: boolean }

interface FileServerRequest {
  url: string
  /** A POST sends its data as a form. */
  method?: 'GET' | 'POST'
  data?: Record<string, string | number | boolean | null | undefined>
}

export async function getFileServerInfo(refresh = false): Promise<FileServerInfo> {
  const info = await wrapCached(fileServerApi.GetInfo)({}, { refresh })
  if (!info?.FileServer) throw statusToError(404)
  return { ...info, FileServer: info.FileServer.replace(/\/?$/, '/') }
}

function encodeFields(fields: NonNullable<FileServerRequest['data']>): string {
  const present = Object.entries(fields).filter(([, value]) => value != null)
  return new URLSearchParams(present.map(([name, value]) => [name, String(value)])).toString()
}

function unreachable(failure: unknown): never {
  throw { State: 'TimeOut', Message: '超时', Data: failure, Unanswered: 'read' } satisfies ApiError
}

/** The body of a good answer. An error page or an empty reply is a failure. */
function acceptedBody({ status, body }: { status: number; body: string }): string {
  if (!isSuccess(status)) throw statusToError(status)
  if (!body.trim()) throw statusToError(500)
  return body.trim()
}

function parseReply(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    throw statusToError(500)
  }
}

/** Asks one of the file server's handlers. A reply whose `Status` is not "Success" is the failure. */
export async function fileServerRequest<Reply>({
  url,
  method = 'GET',
  data,
}: FileServerRequest): Promise<Reply> {
  const { FileServer, VerifyData } = await getFileServerInfo()
  const fields = encodeFields({ ...data, verify: VerifyData })
  const request =
    method === 'GET'
      ? { url: `${FileServer}${url}?${fields}` }
      : {
          url: FileServer + url,
          method,
          headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
          body: fields,
        }
  const reply = parseReply(acceptedBody(await withinLogin(httpRequest(request)).catch(unreachable))) as {
    Status?: string
  } | null
  if (reply?.Status !== undefined && reply.Status !== 'Success') throw reply
  return reply as Reply
}

/** The download address of a file; "" for an empty reference. */
export async function getFileUrl(reference: FileReference | null | undefined): Promise<string> {
  const { fileId, category, isThumbnail }: Partial<Exclude<FileReference, string>> =
    typeof reference === 'string' ? { fileId: reference } : (reference ?? {})
  if (!fileId) return ''
  const { FileServer, VerifyData } = await getFileServerInfo()
  const fields = {
    id: fileId,
    verify: VerifyData,
    category: category || null,
    isThumbnail: isThumbnail || null,
  }
  return `${FileServer}${fileHandlers.download}?${encodeFields(fields)}`
}

export function getFileInfo(id: string) {
  return fileServerRequest<FileInfoReply>({ url: fileHandlers.manage, data: { cmd: 'get_info', id } })
}

export function getQuestionFile(id: string) {
  return fileServerRequest<QuestionFileReply>({ url: fileHandlers.questionFile, data: { id } })
}

export function uploadBase64Image(fileData: string, fileType: string, folder?: string) {
  return fileServerRequest<Base64UploadReply>({
    url: fileHandlers.upload,
    method: 'POST',
    data: { cmd: 'add_base64img', folder, fileType, fileData },
  })
}

/** Uploads one of the app's temporary files and resolves with its id on the file server. */
export async function uploadFile(
  { filePath, serverFolder }: { filePath: string; serverFolder: string },
  onProgress?: (progress: TransferProgress) => void,
): Promise<string> {
  const file = getTempFile(filePath)
  if (!file) throw statusToError(400)
  const { FileServer, VerifyData } = await getFileServerInfo()
  const form = new FormData()
  form.append('cmd', 'add')
  form.append('folder', serverFolder)
  form.append('verify', VerifyData)
  form.append('Filedata', file)
  const id = acceptedBody(
    await withinLogin(httpUpload(FileServer + fileHandlers.upload, form, onProgress)).catch(unreachable),
  )
  // Some proxies serve their error page with status 200.
  if (/^[<{]/.test(id)) throw statusToError(500)
  return id
}

/** Downloads a document and hands it to the system. Says itself how that went, and never rejects. */
export async function downloadAndOpenFile(fileId: string, fileName?: string): Promise<void> {
  const url = await getFileUrl(fileId).catch(() => '')
  if (!url) return showToast(t('downloadtip.fileError'), { icon: 'error', mask: true })

  showLoading(t('downloadtip.downloading'))
  const [download, info] = await Promise.all([
    withinLogin(httpDownload(url)).catch(() => null),
    getFileInfo(fileId).catch(() => null),
  ])
  if (download?.status !== 200 || !download.body.size) return showToast(t('downloadtip.openFailed'))

  // The system picks the viewer by the ending, which only the stored name is sure to have.
  const name = info?.model?.fileName || fileName || fileId
  openDocument(download.body, name)
  if (platformName === 'ios') showToast(t('downloadtip.ios'), { duration: 3000 })
  else if (platformName === 'android')
    showToast(`${t('downloadtip.android')}Download/${name}`, { duration: 6000 })
  else showToast(t('downloadtip.success'), { icon: 'success', duration: 3000 })
}
