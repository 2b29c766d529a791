/*
 * Exports the stops for the points shop: goods, exchange, winners, won prizes and addresses. Goods
 * come in two kinds, those bought with points and those won as a prize, and their queries carry
 * different grade types. Points and prizes are granted inside query functions or arrivals, just
 * before the page needs them.
 */
import { idOf } from '../../demo/frame'
import { gradeId, grades } from '../../demo/shop/catalogue'
import { awardPrize, LATEST } from '../../demo/shop/winners'
import { stop } from '../harness'
import { earn } from '../helpers/points'

const GIFTS = gradeId('积分好礼')
/**
 * Read at call time; the grade must exist and its remark is taken to be set.
 */
const remark = () => grades.get(GIFTS).ExchangeRemark!

/**
 * Earns points before the page opens, so that the learner has something to spend on the goods.
 */
function gifts() {
  earn()
  return { gradeId: GIFTS, gradeType: 2, integral: 1000, exchangeRemark: remark() }
}

function winPrize() {
  awardPrize('learner', '一等奖')
  return {}
}

export default [
  stop('/pages/integralShop/index/index'),
  stop('/pages/integralShop/award/award', { query: gifts }),
  stop('/pages/integralShop/award/award', {
    name: 'prize-goods',
    account: 'learner2',
    query: { gradeId: gradeId('二等奖'), gradeType: 1 },
    steps: { confirm: (app) => app.front.locator('.goods-card button').last().tap() },
  }),
  stop('/pages/integralShop/awardDetail/award-detail', { query: () => ({ detail: remark() }) }),
  stop('/pages/integralShop/exchange/exchange', {
    // Reaches the exchange page by tapping the first goods on the award page, so the page gets its
    // data from the app's own navigation.
    async arrive(app) {
      await app.open('/pages/integralShop/award/award', gifts())
      await app.front.locator('.goods-card button').first().tap()
    },
  }),
  stop('/pages/integralShop/winnerList/winner-list'),
  stop('/pages/integralShop/winnerDetail/winner-detail', { query: { id: LATEST } }),
  stop('/pages/integralShop/myAward/my-award', { query: winPrize }),
  stop('/pages/integralShop/address/address'),
  stop('/pages/integralShop/address/address', { name: 'no-address', account: 'learner2' }),
  stop('/pages/integralShop/address/address-add'),
  stop('/pages/integralShop/address/address-add', {
    name: 'edit-address',
    query: { edit: true, addressId: idOf('address', 'home') },
    steps: { region: (app) => app.front.locator('button.kv-form-row').tap() },
  }),
]
