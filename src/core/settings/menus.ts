import type { HomeLayout, PanelSetting, PersonalMenuItem, Setting, TabbarItem } from './types.ts'

export const defaultTabbar: TabbarItem[] = [
  {
    id: 'index',
    name: 'global.module.index',
    type: 'Page',
    blueIcon: '/static/icon/index/blue/zhuye.svg',
    simpleIcon: '/static/icon/index/simple/zhuye.svg',
    path: '/pages/index/index',
  },
  {
    id: 'my',
    name: 'global.module.my',
    type: 'Page',
    blueIcon: '/static/icon/my/blue/my.svg',
    simpleIcon: '/static/icon/my/simple/my.svg',
    path: '/pages/personal/index/index',
  },
]

export const searchCategories: Setting['currentIndexSearchList'] = [
  { Id: 'All', Name: 'pages.index.search.searchList.all' },
  { Id: 'Course', Name: 'pages.index.search.searchList.courseLearning', ModuleCode: 310302 },
  { Id: 'QuestionBank', Name: 'pages.index.search.searchList.questionBankLearning', ModuleCode: 310101 },
  { Id: 'Special', Name: 'pages.special.index.index.title', ModuleCode: 320202 },
  { Id: 'TrainingClass', Name: 'pages.trainingClass.index.index.title', ModuleCode: 320101 },
  { Id: 'Matrix', Name: 'global.module.matrix', ModuleCode: 360201 },
  { Id: 'Exam', Name: 'pages.exam.list.list.myExam', ModuleCode: 340101 },
  { Id: 'Questionnaire', Name: 'global.module.survey', ModuleCode: 210101 },
  { Id: 'Article', Name: 'global.module.document', ModuleCode: 310501 },
  { Id: 'Experience', Name: 'global.module.share', ModuleCode: 310701 },
]

export const collectionTabs: Setting['currentCollectionList'] = [
  { Id: 'course', Name: 'view.personal.collection.course' },
  { Id: 'questionBank', Name: 'view.personal.collection.bank' },
  { Id: 'question', Name: 'view.personal.collection.question' },
  { Id: 'document', Name: 'view.personal.collection.document' },
]

type MenuEntry = (moudleId: PersonalMenuItem['moudleId'], name: string) => PersonalMenuItem

const tile: MenuEntry = (moudleId, name) => ({
  moudleId,
  icon: `/static/icon/my/blue/${name}_shadow.png`,
  text: `global.module.${name}`,
})

const glyph: MenuEntry = (moudleId, name) => ({
  moudleId,
  icon: `/static/icon/my/simple/${name.replace('.', '_')}.svg`,
  text: `global.module.${name}`,
})

export const personalCompulsory = [
  tile('TrainClassFormal', 'training'),
  tile(340101, 'exam'),
  tile('evaluation', 'evaluation'),
  tile(210101, 'survey'),
  tile('TrainSubjectFormal', 'topic'),
  tile(['ResourceCourseStudy'], 'homework'),
  tile('ServiceLiveClass', 'live'),
  tile([602211, 602411], 'approval'),
]

export const personalSelected = [
  glyph(360201, 'matrix'),
  glyph(310701, 'share'),
  glyph(410201, 'expert'),
  glyph(310501, 'document'),
  glyph(510102, 'shop'),
  glyph(210603, 'certificate'),
]

export const personalHistory = [
  glyph('Collection', 'collect'),
  glyph(310103, 'wrong'),
  glyph(111111, 'note'),
  glyph('integralHistory', 'point.history'),
  glyph(222222, 'study.history'),
  glyph('examHistory', 'exam.history'),
  glyph('orderHistory', 'order.history'),
  glyph(430401, 'goal'),
  glyph('ServiceLiveClass', 'live.history'),
]

// The server's layouts carry more fields for its editor; these are the ones that the app reads.
const panels = (show: boolean, ...names: string[]) =>
  names.map((nameData): PanelSetting => ({ nameData, show, name: {} }))

export const defaultHomeLayout: HomeLayout = {
  components: ['task', 'panel', 'information', 'course'],
  settingInfos: {
    panelList: [
      ...panels(true, 'specialSubject', 'courseLearning', 'weekPractice', 'breakthroughGame'),
      ...panels(false, 'userPK', 'questionnaireEvaluation', 'exposureTable', 'specializedLearning', 'myExam'),
      ...panels(false, 'myTrainingCourse', 'integralTask', 'liveClass', 'exerciseOfQuestionbank'),
    ],
    logoSetting: { logo: false, logoImg: '', logoImgReverse: '' },
  },
}
