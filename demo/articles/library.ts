/*
 * Builds the articles that the demo starts with, along with who collected them. ENTRIES gives the
 * basic facts, the table callback derives dates, authors and read counts from position and key,
 * and particulars overrides these for a few chosen articles. Random choices are seeded by the key,
 * so they come out the same on each start. At the end the articles' categories are made known to
 * the shared stores, and collections get their first rows.
 */
import { ARTICLE_UNDER_AUDIT, type Article, type ArticleAttachment } from '../../src/api/articles'
import { paragraph, pictureParagraph } from '../../src/api/richText'
import { day, idOf, seededRandom, table } from '../frame'
import { account, categoryIds, colleagues, collections, diskFile, figure, labelResources } from '../stores'

/**
 * UnderAudit takes its value from the api module, so demo and app agree on it.
 */
export const ArticleState = { Draft: 0, Published: 1, UnderAudit: ARTICLE_UNDER_AUDIT }

export interface StoredArticle extends Article {
  /**
   * Categories and attachments belong to the stored record alone; show in index.ts separates them
   * from the Article it sends.
   */
  categories: string[]
  attachments: ArticleAttachment[]
}

/**
 * The same key gives the same id, which lets the collections below name an article without
 * searching for it.
 */
export const articleId = (key: string) => idOf('article', key)

/**
 * Source and category may be empty: 'winter' has neither and ends up with no categories.
 */
type Entry = [key: string, title: string, category: string, source: string, summary: string]

// prettier-ignore
const ENTRIES: Entry[] = [
  ['confined-space', '有限空间作业安全指导手册', '有限空间', '安全环保部', '从风险辨识、作业审批到应急救援，梳理有限空间作业全过程的管控要点，附作业前检查表。'],
  ['handover', '交接班“五交五不接”要点', '通用素养', '班组学习记录', '交生产、交设备、交安全、交记录、交工具；情况不清、记录不全的不接班。'],
  ['seal-leak', '机械密封泄漏的现场判断', '机泵', '', '区分静环、动环和辅助密封圈的泄漏特征，先看泄漏位置，再看是否随转速变化。'],
  ['pump', '离心泵日常巡检要点', '机泵', '设备管理部', '按“听、摸、看、闻、测”的顺序检查轴承温度、振动、油位和密封，发现异常及时切换备用泵。'],
  ['hot-work', '动火作业分级与气体分析要求', '动火作业', '安全环保部', '动火作业分为特级、一级和二级；气体分析与动火开始的间隔不应超过30分钟。'],
  ['extinguisher', '灭火器的选用与月度检查', '消防', '消防大队', '按火灾类别选用灭火器，每月检查压力表、铅封、喷管和瓶体，并填写检查卡。'],
  ['h2s', '硫化氢中毒的预防与现场急救', '急救', '职业卫生室', '高浓度硫化氢会麻痹嗅觉，不能凭气味判断；施救者必须先佩戴正压式空气呼吸器。'],
  ['harness', '全身式安全带的检查与佩戴', '高处作业', '培训中心', '使用前检查织带、缝线和金属件，坚持高挂低用，挂点应牢固可靠。'],
  ['lockout', '检修作业能量隔离六步法', '电气安全', '电仪车间', '辨识、隔离、上锁、挂牌、确认、测试，六步缺一不可，谁上锁谁解锁。'],
  ['desalting', '电脱盐操作参数的调整思路', '常减压', '生产技术部', '脱盐效果取决于温度、注水量、混合压差和破乳剂，每次只调整一个参数并观察趋势。'],
  ['surge', '离心压缩机喘振的识别与处置', '压缩机', '设备管理部', '出口压力和流量大幅波动并伴有周期性异响时，应立即开大防喘振阀。'],
  ['noise', '噪声岗位的听力保护', '职业病防治', '职业卫生室', '进入噪声超过85分贝的区域必须佩戴护耳器，并按期参加听力检查。'],
  ['storage', '危险化学品分区储存原则', '危化品管理', '储运部', '禁忌物料分库存放，保持垛距、墙距和通道畅通，每日记录库内温湿度。'],
  ['winter', '装置冬季防冻凝检查清单', '', '', '入冬前逐项确认伴热、疏水器和低点排凝，停用管线应吹扫干净。'],
]

const heading = (text: string) => ({ type: 'header3', children: [{ text, bold: true }] })
const step = (text: string) => ({ type: 'list-item', ordered: true, children: [{ text }] })

const guide = () => [
  paragraph(
    '有限空间通风不良，容易积聚有毒有害、易燃易爆气体。多数事故源于未检测就进入，又因盲目施救而扩大。',
  ),
  heading('作业前的三件事'),
  step('先通风：打开人孔，机械通风不少于30分钟。'),
  step('再检测：依次检测氧含量、可燃气体和有毒气体。'),
  step('后作业：办理作业票，监护人全程在岗。'),
  pictureParagraph(figure('rescue-workers-helmet', '监护人不得离岗')),
]

/**
 * The path is resolved against this module, so the working directory does not matter. FileName
 * goes to the stored file and to the attachment, which keeps the two names equal.
 */
const pdf = (file: string, FileName: string) => ({
  FileId: diskFile(new URL(file, import.meta.url), FileName),
  FileName,
})
const manual = pdf('manual.pdf', '有限空间作业指导书.pdf')
// It names a Chinese font without embedding it, as many office programs do.
const checklist = pdf('checklist.pdf', '作业前检查表.pdf')

/**
 * What is returned is spread last over the defaults in the table, so it wins field by field.
 * 'handover' changes its creator only and keeps the default content and the Published state; a key
 * that is not listed changes nothing.
 */
function particulars(key: string): Partial<StoredArticle> {
  const Creator = account('learner').UserId
  const byKey: Record<string, Partial<StoredArticle>> = {
    'confined-space': { Content: JSON.stringify(guide()), attachments: [manual, checklist], IsDownload: 1 },
    'hot-work': { attachments: [checklist] },
    handover: { Creator },
    'seal-leak': { Creator, State: ArticleState.UnderAudit, ReadCount: 0 },
    pump: {
      Creator,
      Content: JSON.stringify([
        heading('巡检顺序'),
        step('听运转声音。'),
        step('测轴承温度和振动。'),
        step('看油位和密封。'),
      ]),
    },
  }
  return byKey[key] ?? {}
}

/**
 * Position sets the date: index 0 is created at 10:15 one day ago, index 13 at 16:54 53 days ago.
 * The minutes are 15 + index * 3, so a sixteenth entry would reach 60 and need another formula.
 */
export const articles = table<StoredArticle>('ArticleId', () =>
  ENTRIES.map(([key, Title, category, SourceRemark, Remark], index) => ({
    ArticleId: articleId(key),
    Title,
    SourceRemark,
    Remark,
    Content: JSON.stringify([
      paragraph(`${Remark}各班组应结合岗位实际组织学习，执行中发现的问题请及时向车间反馈。`),
    ]),
    Creator: seededRandom(key).pick(colleagues()).UserId,
    CreateTime: day(-1 - index * 4, `${10 + (index % 7)}:${15 + index * 3}`),
    ReadCount: seededRandom('reads', key).int(40, 900),
    State: ArticleState.Published,
    IsDownload: 0,
    categories: category ? categoryIds(category) : [],
    attachments: [],
    ...particulars(key),
  })),
)

// The optional chaining yields undefined for an id that belongs to no article; banks register a
// lookup of their own in the same way.
labelResources((id) => articles.byId(id)?.categories)

// The learner collects three fixed articles. Each published one also gets a seeded number of
// colleagues, up to 24, dated with its creation time; 'seal-leak' is under audit and gets none of
// these.
collections.seed(() => [
  ...['confined-space', 'h2s', 'winter'].map((key, index) => ({
    userId: account('learner').UserId,
    id: articleId(key),
    time: day(-1 - index * 3, '19:20'),
  })),
  ...articles
    .filter(({ State }) => State === ArticleState.Published)
    .flatMap(({ ArticleId: id, CreateTime: time }) =>
      colleagues()
        .slice(0, seededRandom('collectors', id).int(0, 24))
        .map(({ UserId: userId }) => ({ userId, id, time })),
    ),
])
