/*
 * Answers the requests of the island map: its setting, categories, levels, company tabs, islands
 * and positions. The lists are derived from the islands and matrices of the model, while
 * matricesOf tells which of them belong to the user. Only the setting can change while the demo
 * runs.
 */
import {
  islandConfigApi,
  islandLevelApi,
  islandStudentIndexApi as indexApi,
  type IslandSetting,
} from '../../src/api/island'
import { action, idOf, serve, store } from '../frame'
import { companies, defineCategories, isWithinCompany } from '../stores'
import { islands, matrices, type Matrix } from './model'
import { CATEGORIES, LEVELS, type Level } from './outline'
import { matricesOf } from './progress'

const setting = store<IslandSetting>(() => ({ Name: '', IndexType: 2, StudentChangeStudyPosition: true }))

/**
 * Merges into the stored object in place, so fields absent from the changes keep their values.
 */
export const setIslandSetting = action('setIslandSetting', (changes: IslandSetting) =>
  Object.assign(setting(), changes),
)

export const levelIdOf = (level: Level) => idOf('island', 'level', level)

const categoryIdOf = (name: string) => idOf('island', 'category', name)
const categories = CATEGORIES.map((Name) => ({ Id: categoryIdOf(Name), Name }))

/**
 * With ownOnly an island must belong to the company itself; otherwise isWithinCompany decides,
 * taking the island's company first.
 */
const islandsOf = (companyId: number, ownOnly: boolean) =>
  islands.filter((island) =>
    ownOnly ? island.companyId === companyId : isWithinCompany(island.companyId, companyId),
  )

const positionTemplate = ({ EquipmentId, EquipmentName, PositionId, PositionName, TemplateId }: Matrix) => ({
  EquipmentId,
  EquipmentName,
  PositionId,
  PositionName,
  TemplateId,
})

defineCategories([360201], {
  适用岗位: { 操作岗: ['外操', '内操', '班长'], 检维修岗: ['钳工', '电工', '仪表工'] },
})

serve(indexApi.getIslandSetting, () => setting())
// The extra first entry has a null Id, which GetEquipments takes as no category filter.
serve(indexApi.GetTypes, () => ({ List: [{ Id: null, Name: '' }, ...categories] }))
serve(islandConfigApi.GetGroupInfoList, () => ({ List: categories }))
serve(islandLevelApi.GetUsableLevels, () =>
  LEVELS.map((LevelName) => ({ LevelId: levelIdOf(LevelName), LevelName })),
)

serve(indexApi.GetCompanies, ({ data }) => {
  // The tabs are the company itself and its direct children.
  const shown = companies.filter(({ CompanyId, ParentId }) => [CompanyId, ParentId].includes(data.CompanyId))
  const tabs = shown.map(({ CompanyId, CompanyName }) => {
    const IsCurrentCompany = CompanyId === data.CompanyId
    // The current company counts only its own islands, since its children have their own tabs. For
    // 100000 that is three islands, one of them being built: TotalCount 3, FinishCount 2,
    // BuildingCount 1.
    const own = islandsOf(CompanyId, IsCurrentCompany)
    const BuildingCount = own.filter(({ IsBuilding }) => IsBuilding).length
    const counts = { TotalCount: own.length, FinishCount: own.length - BuildingCount, BuildingCount }
    return { Id: CompanyId, Name: CompanyName, IsCurrentCompany, ...counts }
  })
  // Companies without islands get no tab.
  return { List: tabs.filter(({ TotalCount }) => TotalCount) }
})

serve(indexApi.GetEquipments, ({ user, data }) => {
  // The order matters: the first matrix's island is the current one. A user without matrices has
  // no current island.
  const mine = matricesOf(user).map(({ EquipmentId }) => EquipmentId)
  // IsCurrent selects own islands only, as in the tabs, so a tab's count agrees with its
  // unfiltered list. Without a company all islands are searched.
  const List = (data.CompanyId == null ? islands : islandsOf(data.CompanyId, !!data.IsCurrent))
    .filter(({ category }) => !data.Id || categoryIdOf(category) === data.Id)
    .filter(({ EquipmentId }) => !data.IsMine || mine.includes(EquipmentId))
    .map(({ EquipmentId, EquipmentName, IsBuilding }) => ({
      EquipmentId,
      EquipmentName,
      IsBuilding,
      IsCurrent: EquipmentId === mine[0],
    }))
  return { List }
})

// An island still being built has no matrices, so its list is empty.
serve(indexApi.GetPositions, ({ data }) => ({
  List: matrices.filter(({ EquipmentId }) => EquipmentId === data.Id).map(positionTemplate),
}))
serve(indexApi.GetMyPositionTemplate, ({ user }) => ({ List: matricesOf(user).map(positionTemplate) }))
