/*
 * Keeps the grades that people give to courses, and answers the calls that list, fetch and save
 * them. Rows for all courses share one store, told apart by `projId`. `gradesOf` narrows it to one
 * course, and both the user's own grade and the average in `ratingOf` build on that.
 */
import { gradeApi, type GradeRecord } from '../../src/api/courses'
import { dateText, day, listOf, refuse, rows, seededRandom, serve } from '../frame'
import { account, colleagues, type Person } from '../stores'
import { courseId, courses } from './catalog'

const OPINIONS = [
  '讲解清楚，案例贴近现场，班前会可以直接用。',
  '内容实用，建议再补充一些操作视频。',
  '节奏合适，重点突出，学完做一遍章节复习记得更牢。',
  '对新员工很友好，老师傅也能查漏补缺。',
  '希望增加夜班和雨雪天气下的注意事项。',
  '',
  '',
]

const grades = rows<GradeRecord & { projId: string }>(() => [
  {
    projId: courseId('extinguisher'),
    Creator: account('learner').UserId,
    CreateTime: day(-1, '10:30'),
    Explain: '四步操作法很好记，已经在班组里演练过了。',
    Score: 5,
  },
  ...courses.all().flatMap(({ CourseId, Name }) => {
    // The draws below come from one seeded sequence, so inserting or reordering a draw changes the
    // values after it.
    const random = seededRandom('grades', Name)
    // Shuffling before slicing picks distinct colleagues, so none of them grades a course twice.
    return random
      .shuffle(colleagues())
      .slice(0, random.int(6, 28))
      .map(({ UserId }) => ({
        projId: CourseId,
        Creator: UserId,
        CreateTime: day(-1, `${random.int(10, 21)}:${random.int(10, 59)}`),
        Explain: random.pick(OPINIONS),
        Score: random.pick([4, 4.5, 4.5, 5, 5, 5]),
      }))
  }),
])

const gradesOf = (projId: string) => grades.filter((grade) => grade.projId === projId)
const ownGrade = (user: Person, projId: string) =>
  gradesOf(projId).find(({ Creator }) => Creator === user.UserId)

export function ratingOf(projId: string) {
  const scores = gradesOf(projId).map(({ Score }) => Score)
  // Scores 5, 4.5 and 4 sum to 13.5 and give 4.5. Without grades the divisor becomes 1, so the
  // result is 0 instead of NaN.
  const mean = scores.reduce((sum, score) => sum + score, 0) / (scores.length || 1)
  return { Grade: Number(mean.toFixed(1)), CommentCount: scores.length }
}

serve(gradeApi.GetList, ({ data, page }) =>
  listOf(gradesOf(data.ProjectId), page, { Explain: (text) => !data.OnlyContent || !!text }),
)

serve(gradeApi.GetMy, ({ user, data }) => ownGrade(user, data.ProjectId) ?? null)

serve(gradeApi.SaveRecord, ({ user, data: { ProjectId, Explain, Score } }) => {
  // The negated range also turns away NaN and a missing score, which `Score <= 0 || Score > 5`
  // would let through.
  if (!(Score > 0 && Score <= 5)) refuse('请先评分')
  // Dropping the old grade first makes a new one replace it.
  grades.remove((grade) => grade === ownGrade(user, ProjectId))
  grades.add({ projId: ProjectId, Creator: user.UserId, CreateTime: dateText(), Explain, Score })
  return true
})
