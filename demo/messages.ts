/*
 * Keeps the messages of the demo's users and serves them as a list, one by one, by module and for
 * marking as read. Seeded drafts and those from sendMessage both pass through deliver, which binds
 * them to a recipient. The handlers read through inbox, so users see and change only their own
 * messages.
 */
import { messageApi, type MessageRecord } from '../src/api/messages'
import { action, dateText, day, idOf, listOf, newId, refuse, serve, table } from './frame'
import { account, type Account, type Person } from './stores'

type Draft = Omit<MessageRecord, 'MessageId' | 'MessageState' | 'NoticeTime'>

/**
 * Keeps the first 16 characters, which drops the seconds, and puts a space for the T: "T08:00:00"
 * at the end becomes " 08:00".
 */
const minute = (offset: number, time: string) => day(offset, time).slice(0, 16).replace('T', ' ')

/**
 * A function, so that the relative dates are worked out when the table is seeded. The placeholders
 * in TitleFormat and ContentFormat stand in plain quotes and are stored as text; their names match
 * keys of Message, with Realname added by deliver.
 */
const history = (): Draft[] => [
  {
    ModuleId: 'ExaminationFormalExam',
    MessageType: 1,
    Message: {
      ExamName: '季度安全生产知识考试',
      ExamStartTime: minute(-1, '08:00'),
      ExamEndTime: minute(6, '18:00'),
    },
  },
  {
    ModuleId: 'TrainClassFormal',
    MessageType: 1,
    Message: {
      ClassName: '危险作业安全管理能力提升班',
      ClassStartTime: minute(-3, '09:00'),
      ClassLeader: '王建国',
    },
  },
  {
    ModuleId: 'EvaluationCertificateUser',
    MessageType: 3,
    TitleFormat: '《${CertName}》即将到期',
    ContentFormat: '${Realname}，您好！</br>您的《${CertName}》将于 ${Date} 到期，请及时报名复审。',
    Message: { CertName: '高处作业操作证', Date: day(40).slice(0, 10) },
  },
  { ModuleId: 'ExaminationFormalExam', MessageType: 4, Message: { ExamName: '消防知识补考' } },
  { ModuleId: 'IslandEquipmentInfo', MessageType: 1, Message: { MatrixName: '常减压装置外操' } },
]
/**
 * The first three drafts, which are also the newest, start unread.
 */
const UNREAD = 3

/**
 * Builds a new Message and leaves the draft alone. Realname comes first, so a draft that brings
 * its own keeps it.
 */
const deliver = (user: Person, draft: Draft) => ({
  ...draft,
  userId: user.UserId,
  Message: { Realname: user.Realname, ...draft.Message },
})

/**
 * All seeded messages go to learner, two days apart: drafts 0 to 4 fall 1, 3, 5, 7 and 9 days
 * back.
 */
const messages = table<MessageRecord & { userId: number }>('MessageId', () =>
  history().map((draft, i) => ({
    ...deliver(account('learner'), draft),
    MessageId: idOf('message', i),
    MessageState: i < UNREAD ? 'SendSuccess' : 'Readed',
    NoticeTime: day(-1 - i * 2, '08:30'),
  })),
)

export const sendMessage = action('sendMessage', (name: Account, draft: Draft) => {
  const message = deliver(account(name), draft)
  return messages.add({ ...message, MessageId: newId(), MessageState: 'SendSuccess', NoticeTime: dateText() })
})

/**
 * Readed writes to what this returns, so it has to hand out the stored rows and not copies.
 */
const inbox = (user: Person) => messages.filter(({ userId }) => userId === user.UserId)

serve(messageApi.GetList, ({ user, data, page }) =>
  listOf(inbox(user), page, { ModuleId: String(data.ModuleId ?? ''), MessageState: data.MessageState }),
)

// Another user's message gets the same NotFound as an id that does not exist.
serve(
  messageApi.GetDetail,
  ({ user, data }) =>
    inbox(user).find(({ MessageId }) => MessageId === data.Id) ?? refuse('消息不存在', 'NotFound'),
)

// The Set drops repeats and keeps the order in which modules first occur in the inbox.
serve(messageApi.GetModuleList, ({ user }) => ({
  List: [...new Set(inbox(user).map(({ ModuleId }) => ModuleId))],
}))

// Ids outside the user's inbox are ignored, and marking a message twice changes nothing.
serve(messageApi.Readed, ({ user, data }) => {
  for (const message of inbox(user))
    if (data.List.includes(message.MessageId)) message.MessageState = 'Readed'
})
