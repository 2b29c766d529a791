import { shallowReactive, shallowRef } from 'vue'
import { getFileUrl, guid, uploadFile } from '@/core'

/** Feedback reports send these records as they are. */
export interface UploaderItem {
  /** Made up while the file is only on the phone. */
  fileId: string
  source: 'local' | 'server'
  url: string
}

export interface UploadCell {
  readonly key: string
  readonly video?: boolean
  item: UploaderItem
  /** Outlives the item's `url`, which an upload empties. */
  preview: string
}

export class UploadError extends Error {
  constructor(readonly failed: UploaderItem[]) {
    super(`${failed.length} file(s) did not reach the file server`)
  }
}

const isLocal = (cell: UploadCell) => cell.item.source === 'local'
const localItem = (url: string): UploaderItem => ({ fileId: guid.newid(), source: 'local', url })

/** The files of one uploader, in the order of its grid. */
export function createUploads() {
  const cells = shallowRef<UploadCell[]>([])
  const underWay = new Map<UploaderItem, Promise<void>>()

  function serverCell(fileId: string) {
    const cell = shallowReactive<UploadCell>({
      key: fileId,
      item: { fileId, source: 'server', url: '' },
      preview: '',
    })
    // The file is listed even without its address, or a save would drop it from the record.
    getFileUrl(fileId).then(
      (url) => Object.assign(cell, { item: { ...cell.item, url }, preview: url }),
      () => {},
    )
    return cell
  }

  /** Replaces the files that are on the server; those still on the phone stay in front. */
  function showServerFiles(fileIds: readonly string[]) {
    const known = (id: string) => cells.value.find(({ item }) => item.fileId === id)
    const ids = [...new Set(fileIds)].filter(Boolean)
    cells.value = [...cells.value.filter(isLocal), ...ids.map((id) => known(id) ?? serverCell(id))]
  }

  function add(path: string, video = false) {
    const item = localItem(path)
    const cell = shallowReactive<UploadCell>({ key: item.fileId, video, item, preview: path })
    cells.value = [...cells.value, cell]
    return cell
  }

  function replace(cell: UploadCell, path: string) {
    Object.assign(cell, { item: localItem(path), preview: path })
  }

  function remove(cell: UploadCell) {
    cells.value = cells.value.filter((other) => other !== cell)
  }

  async function send(cell: UploadCell, serverFolder: string) {
    const { item } = cell
    const sending =
      underWay.get(item) ??
      uploadFile({ filePath: item.url, serverFolder })
        .then((fileId) => {
          if (cell.item === item) cell.item = { fileId, source: 'server', url: '' }
        })
        .finally(() => underWay.delete(item))
    underWay.set(item, sending)
    return sending
  }

  /** Uploads, side by side or in turn, whatever is only on the phone, and resolves with the items that still are. */
  async function uploadAll(serverFolder: string, inTurn = false) {
    const waiting = cells.value.filter(isLocal)
    for (const batch of inTurn ? waiting.map((cell) => [cell]) : [waiting])
      await Promise.allSettled(batch.filter(isLocal).map((cell) => send(cell, serverFolder)))
    return cells.value.filter(isLocal).map(({ item }) => item)
  }

  return { cells, showServerFiles, add, replace, remove, uploadAll }
}
