/*
 * Answers the island study calls: cell templates, position and equipment lookups, the study tree
 * with its progress, and the course list. The handlers turn a template or position id into a
 * matrix from the model and walk its cells. Figures that depend on the user come from the progress
 * helpers, joined to the cells or courses just before replying. Nothing is stored here, so a reply
 * follows the model and the user's progress at the time of the call.
 */
import type { PropertySelection } from '../../src/api/categories'
import {
  islandCourseApi,
  islandStudyApi as studyApi,
  islandTemplateApi,
  type TemplateCell,
} from '../../src/api/island'
import { courseSummary, type Course } from '../courses'
import { containing, day, listOf, serve } from '../frame'
import { inCategories, type Person } from '../stores'
import { levelIdOf } from './map'
import {
  cellOf,
  coursesUnder,
  flatten,
  islands,
  keyNodesOf,
  matrices,
  matrixAt,
  matrixOf,
  pointsUnder,
  questionsUnder,
  type Cell,
  type Matrix,
} from './model'
import { courseStateOf, hasPassed, standingIn } from './progress'

/**
 * Lists the tree with each cell directly before its descendants. CellIndex is the place among
 * siblings, so it starts again at 0 under every parent. Chapters A (with child B) and C give
 * A/null/0, B/A/0, C/null/1.
 */
export const templateCells = (cells: Cell[], ParentId: string | null = null): TemplateCell[] =>
  cells.flatMap(({ id, name, children }, CellIndex) => [
    { CellId: id, ParentId, TextId: id, TextContent: name, CellIndex },
    ...templateCells(children, id),
  ])

serve(islandTemplateApi.GetTemplate, ({ data }) => ({ Cells: templateCells(matrixOf(data.Id).chapters) }))

serve(studyApi.GetPositionInfo, ({ data }) => {
  const { EquipmentName, PositionName } = matrixAt(data.PositionId)
  return { EquipmentName, PositionName }
})
serve(studyApi.GetPositionTemplates, ({ data }) => ({
  List: [{ TemplateId: matrixAt(data.PositionId).TemplateId }],
}))

serve(studyApi.GetEquipmentPositions, () => ({
  List: islands
    .filter(({ IsBuilding }) => !IsBuilding)
    .map(({ EquipmentId: Id, EquipmentName: Name }) => {
      // Matched by EquipmentId, so an island without a matrix is still listed, with no positions.
      const Positions = matrices
        .filter(({ EquipmentId }) => EquipmentId === Id)
        .map(({ PositionId, PositionName }) => ({ Id: PositionId, Name: PositionName }))
      return { Id, Name, PositionTypes: [{ Positions }] }
    }),
}))

serve(studyApi.GetChildNodes, ({ user, data }) => {
  const matrix = matrixOf(data.TemplateId)
  const standing = standingIn(user, matrix)
  // Without a ParentNodeId the chapters act as the parents, so the first reply holds their
  // children and not the chapters themselves.
  const parents = data.ParentNodeId ? [cellOf(matrix, data.ParentNodeId)] : matrix.chapters
  const toNode = (cell: Cell, parent: Cell) => {
    const { CourseNum, CoursePassNum, QuestionNum, QuestionPassNum } = standing.counts([cell])
    // The wrong book is worked out only on request; otherwise the falsy flag itself is passed on.
    const EffectiveWrongCount = data.LoadWrongQuestionCount && standing.wrongBook([cell]).length
    return {
      NodeId: cell.id,
      ParentId: parent.id,
      NodeName: cell.name,
      NodeLevelName: cell.level ?? '',
      IsContianChild: cell.children.length > 0,
      CourseStudy: { PassNum: CoursePassNum, AllNum: CourseNum },
      AnswerInfo: {
        TotalCount: QuestionNum,
        CurrentUserAnswerInfo: { EffectiveCorrectCount: QuestionPassNum, EffectiveWrongCount },
      },
    }
  }
  return { List: parents.flatMap((parent) => parent.children.map((cell) => toNode(cell, parent))) }
})

serve(studyApi.GetTheoryStudyOverview, ({ user, data: { TemplateId, NodeLevels } }) => {
  const matrix = matrixOf(TemplateId)
  // Missing or empty NodeLevels keeps all points. The level is asserted here, so a point must have
  // one once levels are given.
  const points = pointsUnder(matrix.chapters).filter(
    ({ level }) => !NodeLevels?.length || NodeLevels.includes(levelIdOf(level!)),
  )
  return standingIn(user, matrix).overview(points)
})

serve(studyApi.GetTheoryTestKnowledges, ({ data }) => ({
  List: keyNodesOf(matrixOf(data.Id)).map((cell) => ({
    CellId: cell.id,
    KnowledgeId: cell.id,
    KnowledgeName: cell.name,
    QuestionCount: questionsUnder([cell]).length,
    DefaultCount: 2,
  })),
}))

function islandCourse(user: Person, course: Course) {
  const IsPass = hasPassed(user, course)
  // One verdict feeds both IsPass and ImportResult, so the two agree. For an online course
  // `classroom` is falsy and spreading it adds no fields.
  const classroom = course.IsOffline && {
    ImportResult: IsPass ? 2 : 1,
    ImportHour: 4,
    TrainStartTime: day(-9, '08:30'),
    TrainEndTime: day(-9, '12:00'),
  }
  return { ...courseSummary(user, course), ...classroom, IsPass, StudyState: courseStateOf(user, course) }
}

/** The selections that name cells add up; the others are categories, which narrow the result. */
function coursesSelected(matrix: Matrix, selections: PropertySelection[]) {
  // A selection counts as a cell only if its Id occurs in this very matrix; any other Id is taken
  // for a category.
  const namesCell = ({ Id }: PropertySelection) => flatten(matrix.chapters).some(({ id }) => id === Id)
  // A selection with Contexts stands for those contexts instead of itself. Choosing cell X and
  // category K gives the courses under X that are in K; choosing K alone searches the whole
  // matrix.
  const cells = selections
    .filter(namesCell)
    .flatMap((selection) =>
      (selection.Contexts?.length ? selection.Contexts : [selection]).map(({ Id }) => cellOf(matrix, Id!)),
    )
  const categories = selections.filter((selection) => !namesCell(selection))
  return coursesUnder(cells.length ? cells : matrix.chapters).filter((course) =>
    inCategories(course.categories, categories),
  )
}

// Without IsFavorite the CollectTime test lets every course through; with it, only courses that
// have a collect time remain.
serve(islandCourseApi.GetList, ({ user, data: { TemplateId, Search, IsFavorite }, page }) =>
  listOf(
    coursesSelected(matrixOf(TemplateId), Search.Property).map((course) => islandCourse(user, course)),
    page,
    { Name: containing(Search.Name), CollectTime: (time) => !IsFavorite || !!time },
  ),
)
