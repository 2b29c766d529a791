/*
 * Holds the demo's course catalogue as plain data, together with the types that shape it. The
 * catalogue module expands each entry into a full course record, and other modules seed notes,
 * study logs, collections and past practice by naming a course's key. Most fields steer behaviour
 * elsewhere: categories drive the list filters, `barred` stops study, and `attempts` limits exams.
 * Changes here therefore reach well beyond the displayed text.
 */
import type { Colour, Subject } from '../stores'

/**
 * The kind decides how a chapter opens, how long it must be studied and whether it has questions.
 * A new kind also needs an entry in the catalogue's `KINDS`, and without a branch of its own in
 * the courseware module it opens as the web page. Simulations and unconverted chapters require 0
 * seconds, so they never hold up finishing a course.
 */
export type ChapterKind = 'video' | 'document' | 'web' | 'link' | 'scorm' | 'simulation' | 'unconverted'

/** A chapter: its kind, its name and, for a video, the file in `videos/`. */
export type ChapterOutline = [kind: ChapterKind, name: string, video?: string]

export interface CourseOutline {
  /**
   * Also seeds the random grades, so renaming a course changes its seeded rating.
   */
  name: string
  /**
   * May contain markup, as the extinguisher course shows, so a plain-text display has to deal with
   * tags.
   */
  remark: string
  /**
   * Spread as the arguments of `cover`, so the order matters. The emoji is also kept on the course
   * and drawn on its slides.
   */
  cover: [title: string, emoji: string, colour: Colour]
  /**
   * Names, which the catalogue turns into ids. Directed learning lists only courses that name '外操'
   * here.
   */
  categories: string[]
  /** Of its questions; special operations unless given. */
  subject?: Subject
  /**
   * Counted back from today: 1 means created yesterday at 09:30. The list's CreateDays filter
   * works on the resulting date.
   */
  daysOld: number
  /**
   * The order matters beyond display. Chapter ids contain the position, seeded notes point to
   * chapters by index, and seeded study time fills chapters from the first one on. In
   * `confined-space` the chapters need 60 + 60 + 120 + 60 + 0 = 300 seconds, so a share of 0.28 is
   * 84 seconds: 60 for the first and 24 for the second.
   */
  chapters: ChapterOutline[]
  /** What the course's documents and web pages teach. */
  points: string[]
  /**
   * Left out, it becomes false in the course record, as does `forceOrder`.
   */
  offline?: boolean
  /** Why nobody may study it. */
  barred?: 'PrivateCourse' | 'NoAuthorize' | 'NoPermission'
  /**
   * Passed on as IsForceOrder for the study page; the chapters' order is the one given above.
   */
  forceOrder?: boolean
  /** The server demands the slider check while it plays. */
  checksPresence?: boolean
  /** Course exam attempts a day; without it there is no limit. */
  attempts?: number
}

/**
 * The keys are the source of course, chapter and period ids and of the seeded number of earlier
 * learners, so renaming one gives the course a new identity. `satisfies` checks every entry
 * against `CourseOutline` yet keeps the literal keys; annotating the constant as a Record would
 * widen them to string.
 */
export const OUTLINES = {
  'confined-space': {
    name: '有限空间作业安全规范',
    remark: '先通风、再检测、后作业的全流程要点',
    cover: ['有限空间 作业安全', 'rescue-workers-helmet', 'blue'],
    categories: ['有限空间', '外操'],
    daysOld: 1,
    chapters: [
      ['video', '有限空间的辨识与主要风险', 'confined-space'],
      ['video', '作业前的通风与气体检测', 'ventilation'],
      ['document', '作业许可的办理与现场监护'],
      ['web', '应急救援与事故案例'],
      ['simulation', '受限空间救援演练'],
    ],
    points: ['先通风、再检测、后作业', '氧含量应为 19.5% 至 21%', '监护人全程在岗，不得擅离', '严禁盲目施救'],
    attempts: 3,
  },
  extinguisher: {
    name: '灭火器与消火栓的使用',
    // As the platform's editor stores it.
    remark: '<p>四步操作法与<strong>初起火灾</strong>处置</p>',
    cover: ['消防器材 实操演练', 'fire-extinguisher', 'orange'],
    categories: ['动火作业', '消防', '外操', '安全员'],
    subject: 'fire',
    daysOld: 2,
    chapters: [
      ['video', '干粉灭火器四步操作法', 'extinguisher'],
      ['document', '室内消火栓的使用与检查'],
    ],
    points: [
      '提、拔、握、压，对准火焰根部',
      '站在上风向，距火源三至五米',
      '压力表指针应在绿区',
      '电气火灾先断电',
    ],
    attempts: 3,
  },
  'hot-work': {
    name: '动火作业安全管理',
    remark: '按章节顺序学习，掌握分级审批与现场措施',
    cover: ['动火作业 安全管理', 'fire', 'red'],
    categories: ['动火作业', '钳工', '安全员'],
    daysOld: 4,
    chapters: [
      ['document', '动火作业的分级与审批'],
      ['video', '动火前的隔离、置换与分析'],
      ['document', '完工验收与余火检查'],
    ],
    points: ['没有作业票不动火', '措施不落实不动火', '监护人不在场不动火', '分析与动火间隔不超过 30 分钟'],
    forceOrder: true,
  },
  chemicals: {
    name: '危险化学品储运管理',
    remark: '持证必修课，学习过程中需完成在线验证',
    cover: ['危化品 储运管理', 'test-tube', 'steel'],
    categories: ['危化品管理', '外操', '班长'],
    subject: 'chemicals',
    daysOld: 6,
    chapters: [
      ['video', '危险化学品的分类与标识'],
      ['document', '储存禁忌与装卸要求'],
      ['video', '泄漏的先期处置'],
    ],
    points: ['一书一签，随货同行', '禁忌物料分库存放', '装卸前先接静电接地线', '泄漏时向上风向撤离'],
    checksPresence: true,
    attempts: 1,
  },
  lockout: {
    name: '检修作业能量隔离与挂牌上锁',
    remark: '实训基地集中授课',
    cover: ['电气安全 挂牌上锁', 'high-voltage', 'violet'],
    categories: ['电气安全', '电工'],
    subject: 'electrical',
    daysOld: 9,
    chapters: [['document', '能量隔离六步法']],
    points: ['辨识全部危险能量', '一人一锁，谁上锁谁解锁', '隔离后必须验证'],
    offline: true,
  },
  hydrogenation: {
    name: '加氢装置工艺参数控制',
    remark: '反应温度、氢油比与紧急泄压',
    cover: ['加氢装置 工艺控制', 'factory', 'navy'],
    categories: ['危化品管理', '加氢', '内操'],
    subject: 'chemicals',
    daysOld: 12,
    chapters: [['document', '关键参数与联锁']],
    points: ['先提量后提温', '先降温后降量', '床层飞温立即泄压'],
    barred: 'PrivateCourse',
  },
  height: {
    name: '高处作业防坠落',
    remark: '安全带、脚手架与临边防护',
    cover: ['高处作业 防坠落', 'building-construction', 'sky'],
    categories: ['高处作业', '钳工', '外操'],
    daysOld: 20,
    chapters: [
      ['web', '高处作业的分级'],
      ['link', '安全带的选用与检查'],
      ['scorm', '脚手架验收互动课'],
      ['unconverted', '典型坠落事故分析'],
    ],
    points: ['两米及以上即为高处作业', '安全带高挂低用', '工具入袋，严禁抛掷', '五级以上大风停止作业'],
  },
  hazards: {
    name: '双重预防机制与隐患排查',
    remark: '',
    cover: ['风险管控 隐患排查', 'magnifying-glass-tilted-left', 'teal'],
    categories: ['安全生产', '安全员'],
    daysOld: 45,
    chapters: [['document', '风险分级管控']],
    points: ['风险分红、橙、黄、蓝四级', '隐患整改做到五定', '整改完成须验收销号'],
    barred: 'NoAuthorize',
  },
  pump: {
    name: '离心泵启停与日常巡检',
    remark: '从灌泵到切换，听、摸、看、闻查异常',
    cover: ['离心泵 操作维护', 'gear', 'teal'],
    categories: ['机泵', '外操', '钳工'],
    subject: 'equipment',
    daysOld: 3,
    chapters: [
      ['video', '离心泵的启动与停运', 'pump'],
      ['document', '日常巡检与润滑'],
      ['web', '汽蚀与抽空的处理'],
    ],
    points: [
      '启动前灌泵、盘车',
      '关闭出口阀启动',
      '油位保持在视窗的二分之一至三分之二',
      '备用泵每日盘车 180°',
    ],
  },
  compressor: {
    name: '往复式压缩机运行维护',
    remark: '气阀、填料与润滑系统的检查',
    cover: ['压缩机 运行维护', 'nut-and-bolt', 'steel'],
    categories: ['压缩机', '钳工'],
    subject: 'equipment',
    daysOld: 25,
    chapters: [
      ['document', '结构与工作原理'],
      ['video', '开停机安全要求'],
    ],
    points: ['开机前排净缸内积液', '空负荷启动，逐级加载', '阀盖温度异常多为气阀泄漏'],
  },
  instruments: {
    name: '现场仪表与联锁基础',
    remark: '四大参数的测量与联锁管理',
    cover: ['现场仪表 联锁基础', 'control-knobs', 'violet'],
    categories: ['仪表自控', '仪表工', '内操'],
    subject: 'electrical',
    daysOld: 60,
    chapters: [
      ['document', '温度、压力、流量与液位'],
      ['web', '联锁的投用与摘除'],
    ],
    points: ['压力表在量程的三分之一至三分之二使用', '摘除联锁须经审批', '现场与室内指示每班比对'],
  },
  distillation: {
    name: '常减压蒸馏工艺原理',
    remark: '原油从电脱盐到减压塔的全过程',
    cover: ['常减压 工艺原理', 'oil-drum', 'navy'],
    categories: ['常减压', '内操', '工艺员'],
    subject: 'chemicals',
    daysOld: 15,
    chapters: [
      ['document', '装置流程与产品'],
      ['document', '塔顶温度与回流的调节'],
    ],
    points: ['按沸点不同分离各馏分', '回流量决定塔顶温度', '减压可降低沸点、避免裂解'],
  },
  cracking: {
    name: '催化裂化反再系统操作',
    remark: '面向装置内操的进阶课程',
    cover: ['催化裂化 反再系统', 'alembic', 'orange'],
    categories: ['催化裂化', '内操'],
    subject: 'chemicals',
    daysOld: 100,
    chapters: [['document', '三大平衡']],
    points: ['保持物料平衡', '保持热量平衡', '保持压力平衡'],
    barred: 'NoPermission',
  },
  'first-aid': {
    name: '心肺复苏与现场急救',
    remark: '抓住黄金四分钟',
    cover: ['心肺复苏 现场急救', 'ambulance', 'red'],
    categories: ['急救', '外操', '班长'],
    subject: 'fire',
    daysOld: 8,
    chapters: [
      ['document', '判断意识与呼救'],
      ['web', '胸外按压与人工呼吸'],
    ],
    points: ['先确认现场安全', '按压深度 5 至 6 厘米', '每分钟 100 至 120 次', '按压与通气之比为 30 比 2'],
  },
  protection: {
    name: '劳动防护用品的正确穿戴',
    remark: '从头到脚的七类防护',
    cover: ['劳保用品 正确穿戴', 'safety-vest', 'green'],
    categories: ['高处作业', '劳动防护', '外操'],
    daysOld: 35,
    chapters: [
      ['video', '进入装置区的着装要求'],
      ['document', '正压式空气呼吸器的佩戴'],
    ],
    points: ['安全帽须系紧下颏带', '装置区穿防静电服', '气瓶压力不低于 25 兆帕', '听到报警哨立即撤离'],
  },
  handover: {
    name: '班组交接班与有效沟通',
    remark: '十交五不接',
    cover: ['交接班 有效沟通', 'handshake', 'blue'],
    categories: ['通用素养', '班长'],
    daysOld: 70,
    chapters: [['document', '交接班的内容与程序']],
    points: ['提前到岗预检', '当面交接，双方签字', '指令须复述确认'],
  },
  induction: {
    name: '新员工入厂安全须知',
    remark: '入厂第一课',
    cover: ['新员工 入厂须知', 'graduation-cap', 'sky'],
    categories: [],
    daysOld: 120,
    chapters: [
      ['video', '厂区基本安全规定'],
      ['document', '员工的安全权利与义务'],
    ],
    points: ['厂区严禁烟火', '走人行通道，不抄近路', '有权拒绝违章指挥', '记住最近的紧急集合点'],
  },
} satisfies Record<string, CourseOutline>

/**
 * Derived from the data, so a new entry is accepted as a key at once, and a seed that names a
 * removed course fails type checking.
 */
export type CourseKey = keyof typeof OUTLINES
