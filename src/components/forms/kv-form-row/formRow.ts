import { inject, type InjectionKey } from 'vue'

/** The attributes that tie a control to the label of its row. */
export const rowControlKey: InjectionKey<{ id: string; 'aria-labelledby': string }> = Symbol('form row')

export const useRowControl = () => inject(rowControlKey, undefined)
