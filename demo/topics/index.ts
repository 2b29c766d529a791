/*
 * Serves the topic pages: lists by phase, the details of one topic, and its question banks and
 * exams. Handlers read the topics from the catalog and work out the user's standing on each
 * request. The topics are also registered as study projects, which lets the course code find their
 * chapters.
 */
import { parse } from 'node:path'
import { subjectApi, subjectExamApi, TOPIC_MODULE } from '../../src/api/topics'
import { bankId, bankList, banks } from '../banks'
import { defineProjects, studyProgress } from '../courses'
import { examItem, weekMaxScore } from '../exams'
import { containing, isPast, listOf, refuse, serve } from '../frame'
import { account, textFile, type Person } from '../stores'
import { topics, type Topic } from './catalog'
import { standingIn, subjectItem, testsOf } from './standing'

export { topicId, topics } from './catalog'

/**
 * Begun and not yet ended. The lists that use it and the coming topics therefore never overlap.
 */
const isRunning = ({ BeginTime, EndTime }: Topic) => isPast(BeginTime) && !isPast(EndTime)
const cards = (user: Person, test: (topic: Topic) => boolean) =>
  topics.filter(test).map((topic) => subjectItem(user, topic))
const banksOf = (topic: Topic) => (topic.banks ?? []).map((name) => banks.get(bankId(name)))
/**
 * Tests for undefined, so a required value of 0 would still be enabled.
 */
const requirement = (Value?: number) => ({ Enabled: Value !== undefined, Value })
const dateOf = (time: string) => time.slice(0, 10)

// A topic that has not begun is listed among the coming ones, but studying it is refused.
defineProjects(TOPIC_MODULE, (_, id) => {
  const { Name, chapters, inOrder, BeginTime } = topics.get(id)
  if (!isPast(BeginTime)) refuse('专题尚未开始')
  return { Name, chapters, IsForceOrder: inOrder, task: 'TrainSubjectFormalLearning' }
})

// A user without module 320202 is told zero, whatever is running.
serve(subjectApi.GetMySubjectCount, ({ user }) => ({
  TotalCount: user.modules.includes(320202) ? topics.filter(isRunning).length : 0,
}))

serve(subjectApi.GetMySubjects, ({ user, data, page }) =>
  listOf(cards(user, isRunning), page, { Name: containing(data.SearchText) }),
)

serve(subjectApi.GetNoStartSubjects, ({ user, data, page }) => {
  const coming = cards(user, ({ BeginTime }) => !isPast(BeginTime))
  return listOf(coming, page, { Name: containing(data.SearchText) })
})

serve(subjectApi.GetHistorySubjects, ({ user, data, page }) => {
  const [first, last] = data.RangTime.map(dateOf)
  // A topic whose goal is reached counts as history even while it runs, so it can be in this list
  // and among the running ones at once.
  const over = cards(user, (topic) => isPast(topic.EndTime) || standingIn(user, topic).reached)
  return listOf(over, page, {
    Name: containing(data.SearchText),
    // The two filters together keep topics that overlap the range, hence begin against `last` and
    // end against `first`. For 5 to 10 March, a topic from 1 to 6 March is kept. A missing bound
    // leaves its side open. Dates compare as text because year, month and day stand in that order.
    BeginTime: (time) => !last || dateOf(time) <= last,
    EndTime: (time) => !first || dateOf(time) >= first,
  })
})

serve(subjectApi.GetSubject, ({ user, data }) => {
  const topic = topics.get(data.Id)
  const { Name, BeginTime, EndTime, Remark, goal } = topic
  const { progress, minutes, score, reached } = standingIn(user, topic)
  // Stages are numbered from 0, and their progress, a share from `studyProgress`, is turned into
  // percent. A file's type is its extension without the dot: "a.doc" gives "a" and "doc".
  return {
    Info: {
      Name,
      BeginTime,
      EndTime,
      Remark,
      Manager: account('expert').UserId,
      IsSkipChapter: !!topic.inOrder,
      RequireContent: {
        ExamRequires: [requirement(goal?.score)],
        StudyRequires: [requirement(goal?.progress), requirement(goal?.minutes)],
      },
    },
    LearningTime: minutes,
    LearningProgress: progress,
    ExamAvgScore: score,
    IsGradate: reached,
    UserStageChapter: topic.stages.map(({ name, chapters }, StageIndex) => ({
      StageIndex,
      StageName: name,
      LearningProgress: 100 * studyProgress(user, topic.SubjectId, chapters).progress,
      UserChapters: chapters.map(({ courseId }) => ({ CourseId: courseId })),
    })),
    QuestionBank: banksOf(topic).map(({ QuestionBankId }) => ({ QuestionBankId })),
    Material: Object.entries(topic.materials ?? {}).map(([name, text]) => ({
      FileId: textFile(name, text),
      FiledName: parse(name).name,
      FiledType: parse(name).ext.slice(1),
      CreateTime: BeginTime,
    })),
  }
})

serve(subjectApi.GetQuestionBankList, ({ user, data, page }) =>
  bankList(user, banksOf(topics.get(data.Id)), page),
)

// Pairs each test with the user's own results, so the same topic gives different users different
// lists.
serve(subjectExamApi.GetExams, ({ user, data, language }) =>
  listOf(
    testsOf(topics.get(data.Id)).map((test) => ({
      Exam: examItem(user, test, language),
      Results: { WeekMaxScore: weekMaxScore(user, test) },
    })),
  ),
)
