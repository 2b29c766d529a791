/*
 * Turns a few outlines into topics dated relative to today, and seeds the learner's studies, the
 * topics' exams and the earlier attempts at them. Everything derives from the built topics, so an
 * outline is the one place to change. A test's name is the key under which its exam is defined and
 * later found, so no two topics may share one.
 */
import { TOPIC_MODULE } from '../../src/api/topics'
import type { BankName } from '../banks'
import { course, courses, pastStudy, studyLogs, type CourseKey } from '../courses'
import { defineExam, examIdOf, exams, pastAttempt } from '../exams'
import { day, idOf, table } from '../frame'
import { account, CHOICE_TYPES, pickQuestions, works } from '../stores'

interface Outline {
  Name: string
  CompanyId: number
  /** From today. */
  days: [begin: number, end: number]
  /**
   * Stage names and the courses they teach, in the order in which they are shown.
   */
  stages: Record<string, CourseKey>
  Remark?: string
  priority?: boolean
  /**
   * Whether chapters must be studied in sequence; it is passed on as `IsForceOrder` when the topic
   * is studied.
   */
  inOrder?: boolean
  /** What counts as reaching the goal; without any, having studied it all. */
  goal?: { score?: number; progress?: number; minutes?: number }
  banks?: BankName[]
  /** Each file's name and text. */
  materials?: Record<string, string>
  /** Each test's name, and the mistakes of the learner's earlier attempt. */
  tests?: [name: string, wrong?: number][]
  /** The share that the learner has studied so far. */
  studied?: number
}

/**
 * `satisfies` checks each outline yet keeps the literal keys, from which `TopicKey` is made. The
 * days cover each case: [-2, 12] is running, [7, 37] is still to come and [-25, -3] is over.
 */
const OUTLINES = {
  winter: {
    Name: '冬季安全生产与厂区禁令再教育',
    CompanyId: 100500,
    days: [-2, 12],
    stages: { 厂区基本安全规定: 'induction' },
    priority: true,
    goal: { progress: 100 },
    studied: 0.95,
  },
  permits: {
    Name: '特殊作业安全专项提升',
    CompanyId: 100101,
    days: [-6, 24],
    stages: {
      个人防护与作业准备: 'protection',
      动火作业全过程管控: 'hot-work',
      有限空间作业与救援: 'confined-space',
    },
    Remark:
      '面向作业人、监护人和审批人，围绕动火、有限空间两类高风险作业，学习票证办理、气体检测和现场监护要求。请按阶段依次学习，并在截止日期前完成测验。',
    inOrder: true,
    goal: { score: 80, progress: 100, minutes: 12 },
    banks: ['operations', 'confined', 'protection'],
    materials: {
      '动火作业票填写要点.doc': '写明动火级别、地点、时间和监护人；气体分析合格后 30 分钟内动火。',
      '有限空间气体检测记录表.xls': '检测时间\t氧含量\t可燃气体\t硫化氢\t检测人',
    },
    tests: [['动火作业阶段测验', 5], ['特殊作业结业测验']],
    studied: 0.35,
  },
  pumps: {
    Name: '机泵“零故障”运行专题',
    CompanyId: 100400,
    days: [-9, 30],
    stages: { 离心泵: 'pump', 往复式压缩机: 'compressor' },
    banks: ['equipment'],
    tests: [['机泵巡检要点测验']],
  },
  fire: {
    Name: '消防宣传月：人人会灭火',
    CompanyId: 100500,
    days: [-15, 5],
    stages: { 初起火灾处置: 'extinguisher' },
    Remark: '人人讲安全，个个会应急。',
    goal: { score: 60, progress: 100 },
    banks: ['fire'],
    tests: [['消防器材使用测验', 1]],
    studied: 1,
  },
  overhaul: {
    Name: '春季大检修开停工专项培训',
    CompanyId: 100100,
    days: [7, 37],
    stages: { 装置流程回顾: 'distillation', 仪表与联锁: 'instruments' },
  },
  handover: {
    Name: '班组交接班规范化专题',
    CompanyId: 100600,
    days: [-25, -3],
    stages: { 交接班要求: 'handover', 现场急救: 'first-aid' },
    tests: [['交接班制度测验']],
    studied: 0.5,
  },
  chemicals: {
    Name: '危险化学品储运专项整治',
    CompanyId: 100300,
    days: [-70, -40],
    stages: { 储运安全: 'chemicals' },
    tests: [['危化品储运测验', 0]],
    studied: 1,
  },
} satisfies Record<string, Outline>

export type TopicKey = keyof typeof OUTLINES

export const topicId = (key: TopicKey) => idOf('topic', key)

/**
 * The key type is lost in `Object.entries`, hence the plain string here and the cast below.
 */
function buildTopic([key, outline]: [string, Outline]) {
  const stages = Object.entries(outline.stages).map(([name, taught]) => ({
    name,
    chapters: course(taught).chapters,
  }))
  // The outline is spread first so that the built `stages` replace its map of course keys.
  return {
    ...outline,
    SubjectId: topicId(key as TopicKey),
    BeginTime: day(outline.days[0], '08:00'),
    EndTime: day(outline.days[1], '18:00'),
    stages,
    chapters: stages.flatMap(({ chapters }) => chapters),
  }
}

export type Topic = ReturnType<typeof buildTopic>

export const topics = table<Topic>('SubjectId', () => Object.entries(OUTLINES).map(buildTopic))

/**
 * Lies in the past only if the topic began at least two days ago: a begin of -2 gives yesterday. A
 * begin of 7 gives a day ahead, so such a topic must have neither `studied` nor a test with
 * `wrong`.
 */
const dayAfterBegin = ({ days }: Topic) => day(days[0] + 1, '14:30')

studyLogs.seed(() =>
  topics.all().flatMap((topic) => {
    // The share applies to the chapters of all stages together, not to each stage. Without
    // `studied` it is 0.
    const { SubjectId: projId, chapters, studied: share = 0 } = topic
    return pastStudy(account('learner'), {
      module: TOPIC_MODULE,
      projId,
      chapters,
      share,
      at: dayAfterBegin(topic),
    })
  }),
)

/**
 * `wrong` stays undefined for a test that the learner has not tried, while 0 stands for an attempt
 * without mistakes.
 */
const allTests = () =>
  topics.all().flatMap((topic) => (topic.tests ?? []).map(([name, wrong]) => ({ topic, name, wrong })))

// The questions come from the subjects of the topic's courses; a subject named twice changes
// nothing. Choice types alone are used, so no answer waits for judgment. The name as seed gives a
// test the same questions each time.
exams.seed(() =>
  allTests().map(({ topic, name }) =>
    defineExam(name, {
      ExamName: name,
      ExamOrTest: 1,
      ModuleId: TOPIC_MODULE,
      module: 'TrainSubjectFormal',
      ownerId: topic.SubjectId,
      CompanyId: topic.CompanyId,
      StartTime: topic.BeginTime,
      EndTime: topic.EndTime,
      minutes: 15,
      pointsTask: 'TrainSubjectFormalExam',
      questions: pickQuestions({
        subjects: topic.chapters.map(({ courseId }) => courses.get(courseId).subject),
        baseTypes: CHOICE_TYPES,
        count: 10,
        seed: name,
      }),
    }),
  ),
)

// Compares with undefined because a plain truth test would drop the flawless attempt, whose
// `wrong` is 0.
works.seed(() =>
  allTests()
    .filter(({ wrong }) => wrong !== undefined)
    .map(({ topic, name, wrong }) =>
      pastAttempt(account('learner'), examIdOf(name), { at: dayAfterBegin(topic), wrong }),
    ),
)
