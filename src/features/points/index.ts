export {
  getCurrentCompletion,
  getCurrentPeriod,
  getExpireWeekDay,
  getMilePost,
  getMyPeriodRanking,
  getMyRanking,
  getRankingPeriodList,
  getTaskShowInfo,
  getTodayIntegral,
} from './requests'
export { countOpenTasks } from './tasks'
