import type { ReportId, UserTheoryReport } from '@/api/island'
import { childrenOf, templateTree, type TemplateNode } from '../templateTree'

/** What one knowledge point asks for. An item stands here once for each of its links. */
export interface Requirement {
  /** None for knowledge that hangs under no key node. */
  keyNode?: TemplateNode
  course: ReportId[]
  question: ReportId[]
}

const withDescendants = (node: TemplateNode): TemplateNode[] => [
  node,
  ...node.Children.flatMap(withDescendants),
]

/** One requirement for each knowledge point of the template and for any other knowledge that a link names. */
export function requirementsOf(report: UserTheoryReport) {
  const { nodes, keyNodes } = templateTree(report.Template?.Cells ?? [])
  const keyNodeAbove = new Map(
    keyNodes.flatMap((keyNode) => withDescendants(keyNode).map((node) => [node, keyNode])),
  )
  const firstCell = new Map([...nodes].reverse().map((node) => [node.TextId, node]))
  const byKnowledge = new Map<ReportId, Requirement>()

  function requirement(knowledgeId: ReportId) {
    const cell = firstCell.get(knowledgeId)
    const found = byKnowledge.get(knowledgeId) ?? {
      keyNode: cell && keyNodeAbove.get(cell),
      course: [],
      question: [],
    }
    byKnowledge.set(knowledgeId, found)
    return found
  }

  for (const link of report.KnowledgeCourses ?? []) requirement(link.KnowledgeId).course.push(link.CourseId)
  for (const link of report.KnowledgeQuestions ?? [])
    requirement(link.KnowledgeId).question.push(link.QuestionId)
  for (const point of childrenOf(childrenOf(keyNodes))) requirement(point.TextId)
  return { keyNodes, requirements: [...byKnowledge.values()] }
}
