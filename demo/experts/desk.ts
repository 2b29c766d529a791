/*
 * Sets up the experts and the questions put to them, as two tables linked by `ExpertId`. Accounts
 * are named by username in the source rows and resolved to user ids when the tables are filled.
 * Ids are derived from usernames and keys, so other modules can refer to an expert or a question
 * without searching. An expert's categories come from the field in its row, as do a question's.
 */
import { paragraph, pictureParagraph } from '../../src/api/richText'
import { day, idOf, table } from '../frame'
import { categoryIds, figure, labelResources, people } from '../stores'

export interface Expert {
  ExpertId: string
  userId: number
  IsInLine: boolean
  Tag: string
  Detail: string
  OrderIndex: number
  categories: string[]
}

export interface Question {
  QuestionId: string
  ExpertId: string
  askerId: number
  Content: string
  /**
   * A number used as a flag, 1 for anonymous. `askerId` is stored in either case, so code that
   * shows a question has to heed the flag itself.
   */
  Anonymous: number
  QuesTime: string
  UpdateTime: string
  categories: string[]
  /**
   * Stays undefined until the question is answered.
   */
  answer?: { AnswerId: string; Answer: string; AnswTime: string }
}

export const expertId = (username: string) => idOf('expert', username)
export const expertQuestionId = (key: string) => idOf('expert-question', key)

/**
 * The username must exist among `people`: with no match, reading `UserId` throws and the table
 * can't be filled.
 */
const userId = (username: string) => people.find(({ Username }) => Username === username)!.UserId

// prettier-ignore
const EXPERTS: [username: string, online: boolean, field: string, tags: string, detail: string][] = [
  ['expert', true, '安全生产', '注册安全工程师,特殊作业,风险辨识,事故调查', '从事炼化安全管理二十六年，主持修订公司特殊作业管理制度，长期负责大检修现场的安全监督，擅长有限空间、动火和高处作业的风险辨识与事故原因分析。'],
  ['xiaojianfeng', true, '设备操作', '钳工技师,机泵检修,振动分析', '负责全厂关键机组的检修与状态监测。'],
  ['dengguohua', false, '应急管理', '消防工程师,应急演练', '熟悉罐区消防设施和各类应急预案。'],
  ['gaofeng', true, '工艺技术', '常减压,催化裂化,节能优化', '历任工艺员和车间主任，参与过六次装置开停工。'],
  ['caoyang', false, '安全生产', '电工技师,临时用电,防爆电气', '负责变配电运行和防爆电气检查。'],
  ['xuhuifang', true, '职业健康', '职业卫生,劳动防护', '负责职业病危害因素检测和防护用品选型。'],
  ['yuanmengjie', false, '设备操作', '仪表自控,联锁管理', '熟悉现场仪表和安全仪表系统的维护。'],
  ['shenwenbo', false, '', '', '高级讲师，解答培训与取证方面的问题。'],
]

export const experts = table<Expert>('ExpertId', () =>
  EXPERTS.map(([username, IsInLine, field, Tag, Detail], index) => ({
    ExpertId: expertId(username),
    userId: userId(username),
    IsInLine,
    Tag,
    Detail,
    OrderIndex: EXPERTS.length - index,
    categories: field ? categoryIds(field) : [],
  })),
)

/**
 * Encodes rich text in two layers: the paragraphs are turned into a JSON string, which is the
 * first element of an outer JSON array beside an empty list. A reader has to parse twice. The
 * answer to 'cavitation' is plain text instead, so code that shows answers must cope with both
 * forms.
 */
const written = (text: string, ...pictures: string[]) =>
  JSON.stringify([JSON.stringify([paragraph(text), ...pictures.map(pictureParagraph)]), []])

/**
 * Keys from `QUESTIONS`; a key that is renamed there must be renamed here too, or its question
 * loses the flag.
 */
const ANONYMOUS = ['pressure', 'overtime']

// prettier-ignore
const QUESTIONS: [key: string, expert: string, asker: string, field: string, text: string, answer?: string][] = [
  ['shift', 'expert', 'learner', '安全生产', '动火作业跨班时，原来的作业票还能继续用吗？'],
  ['pause', 'expert', 'learner', '安全生产', '有限空间作业中途休息了一个多小时，再进去之前需要重新检测吗？', written('需要。重新通风、检测，合格并记录后才能进入；休息期间入口要封闭并挂警示牌。')],
  ['pressure', 'expert', 'majun', '', '工期紧的时候被要求先干活后补票，我该怎么办？'],
  ['anchor', 'expert', 'wuzhiqiang', '安全生产', '管廊上没有合适的挂点，安全带应该挂在哪里？', written('先架设生命线再作业，不能挂在仪表管、电缆桥架或保温层上。', figure('building-construction', '先架设生命线'))],
  ['cavitation', 'xiaojianfeng', 'learner', '设备操作', '离心泵出口压力波动，还有爆豆一样的声音，是什么原因？', '多半是汽蚀。\n先检查入口液位和过滤器，再适当关小出口阀。'],
  ['oil', 'xiaojianfeng', 'sunli', '设备操作', '轴承箱的油位保持在什么位置合适？', written('保持在油窗的二分之一到三分之二之间，过高反而会发热。')],
  ['overtime', 'xuhuifang', 'learner', '职业健康', '最近下班后总是耳鸣，可以申请提前做听力检查吗？'],
  ['powder', 'dengguohua', 'learner2', '应急管理', '灭火器压力表指针在黄区，还能用吗？', written('黄区表示压力偏高，请移到阴凉处并联系消防大队更换。')],
  ['vacuum', 'gaofeng', 'hubin', '工艺技术', '减压塔真空度下降，应该先查哪里？', written('先看蒸汽压力和冷却水温度，再查水封和系统是否泄漏。')],
  ['cable', 'caoyang', 'chengdawei', '安全生产', '临时电缆过马路需要怎样防护？'],
]

export const questions = table<Question>('QuestionId', () =>
  QUESTIONS.map(([key, expert, asker, field, Content, Answer], index) => {
    // Questions lie two days apart, going back from yesterday: index 0 is one day ago, index 3
    // seven days ago.
    const on = (time: string) => day(-1 - index * 2, time)
    // Index 3 gives 10:24 and the last, index 9, gives 10:48. From index 12 the minutes would
    // reach 60, so a longer list needs another formula. The answer at 15:40 on the same day stays
    // later than the question.
    const QuesTime = on(`10:${12 + index * 4}`)
    return {
      QuestionId: expertQuestionId(key),
      ExpertId: expertId(expert),
      askerId: userId(asker),
      Content,
      Anonymous: Number(ANONYMOUS.includes(key)),
      QuesTime,
      UpdateTime: QuesTime,
      categories: field ? categoryIds(field) : [],
      answer: Answer ? { AnswerId: idOf('expert-answer', key), Answer, AnswTime: on('15:40') } : undefined,
    }
  }),
)

// Questions without a field have an empty category list, while an id that isn't a question's gives
// undefined.
labelResources((id) => questions.byId(id)?.categories)
