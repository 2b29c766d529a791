import { rpx } from '@/platform'
export const DEFAULT_FONT_SIZE = 32

/** In rpx. */
export const FONT_SIZES = [
  { size: 28, label: 'components.kvQuestionSettings.small' },
  { size: DEFAULT_FONT_SIZE, label: 'components.kvQuestionSettings.middle' },
  { size: 36, label: 'components.kvQuestionSettings.big' },
] as const

/** In the column's measure, but no smaller than on a narrow phone: the browser's zoom narrows the column. */
export const textSize = (size: number) => `max(${rpx(size)}, ${size * 0.48}px)`
