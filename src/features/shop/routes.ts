import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/integralShop/award/award': {
      gradeId: string
      gradeType: number
      exchangeRemark?: string | null
      /** The year's points, which the prices are compared with. */
      integral?: number
      winnerId?: string
    }
    '/pages/integralShop/awardDetail/award-detail': { detail: string }
    '/pages/integralShop/exchange/exchange': { gradeType: number; winnerId?: string }
    '/pages/integralShop/winnerDetail/winner-detail': { id: string }
    '/pages/integralShop/address/address': { selection?: boolean }
    '/pages/integralShop/address/address-add': { edit?: boolean; addressId?: string }
  }
}

export default {} satisfies Routes
