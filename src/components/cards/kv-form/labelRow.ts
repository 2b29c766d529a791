export interface LabelRow {
  label: string
  data?: string | number | null
  /** The slot that draws the value in place of `data`. */
  slot?: string
  /** Lines of `data` to show: one when unset, all when negative. */
  lineNumber?: number
  unShow?: boolean
}
