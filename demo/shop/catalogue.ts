import { GradeType, type ShopGrade } from '../../src/api/shop'
import { idOf, table } from '../frame'
import { drawing, emoji } from '../stores'

export const gradeId = (name: string) => idOf('grade', name)
export const goodsId = (name: string) => idOf('goods', name)

const medal = (name: string) => drawing(name, [96, 96], () => emoji(name, 0, 0, 96), `grade ${name}`)

const photo = (name: string) =>
  drawing(
    name,
    [400, 400],
    () => '<rect width="400" height="400" fill="#eef4fb"/>' + emoji(name, 95, 80, 210),
    `goods ${name}`,
  )

const GRADES: [name: string, type: number, emoji: string, remark: string][] = [
  [
    '积分好礼',
    GradeType.Deduction,
    'wrapped-gift',
    '兑换即扣减可用积分，不影响年度排名。\n实物奖品在10个工作日内寄出，请填写准确的收货地址。\n券类奖品凭工牌到培训中心领取。\n奖品数量有限，兑完为止；兑换后不可退换。',
  ],
  ['一等奖', GradeType.Prize, '1st-place-medal', '积分排名第1至2名可任选一件。\n名单公布后30天内有效。'],
  ['二等奖', GradeType.Prize, '2nd-place-medal', '积分排名第3至5名可任选一件。\n名单公布后30天内有效。'],
  ['三等奖', GradeType.Prize, '3rd-place-medal', '积分排名第6至10名可任选一件。'],
]

export const grades = table<ShopGrade>('GradeId', () =>
  GRADES.map(([GradeName, GradeType, picture, ExchangeRemark]) => ({
    GradeId: gradeId(GradeName),
    GradeName,
    GradeType,
    GradeImg: medal(picture),
    ExchangeRemark,
  })),
)

type Entry = [name: string, emoji: string, price: number, stock: number, limit: number, delivered: boolean]

const GOODS: Record<string, Entry[]> = {
  积分好礼: [
    ['晴雨两用折叠伞', 'umbrella', 120, 36, 2, true],
    ['职工食堂咖啡券', 'hot-beverage', 30, 200, 5, false],
    ['防割耐磨劳保手套', 'gloves', 60, 80, 1, true],
    ['强光防爆手电筒', 'flashlight', 260, 12, 1, true],
    ['27.5英寸铝合金山地自行车', 'bicycle', 6000, 2, 1, true],
    ['电影兑换券', 'admission-tickets', 80, 0, 2, false],
  ],
  一等奖: [
    ['智能运动手表', 'watch', 0, 3, 1, true],
    ['头戴式降噪耳机', 'headphone', 0, 3, 1, false],
  ],
  二等奖: [
    ['商务双肩背包', 'backpack', 0, 6, 1, true],
    ['家用工具箱', 'toolbox', 0, 6, 1, false],
    ['陶瓷茶具套装', 'teapot', 0, 4, 1, false],
  ],
  三等奖: [
    ['安全生产图书套装', 'books', 0, 10, 1, false],
    ['羽毛球拍', 'badminton', 0, 10, 1, false],
  ],
}

const stock = () =>
  Object.entries(GOODS).flatMap(([grade, entries]) =>
    entries.map(([GoodsName, picture, GoodsIntegral, SurplusAmount, LimitPerUser, IsAddress]) => ({
      GoodsId: goodsId(GoodsName),
      GradeId: gradeId(grade),
      GoodsName,
      GoodsImg: photo(picture),
      GoodsIntegral,
      SurplusAmount,
      LimitPerUser,
      IsAddress,
    })),
  )

export type Good = ReturnType<typeof stock>[number]

export const goods = table<Good>('GoodsId', stock)
