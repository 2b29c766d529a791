import { getEnabledTaskType } from '../requests'

/** The points task of each module that has one. */
const JudgePointsTaskType: Record<string, string | undefined> = {
  TrainSubjectFormal: 'TrainSubjectFormalExam',
  PracticePointAnswer: 'PracticePointAnswer',
  PracticeWeekPractice: 'PracticeWeekPractice',
  PracticeCyclePractice: 'PracticeCyclePractice',
  ExaminationFormalExam: 'ExaminationFormalExam',
  ResourceQuestionQuestionbank: 'ResourceQuestionQuestionbank',
  // The server spells it so.
  ResourceCourseStudy: 'RescourceCourseExam',
  IslandResourceQuestion: 'IslandResourceQuestion',
}

/** Off only when the server says so: in doubt, the points are asked for. */
export async function isPointsTaskOff(module: string) {
  const enabled = await getEnabledTaskType().then(
    (reply) => reply?.List,
    () => undefined,
  )
  const taskType = JudgePointsTaskType[module]
  return !!taskType && !!enabled && !enabled.includes(taskType)
}
