/*
 * Serves the study guide of a class: its requirements, a summary of the user's results and the
 * user's study group. Each handler first passes the attendance check and then derives its figures
 * from study logs, exam attempts and hand-ins, storing nothing itself.
 */
import { classManageApi, trainingClassApi as api } from '../../src/api/classes'
import { studyProgress } from '../courses'
import { serve } from '../frame'
import { colleagues } from '../stores'
import { tasksOf } from './classwork'
import { attendedClass, attends } from './model'
import { examsOf, hasGraduated, resultsAt, studyIn } from './standing'

const GROUP_SIZE = 7

serve(classManageApi.GetRequires, ({ user, data }) => ({
  RequireContent: attendedClass(user, data.Id).requires,
}))

serve(api.GetResultSummary, ({ user, data: { Id } }) => {
  const held = attendedClass(user, Id)
  const { seconds, progress } = studyIn(user, held)
  const tests = examsOf(held, 'Testing')
  // TestSummary pools the attempts at all tests, whereas Tests gives each one its own results.
  // Chapter progress is measured one chapter at a time, and seconds become minutes.
  return {
    Contents: held.stages.flatMap(({ StageId, chapters }, StageIndex) =>
      chapters.map((chapter) => ({
        StageIndex,
        StageId,
        Duration: chapter.Duration,
        Summary: { Progress: studyProgress(user, Id, [chapter]).progress },
      })),
    ),
    LearningSummary: { Summary: { ValidMinutes: seconds / 60, Progress: progress } },
    TestSummary: { Summary: resultsAt(user, tests) },
    ExamSummary: { Summary: resultsAt(user, examsOf(held, 'Graduation')) },
    Tasks: tasksOf(user, Id).map(({ IsWrite }) => ({ IsComplete: IsWrite })),
    Tests: tests.map((test) => ({ Results: resultsAt(user, [test]) })),
  }
})

serve(api.GetGroup, ({ user, data }) => {
  const held = attendedClass(user, data.ClassId)
  // The user is put first so that the cut to GROUP_SIZE can never drop them; the filter keeps them
  // from appearing twice.
  const members = [user, ...colleagues().filter((other) => other !== user && attends(other, held))]
  const Users = members
    .slice(0, GROUP_SIZE)
    .map((member) => ({ StudentId: member.UserId, IsGraduation: hasGraduated(member, held) }))
  // Counted after the cut, so graduates outside the group are left out.
  const GraduationNum = Users.filter(({ IsGraduation }) => IsGraduation).length
  return { Name: '第一学习小组', GroupNum: Users.length, GraduationNum, Users }
})
