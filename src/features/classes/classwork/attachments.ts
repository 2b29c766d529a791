import { getFileInfo, getFileUrl } from '@/core'

export interface Attachment {
  id: string
  name: string
  url: string
  kind: 'image' | 'video' | 'other'
}

function kindOf(name?: string | null): Attachment['kind'] {
  const ending = name?.split('.').at(-1)!.toLowerCase() ?? ''
  if (['png', 'jpg', 'jpeg'].includes(ending)) return 'image'
  return ['mp4', 'mp3'].includes(ending) ? 'video' : 'other'
}

async function lookUp(id: string): Promise<Attachment> {
  const name = (await getFileInfo(id)).model.fileName
  return { id, name, url: await getFileUrl(id), kind: kindOf(name) }
}

/** In the order of the ids. A file that the server cannot tell of is left out. */
export async function getAttachments(ids: string[]): Promise<Attachment[]> {
  return (await Promise.all(ids.map((id) => lookUp(id).catch(() => [])))).flat()
}
