export {
  getCurrentCompletion,
  getCurrentPeriod,
  getExpireWeekDay,
  getMyPoints,
  getMyRanking,
  getPointsToday,
  getRankingPeriodList,
  getTaskShowInfo,
} from './requests'
export { holds } from './calendar'
export { default as HeadPill } from './components/HeadPill.vue'
export { pointsSumText, pointsText } from './pointsText'
export { countOpenTasks } from './tasks'
