import { studyTaskApi } from '../src/api/points'
import { serve } from './frame'
import { pointsOf, works } from './stores'

serve(studyTaskApi.GetEnabledTaskType, () => ({
  List: [
    'ResourceCourseStudy',
    'RescourceCourseExam',
    'ResourceQuestionQuestionbank',
    'ExaminationFormalExam',
    'TrainSubjectFormalExam',
    'PracticePointAnswer',
    'PracticeWeekPractice',
    'PracticeCyclePractice',
    'IslandResourceQuestion',
  ],
}))

serve(studyTaskApi.GetRecordIntegral, ({ user, data }) => {
  const work = works.byId(data.RecordId)
  if (work?.submittedAt && !work.settled) return null
  return { Integral: data.RecordId ? pointsOf(user, { recordId: data.RecordId }) : 0 }
})
