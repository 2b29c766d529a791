import { clamp } from '@vueuse/core'

/** The rating for a touch that lies `position` star widths into the row. */
export function ratingAt(position: number, total: number) {
  const whole = Math.floor(position)
  const part = position - whole
  return clamp(whole + (part < 0.2 ? 0 : part <= 0.5 ? 0.5 : 1), 0, total)
}

/** How much of a star is filled; stars count from 1. */
export function starFill(rating: number, star: number) {
  const score = rating - star + 1
  return score > 0.5 ? 'full' : score > 0 ? 'half' : 'empty'
}
