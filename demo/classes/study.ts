/*
 * Serves what a learner sees inside a class: details, stages, question banks, materials, exams and
 * evaluation. It also registers classes as study projects, so that the course module can ask for
 * the chapters behind a class id. Most handlers refuse a user who does not attend, while the
 * detail and evaluation handlers give a neutral answer instead.
 */
import { CLASS_MODULE, trainingClassApi as api, type FaceAuthRecord } from '../../src/api/classes'
import { bankId, bankList, banks } from '../banks'
import { defineProjects, studyProgress, type Chapter } from '../courses'
import { examItem, exams, examScores, hasPassed } from '../exams'
import { newId, refuse, serve, table } from '../frame'
import { attendedClass, attends, classes, isOver, chaptersOf } from './model'
import { assessOf, examsOf } from './standing'

// An ended class can still be viewed through the handlers below, but asking for it as a study
// project is refused.
defineProjects(CLASS_MODULE, (user, id) => {
  const held = attendedClass(user, id)
  return isOver(held) ? refuse('班级已结束') : { Name: held.facts.ClassName, chapters: chaptersOf(held) }
})

serve(api.GetClassDetailBaseInfo, ({ user, data }) => {
  const held = classes.byId(data.ClassId)
  // Both an unknown class and one the user does not attend give null rather than an error.
  if (!held || !attends(user, held)) return null
  const checked = !!held.faceChecks
  return {
    ...held.facts,
    ModuleId: CLASS_MODULE,
    IsOpenFaceDetect: checked,
    IsAuthStartStudy: checked,
    IsAuthStudying: checked,
    IsAuthTest: checked,
  }
})

serve(api.GetStageContents, ({ user, data: { ClassId } }) => {
  const held = attendedClass(user, ClassId)
  // Turns the share into a percentage, so 0.45 becomes 45; used for a whole stage and for a single
  // chapter.
  const percentOf = (chapters: Chapter[]) => 100 * studyProgress(user, ClassId, chapters).progress
  // OrderIndex counts through the whole class: if the first stage has three chapters, the second
  // starts at 3. A stage without an exam reports IsPass false, which blocks nothing because its
  // IsPassToNext is false too.
  const List = held.stages.map(({ chapters, ...stage }, StageIndex) => ({
    ...stage,
    StageIndex,
    ExamInfo: stage.ExamId ? { IsLoop: false } : null,
    IsPass: !!stage.ExamId && hasPassed(user, exams.get(stage.ExamId)),
    LearningProgress: percentOf(chapters),
    Content: chapters.map((chapter) => ({
      CourseOrWareID: chapter.CoursewareId,
      CourseName: chapter.Name,
      OrderIndex: chaptersOf(held).indexOf(chapter),
      LearningProgress: percentOf([chapter]),
    })),
  }))
  return { List, TotalCount: List.length }
})

export const faceAuthRecords = table<FaceAuthRecord & { Id: string; userId: number }>('Id')

// Id and userId follow the spread, so values sent by the client cannot replace them.
serve(api.AddFaceAuthRecord, ({ user, data }) => ({
  Id: faceAuthRecords.add({ ...data, Id: newId(), userId: user.UserId }).Id,
}))

// A learner whose sign-up is still being audited has the class in their list, and nothing to evaluate.
serve(api.GetAssess, ({ user, data }) => {
  const held = classes.get(data.ClassId)
  return attends(user, held) ? assessOf(user, held) : { ToAssess: false }
})

serve(api.GetQuestionBankList, ({ user, data, page }) => {
  const found = attendedClass(user, data.Id).banks.map((name) => banks.get(bankId(name)))
  return bankList(user, found, page)
})

serve(api.GetMaterials, ({ user, data }) => ({ Material: attendedClass(user, data.ClassId).materials }))

serve(api.GetExams, ({ user, data, language }) => ({
  List: examsOf(attendedClass(user, data.ClassId), data.ExamPurpose).map((exam) => {
    // The attempt count is called StudyTimes in the scores and Times on the wire; taking it out
    // first keeps the old name from being sent as well.
    const { StudyTimes: Times, ...scores } = examScores(user, exam)
    return {
      Exam: { ...examItem(user, exam, language), IsPass: hasPassed(user, exam) },
      Results: { Times, ...scores },
    }
  }),
}))
