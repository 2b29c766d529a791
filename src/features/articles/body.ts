import { paragraph } from '@/api/richText'

type Blocks = { children?: Record<string, unknown>[] }[]

/** The text of a body that is one unformatted paragraph; undefined for a rich one, which a phone cannot edit. */
export function plainBody(content?: string | null): string | undefined {
  if (!content) return ''
  try {
    const [block, ...moreBlocks] = JSON.parse(content) as Blocks
    const [leaf, ...moreLeaves] = block?.children ?? []
    const { text = '', ...marks } = leaf ?? {}
    const plain = !moreBlocks.length && !moreLeaves.length && !Object.keys(marks).length
    return plain && typeof text === 'string' ? text : undefined
  } catch {
    return undefined
  }
}

/** A rich body goes back as it came, unless the learner has typed another. */
export function contentToSave(text: string, original?: string | null): string {
  if (!text && original && plainBody(original) === undefined) return original
  return JSON.stringify([paragraph(text)])
}
