/*
 * Builds the course list and says whether a course may be studied. `courseSummary` joins the
 * catalogue record with its rating, its length and the user's collection time. The list handler
 * first narrows whole courses by category, then summarises them and filters on the summary's
 * fields.
 */
import { courseApi } from '../../src/api/courses'
import { containing, DAY, day, fromNow, listOf, serve } from '../frame'
import { account, categoryIds, collectedAt, collections, inCategories, type Person } from '../stores'
import { courseId, courses, type Course } from './catalog'
import { ratingOf } from './grades'
import { totalSeconds } from './progress'

/** A course as every list shows it. */
export function courseSummary(user: Person, course: Course) {
  // Fields are picked by name so that chapters, points and other internal data stay out of the
  // answer.
  const { CourseId, PeriodId, Name, Remark, CoverFileId, CreateTime, IsOffline } = course
  return {
    ...{ CourseId, PeriodId, Name, Remark, CoverFileId, CreateTime, IsOffline },
    ...ratingOf(CourseId),
    IsPrivacy: course.barred === 'PrivateCourse',
    Duration: totalSeconds(course.chapters),
    CollectTime: collectedAt(user, CourseId) ?? null,
  }
}

collections.seed(() =>
  (['extinguisher', 'pump', 'hydrogenation'] as const).map((key, index) => ({
    userId: account('learner').UserId,
    id: courseId(key),
    time: day(-1 - index, '11:20'),
  })),
)

serve(courseApi.GetList, ({ user, data: { Search, TagEnable, IsFavorite, CreateDays }, page }) => {
  // Directed learning treats everybody as a field operator.
  const suits = ({ categories }: Course) => !TagEnable || categories.includes(categoryIds('外操')[0]!)
  // This has to precede the summary, which no longer carries the categories.
  const found = courses.filter((course) => suits(course) && inCategories(course.categories, Search?.Property))
  return listOf(
    found.map((course) => courseSummary(user, course)),
    page,
    {
      Name: containing(Search?.Name),
      // Times are compared as text. With CreateDays 7 a course stays if created within the last
      // seven days; 0 or nothing turns the test off.
      CreateTime: (time) => !CreateDays || time >= fromNow(-CreateDays * DAY),
      // CollectTime is null for courses the user hasn't collected, so favourites are those with a
      // time.
      CollectTime: (time) => !IsFavorite || !!time,
    },
  )
})

serve(courseApi.CheckStudy, ({ data }) => {
  const { barred } = courses.get(data)
  return { IsStudy: !barred, ErrorType: barred }
})
