/**
 * Maps a file name to a picture by its lower-cased extension, with `unknown` for one that is not
 * listed.
 */
const EXTENSIONS = {
  doc: ['doc', 'docx'],
  xlsx: ['xls', 'xlsx'],
  pptx: ['ppt', 'pptx'],
  pdf: ['pdf'],
  jpg: ['jpg', 'jpeg', 'png', 'gif', 'bmp', 'svg'],
  mp4: ['mp4'],
  zip: ['zip'],
}

/** The picture for a file's name or bare extension. */
export function fileIcon(name?: string | null) {
  // A name without a dot counts as the extension itself; null gives an empty one, which matches no
  // kind.
  const extension = name?.split('.').at(-1)!.toLowerCase() ?? ''
  const kind = Object.entries(EXTENSIONS).find(([, extensions]) => extensions.includes(extension))?.[0]
  return `/static/special/${kind ?? 'unknown'}.svg`
}
