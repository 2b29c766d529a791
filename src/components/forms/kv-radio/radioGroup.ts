/*
 * Types the injection key through which radios can read their group's state and choose a value.
 */
import type { InjectionKey } from 'vue'

export type RadioValue = string | number | boolean

interface RadioGroup {
  readonly value: RadioValue | undefined
  readonly disable: boolean
  choose(label: RadioValue): void
}

export const radioGroup: InjectionKey<RadioGroup> = Symbol('radioGroup')
