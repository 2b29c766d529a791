/*
 * Defines the question banks of the demo and builds their table. DRAFTS describes each bank by
 * name, category, question filter and optional offer; the table callback turns a draft into a full
 * Bank, picking its questions and deriving owner, creator, date and views from its position. Other
 * files reach a bank through bankId, whose argument is checked against the keys of DRAFTS.
 */
import type { QuestionBank } from '../../src/api/banks'
import { PERMANENT } from '../../src/api/purchase'
import { day, idOf, table } from '../frame'
import { categoryIds, colleagues, pickQuestions, type Question } from '../stores'

export interface Bank extends QuestionBank {
  categories: string[]
  questions: Question[]
  /**
   * The starting value is made up from the position; GetViewQuestionList then adds one per visit.
   */
  views: number
  /** Only a bank that is sold has one. */
  offer?: { Price: number; EffectiveTime: number }
}

interface Draft extends Pick<Bank, 'offer'> {
  name: string
  category?: string
  /**
   * Borrowed from pickQuestions itself, so a filter added there can be used in a draft at once.
   */
  pick: Parameters<typeof pickQuestions>[0]
}

/**
 * `satisfies` checks every entry against Draft and still keeps the exact keys, which a plain
 * annotation would widen to string. Order matters too: a draft inserted in the middle shifts
 * owner, creator, date and views of those after it.
 */
const DRAFTS = {
  safety: { name: '安全生产应知应会题库', category: '安全生产', pick: {} },
  operations: { name: '特殊作业安全管理题库', category: '动火作业', pick: { subjects: ['operations'] } },
  engineer: {
    name: '注册安全工程师（化工安全）考前精练',
    category: '安全生产',
    pick: { count: 60 },
    offer: { Price: 19.9, EffectiveTime: 365 },
  },
  electrical: { name: '电气安全与挂牌上锁题库', category: '电气安全', pick: { subjects: ['electrical'] } },
  electrician: {
    name: '低压电工作业取证题库',
    category: '电气安全',
    pick: { subjects: ['electrical', 'fire'] },
    offer: { Price: 12.5, EffectiveTime: 90 },
  },
  chemicals: { name: '危险化学品储运题库', category: '危化品管理', pick: { subjects: ['chemicals'] } },
  manager: {
    name: '危化品单位安全管理人员考核题库',
    category: '危化品管理',
    pick: { subjects: ['chemicals', 'operations'] },
    offer: { Price: 68, EffectiveTime: PERMANENT },
  },
  heights: {
    name: '高处作业复审题库',
    category: '高处作业',
    pick: { subjects: ['operations'], count: 12 },
    offer: { Price: 9.9, EffectiveTime: 30 },
  },
  newcomers: {
    name: '新员工三级安全教育题库',
    category: '安全生产',
    pick: { count: 30 },
    offer: { Price: 0, EffectiveTime: PERMANENT },
  },
  confined: {
    name: '有限空间监护人题库',
    category: '有限空间',
    pick: { subjects: ['operations'], count: 10 },
  },
  essays: { name: '事故案例简答题汇编', category: '安全生产', pick: { baseTypes: ['Essay'] } },
  equipment: { name: '机泵操作与维护题库', category: '机泵', pick: { subjects: ['equipment'] } },
  fitter: {
    name: '机修钳工技能等级认定题库（中级）',
    category: '机泵',
    pick: { subjects: ['equipment', 'electrical'] },
    offer: { Price: 39, EffectiveTime: PERMANENT },
  },
  distillation: {
    name: '常减压装置操作工题库',
    category: '常减压',
    pick: { subjects: ['equipment', 'chemicals'] },
  },
  fire: { name: '消防安全知识题库', category: '消防', pick: { subjects: ['fire'] } },
  protection: {
    name: '劳动防护用品使用题库',
    category: '劳动防护',
    pick: { subjects: ['chemicals'], count: 8 },
  },
  contest: { name: '安全生产月知识竞赛题库', pick: { count: 40 } },
} satisfies Record<string, Draft>

export type BankName = keyof typeof DRAFTS

export const bankId = (name: BankName) => idOf('bank', name)

/**
 * Owners are handed out in turn, so index 4 gets the second one.
 */
const OWNERS = [100500, 100600, 100400]

/**
 * Index 3 is created ten days ago (1 + 3 * 3) with 357 views (120 + 1137 % 900). The list of
 * colleagues must be at least as long as DRAFTS, since each bank takes the colleague at its own
 * index.
 */
export const banks = table<Bank>('QuestionBankId', () =>
  (Object.entries(DRAFTS) as [BankName, Draft][]).map(([key, { name, category, pick, offer }], index) => ({
    QuestionBankId: bankId(key),
    Name: name,
    CompanyId: OWNERS[index % OWNERS.length]!,
    Creator: colleagues()[index]!.UserId,
    CreateTime: day(-1 - index * index, '09:30'),
    categories: category ? categoryIds(category) : [],
    questions: pickQuestions({ ...pick, seed: key }),
    views: 120 + ((index * 379) % 900),
    offer,
  })),
)
