import type { QuestionBaseType } from '../../../src/api/answering'

/** A question as its author writes it. */
export interface Draft {
  baseType: QuestionBaseType
  title: string
  options?: string
  answer: string
  keyword?: string
  analysis?: string
  /** The file id of an attachment. */
  file?: string
  children?: Draft[]
}

export const judgment = (title: string, holds: boolean, keyword: string, analysis: string): Draft => ({
  baseType: 'Judgment',
  title,
  options: '正确;错误',
  answer: holds ? 'A' : 'B',
  keyword,
  analysis,
})

/** The right options begin with "*"; more than one makes it a multiple choice. */
export function choice(title: string, options: string, keyword: string, analysis: string): Draft {
  const letters = options.split(';').flatMap((text, i) => (text.startsWith('*') ? 'ABCDEF'.charAt(i) : []))
  return {
    baseType: letters.length > 1 ? 'MultipleChoose' : 'SingleChoose',
    title,
    options: options.replaceAll('*', ''),
    answer: letters.join(';'),
    keyword,
    analysis,
  }
}

/** The answers stand in braces where their blanks are. */
export const blanks = (text: string, keyword: string, analysis?: string): Draft => ({
  baseType: 'FillInTheBlanks',
  title: text.replace(/\{.+?\}/g, '___'),
  answer: Array.from(text.matchAll(/\{(.+?)\}/g), (match) => match[1]).join(';'),
  keyword,
  analysis,
})

export const essay = (title: string, answer: string, keyword: string): Draft => ({
  baseType: 'Essay',
  title,
  answer,
  keyword,
})

export const combo = (title: string, ...children: Draft[]): Draft => ({
  baseType: 'Combo',
  title,
  answer: '',
  children,
})

export const withFile = (file: string, draft: Draft): Draft => ({ ...draft, file })
