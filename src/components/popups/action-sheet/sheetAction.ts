import type { Component } from 'vue'

export interface SheetAction {
  label: string
  icon?: Component
  danger?: boolean
  /** The sheet stays open for its owner to close, so that a failed action can be tried again. */
  stay?: boolean
}

export interface RowAction extends SheetAction {
  run: () => unknown
}
