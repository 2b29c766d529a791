/*
 * Gives the app the file server's address and verify value, and answers the handlers called there.
 * Downloads, file details and links look a file up with getFile, while both ways of uploading end
 * in storeUpload.
 */
import { fileHandlers, fileServerApi } from '../src/api/files'
import { refuse, serve, serveFiles, verifyValueOf } from './frame'
import { getFile, storeUpload } from './stores'

serve(fileServerApi.GetInfo, ({ user, addresses }) => ({
  FileServer: addresses.files,
  VerifyData: verifyValueOf(user),
}))

serveFiles(fileHandlers.download, ({ params, send }) => send(getFile(params.id)))

serveFiles(fileHandlers.manage, ({ params }) => {
  if (params.cmd !== 'get_info') refuse('不支持的操作')
  const { id, name, bytes } = getFile(params.id)
  return { model: { fid: id, fileName: name, size: bytes().length } }
})

serveFiles(fileHandlers.questionFile, ({ params, urlOf }) => {
  const { id, type } = getFile(params.id)
  return { url: urlOf(id), mime: type }
})

serveFiles(fileHandlers.upload, async ({ params, upload }) => {
  if (params.cmd === 'add_base64img') {
    // Cuts a prefix such as `data:image/png;base64,` up to its comma. Missing data becomes an
    // empty text and so zero bytes, which is answered as an error.
    const bytes = Buffer.from(params.fileData?.replace(/^data:[^,]*,/, '') ?? '', 'base64')
    if (!bytes.length) return { state: 'error', fid: '' }
    return { state: 'success', fid: storeUpload(`照片.${params.fileType ?? 'jpg'}`, bytes) }
  }
  if (params.cmd !== 'add' || !upload) refuse('没有收到文件')
  // This upload replies with the bare id as text, unlike the base64 one, which wraps it in an
  // object.
  return new Response(storeUpload(upload.name, Buffer.from(await upload.arrayBuffer()), upload.type))
})
