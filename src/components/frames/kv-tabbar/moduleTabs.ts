const ICONS = '/static/icon/index'

const moduleTab = (id: string, moduleCode: number[], path: string, icon: string, plainIcon = icon) => ({
  id,
  moduleCode,
  path,
  blueIcon: `${ICONS}/blue/${icon}`,
  simpleIcon: `${ICONS}/simple/${plainIcon}`,
})

export const ISLAND_PATH = '/pages/island/index/index'

/** The tabs that a deployment may add. The first one that shares a module with its entry is taken. */
export const moduleTabList = [
  moduleTab('questionbank', [310101], '/pages/questionBank/index/index', 'tiku.svg'),
  moduleTab('course', [310302], '/pages/courseLearning/course/course', 'kaoshi.svg', 'kaoshi.png'),
  moduleTab('exam', [340101], '/pages/exam/index/index', 'wenjuanceping.svg'),
  moduleTab('island', [360101, 360103, 360201, 360401, 360402], ISLAND_PATH, 'zhuangzhi.svg'),
  moduleTab('TrainClassFormal', [320101], '/pages/trainingClass/index/index', 'peixunban.svg'),
]
