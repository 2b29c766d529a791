/*
 * Describes the two matrix tabs as values of one interface, so that a single list component can
 * serve both. Each gives its layout, its sort and filter groups and its request; the states chosen
 * in the filter come back as an argument of the request.
 */
import { MatrixCourseStudyState as State } from '@/api/island'
import type { MatrixKnowledgeCourse, MatrixKnowledgeQuestion, MatrixQuery } from '@/api/qualification'
import type { ListResult, PageInfo } from '@/api/records'
import type { SectionsGroup, SortGroup } from '@/components'
import { t } from '@/core'
import { getMatrixKnowledgeCourses, getMatrixKnowledgeQuestions } from '../requests'
import { TEXTS, type MatrixKind } from './compliance'
import { sortGroup, stateGroup } from './filters'

/** What tells the course tab from the question tab. */
export interface MatrixList<Row> {
  kind: MatrixKind
  layout: 'plain' | 'cards'
  /**
   * A function, so that the names are translated when the groups are asked for and not once at
   * import.
   */
  groups(): [SortGroup, SectionsGroup] | [SortGroup]
  fetch(query: MatrixQuery, states: number[], page: PageInfo): Promise<ListResult<Row>>
}

export const courseList: MatrixList<MatrixKnowledgeCourse> = {
  kind: 'Course',
  layout: 'plain',
  groups() {
    const name = {
      Field: 'CourseName',
      name: t('pages.courseLearning.course.components.courseContent.title'),
    }
    const time = {
      Field: 'CreateTime',
      name: t('pages.courseLearning.course.components.courseContent.createTime'),
    }
    const states = stateGroup(`${TEXTS}.courseState`, [
      [State.Finished, `${TEXTS}.completed`],
      [State.NotLearned, `${TEXTS}.unlearn`],
      [State.Learning, `${TEXTS}.learning`],
      [State.Warning, `${TEXTS}.beforeExpire`],
      [State.ToBePromise, `${TEXTS}.beforePromise`],
    ])
    // Time stands first in the list, but the sort starts with the name, ascending.
    return [sortGroup([time, name], name, 'ASC'), states]
  },
  fetch: (query, States, page) => getMatrixKnowledgeCourses({ ...query, States }, page),
}

export const questionList: MatrixList<MatrixKnowledgeQuestion> = {
  kind: 'Question',
  layout: 'cards',
  groups() {
    const count = { Field: 'TotalQuestionCount', name: t(`${TEXTS}.question.questionNum`) }
    // No filter group here, which the return type allows.
    return [sortGroup([count], count, 'DESC')]
  },
  // The states are ignored, as this tab offers none to choose.
  fetch: (query, _, page) => getMatrixKnowledgeQuestions(query, page),
}
