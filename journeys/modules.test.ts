/*
 * Walks through the app's modules by their buttons, first from home and then from the personal
 * centre. Two tables pair a button's name with the page it must open, and visitEach goes through a
 * table in one browser session, returning to the start after each visit. Because the visits share
 * one stack of pages, a back that leads elsewhere stops the walk at that step.
 */
import type { RoutePath } from '../src/core/navigation/routeTable'
import { expect, test, type App } from './harness'

const HOME = '/pages/index/index'
const CENTRE = '/pages/personal/index/index'

/** The name of a button, which may hold a figure besides, and the page that it opens. */
type Way = [name: string, path: RoutePath]

/**
 * Names are matched as parts of the button's full name, so a figure beside the words does no harm.
 * A new name must not also fit an earlier button on the page, since the first match is tapped.
 */
const FROM_HOME: Way[] = [
  ['去完成', '/pages/integral/index/index'],
  ['今日得分', '/pages/integral/history/history'],
  ['积分排名', '/pages/rank/index/index'],
  ['课程学习', '/pages/courseLearning/course/course'],
  ['题库练习', '/pages/questionBank/index/index'],
  ['每周一练', '/pages/weekPractice/index/index'],
  ['闯关答题', '/pages/breakthrough/index/index'],
  ['同学PK', '/pages/userPk/index/index'],
  ['每日一练', '/pages/practice/dailyPractice/list/index'],
  ['岗位资质', '/pages/positionQualification/index/index'],
  ['曝光台', '/pages/exposure/index/index'],
  ['通知公告', '/pages/information/message/message'],
  ['每日答题', '/pages/practice/index/index'],
  ['微创新', '/pages/weichuangxin/index/index'],
  ['待承诺', '/pages/positionQualification/promise/promise'],
]

const FROM_CENTRE: Way[] = [
  ['消息提醒', '/pages/message/index/index'],
  ['信息完整度', '/pages/personal/account/index'],
  ['已得', '/pages/integral/myIntegral/myIntegral'],
  ['做任务得积分', '/pages/integral/index/index'],
  ['网络培训班', '/pages/trainingClass/index/index'],
  ['在线考试', '/pages/exam/index/index'],
  ['培训评估', '/pages/evaluation/index/index'],
  ['问卷调查', '/pages/questionnaire/index/index'],
  ['专题专项', '/pages/special/index/index'],
  ['培训矩阵', '/pages/island/index/index'],
  ['经验分享', '/pages/experience/index/index'],
  ['专家在线', '/pages/expert/index/index'],
  ['资料库', '/pages/article/index/index'],
  ['积分商城', '/pages/integralShop/index/index'],
  ['证书信息', '/pages/personal/certificate/list/index'],
  ['收藏夹', '/pages/collection/collection'],
  ['错题本', '/pages/wrongBook/index/index'],
  ['课程笔记', '/pages/courseNote/index'],
  ['积分历史', '/pages/integral/history/history'],
  ['学习历史', '/pages/learningHistory/index'],
  ['考试历史', '/pages/exam/myhistory/myhistory'],
  ['订单历史', '/pages/questionBank/orderHistory/index'],
  ['每周达标', '/pages/exposure/list/list'],
  ['通知公告', '/pages/information/message/message'],
  ['问题反馈', '/pages/personal/feedback/my/my'],
  ['关于我们', '/pages/personal/about/about'],
]

async function visitEach(app: App, start: RoutePath, ways: Way[]) {
  for (const [name, path] of ways) {
    // Each visit is a step of its own, so a failure names the module it happened in.
    await test.step(name, async () => {
      await app.front.getByRole('button', { name }).first().tap()
      await app.expectPage(path)
      // The page must come to rest and show its bar before going back, so one that opens but fails
      // to draw is noticed.
      await app.settle()
      await expect(app.front.locator('.kv-nav-bar').first()).toBeVisible()
      await app.back()
      await app.expectPage(start)
    })
  }
}

test('every module is one tap from home or the personal centre, and back leads there again', async ({
  app,
}) => {
  // All the visits of both tables run in this one test, so it gets three times the usual time
  // limit.
  test.slow()
  await app.open(HOME)
  await visitEach(app, HOME, FROM_HOME)
  await app.front.getByRole('navigation').getByRole('button', { name: '我的' }).tap()
  await app.expectPage(CENTRE)
  await visitEach(app, CENTRE, FROM_CENTRE)
})
