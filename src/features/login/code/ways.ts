/** How a one-time code reaches the user. */
export type CodeWay = 'phone' | 'email'

export interface TypedCode {
  target: string
  code: string
}

const PATTERNS: Record<CodeWay, RegExp> = {
  phone: /^1\d{10}$/,
  email: /^[\w.+-]+@[\w-]+(\.[\w-]+)+$/,
}

const WAY_OF_NAME: Record<string, CodeWay | undefined> = { Phone: 'phone', SMS: 'phone', Email: 'email' }

export const isValidTarget = (way: CodeWay, target: string) => PATTERNS[way].test(target)

/** Registration is looser: the domain needs three characters, and any sign may stand for its dots. */
export const isApplicantEmail = (text: string) => /^[\w.+-]+@(?=.{3})[\w-]+([^\w-][\w-]+)*$/.test(text)

export const otherCodeWay = (way: CodeWay): CodeWay => (way === 'phone' ? 'email' : 'phone')

/** Of the ways that a server names, those that work with a code, in its order. */
export const codeWays = (names?: string[] | null) => (names ?? []).flatMap((name) => WAY_OF_NAME[name] ?? [])
