/*
 * Keeps users' feedback on the system, courses and questions, starting from three records of the
 * learner. Add checks the kind of problem, stores the feedback and leaves awaitAudit a callback
 * that replies through answerFeedback. GetList passes the stored records through recordOf, which
 * adds labels, the reply state and the subject's name, and only then filters and pages them.
 */
import { feedbackApi, FeedbackTypeId, type FeedbackRecord, type QuestionFeedback } from '../src/api/feedback'
import { NIL_GUID } from '../src/api/records'
import { course, findChapter } from './courses/catalog'
import { action, awaitAudit, dateText, day, idOf, listOf, newId, refuse, serve, table } from './frame'
import { account, allQuestions, figure, partsOf } from './stores'

const KINDS: Record<number, string> = {
  [FeedbackTypeId.system]: '系统反馈',
  [FeedbackTypeId.course]: '课程反馈',
  [FeedbackTypeId.question]: '题目反馈',
}

/**
 * The order matters: problemsOf makes each value from the label's position, so a label inserted in
 * the middle would change what stored values mean.
 */
const PROBLEMS: Record<number, string[]> = {
  [FeedbackTypeId.system]: ['功能异常', '闪退或卡顿', '改进建议', '其他'],
  [FeedbackTypeId.course]: ['画面问题', '声音问题', '内容有误', '其他'],
  [FeedbackTypeId.question]: ['题干有误', '答案有误', '解析有误', '图片无法显示', '其他'],
}

/**
 * For a kind of 2, the label at index 1 gets the value 21. Values stay distinct between kinds
 * while no list has more than ten labels. An unknown kind gives an empty list.
 */
const problemsOf = (kind: number) =>
  PROBLEMS[kind]?.map((label, i) => ({ value: kind * 10 + i, label })) ?? []

type Feedback = QuestionFeedback &
  Pick<FeedbackRecord, 'Id' | 'CreateTime' | 'ReplyTime' | 'ReplyRemark'> & { userId: number }

/**
 * `problem` is a position in the kind's list, not a value. A seed with a reply from 6 days ago is
 * answered 5 days ago at 09:10; without a reply, ReplyTime stays undefined. The Id is made from
 * `daysAgo` alone, so give each seed its own day.
 */
const earlier = (kind: number, problem: number, daysAgo: number, rest: Partial<Feedback>): Feedback => ({
  Id: idOf('feedback', daysAgo),
  userId: account('learner').UserId,
  CompanyId: account('learner').CompanyId,
  CreateTime: day(-daysAgo, '15:20'),
  FeedbackTypeId: kind,
  QuestionTypeId: problemsOf(kind)[problem]!.value,
  ModuleId: 1,
  ProjectId: NIL_GUID,
  AttributeId: NIL_GUID,
  QuestionRemark: '',
  QuestionFiles: '[]',
  ReplyTime: rest.ReplyRemark && day(1 - daysAgo, '09:10'),
  ...rest,
})

export const feedbacks = table<Feedback>('Id', () => [
  earlier(FeedbackTypeId.system, 2, 2, { QuestionRemark: '希望课程可以按学习进度筛选，方便找到没学完的。' }),
  earlier(FeedbackTypeId.question, 2, 6, {
    AttributeId: allQuestions[0]!.id,
    QuestionRemark: '解析引用的是旧版规程，与现场的规定不一致。',
    QuestionFiles: JSON.stringify([{ fileId: figure('clipboard', '现行规程') }]),
    ReplyRemark: '已核实，解析已按新版规程更正，感谢指出。',
  }),
  earlier(FeedbackTypeId.course, 1, 15, {
    AttributeId: course('confined-space').chapters[0]!.CoursewareId,
    QuestionRemark: '后半段声音偏小，在车间里听不清。',
    ReplyRemark: '已重新处理音轨，请再试一下。',
  }),
])

export const answerFeedback = action('answerFeedback', (id: string, ReplyRemark: string) => {
  Object.assign(feedbacks.get(id), { ReplyRemark, ReplyTime: dateText() })
})

function subjectOf({ AttributeId: id }: Feedback): FeedbackRecord['Prj'] {
  // The parts of a question are searched as well, so feedback on a single part finds that part's
  // own title.
  const question = allQuestions.flatMap((each) => [each, ...partsOf(each)]).find((each) => each.id === id)
  if (question)
    return { PrjType: Number(question.QuestionBasicInfo.QuestionType), PrjName: question.Question.Title }
  // A chapter is found by either of its two ids. If nothing matches, the name is undefined.
  return { PrjName: findChapter((chapter) => [chapter.CoursewareId, chapter.WareId].includes(id))?.Name }
}

/**
 * The fallback label is needed for the correction form, whose values may be missing from the
 * kind's list. IsReadReply turns true as soon as a reply has text.
 */
function recordOf(feedback: Feedback) {
  const kind = feedback.FeedbackTypeId
  return {
    ...feedback,
    FeedbackType: { Id: kind, Name: KINDS[kind]! },
    QuestionType: {
      Name: problemsOf(kind).find(({ value }) => value === feedback.QuestionTypeId)?.label ?? '其他',
    },
    IsReadReply: !!feedback.ReplyRemark,
    Prj: subjectOf(feedback),
  }
}

// A negative number in the search sends null in place of a value to match. Otherwise IsReadReply 0
// or 1 becomes false or true, to match the boolean that recordOf makes.
serve(feedbackApi.GetList, ({ user, data: { Search }, page }) =>
  listOf(feedbacks.all().map(recordOf), page, {
    userId: user.UserId,
    FeedbackTypeId: Search.FeedbackTypeId < 0 ? null : Search.FeedbackTypeId,
    IsReadReply: Search.IsReadReply < 0 ? null : !!Search.IsReadReply,
  }),
)

serve(feedbackApi.GetQuestionTypeList, ({ data }) => ({ List: problemsOf(data.FeedbackTypeId) }))

serve(feedbackApi.Add, ({ user, data }) => {
  // The correction form, which names no course, brings its own kinds of problem.
  const ownKinds = data.FeedbackTypeId === FeedbackTypeId.course && !data.ProjectId
  // The value must belong to the feedback's own kind, so one taken from another kind's list is
  // refused.
  if (!ownKinds && !problemsOf(data.FeedbackTypeId).some(({ value }) => value === data.QuestionTypeId))
    refuse('请选择问题类型')
  // The spread comes first, so an Id, userId or CreateTime sent in the data cannot replace those
  // set here.
  const { Id } = feedbacks.add({ ...data, Id: newId(), userId: user.UserId, CreateTime: dateText() })
  awaitAudit(() => answerFeedback(Id, '已收到，我们会尽快核实处理，感谢你的反馈。'))
  return { Id }
})
