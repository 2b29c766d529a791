/**
 * Picks a picture by looking up the lower-cased extension in a table, with `unknown` for one that
 * is not listed.
 */
const EXTENSIONS = {
  doc: ['doc', 'docx', 'txt', 'rtf', 'wps'],
  xlsx: ['xls', 'xlsx', 'csv'],
  pptx: ['ppt', 'pptx'],
  pdf: ['pdf'],
  jpg: ['jpg', 'jpeg', 'png', 'gif', 'bmp', 'webp'],
  mp4: ['mp4', 'mov', 'avi', 'wmv', 'flv', 'mkv', 'webm'],
  zip: ['zip', 'rar', '7z'],
}

/** The picture for a file's name or bare extension. */
export function fileIcon(name: string) {
  // Without a dot `lastIndexOf` gives -1, so the slice starts at 0 and "PDF" is taken whole.
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase()
  const kind = Object.entries(EXTENSIONS).find(([, extensions]) => extensions.includes(extension))?.[0]
  return `/static/special/${kind ?? 'unknown'}.svg`
}
