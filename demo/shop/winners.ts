import { winnerApi } from '../../src/api/shop'
import { action, day, idOf, listOf, rows, serve, table } from '../frame'
import { account, colleagues, people, type Account } from '../stores'

/** The announcement's id is the `WinnerId` of each of its wins. */
export interface Win {
  WinnerId: string
  userId: number
  grade: string
}

export const LATEST = idOf('winners', 'latest')
export const EARLIER = idOf('winners', 'earlier')

export const announcements = table('Id', () => [
  {
    Id: LATEST,
    Name: '百日安全学习竞赛',
    CreateTime: day(-4, '09:30'),
    Remark: '按活动期间的学习积分排名评定。请获奖人员在30天内到积分商城选择奖品，逾期视为放弃。',
  },
  {
    Id: EARLIER,
    Name: '安全生产月学习之星',
    CreateTime: day(-150, '15:00'),
    Remark: '表彰安全生产月期间坚持每日学习、周周达标的员工。',
  },
])

const PLACES = ['一等奖', '一等奖', '二等奖', '二等奖', '三等奖', '三等奖', '三等奖']

const colleaguesWins = (WinnerId: string, from: number) =>
  PLACES.map((grade, index) => ({ WinnerId, grade, userId: colleagues()[from + index * 3]!.UserId }))

export const wins = rows<Win>(() => [
  ...colleaguesWins(LATEST, 0),
  { WinnerId: LATEST, userId: account('learner2').UserId, grade: '二等奖' },
  ...colleaguesWins(EARLIER, 4),
  { WinnerId: EARLIER, userId: account('learner').UserId, grade: '三等奖' },
])

/** Adds a winner, who has yet to choose, to the latest announcement. */
export const awardPrize = action('awardPrize', (name: Account, grade: string) =>
  wins.add({ WinnerId: LATEST, userId: account(name).UserId, grade }),
)

const winnersOf = (id: string) =>
  wins
    .filter(({ WinnerId }) => WinnerId === id)
    .sort((a, b) => PLACES.indexOf(a.grade) - PLACES.indexOf(b.grade))
    .map(({ userId, grade }) => ({ UserId: userId, RealName: people.get(userId).Realname, GradeName: grade }))

serve(winnerApi.GetList, () =>
  listOf(announcements.all().map((each) => ({ ...each, WinnerCount: winnersOf(each.Id).length }))),
)

serve(winnerApi.GetInfo, ({ data }) => {
  const WinnerDetailList = winnersOf(data.Id)
  return { ...announcements.get(data.Id), WinnerCount: WinnerDetailList.length, WinnerDetailList }
})
