/** Files that the app holds for a while. A file's path is an object URL, so it also serves as a `src`. */
const files = new Map<string, File>()

export interface TempFile {
  filePath: string
  name: string
  size: number
  type: string
}

export function keepTempFile(content: Blob, name?: string): TempFile {
  const fileName = name ?? (content instanceof File ? content.name : `file.${extensionOf(content.type)}`)
  const file = new File([content], fileName, { type: content.type })
  const filePath = URL.createObjectURL(file)
  files.set(filePath, file)
  return { filePath, name: file.name, size: file.size, type: file.type }
}

/** Undefined for any path that the app did not hand out itself. */
export function getTempFile(filePath: string): File | undefined {
  return files.get(filePath)
}

export function removeTempFile(filePath: string): void {
  if (files.delete(filePath)) URL.revokeObjectURL(filePath)
}

export function removeAllTempFiles(): void {
  for (const filePath of files.keys()) removeTempFile(filePath)
}

function extensionOf(type: string) {
  return type === 'image/jpeg' ? 'jpg' : (/\/(\w+)/.exec(type)?.[1] ?? 'bin')
}
