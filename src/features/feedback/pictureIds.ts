/** The pictures of a feedback. A damaged list holds none. */
export function pictureIds(files: string | null | undefined): string[] {
  try {
    const list = JSON.parse(files ?? '') as (string | { fileId?: string })[]
    return list.flatMap((file) => (typeof file === 'string' ? file : file.fileId) || [])
  } catch {
    return []
  }
}
