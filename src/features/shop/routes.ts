import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/integralShop/award/award': {
      gradeId: string
      gradeType: number
      exchangeRemark?: string | null
      /** The year's points, which the prices are compared with. Without them the server alone tells what can be had. */
      integral?: number
      winnerId?: string
    }
    '/pages/integralShop/awardDetail/award-detail': { detail: string }
    '/pages/integralShop/exchange/exchange': { gradeType: number; winnerId?: string }
    '/pages/integralShop/winnerDetail/winner-detail': { id: string }
    '/pages/integralShop/address/address': { selection?: boolean }
    '/pages/integralShop/address/address-add': { edit?: boolean; addressId?: string }
  }
  interface AppEvents {
    /** The good with this id is exchanged. The page that asked may have been left before the reply came. */
    goodExchanged: string
  }
}

export default {
  '/pages/integralShop/index/index': () => import('./pages/ShopPage.vue'),
  '/pages/integralShop/award/award': () => import('./pages/GoodsPage.vue'),
  '/pages/integralShop/awardDetail/award-detail': () => import('./pages/RemarkPage.vue'),
  '/pages/integralShop/exchange/exchange': () => import('./pages/ExchangePage.vue'),
  '/pages/integralShop/winnerList/winner-list': () => import('./pages/WinnerListPage.vue'),
  '/pages/integralShop/winnerDetail/winner-detail': () => import('./pages/WinnerDetailPage.vue'),
  '/pages/integralShop/myAward/my-award': () => import('./pages/MyPrizesPage.vue'),
  '/pages/integralShop/address/address': () => import('./pages/AddressBookPage.vue'),
  '/pages/integralShop/address/address-add': () => import('./pages/AddressFormPage.vue'),
} satisfies Routes
