import { paragraph, pictureParagraph } from '@/api/richText'

const documentOf = (text: string, pictures: string[] = []) =>
  JSON.stringify([paragraph(text.replaceAll('\n', '')), ...pictures.map(pictureParagraph)])

/** The stored form: a document, itself JSON text, beside a list of attachments that stays empty. */
export const writeAnswer = (text: string, pictures: string[]) =>
  JSON.stringify([documentOf(text, pictures), []])

function storedDocument(answer: string) {
  try {
    const parts: unknown = JSON.parse(answer)
    return Array.isArray(parts) && typeof parts[0] === 'string' ? parts[0] : undefined
  } catch {
    return undefined
  }
}

/** The rich-text document of an answer. Anything but the stored form is an old, plain answer. */
export const readAnswer = (answer: string) => storedDocument(answer) ?? documentOf(answer)
