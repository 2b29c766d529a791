/*
 * Gathers the calls that the island's code makes, wrapped once when the module loads, so that all
 * importers share the same functions. Two go through `wrapCached` and the rest through `wrap`. The
 * API methods are handed over as bare references, without the object they belong to, so a method
 * that relies on `this` would have to be bound first.
 */
import {
  islandConfigApi,
  islandCourseApi,
  islandLevelApi,
  islandStatisticsReportApi,
  islandStudentIndexApi as index,
  islandStudentQuestionApi as questions,
  islandStudyApi as study,
  islandTemplateApi,
  islandTestHistoryApi,
  islandWrongQuestionApi,
  simulationExamApi,
} from '@/api/island'
import { companyShowApi } from '@/api/people'
import { wrap, wrapCached } from '@/core'

/**
 * These two are cached, so a value that has since changed may not show in a later call.
 */
export const getCompanyTree = wrapCached(companyShowApi.GetTreeNodes)
export const getIslandSetting = wrapCached(index.getIslandSetting)
export const getCompanies = wrap(index.GetCompanies)
export const getEquipments = wrap(index.GetEquipments)
export const getTypes = wrap(index.GetTypes)
export const getGroupInfoList = wrap(islandConfigApi.GetGroupInfoList)
export const getPositions = wrap(index.GetPositions)
export const getMyPositionTemplate = wrap(index.GetMyPositionTemplate)
export const getUsableLevels = wrap(islandLevelApi.GetUsableLevels)

export const getPositionInfo = wrap(study.GetPositionInfo)
export const getPositionOverview = wrap(study.GetPositionOverview)
export const getPositionTemplates = wrap(study.GetPositionTemplates)
export const getEquipmentPositions = wrap(study.GetEquipmentPositions)
/**
 * Asked for one level at a time: `useNodeTree` sends a null parent for the key nodes and a node's
 * id for those below it.
 */
export const getChildNodes = wrap(study.GetChildNodes)
export const getTheoryStudyOverview = wrap(study.GetTheoryStudyOverview)
export const getTemplate = wrap(islandTemplateApi.GetTemplate)
export const getIslandCourses = wrap(islandCourseApi.GetList)

export const getTheoryTestKnowledges = wrap(study.GetTheoryTestKnowledges)
export const getKnowledgeQuestionInfo = wrap(questions.GetKnowledgeQuestionInfo)
/**
 * The reply's `WorkId` is what `useStartAnswer` needs to open the practice page.
 */
export const startIslandAnswer = wrap(questions.StartAnswer)
export const clearWrongQuestion = wrap(islandWrongQuestionApi.ClearWrongQuestion)

export const getPositionIsContainSim = wrap(study.GetPositionIsContainSim)
/**
 * The question and course rankings take the template's id as `Id`; the sim ranking takes
 * `EquipmentId` and `PositionId`.
 */
export const getQuestionRankInfo = wrap(study.GetQuestionRankInfo)
export const getSimRankInfo = wrap(study.GetSimRankInfo)
export const getCourseRankInfo = wrap(study.GetCourseRankInfo)

export const getTestHistory = wrap(islandTestHistoryApi.GetList)
export const getTheoryTestAnalyse = wrap(islandTestHistoryApi.GetTheoryTestAnalyse)
export const getSimExamResult = wrap(simulationExamApi.GetExamResult)
export const getUserTheory = wrap(islandStatisticsReportApi.GetUserTheory)
