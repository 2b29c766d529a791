export const DEFAULT_FONT_SIZE = 32

/** In rpx. */
export const FONT_SIZES = [
  { size: 28, label: 'components.kvQuestionSettings.small' },
  { size: DEFAULT_FONT_SIZE, label: 'components.kvQuestionSettings.middle' },
  { size: 36, label: 'components.kvQuestionSettings.big' },
] as const
