/*
 * Stores learning notes and answers the calls that list, save, delete and search them. Seeded and
 * saved notes have the same shape and share one table. One list looks notes up by courseware, the
 * other by course and search text, and both can be limited to the caller's own notes.
 */
import { learningNoteApi, type LearningNote, type NewLearningNote } from '../../src/api/courses'
import { containing, dateText, day, idOf, listOf, newId, refuse, serve, table } from '../frame'
import { account, colleagues, type Person } from '../stores'
import { course } from './catalog'
import type { CourseKey } from './outlines'

/**
 * The extra fields tie a note to its courseware and course, which the two lists filter by.
 */
type Note = LearningNote & Pick<NewLearningNote, 'CoursewareId' | 'ProjId' | 'ProjName'>

/**
 * `chapter` is a zero-based index into the course's outline, and one past the end throws while
 * seeding. The id comes from the text, so each seeded note needs its own wording.
 */
function written(author: Person, key: CourseKey, chapter: number, daysAgo: number, Content: string): Note {
  const { CourseId, Name, chapters } = course(key)
  return {
    Id: idOf('note', Content),
    Creator: author.UserId,
    CreateTime: day(-daysAgo, '15:30'),
    Content,
    CoursewareId: chapters[chapter]!.CoursewareId,
    WareName: chapters[chapter]!.Name,
    ProjId: CourseId,
    ProjName: `来自课程《${Name}》`,
  }
}

const notes = table<Note>('Id', () => {
  const learner = account('learner')
  const other = (index: number) => colleagues()[index]!
  return [
    written(learner, 'confined-space', 0, 1, '阀井、污水池也属于有限空间，巡检时不能探身进去查看。'),
    written(learner, 'confined-space', 1, 1, '检测顺序要记牢，先测氧含量，再测可燃气体，最后测有毒气体。'),
    written(learner, 'extinguisher', 0, 2, '提、拔、握、压四步，人站在上风向，对准火焰根部扫射。'),
    written(learner, 'pump', 0, 3, '关出口阀启动是为了降低启动电流，但憋压不能超过三分钟。'),
    written(other(0), 'confined-space', 0, 1, '氮气置换过的设备最危险，无色无味，一口就能让人倒下。'),
    written(other(3), 'confined-space', 1, 1, '上、中、下三个位置都要取样，硫化氢比空气重，容易积在底部。'),
    written(other(5), 'confined-space', 2, 1, '作业中断超过三十分钟，再次进入前必须重新检测。'),
    written(other(8), 'hot-work', 0, 3, '节假日和夜间动火要升级管理。'),
    written(other(2), 'first-aid', 1, 5, '按压时手臂伸直，每次都要让胸廓完全回弹。'),
  ]
})

serve(learningNoteApi.GetLearningNotesList, ({ user, data, page }) =>
  listOf(notes.all(), page, { CoursewareId: data.CoursewareId, Creator: data.IsMy ? user.UserId : null }),
)

serve(
  learningNoteApi.SaveLearningNotes,
  ({ user, data: { Content, CoursewareId, WareName, ProjId, ProjName } }) => {
    // Both limits are inclusive: 5 and 300 characters pass, 4 and 301 are refused. Missing content
    // is caught first, before its length is read.
    if (!Content || Content.length < 5 || Content.length > 300) refuse('笔记应为 5 至 300 字')
    notes.add({
      Id: newId(),
      Creator: user.UserId,
      CreateTime: dateText(),
      Content,
      CoursewareId,
      WareName,
      ProjId,
      ProjName,
    })
    return true
  },
)

serve(learningNoteApi.DeleteLearningNotes, ({ user, data }) => {
  // Ownership is checked before anything is removed, so a refusal leaves the note in place.
  if (notes.get(data.Id).Creator !== user.UserId) refuse('只能删除自己的笔记', 'Forbidden')
  notes.remove(({ Id }) => Id === data.Id)
})

serve(learningNoteApi.GetCourseNotes, ({ user, data, page }) => {
  // A missing or empty course list means notes of every course. The text then needs to match just
  // one of content, course name or chapter name, and the fields are renamed to those this call
  // returns.
  const records = notes
    .filter(({ ProjId }) => !data.CourseId?.length || data.CourseId.includes(ProjId))
    .filter(({ Content, ProjName, WareName }) =>
      [Content, ProjName, WareName].some(containing(data.SearchText)),
    )
    .map(({ Id, Creator, CreateTime, Content, ProjName, WareName }) => ({
      RecordId: Id,
      Creator,
      CreateTime,
      ContentText: Content,
      CourseName: ProjName,
      WareName,
    }))
  return listOf(records, page, { Creator: data.IsCurPeople ? user.UserId : null })
})
