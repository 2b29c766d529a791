/*
 * Decides which items the home panel shows and under which captions. The layout's settings are
 * filtered against the ITEMS table, cut to a maximum and given the layout's own title; if none are
 * left, the default items step in. Each result joins the table's entry with the chosen name, so
 * the table stays the one source of icons, gates and counts.
 */
import type { HomeLayout, MessageKey, ModuleName, PanelSetting, RoutePath } from '@/core'
import type { CountSource } from '../entries/moduleEntry'

/**
 * Cuts the prefix off each matching message key, so a caption without a translation key fails to
 * compile.
 */
type CaptionOf<Key> = Key extends `pages.index.components.panel.${infer Caption}` ? Caption : never

interface PanelItem {
  caption: CaptionOf<MessageKey>
  /** The picture's name under /static/index/, after "icon_". */
  icon: string
  /** The module that the user must have, which the item also opens. */
  gate?: ModuleName
  /** What an item without a gate opens: a module, or a page that belongs to none. */
  module?: string
  /**
   * Typed as a route path, so a page that is not registered there is a compile error.
   */
  page?: RoutePath
  /**
   * An item may add up several sources, as questionnaireEvaluation does with two.
   */
  counts?: CountSource[]
}

/**
 * `satisfies` checks the entries but keeps the literal keys, from which ItemName is derived. The
 * keys are the names that a layout sends as nameData, so renaming one drops it from such layouts.
 */
const ITEMS = {
  myExam: {
    caption: 'ExaminationFormalExam',
    icon: 'wodekaoshi.png',
    gate: 'ExaminationFormalExam',
    counts: ['exams'],
  },
  myTrainingCourse: {
    caption: 'TrainClassFormal',
    icon: 'peixunban.png',
    gate: 'TrainClassFormal',
    counts: ['classes'],
  },
  questionnaireEvaluation: {
    caption: 'EvaluationSurvey',
    icon: 'wenjuandiaocha.png',
    gate: 'EvaluationSurvey',
    counts: ['questionnaires', 'evaluations'],
  },
  integralTask: { caption: 'IntegralTask', icon: 'jifenrenwu.png', module: 'IntegralTask' },
  liveClass: {
    caption: 'ServiceLiveClass',
    icon: 'zhiboketang.png',
    gate: 'ServiceLiveClass',
    counts: ['liveClasses'],
  },
  specialSubject: {
    caption: 'TrainSubjectFormal',
    icon: 'zhuantizhuanxiang.png',
    gate: 'TrainSubjectFormal',
    counts: ['topics'],
  },
  exerciseOfQuestionbank: {
    caption: 'ResourceQuestionQuestionbank',
    icon: 'tikulianxi.png',
    gate: 'ResourceQuestionQuestionbank',
  },
  courseLearning: { caption: 'ResourceCourseStudy', icon: 'kechegnxuexi.png', gate: 'ResourceCourseStudy' },
  specializedLearning: { caption: 'SpecializedLearning', icon: 'dingxiangxuexi_false.png' },
  exposureTable: { caption: 'ExposureTable', icon: 'baoguangtai.png', page: '/pages/exposure/index/index' },
  weekPractice: { caption: 'PracticeWeekPractice', icon: 'meizhouyilian.png', gate: 'PracticeWeekPractice' },
  breakthroughGame: {
    caption: 'PracticePointAnswer',
    icon: 'chuangguandat.png',
    gate: 'PracticePointAnswer',
  },
  userPK: { caption: 'PracticeUserPK', icon: 'tongxuepk.png', gate: 'PracticeUserPK' },
  positionQualification: {
    caption: 'PositionQualification',
    icon: 'gangweipeixun.png',
    page: '/pages/positionQualification/index/index',
  },
  expert: { caption: 'expert', icon: 'zhuanjiazaixian.png', module: 'CommunicationExpertCenter' },
  experience: { caption: 'experience', icon: 'jingyanfenxiang.png', module: 'ResourceExperienceShare' },
  shop: { caption: 'shop', icon: 'jifenshangcheng.png', module: 'StudyTaskIntegralGood' },
  island: { caption: 'island', icon: 'zhuangzhixuexi.png', module: 'IslandEquipmentInfo' },
  cyclePractice: { caption: 'cycle', icon: 'meiridati.svg', module: 'CyclePractice' },
} satisfies Record<string, PanelItem>

type ItemName = keyof typeof ITEMS

/**
 * Used whole and in this order; the limit below does not apply to these nine.
 */
const DEFAULT_ITEMS: ItemName[] = [
  'specialSubject',
  'courseLearning',
  'weekPractice',
  'breakthroughGame',
  'userPK',
  'questionnaireEvaluation',
  'exposureTable',
  'specializedLearning',
  'positionQualification',
]
/**
 * Counted after hidden and unknown items are gone, so those take up no place.
 */
const MOST_FROM_LAYOUT = 8

/** The layout's own caption in this locale, else in the first variant of its language. */
function ownCaption(names: PanelSetting['name'], locale: string) {
  // 'zh-Hans' gives 'zh'. The default only satisfies the type, as split returns at least one part.
  const [language = locale] = locale.split('-')
  // An empty caption also falls through to the search by language: 'en' with only an 'en-US'
  // caption gives that one. The first matching key wins, even if its text is empty.
  return names?.[locale] || Object.entries(names ?? {}).find(([key]) => key.includes(language))?.[1]
}

/** The items that the layout chooses, or the default ones when it chooses none. */
export function panelItems(
  panelList: HomeLayout['settingInfos']['panelList'],
  locale: string,
): (PanelItem & { name: ItemName; title?: string })[] {
  // The layout sends either the bare list or an object that holds it under `settings`.
  const settings = (Array.isArray(panelList) ? panelList : panelList?.settings) ?? []
  // Object.hasOwn keeps out inherited names such as 'toString', which makes the cast to ItemName
  // below hold.
  const chosen = settings
    .filter(({ show, nameData }) => show && Object.hasOwn(ITEMS, nameData))
    .slice(0, MOST_FROM_LAYOUT)
    .map(({ nameData, name }) => ({ name: nameData as ItemName, title: ownCaption(name, locale) }))
  const items = chosen.length ? chosen : DEFAULT_ITEMS.map((name) => ({ name }))
  // Default items have no title, and a chosen one may lack it too; the table's caption is there in
  // either case.
  return items.map((item) => ({ ...ITEMS[item.name], ...item }))
}
