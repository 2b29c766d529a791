import dayjs from 'dayjs'
import { TASK_NAMES } from '../../demo/stores'
import { stop } from '../harness'

const lastMonth = dayjs().subtract(1, 'month')

export default [
  stop('/pages/integral/index/index'),
  stop('/pages/integral/myIntegral/myIntegral', {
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
