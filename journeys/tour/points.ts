/*
 * Exports the stops for the points pages, along with the exposure and weichuangxin pages. Two
 * queries fetch the demo's own answer, alter it and register it again, which gives longer names
 * and fractional points while the remaining fields stay as they were.
 */
import dayjs from 'dayjs'
import { TASK_NAMES } from '../../demo/stores'
import { milePostApi, studyTaskApi } from '../../src/api/points'
import { stop } from '../harness'

/**
 * Subtracting a month carries over the year, so in January this is December of the previous year.
 */
const lastMonth = dayjs().subtract(1, 'month')

export default [
  stop('/pages/integral/index/index'),
  stop('/pages/integral/myIntegral/myIntegral', {
    async query(demo) {
      const { List } = await demo.call(milePostApi.GetMilePost, undefined)
      demo.answer(milePostApi.GetMilePost, {
        List: List.map((each) => ({ ...each, Name: `${each.Name}安全生产学习竞赛第一期` })),
      })
      return {}
    },
    steps: { month: (app) => app.front.locator('.kv-select').last().tap() },
  }),
  stop('/pages/integral/record/record', {
    async query(demo) {
      // dayjs counts months from zero, so December's 11 becomes 12 here. The same values go to the
      // API call and to the page, which keeps both on one month.
      const [year, month, taskType] = [lastMonth.year(), lastMonth.month() + 1, 'ResourceCourseStudy']
      const { List } = await demo.call(studyTaskApi.GetDetail, {
        Year: year,
        Month: month,
        TaskType: taskType,
      })
      const TaskName = '课程学习（含仿真操作、现场实训与班组安全活动）'
      // Adds a quarter to each grant, so 3 points become 3.25.
      demo.answer(studyTaskApi.GetDetail, {
        List: List.map((grant) => ({ ...grant, TaskName, Integral: grant.Integral + 0.25 })),
      })
      const filterOptions = Object.entries(TASK_NAMES)
        .slice(0, 4)
        .map(([TaskType, TaskName]) => ({ TaskType, TaskName }))
      return { year, month, taskType, filterOptions }
    },
    steps: { filter: (app) => app.front.locator('.kv-filter-radio button').tap() },
  }),
  stop('/pages/integral/history/history'),
  stop('/pages/integral/help/help'),
  stop('/pages/exposure/index/index'),
  stop('/pages/exposure/list/list', { steps: { range: (app) => app.front.locator('.range').tap() } }),
  stop('/pages/weichuangxin/index/index'),
]
