export {
  getCurrentCompletion,
  getCurrentPeriod,
  getExpireWeekDay,
  getMyPeriodRanking,
  getMyRanking,
  getRankingPeriodList,
  getTaskShowInfo,
  getTodayIntegral,
} from './requests'
export { holds } from './calendar'
export { default as HeadPill } from './components/HeadPill.vue'
export { countOpenTasks } from './tasks'
