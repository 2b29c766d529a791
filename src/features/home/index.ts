export { default as ModuleEntries } from './entries/ModuleEntries.vue'
export type { CountSource, ModuleEntry } from './entries/moduleEntry'
export { useGranted } from './entries/useGranted'
