/*
 * Turns the configured personal menu into entries that can be shown and opened. Each entry gets
 * its title, the sources of its counts and a function that opens its module. The island goes its
 * own way, since its page opens in one of two styles depending on the interface settings.
 */
import { CLASS_MODULE } from '@/api/classes'
import { signWhenSlow } from '@/components'
import {
  getIntValue,
  getModulePath,
  getUISetting,
  markTopPage,
  ModuleCode,
  navigateTo,
  navigateToModule,
  t,
  translate,
  type PersonalMenuItem,
} from '@/core'
import type { CountSource, ModuleEntry } from '@/features/home'
import { showToast } from '@/platform'

type MenuId = PersonalMenuItem['moudleId']

export const ISLAND = ModuleCode.Island.Equipment.IslandEquipmentInfo

const COUNTS: Record<string, CountSource> = {
  [ModuleCode.Examination.Formal.ExaminationFormalExam]: 'exams',
  [ModuleCode.Evaluation.Survey.EvaluationSurvey]: 'questionnaires',
  [ModuleCode.Train.Subject.TrainSubjectFormal]: 'topics',
  [CLASS_MODULE]: 'classes',
  evaluation: 'evaluations',
}

/**
 * A name becomes its integer code where it has one and otherwise stays as it is, which is how
 * 'evaluation' can be a key of `COUNTS`. An array becomes '', which has no count.
 */
const codeOf = (id: MenuId) => (Array.isArray(id) ? '' : (getIntValue(id) ?? id))

async function openIsland() {
  // Taken before the request, so that a late reply does not navigate once the user has moved on.
  const stillThere = markTopPage()
  const layout = await signWhenSlow(getUISetting<{ components?: string[] }>('index')).catch(() => null)
  // The map needs a loaded component list without 'islandMy'; a failed request or a missing list
  // leads to the list style.
  const asMap = layout?.components && !layout.components.includes('islandMy')
  if (stillThere()) await navigateTo('/pages/island/index/index', asMap ? {} : { style: 'list' })
}

export function openModule(id: MenuId): void {
  if (id === ISLAND) void openIsland()
  else if (navigateToModule(id) === 'noPath') showToast(t('pages.personal.index.other.developing'))
}

/** The evaluations within training classes count only where the menu offers the classes. */
function countsOf(id: MenuId, menu: PersonalMenuItem[]): CountSource[] {
  // With 'evaluation' and the classes both in the menu, this yields 'evaluations' and
  // 'classEvaluations'; without the classes, only the first.
  const source = COUNTS[codeOf(id)]
  const withClasses =
    source === 'evaluations' && menu.some(({ moudleId }) => codeOf(moudleId) === CLASS_MODULE)
  return withClasses ? [source, 'classEvaluations'] : source ? [source] : []
}

/**
 * `islandName` replaces the title of the island alone, and if empty leaves the translated text.
 * Counts stay empty unless `counted` is set.
 */
export const menuEntries = (
  menu: PersonalMenuItem[] = [],
  { counted = false, islandName = '' } = {},
): ModuleEntry[] =>
  menu.map(({ moudleId, icon, text }) => ({
    title: (moudleId === ISLAND && islandName) || translate(text),
    icon,
    module: moudleId,
    counts: counted ? countsOf(moudleId, menu) : [],
    blank: getModulePath(moudleId) === 'noPath',
    open: () => openModule(moudleId),
  }))
