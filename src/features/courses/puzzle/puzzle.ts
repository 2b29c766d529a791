/** In rpx. */
export const BOARD = { width: 610, height: 343, piece: 80 }

const TOLERANCE_PX = 5

/** The picture and the place of its gap, in rpx, from one random number. */
export const drawPuzzle = (r = Math.random()) => ({
  picture: `/static/icon/puzzleVcode/${Math.max(1, Math.ceil(r * 4))}.jpg`,
  left: Math.max(500 * r, 250),
  top: 263 * r,
})

export const fits = (piecePx: number, gapPx: number) => Math.abs(piecePx - gapPx) <= TOLERANCE_PX
