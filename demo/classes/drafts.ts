/*
 * Describes the classes as compact drafts, with days relative to today instead of dates, from
 * which the model module builds full classes and enrolments and the seeds module builds study
 * history. Small helpers produce the repeated parts: requirements, materials and finished classes.
 * The drafts together cover running, future, full-time offline, awaiting, rejected and ended
 * classes, and their keys form the type by which other modules name a class.
 */
import { SignupState, type MaterialFile, type RequireContent, type Requirement } from '../../src/api/classes'
import type { BankName } from '../banks'
import type { CourseKey } from '../courses'
import { day } from '../frame'
import { diskFile, textFile } from '../stores'

type Days = [first: number, last: number]

export interface ClassDraft {
  name: string
  /** Counted from today. */
  days: Days
  /**
   * Left out, the window runs from 14 days before the class begins to one day before, so a class
   * starting on day -8 took sign-ups from day -22 to day -9.
   */
  signUpDays?: Days
  /** How the two learners stand with it; absent, they have not signed up. */
  enrolled?: { state?: number; appointed?: boolean; opinion?: string }
  /** How much of it they have studied, from 0 to 1. */
  studied?: number
  /**
   * Absent means no cap on sign-ups.
   */
  limit?: number
  /**
   * Values are separated by bars; a draft without this gets '1|2|3'.
   */
  terminals?: string
  /**
   * One switch for all the face checks that the class detail reports.
   */
  faceChecks?: boolean
  /**
   * Without it the class reports nothing to evaluate, whatever AssessmentRequires says.
   */
  evaluated?: boolean
  /** Makes it a training project. */
  offline?: { hours: number; place: string }
  costs?: { TrainCost: number; TravelExpense: number }
  /** A stage's exam must be passed before the next stage. */
  stages?: [name: string, course: CourseKey, exam?: string][]
  /**
   * A class without GraduationRequires can never count as graduated, even when everything in it
   * has been studied.
   */
  requires?: RequireContent
  banks?: BankName[]
  /**
   * A function, so the files are created when the class is built and not when this module loads.
   */
  materials?: () => MaterialFile[]
}

const need = (Type: string, Name: string, Value: number, Unit: string): Requirement => ({
  Enabled: true,
  Type,
  Name,
  Value,
  Unit,
})
/**
 * Value is a percentage, while studied and the measured progress are shares from 0 to 1; the
 * comparison multiplies the share by 100.
 */
const progress = (percent: number) => need('LearningProgress', '学习进度', percent, '%')
const STUDY_ALL = { GraduationRequires: [progress(100)] }

/**
 * The age is given as a positive number and negated here, so 12 means created twelve days ago.
 */
const material = (FiledName: string, FiledType: string, FileId: string, daysAgo: number) => ({
  FileId,
  FiledName,
  FiledType,
  CreateTime: day(-daysAgo, '10:00'),
})
const pdf = (name: string, file: string, daysAgo: number) =>
  material(name, 'pdf', diskFile(new URL(`../articles/${file}`, import.meta.url), `${name}.pdf`), daysAgo)

/**
 * Lasts 20 days and ends daysAgo days back: 15 gives [-35, -15]. A studied share below 1, such as
 * 0.6 for the pump class, leaves STUDY_ALL unmet, so that class ends without graduation.
 */
const past = (name: string, daysAgo: number, course: CourseKey, studied = 1): ClassDraft => ({
  name,
  days: [-daysAgo - 20, -daysAgo],
  enrolled: { appointed: true },
  studied,
  stages: [['课程学习', course]],
  requires: STUDY_ALL,
})

/**
 * The satisfies clause checks each draft yet keeps the literal keys, which ClassKey is taken from;
 * a plain Record annotation would widen them to string. Renaming a key changes the class id and
 * also the number of classmates, which is computed from the key's length. The induction entry
 * reuses past but replaces its days, so it is still running.
 */
export const DRAFTS = {
  safety: {
    name: '危险作业安全管理能力提升班',
    days: [-12, 18],
    enrolled: {},
    studied: 0.45,
    evaluated: true,
    stages: [
      ['消防基础：灭火器与消火栓的使用', 'extinguisher', 'class-fire'],
      ['有限空间作业的风险辨识、气体检测与现场监护', 'confined-space', 'class-confined'],
      ['动火作业的分级、审批与完工验收', 'hot-work'],
    ],
    requires: {
      GraduationRequires: [
        progress(100),
        need('ExamMaxScore', '结业考试最高分', 80, '分'),
        need('Assessment', '完成培训评估', 0, ''),
      ],
      ExamRequires: [progress(80), need('TestingAvgScore', '测验平均分', 60, '分')],
      AssessmentRequires: [need('LearningMinutes', '学习时长', 5, '分钟')],
    },
    banks: ['safety', 'fire', 'confined', 'protection'],
    materials: () => [
      pdf('危险作业安全管理学员手册', 'manual.pdf', 12),
      pdf('作业前安全检查表', 'checklist.pdf', 9),
      material(
        '灭火器点检示例',
        'png',
        diskFile(new URL('extinguisher.png', import.meta.url), '灭火器点检示例.png'),
        6,
      ),
      material(
        '课程安排',
        'doc',
        textFile('课程安排.doc', '第一周：消防基础\n第二周：有限空间作业\n第三周：动火作业'),
        3,
      ),
    ],
  },
  guardian: {
    name: '特殊作业监护人取证培训班',
    days: [-2, 28],
    enrolled: { appointed: true },
    faceChecks: true,
    stages: [
      ['劳动防护用品的正确穿戴', 'protection'],
      ['心肺复苏与现场急救', 'first-aid'],
    ],
    requires: STUDY_ALL,
    banks: ['protection'],
  },
  pumps: {
    name: '机泵检维修技能实训',
    days: [-8, 6],
    enrolled: {},
    offline: { hours: 24, place: '培训中心实训楼 201 机泵实训室' },
    costs: { TrainCost: 1800, TravelExpense: 350 },
  },
  simulator: {
    name: '常减压装置仿真操作培训班',
    days: [-4, 20],
    enrolled: { appointed: true },
    terminals: '1',
    stages: [['工艺原理', 'distillation']],
    requires: STUDY_ALL,
  },
  leaders: {
    name: '班组长管理能力培训班',
    days: [5, 35],
    enrolled: {},
    stages: [['交接班与沟通', 'handover']],
    requires: STUDY_ALL,
  },
  induction: { ...past('年度全员安全再教育', 0, 'induction'), days: [-20, 10] },
  firstAid: {
    name: '红十字救护员培训班',
    days: [-1, 30],
    signUpDays: [-6, 8],
    limit: 30,
    stages: [['现场急救', 'first-aid']],
    requires: STUDY_ALL,
  },
  instruments: {
    name: '仪表联锁系统维护专项培训',
    days: [24, 28],
    signUpDays: [3, 17],
    offline: { hours: 32, place: '检维修中心三楼会议室' },
  },
  electricians: {
    name: '电工特种作业复审培训班',
    days: [-1, 24],
    signUpDays: [-9, 4],
    enrolled: { state: SignupState.Auditing },
    stages: [['仪表与联锁基础', 'instruments']],
    requires: STUDY_ALL,
  },
  compressors: {
    name: '压缩机高级操作工研修班',
    days: [12, 40],
    signUpDays: [-7, 6],
    limit: 20,
    enrolled: { state: SignupState.Rejected, opinion: '请先取得中级工证书，再报名本班。' },
    stages: [['运行维护', 'compressor']],
    requires: STUDY_ALL,
  },
  chemicals: past('危险化学品从业人员培训班', 15, 'chemicals'),
  drill: {
    name: '罐区火灾应急演练',
    days: [-44, -42],
    enrolled: { appointed: true },
    offline: { hours: 16, place: '储运分公司油品罐区' },
    costs: { TrainCost: 600, TravelExpense: 120 },
  },
  rotating: past('转动设备巡检培训班', 70, 'pump', 0.6),
  fireMonth: past('消防宣传月专题培训班', 130, 'extinguisher'),
  newcomers: past('新员工三级安全教育', 300, 'induction'),
} satisfies Record<string, ClassDraft>

export type ClassKey = keyof typeof DRAFTS
