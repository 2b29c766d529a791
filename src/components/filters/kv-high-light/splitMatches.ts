export interface Piece {
  text: string
  marked: boolean
}

/** Cuts a text at every occurrence of another, whatever the letter case; the pieces keep their own letters. */
export function splitMatches(text: string, searchText: string): Piece[] {
  const literal = searchText.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')
  const parts = searchText ? text.split(new RegExp(`(${literal})`, 'i')) : [text]
  return parts.map((part, index) => ({ text: part, marked: index % 2 === 1 })).filter((piece) => piece.text)
}
