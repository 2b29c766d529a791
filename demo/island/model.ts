/*
 * Expands the outline into islands and matrices when the module loads, and offers the lookups and
 * collectors that work on them. A matrix is a tree of chapters, key nodes, sub-nodes and knowledge
 * points, where only the points carry courses and questions. The collectors flatten whatever cells
 * they are given, so the same function serves one point or a whole matrix.
 */
import { course, type CourseKey } from '../courses'
import { idOf, refuse } from '../frame'
import { allQuestions, CHOICE_TYPES, subjects, type Question, type Subject } from '../stores'
import { ISLANDS, KEY_NODES, POSITIONS, type Level, type PointOutline } from './outline'

/** A chapter, a key node, a sub-node or a knowledge point. Only knowledge points have links. */
export interface Cell {
  /**
   * Derived from the name or subject, so equal cells in different matrices share an id. Look a
   * cell up within its matrix.
   */
  id: string
  name: string
  children: Cell[]
  level?: Level
  /**
   * Present on a point even when both lists are empty; its presence is what pointsUnder tests.
   */
  links?: { courses: CourseKey[]; questions: Question[] }
}

/** What one position of one island has to know. */
export interface Matrix {
  EquipmentId: string
  EquipmentName: string
  PositionId: string
  PositionName: string
  TemplateId: string
  chapters: Cell[]
}

export const TEMPLATE_ID = idOf('island', 'template')

/** The key node of a subject of the question pool, the same in every matrix. */
export const nodeIdOf = (subject: Subject) => idOf('island', 'node', subject)

export const cellIdOf = (name: string) => idOf('island', 'cell', name)

function keyNode(subject: Subject): Cell {
  // Places in the outline are indexes into this filtered list, so reordering a subject's questions
  // in the pool relinks its points.
  const pool = allQuestions.filter((question) => question.subject === subject)
  // Each place must exist in the pool: the non-null assertion checks nothing at run time.
  const point = ([name, level, courses, places]: PointOutline): Cell => ({
    id: cellIdOf(name),
    name,
    children: [],
    level,
    links: { courses, questions: places.map((place) => pool[place]!) },
  })
  const children = Object.entries(KEY_NODES[subject].subNodes).map(([name, points]) => ({
    id: cellIdOf(name),
    name,
    children: points.map(point),
  }))
  return { id: nodeIdOf(subject), name: subjects[subject], children }
}

/**
 * A Set keeps first-seen order, so chapters follow the taught subjects. For 内操 this gives 安全生产
 * with fire, then 工艺与设备 with chemicals and equipment.
 */
const chaptersOf = (taught: Subject[]): Cell[] =>
  [...new Set(taught.map((subject) => KEY_NODES[subject].chapter))].map((name) => ({
    id: cellIdOf(name),
    name,
    children: taught.filter((subject) => KEY_NODES[subject].chapter === name).map(keyNode),
  }))

export const islands = ISLANDS.map(([EquipmentName, companyId, category, building]) => ({
  EquipmentId: idOf('island', EquipmentName),
  EquipmentName,
  IsBuilding: !!building,
  companyId,
  category,
}))

/**
 * Each finished island yields one matrix per position, so 11 islands and 3 positions make 33. The
 * running index also names the template, with index 0 taking TEMPLATE_ID; inserting an island or
 * position therefore shifts later template ids, while position ids stay put.
 */
export const matrices: Matrix[] = islands
  .filter(({ IsBuilding }) => !IsBuilding)
  .flatMap((island) => Object.entries(POSITIONS).map((position) => ({ island, position })))
  .map(({ island: { EquipmentId, EquipmentName }, position: [PositionName, taught] }, index) => ({
    EquipmentId,
    EquipmentName,
    PositionId: idOf('island', EquipmentName, PositionName),
    PositionName,
    TemplateId: index ? idOf('island', 'template', index) : TEMPLATE_ID,
    chapters: chaptersOf(taught),
  }))

const gone = () => refuse('岗位矩阵不存在或已停用', 'NotFound')

export const matrixOf = (templateId: string) =>
  matrices.find(({ TemplateId }) => TemplateId === templateId) ?? gone()

export const matrixAt = (positionId: string) =>
  matrices.find(({ PositionId }) => PositionId === positionId) ?? gone()

/** These cells and all below them. */
export const flatten = (cells: Cell[]): Cell[] => cells.flatMap((cell) => [cell, ...flatten(cell.children)])

/**
 * Only this matrix is searched: the operations node is refused for 内操, which is not taught it.
 */
export const cellOf = (matrix: Matrix, id: string) =>
  flatten(matrix.chapters).find((cell) => cell.id === id) ?? refuse('知识节点不存在', 'NotFound')

/**
 * Key nodes sit directly below the chapters.
 */
export const keyNodesOf = (matrix: Matrix) => matrix.chapters.flatMap(({ children }) => children)

export const pointsUnder = (cells: Cell[]) => flatten(cells).filter(({ links }) => links)

/**
 * Keys are made unique before the lookup, so a course linked to several points counts once.
 */
export const coursesUnder = (cells: Cell[]) =>
  [...new Set(flatten(cells).flatMap(({ links }) => links?.courses ?? []))].map(course)

/** In the pool's order, the subjective ones too. */
export function allQuestionsUnder(cells: Cell[]) {
  const linked = flatten(cells).flatMap(({ links }) => links?.questions ?? [])
  // Filtering the pool, not the linked list, restores pool order and removes duplicates.
  return allQuestions.filter((question) => linked.includes(question))
}

/** Only objective questions are practised and counted. */
export const questionsUnder = (cells: Cell[]) =>
  allQuestionsUnder(cells).filter(({ Question }) => CHOICE_TYPES.includes(Question.BaseType))
