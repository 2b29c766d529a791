import { NOTICE_MODULE } from '@/api/notices'
import { getUISetting, ModuleCode, setting, type HomeLayout } from '@/core'
import { onlyGranted } from './entries/useGranted'

/** Each known section, and the module without which it is left out. */
const GATES = {
  task: undefined,
  panel: undefined,
  weichuangxin: undefined,
  taskTwo: undefined,
  information: NOTICE_MODULE,
  informationNormal: NOTICE_MODULE,
  practice: ModuleCode.Practice.DailyPractice.DailyPractice,
  course: ModuleCode.Resource.Course.ResourceCourseStudy,
}

type SectionName = keyof typeof GATES

const FALLBACK_SECTIONS: SectionName[] = ['task', 'panel', 'information', 'practice', 'course']

const isSection = (name: string): name is SectionName => Object.hasOwn(GATES, name)

/** The modules are checked here, so that all sections take their places at once. */
export async function loadLayout() {
  const layout = (await getUISetting<Partial<HomeLayout>>('appIndex')) ?? setting.currentIndexUiSettingDefault
  const names = layout.components?.length ? layout.components.filter(isSection) : FALLBACK_SECTIONS
  const sections = await onlyGranted(names.map((name) => ({ name, module: GATES[name] })))
  return { ...layout.settingInfos, sections: sections.map(({ name }) => name) }
}
