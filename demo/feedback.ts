import { feedbackApi, FeedbackTypeId, type QuestionFeedback } from '../src/api/feedback'
import { dateText, newId, refuse, serve, table } from './frame'

const PROBLEMS: Record<number, string[]> = {
  [FeedbackTypeId.system]: ['功能异常', '闪退或卡顿', '改进建议', '其他'],
  [FeedbackTypeId.course]: ['画面问题', '声音问题', '内容有误', '其他'],
  [FeedbackTypeId.question]: ['题干有误', '答案有误', '解析有误', '图片无法显示', '其他'],
}

const problemsOf = (kind: number) =>
  PROBLEMS[kind]?.map((label, i) => ({ value: kind * 10 + i, label })) ?? []

export const feedbacks = table<QuestionFeedback & { Id: string; userId: number; CreateTime: string }>('Id')

serve(feedbackApi.GetQuestionTypeList, ({ data }) => ({ List: problemsOf(data.FeedbackTypeId) }))

serve(feedbackApi.Add, ({ user, data }) => {
  // The correction form, which names no course, brings its own kinds of problem.
  const ownKinds = data.FeedbackTypeId === FeedbackTypeId.course && !data.ProjectId
  if (!ownKinds && !problemsOf(data.FeedbackTypeId).some(({ value }) => value === data.QuestionTypeId))
    refuse('请选择问题类型')
  const { Id } = feedbacks.add({ ...data, Id: newId(), userId: user.UserId, CreateTime: dateText() })
  return { Id }
})
