/*
 * Lists the optional tabs as plain data, each with the module codes it answers to, its page and
 * two icon paths. A helper builds the entries so that the icon folders are named in one place.
 */
import { ModuleCode } from '@/core'

const { Examination, Island, Resource, Train } = ModuleCode

const ICONS = '/static/icon/index'

/**
 * The simple icon shares the file name of the blue one unless a fifth argument is given: `course`
 * uses `kaoshi.svg` in the blue folder and `kaoshi.png` in the simple one.
 */
const moduleTab = (id: string, moduleCode: number[], path: string, icon: string, plainIcon = icon) => ({
  id,
  moduleCode,
  path,
  blueIcon: `${ICONS}/blue/${icon}`,
  simpleIcon: `${ICONS}/simple/${plainIcon}`,
})

/**
 * Exported and also used by the island entry below, so both keep the same path.
 */
export const ISLAND_PATH = '/pages/island/index/index'

/** The tabs that a deployment may add. The first one that shares a module with its entry is taken. */
export const moduleTabList = [
  moduleTab(
    'questionbank',
    [Resource.Question.ResourceQuestionQuestionbank],
    '/pages/questionBank/index/index',
    'tiku.svg',
  ),
  moduleTab(
    'course',
    [Resource.Course.ResourceCourseStudy],
    '/pages/courseLearning/course/course',
    'kaoshi.svg',
    'kaoshi.png',
  ),
  moduleTab(
    'exam',
    [Examination.Formal.ExaminationFormalExam],
    '/pages/exam/index/index',
    'wenjuanceping.svg',
  ),
  moduleTab(
    'island',
    [
      Island.Template.IslandTemplateStructure,
      Island.Template.IslandTemplateInfo,
      Island.Equipment.IslandEquipmentInfo,
      Island.Apply.IslandApplyExam,
      Island.Apply.IslandApplyTrain,
    ],
    ISLAND_PATH,
    'zhuangzhi.svg',
  ),
  moduleTab(
    'TrainClassFormal',
    [Train.Class.TrainClassFormal],
    '/pages/trainingClass/index/index',
    'peixunban.svg',
  ),
]
