import {
  gradeApi,
  GradeType,
  integralMallApi,
  prizeStudentApi,
  winnerDetailApi,
  type Delivery,
} from '../../src/api/shop'
import { dateText, day, listOf, refuse, rows, serve } from '../frame'
import { spanOf } from '../ranking/standings'
import { account, pointsOf, type Person } from '../stores'
import { deliveryOf, HOME, ownAddress } from './addresses'
import { goods, goodsId, gradeId, grades, type Good } from './catalogue'
import { announcements, EARLIER, wins, type Win } from './winners'

interface Exchange {
  userId: number
  good: Good
  time: string
  delivery?: Delivery
  winnerId?: string
}

const exchanges = rows<Exchange>(() => {
  const userId = account('learner').UserId
  const good = (name: string) => goods.get(goodsId(name))
  return [
    { userId, good: good('安全生产图书套装'), time: day(-148, '12:20'), winnerId: EARLIER },
    { userId, good: good('防割耐磨劳保手套'), time: day(-40, '19:05'), delivery: HOME },
    { userId, good: good('职工食堂咖啡券'), time: day(-9, '08:12') },
  ]
})

const exchangesOf = (user: Person) => exchanges.filter(({ userId }) => userId === user.UserId)
const countOf = (user: Person, good: Good) => exchangesOf(user).filter((each) => each.good === good).length
const winsOf = (user: Person) => wins.filter(({ userId }) => userId === user.UserId)
const isPrize = (good: Good) => grades.get(good.GradeId).GradeType === GradeType.Prize

const isOpen = ({ userId, WinnerId, grade }: Win) =>
  !exchanges.find(
    (each) => each.userId === userId && each.winnerId === WinnerId && each.good.GradeId === gradeId(grade),
  )

const openWins = (user: Person, good: Good) =>
  winsOf(user).filter((win) => gradeId(win.grade) === good.GradeId && isOpen(win))

/** Spending lowers this, and leaves the year's total alone. */
function availablePoints(user: Person) {
  const year = spanOf('year')
  const spent = exchangesOf(user).filter(({ time }) => time >= year.from)
  return Math.max(0, pointsOf(user, year) - spent.reduce((sum, { good }) => sum + good.GoodsIntegral, 0))
}

/** Why the user cannot have the good now, if so. */
function obstacle(user: Person, good: Good) {
  if (good.SurplusAmount < 1) return '库存不足'
  if (countOf(user, good) >= good.LimitPerUser) return '已达兑换上限'
  if (isPrize(good)) return openWins(user, good).length ? undefined : '没有可兑换的获奖记录'
  return availablePoints(user) < good.GoodsIntegral ? '可用积分不足' : undefined
}

function exchange(user: Person, good: Good, addressId?: string, winnerId?: string) {
  const reason = obstacle(user, good)
  if (reason) refuse(reason)
  const delivery = good.IsAddress ? deliveryOf(ownAddress(user, addressId)) : undefined
  good.SurplusAmount--
  exchanges.add({ userId: user.UserId, good, time: dateText(), delivery, winnerId })
}

serve(gradeApi.GetList, () => listOf(grades.all()))

serve(prizeStudentApi.AvailableIntegral, ({ user }) => availablePoints(user))

serve(prizeStudentApi.GetList, ({ user, data, page }) => {
  const ofGrade = goods.filter(({ GradeId }) => GradeId === data.GradeId)
  return listOf(
    ofGrade.map((good) => ({
      ...good,
      ExchangeCount: countOf(user, good),
      CanExchange: !obstacle(user, good),
    })),
    page,
  )
})

serve(prizeStudentApi.Exchange, ({ user, data }) => {
  const good = goods.get(data.GoodsId)
  if (isPrize(good)) refuse('该奖品仅限获奖人员选择')
  exchange(user, good, data.AddressId)
  return true
})

serve(integralMallApi.AddExchangeRecord, ({ user, data }) => {
  const good = goods.get(data.GoodsId)
  if (!openWins(user, good).some(({ WinnerId }) => WinnerId === data.WinnerId)) refuse('获奖记录不存在')
  exchange(user, good, data.AddressId, data.WinnerId)
})

serve(integralMallApi.GetPreChooseRecordList, ({ user }) => ({
  List: winsOf(user).map((win) => ({
    ...grades.get(gradeId(win.grade)),
    WinnerId: win.WinnerId,
    WinnerName: announcements.get(win.WinnerId).Name,
    CanChoose: Number(isOpen(win)),
  })),
}))

serve(winnerDetailApi.GetList, ({ user }) => {
  const records = exchangesOf(user).map(({ good, time, delivery }) => ({
    ...grades.get(good.GradeId),
    ...good,
    ...delivery,
    CreateTime: time,
  }))
  return listOf(records, { SortField1: 'CreateTime', SortType1: 'DESC' })
})
