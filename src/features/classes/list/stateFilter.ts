/*
 * Builds the filter of the class list from a sign-up section and a study section, each open to
 * several choices. Each state's name serves both as the option's `type` and as the end of its
 * message key, so renaming one affects both.
 */
import type { FilterSection, SectionsGroup } from '@/components'
import { t } from '@/core'

const TEXT = 'pages.trainingClass.index.components.content'
const SIGN_UP = ['canSignUp', 'auditing', 'reject'] as const
const STUDY = ['unLearned', 'learning', 'graduated', 'unStart'] as const
const PROJECT_RESULTS = ['failed', 'passed'] as const

type Option = (typeof SIGN_UP | typeof STUDY | typeof PROJECT_RESULTS)[number]

function section(type: string, name: 'applyState' | 'learnState', options: readonly Option[]): FilterSection {
  const children = options.map((option) => ({ type: option, name: t(`${TEXT}.${option}`) }))
  return { type, name: t(`${TEXT}.${name}`), multi: true, children }
}

/** The list's filter, with every state chosen. */
export function stateFilter(hasProjects: boolean): SectionsGroup {
  const list = [
    section('SignUp', 'applyState', SIGN_UP),
    section('Study', 'learnState', hasProjects ? [...STUDY, ...PROJECT_RESULTS] : STUDY),
  ]
  // One array for each section, in the sections' order. `selection` and `defaultSelection` are
  // this same array, so changing either in place would change both.
  const all = list.map(({ children }) => children)
  return {
    type: 'filter',
    name: t('kv.kvHanderFilter.filterName'),
    list,
    selection: all,
    defaultSelection: all,
  }
}
