/*
 * Serves the evaluations that learners write about their trainings: the list of current or past
 * ones, the form, and saving it. The table mixes fixed samples with the evaluations of training
 * classes. Saved forms go to writtenEvaluations, where writtenBy looks them up, and this decides
 * both which list an entry belongs to and which form is shown. Answers about a class are also
 * passed on to assessAnswers.
 */
import {
  AnswerType,
  assessmentApi,
  assessmentFormApi,
  type EvaluationModel,
  type EvaluationRecord,
} from '../src/api/evaluations'
import { assessAnswers, classes, classEvaluation } from './classes'
import { day, fromNow, idOf, isPast, listOf, MINUTE, refuse, rows, serve, table } from './frame'
import { account, type Person } from './stores'

interface Evaluation extends Omit<EvaluationRecord, 'WriteResult' | 'Count'> {
  /** That of a training class is told by its class, not by the lists here. */
  ofClass?: boolean
  /** Has written it already. */
  writer?: Person
}

/**
 * Gives the same id as the sample built from that key, so other modules can refer to a sample by
 * its key.
 */
export const assessmentId = (key: string) => idOf('assessment', key)

/**
 * The facts are spread last so that they can replace a default, as the simulation sample does with
 * Terminals.
 */
const evaluation = (key: string, Name: string, facts: Partial<Evaluation>): Evaluation => ({
  AssessId: idOf('evaluation', key),
  AssessmentId: assessmentId(key),
  ProjId: idOf('evaluated project', key),
  Name,
  Terminals: '1|2',
  ...facts,
})

/**
 * Both arguments are day offsets from today: -2 and 5 give an evaluation that opened two days ago
 * and closes in five.
 */
const days = (from: number, to: number) => ({ BeginTime: day(from, '08:00'), EndTime: day(to, '18:00') })

/**
 * The lecture replaces the end from days with a time 50 minutes ahead, so it is still open
 * whatever the hour but about to close.
 */
const evaluations = table<Evaluation>('AssessmentId', () => [
  evaluation('rescue', '应急救援实操培训效果评估', days(-2, 5)),
  evaluation('lecture', '工艺安全专题讲座满意度评估', { ...days(-3, 0), EndTime: fromNow(50 * MINUTE) }),
  evaluation('simulation', '仿真操作培训教学评估', { ...days(-1, 3), Terminals: '1|3' }),
  evaluation('lifting', '起重作业复训教学评估', days(-35, -28)),
  evaluation('first-aid', '急救技能培训效果评估', { ...days(-20, -12), writer: account('learner') }),
  ...classes
    .filter(({ evaluated }) => evaluated)
    .map((held) => {
      // These entries carry no dates, so the student list has to leave them out before it reads
      // EndTime. ProjId holds the class id, which saving relies on.
      const { AssessId, SatifyId, AssessName } = classEvaluation(held)
      return { AssessId, AssessmentId: SatifyId, Name: AssessName, ProjId: held.ClassId, ofClass: true }
    }),
])

export const writtenEvaluations = rows<{ userId: number; id: string; model: EvaluationModel }>()

function formOf({ AssessmentId, Name, ProjId }: Evaluation, filled: boolean) {
  // A filled form scores one below the maximum, so 5 becomes 4. A question worth 0 takes text only
  // and stays at 0 instead of dropping to -1.
  const question = (QuestionName: string, type: number, Score: number, suggestion = '') => ({
    QuestionName,
    AnswerType: type,
    Score,
    AnswerScore: filled && Score ? Score - 1 : 0,
    Answer: filled ? suggestion : '',
  })
  return {
    AssessmentId,
    Name,
    Purpose: 0,
    State: 0,
    ProjectId: ProjId,
    TrainingAssessTypeModel: [
      {
        AssessTypeName: '培训组织',
        IsToTeacher: false,
        QuestionModel: [
          question('培训内容与岗位工作的贴合程度', AnswerType.onlyScore, 5),
          question('时间与场地的安排', AnswerType.both, 5, '安排合理，希望实操时间再长一些。'),
        ],
      },
      {
        AssessTypeName: '授课教师',
        IsToTeacher: true,
        ToTeacher: { Id: account('expert').UserId },
        QuestionModel: [
          question('讲解清晰，重点突出', AnswerType.onlyScore, 10),
          question('您对老师还有什么建议？', AnswerType.onlyInput, 0, '案例很贴近现场，希望多留些答疑时间。'),
        ],
      },
    ],
  }
}

/** The form as the user has written it. */
function writtenBy(user: Person, evaluation: Evaluation): EvaluationModel | undefined {
  // The seeded writer has no saved form, so one is made up with sample answers. For other users,
  // undefined means not written yet.
  if (evaluation.writer?.UserId === user.UserId) return formOf(evaluation, true)
  return writtenEvaluations.find(({ userId, id }) => userId === user.UserId && id === evaluation.AssessmentId)
    ?.model
}

const COLLEAGUES_WRITTEN = 17

/**
 * The first-aid sample starts at 17 + 1 = 18 because of its seeded writer, and each saved form
 * adds one.
 */
const writerCount = ({ AssessmentId, writer }: Evaluation) =>
  COLLEAGUES_WRITTEN + Number(!!writer) + writtenEvaluations.filter(({ id }) => id === AssessmentId).length

serve(assessmentApi.GetStudentAssessList, ({ user, data }) => {
  const records = evaluations
    .filter(({ ofClass }) => !ofClass)
    .map((evaluation) => {
      const { AssessId, AssessmentId, ProjId, Name, BeginTime, EndTime, Terminals } = evaluation
      const written = { WriteResult: !!writtenBy(user, evaluation), Count: writerCount(evaluation) }
      return { AssessId, AssessmentId, ProjId, Name, BeginTime, EndTime, Terminals, ...written }
    })
  // A written evaluation moves to the history at once, even before its end; an unwritten one moves
  // there when its time is over.
  return listOf(
    records.filter(({ WriteResult, EndTime }) => (WriteResult || isPast(EndTime!)) === data.history),
  )
})

serve(assessmentFormApi.GetAssessmentResult, ({ user, data }) => {
  // Without a written form the user gets the blank one, with zero scores and empty answers.
  const evaluation = evaluations.get(data.AssessmentId)
  return { TrainingAssessModel: writtenBy(user, evaluation) ?? formOf(evaluation, false) }
})

serve(assessmentApi.SaveAnswer, ({ user, data: { TrainingAssessModel: model } }) => {
  // The model may come in a shape without an AssessmentId, which cannot be matched to an
  // evaluation and is refused before anything is stored.
  const evaluation = evaluations.get(
    'AssessmentId' in model ? String(model.AssessmentId) : refuse('评估不存在'),
  )
  writtenEvaluations.add({ userId: user.UserId, id: evaluation.AssessmentId, model })
  // The classes module reads its answers by class, so they are stored there a second time under
  // the class id.
  if (evaluation.ofClass)
    assessAnswers.add({
      userId: user.UserId,
      ClassId: evaluation.ProjId!,
      answers: model.TrainingAssessTypeModel,
    })
})
