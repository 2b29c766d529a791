import dayjs from 'dayjs'
import { TASK_NAMES } from '../../demo/stores'
import { milePostApi } from '../../src/api/points'
import { stop } from '../harness'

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
    query: {
      year: lastMonth.year(),
      month: lastMonth.month() + 1,
      taskType: 'ResourceCourseStudy',
      filterOptions: Object.entries(TASK_NAMES)
        .slice(0, 4)
        .map(([TaskType, TaskName]) => ({ TaskType, TaskName })),
    },
    steps: { filter: (app) => app.front.locator('.kv-filter-radio button').tap() },
  }),
  stop('/pages/integral/history/history'),
  stop('/pages/integral/help/help'),
  stop('/pages/exposure/index/index'),
  stop('/pages/exposure/list/list', { steps: { range: (app) => app.front.locator('.range').tap() } }),
  stop('/pages/weichuangxin/index/index'),
]
