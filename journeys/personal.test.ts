import { courseId } from '../demo/courses'
import { account } from '../demo/stores'
import { theoryExamApi } from '../src/api/exams'
import { expect, test } from './harness'
import { feedQrCode } from './qrCamera'

const CENTRE = '/pages/personal/index/index'

test('the centre shows the profile and the badges, and recounts after a visit', async ({ app, demo }) => {
  account('learner').email = ''
  await app.open(CENTRE)
  await expect(app.front.getByText('信息完整度75%')).toBeVisible()
  await app.front.locator('.blank').first().tap()
  await app.expectToast('开发中')

  await app.tap('培训矩阵')
  await app.expectPage('/pages/island/index/index', { style: 'list' })
  demo.answer(theoryExamApi.GetUserExamCount, 150)
  await app.back()
  await expect(app.front.getByRole('button', { name: '在线考试' })).toContainText('99+')
})

test('a scanned code opens its course, and any other is invalid', async ({ app }) => {
  const link = 'https://www.example.com/?from=print&type=ResourceCourseStudy&data='
  await app.open(CENTRE)
  await feedQrCode(app.page, `${link}no-json`)
  await app.tap('扫一扫')
  await app.expectToast('无效二维码')

  const course = courseId('confined-space')
  await feedQrCode(app.page, link + encodeURIComponent(JSON.stringify({ id1: course })))
  await app.tap('扫一扫')
  await app.expectPage('/pages/courseLearning/study/study', { course })
})
