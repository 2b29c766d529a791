export interface TextPiece {
  kind: 'text' | 'sub' | 'sup' | 'image' | 'formula'
  /** For an image, its file id. */
  text: string
}

// A marker never holds another: a text full of openings would take minutes to read.
const MARKUP = /(\[[!$](?:(?!\[[!$])[^\]\n])+\]|<sub>[^<]*<\/sub>|<sup>[^<]*<\/sup>)/

function readMarker(marker: string): TextPiece {
  if (marker.startsWith('[!')) return { kind: 'image', text: marker.slice(2, -1).replace(/\|.*/, '') }
  if (marker.startsWith('[$')) return { kind: 'formula', text: marker.slice(2, -1) }
  return { kind: marker.startsWith('<sub>') ? 'sub' : 'sup', text: marker.slice(5, -6) }
}

/** Splits a question's text at `[!file|caption]`, `[$formula]`, `<sub>` and `<sup>`. Anything else is plain text. */
export function parseMarkup(text?: string | null): TextPiece[] {
  return (text ?? '')
    .split(MARKUP)
    .map((part, index): TextPiece => (index % 2 ? readMarker(part) : { kind: 'text', text: part }))
    .filter((piece) => piece.kind !== 'text' || piece.text)
}

/** A question's text for a row of a list: without its pictures and formulas. */
export const plainText = (text: string) =>
  parseMarkup(text)
    .map((piece) => (piece.kind === 'image' || piece.kind === 'formula' ? ' ' : piece.text))
    .join('')
