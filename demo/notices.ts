/*
 * Holds the notices, who has read them and who wants no more reminders, and serves lists, details
 * and dialogs from these. A short draft becomes a table row through draftNotice, both for the seed
 * and for publishNotice. On the way out, ownedBy picks rows by module and project, and recordFor
 * turns each into what one user sees, with the author's name and that user's read mark.
 */
import { NOTICE_MODULE, noticeApi, type NoticeAttachment, type NoticeOwner } from '../src/api/notices'
import { action, dateText, day, idOf, listOf, rows, serve, table } from './frame'
import { running } from './frame/environment'
import { account, categoryIds, inCategories, people, textFile, type Account, type Person } from './stores'

interface NoticeDraft extends Partial<NoticeOwner> {
  /**
   * The id is derived from this, so each notice needs a key of its own.
   */
  key: string
  title: string
  paragraphs: string[]
  category?: string
  at?: string
  top?: boolean
  attachments?: NoticeAttachment[]
  /** Who meets it as a dialog. */
  popsUpFor?: Account[]
}

/**
 * Lets other code name a notice by its key without a lookup, as the seeded readings below do.
 */
export const noticeId = (key: string) => idOf('notice', key)

/** A row for the table: other features seed their own notices with it. */
export const draftNotice = (draft: NoticeDraft) => ({
  NoticeId: noticeId(draft.key),
  ModuleId: draft.ModuleId ?? NOTICE_MODULE,
  ProjectId: draft.ProjectId,
  Title: draft.title,
  Content: JSON.stringify(draft.paragraphs.map((text) => ({ type: 'paragraph', children: [{ text }] }))),
  CreateTime: draft.at ?? dateText(),
  Top: !!draft.top,
  Creator: account('expert').UserId,
  categories: draft.category ? categoryIds(draft.category) : [],
  attachments: draft.attachments ?? [],
  popsUpFor: (draft.popsUpFor ?? []) as string[],
})

/**
 * Taken from the function, so a field added there joins the row type by itself. The cast of
 * popsUpFor to strings there allows the comparison with any Username.
 */
type Notice = ReturnType<typeof draftNotice>

/**
 * The Id depends on the file name alone, so two attachments with the same name would share one.
 */
const attachment = (FileName: string, text: string) => ({
  Id: idOf('notice attachment', FileName),
  FileName,
  FilePathId: textFile(FileName, text),
})

/**
 * The order carries meaning: later entries get older dates, and the seeded readings skip the first
 * two. An undefined category leaves the notice without any, so it belongs to no category.
 */
const EARLIER: [category: string | undefined, title: string, text: string][] = [
  [
    '考试安排',
    '本月安全知识月考安排',
    '月考已开放，限时 60 分钟，80 分合格。请在光线充足处作答，以便完成人脸核验。',
  ],
  [
    '安全通报',
    '关于一起检修作业未遂事件的通报',
    '某装置更换机泵密封时未确认能量隔离，监护人及时叫停。请各班组对照作业票开展自查。',
  ],
  [
    '公司新闻',
    '第六届职工技能竞赛圆满落幕',
    '来自 12 个单位的 186 名选手参加了外操、钳工、仪表三个工种的角逐，18 人获评技术能手。',
  ],
  [
    '培训通知',
    '特种作业人员复审培训开始报名',
    '证书将在半年内到期的电工、焊工和高处作业人员，请在“网络培训班”中报名。',
  ],
  [
    undefined,
    '学习平台维护公告',
    '平台将于周日 00:00 至 02:00 例行维护，期间无法学习和考试，已有的学习记录不受影响。',
  ],
  ['安全通报', '雷雨季节电气安全提示', '请检查防雷接地与配电间防水，雷雨天气停止露天高处作业和装卸作业。'],
  ['考试安排', '班组长取证考试成绩公布', '成绩可在“考试历史”中查询。未通过的学员可在两周后参加补考。'],
  ['公司新闻', '积分商城上新', '保温杯、应急包等一批奖品已经上架，欢迎用学习积分兑换。'],
  ['培训通知', '新员工三级安全教育安排', '公司级、车间级、班组级教育共 72 学时，考核合格后方可上岗。'],
  ['安全通报', '上季度隐患排查治理情况', '共排查隐患 143 项，已整改 139 项，其余 4 项已落实管控措施。'],
  ['培训通知', '急救员实操培训通知', '内容包括心肺复苏、止血包扎与除颤仪的使用，每个班组至少一人参加。'],
]

/**
 * The winter notice is a day old, and the others follow at four-day steps: entry 0 is 2 days back,
 * entry 1 is 6, and entry 10 is 42.
 */
export const notices = table<Notice>('NoticeId', () => [
  draftNotice({
    key: 'winter',
    title: '关于开展冬季防冻防凝专项培训的通知',
    paragraphs: [
      '各车间、部门：',
      '为保障装置安全平稳过冬，公司决定开展冬季防冻防凝专项培训，全体操作岗和检维修岗员工均须参加。',
      '培训内容包括伴热系统的投用与检查、低点排凝、仪表防冻以及冻凝后的应急处置。',
      '请于本月底前完成线上课程并通过考试，成绩计入年度培训档案。',
    ],
    category: '培训通知',
    at: day(-1, '09:00'),
    top: true,
    attachments: [attachment('防冻防凝检查表.txt', '1. 伴热线畅通\n2. 疏水器工作正常\n3. 停用管线已排空')],
    // A dialog would stand in the way of every journey that passes the home page.
    popsUpFor: running.attended ? ['learner', 'learner2'] : [],
  }),
  ...EARLIER.map(([category, title, text], i) =>
    draftNotice({ key: title, title, paragraphs: [text], category, at: day(-2 - i * 4, '10:30') }),
  ),
])

/**
 * A draft without `at` is dated now. The returned id is the one noticeId gives for the draft's
 * key.
 */
export const publishNotice = action('publishNotice', (draft: NoticeDraft) => {
  return notices.add(draftNotice(draft)).NoticeId
})

type Mark = { NoticeId: string; userId: number }
/**
 * Learner has read all but the first two of EARLIER, so with the winter notice three start unread.
 */
const readings = rows<Mark>(() =>
  EARLIER.slice(2).map(([, title]) => ({ NoticeId: noticeId(title), userId: account('learner').UserId })),
)
const noReminders = rows<Mark>()

/**
 * One matcher serves both mark lists, since both hold an id and a user.
 */
const by = (user: Person, id: string) => (mark: Mark) => mark.NoticeId === id && mark.userId === user.UserId

/**
 * Takes the user first, so that the result can be handed straight to map.
 */
const recordFor = (user: Person) => (notice: Notice) => ({
  NoticeId: notice.NoticeId,
  Title: notice.Title,
  Content: notice.Content,
  CreateTime: notice.CreateTime,
  Top: notice.Top,
  Creator: notice.Creator,
  Realname: people.get(notice.Creator).Realname,
  IsLookup: !!readings.find(by(user, notice.NoticeId)),
})

/**
 * Without a ProjectId all notices of the module match, whatever project they carry; with one, it
 * must be equal.
 */
const ownedBy = ({ ModuleId, ProjectId }: NoticeOwner) =>
  notices.filter((notice) => notice.ModuleId === ModuleId && (!ProjectId || notice.ProjectId === ProjectId))

serve(noticeApi.GetStudentNoticeList, ({ user, data, page }) => {
  // Confined to the general notice module, so notices that other features keep under their own
  // module stay out of this list.
  const found = ownedBy({ ModuleId: NOTICE_MODULE }).filter(({ categories }) =>
    inCategories(categories, data?.Property),
  )
  return listOf(found.map(recordFor(user)), page)
})

serve(noticeApi.GetIsReadNotices, ({ user, data, page }) => listOf(ownedBy(data).map(recordFor(user)), page))

serve(noticeApi.GetNoticeInfo, ({ user, data: { NoticeId, Lookup } }) => {
  const notice = notices.get(NoticeId)
  // At most one reading per user and notice, so LookupCount counts readers and not openings. It is
  // added before the record is built, so the reply already shows this visit.
  if (Lookup && !readings.find(by(user, NoticeId))) readings.add({ NoticeId, userId: user.UserId })
  const Notice = recordFor(user)(notice)
  return {
    Notice,
    PeopleShow: { Realname: Notice.Realname },
    Attach: notice.attachments,
    LookupCount: readings.filter((reading) => reading.NoticeId === NoticeId).length,
  }
})

// Goes by the usernames in popsUpFor alone. Whether the user has declined reminders is answered
// separately by GetCanDialog.
serve(noticeApi.GetDialogNoticeList, ({ user, data }) => ({
  List: ownedBy(data)
    .filter(({ popsUpFor }) => popsUpFor.includes(user.Username))
    .map(recordFor(user)),
}))

serve(noticeApi.GetCanDialog, ({ user, data }) => !noReminders.find(by(user, data.ProjectId)))

serve(noticeApi.AddNoRemind, ({ user, data }) => {
  // The mark's NoticeId holds a project id here, as GetCanDialog expects, so one mark silences the
  // whole project and not a single notice.
  noReminders.add({ NoticeId: data.ProjectId, userId: user.UserId })
})
