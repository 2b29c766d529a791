import { atCamera } from './foreground'
import { keepTempFile, type TempFile } from './tempFiles'

export type MediaSource = 'album' | 'camera'

interface FileChoice {
  /** As the attribute of a file input. */
  accept?: string
  count?: number
  source?: MediaSource
  /** Which camera opens; "user" is the front one. */
  facing?: 'user' | 'environment'
}

/** Opens the system's chooser; resolves with no files when it is cancelled. Call it from a tap. */
function chooseFiles({ accept = '', count = 1, source, facing = 'environment' }: FileChoice = {}): Promise<
  TempFile[]
> {
  const input = Object.assign(document.createElement('input'), {
    type: 'file',
    accept,
    multiple: count > 1,
    hidden: true,
  })
  if (source === 'camera') {
    input.setAttribute('capture', facing)
    atCamera.value = true
  }
  // iOS reports no choice for an input that is not in the document.
  document.body.append(input)
  return new Promise((resolve) => {
    input.onchange = input.oncancel = () => {
      input.remove()
      atCamera.value = false
      resolve([...(input.files ?? [])].slice(0, count).map((file) => keepTempFile(file)))
    }
    input.click()
  })
}

export function chooseImages(choice: Omit<FileChoice, 'accept'> = {}): Promise<TempFile[]> {
  return chooseFiles({ ...choice, accept: 'image/*' })
}

export async function chooseVideo(source?: MediaSource): Promise<TempFile | undefined> {
  return (await chooseFiles({ accept: 'video/*', source }))[0]
}

/**
 * Hands a document to the system, which offers to open or keep it. It is never shown in a tab:
 * an object URL has the app's origin, and a web page among the documents would run there.
 */
export function openDocument(content: Blob, name: string): void {
  const href = URL.createObjectURL(content)
  Object.assign(document.createElement('a'), { href, download: name }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}
