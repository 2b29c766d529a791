import type { CSSProperties } from 'vue'
import { rpx } from '@/platform'

/** A run of text, a picture or a link; in a table also a row or a cell. */
export interface RichNode {
  type?: string
  text?: string
  bold?: boolean
  italic?: boolean
  through?: boolean
  underline?: boolean
  bgColor?: string
  color?: string
  fontSize?: string
  fontFamily?: string
  /** A picture's file id. */
  src?: string
  url?: string
  children: RichNode[]
}

export interface RichBlock {
  type?: string
  lineHeight?: string
  textAlign?: string
  indent?: string
  ordered?: boolean
  /** A numbered entry's number: counted here, never taken from the writer. */
  order?: number
  children: RichNode[]
}

const isRecord = (value: unknown): value is { children?: unknown } =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const isPlain = (value: unknown) => ['string', 'number', 'boolean'].includes(typeof value)

/** Whatever the writer left there, a node has a list of children, and its other fields can be shown. */
function nodesOf(list: unknown): RichNode[] {
  if (!Array.isArray(list)) return []
  return list.filter(isRecord).map((node) => ({
    ...Object.fromEntries(Object.entries(node).filter(([, value]) => isPlain(value))),
    children: nodesOf(node.children),
  }))
}

function parseBlocks(text: string): RichBlock[] | undefined {
  try {
    const parsed: unknown = JSON.parse(text.replace(/[\r\n]/g, ''))
    // "[1]" is JSON too, but somebody's plain text.
    return Array.isArray(parsed) && (!parsed.length || parsed.some(isRecord)) ? nodesOf(parsed) : undefined
  } catch {
    return undefined
  }
}

/** The blocks of a stored document. Any other text is one paragraph. */
export function readDocument(text: string): RichBlock[] {
  if (!text) return []
  const blocks = parseBlocks(text) ?? [{ children: [{ text, children: [] }] }]
  let count = 0
  return blocks.map((block) => {
    count = block.type === 'list-item' && block.ordered ? count + 1 : 0
    return { ...block, order: count || undefined }
  })
}

export const plainText = (node: RichNode): string => (node.text ?? '') + node.children.map(plainText).join('')

/** A stored document's texts run together, for a preview. */
export const documentText = (text: string) => readDocument(text).map(plainText).join('')

/** Sizes, colours and fonts are short. Over a text of many thousand signs, the drawing of one may take minutes. */
const LONGEST_VALUE = 300

function styleValue(stored: unknown) {
  const text = String(stored ?? '')
  return text.length <= LONGEST_VALUE ? rpx(text) : undefined
}

// Each stored value is set as one property, so it cannot bring other declarations with it.
export const blockStyle = (block: RichBlock) =>
  ({
    lineHeight: styleValue(block.lineHeight),
    textAlign: styleValue(block.textAlign),
    textIndent: styleValue(block.indent),
  }) as CSSProperties

export function leafStyle(leaf: RichNode): CSSProperties {
  const lines = [leaf.underline && 'underline', leaf.through && 'line-through'].filter(Boolean)
  return {
    fontWeight: leaf.bold ? 600 : undefined,
    fontStyle: leaf.italic ? 'italic' : undefined,
    textDecorationLine: lines.join(' '),
    backgroundColor: styleValue(leaf.bgColor),
    color: styleValue(leaf.color),
    fontSize: styleValue(leaf.fontSize),
    fontFamily: styleValue(leaf.fontFamily),
  }
}
