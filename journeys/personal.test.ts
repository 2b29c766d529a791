/*
 * Drives the personal centre through a browser page while the demo backend answers. Replies are
 * planted with demo.answer or demo.fail before the step that makes the app ask, so the order of
 * those lines decides what each assertion sees. One test watches the badges through navigation and
 * backgrounding, one feeds codes to the camera, and one adds up the counts of several endpoints.
 */
import { classId } from '../demo/classes/model'
import { courseId } from '../demo/courses'
import { examIdOf } from '../demo/exams'
import { patchWebSettings } from '../demo/frame'
import { account, setUISetting } from '../demo/stores'
import { trainingClassApi } from '../src/api/classes'
import { assessmentApi } from '../src/api/evaluations'
import { theoryExamApi } from '../src/api/exams'
import { surveyApi } from '../src/api/questionnaires'
import { subjectApi } from '../src/api/topics'
import { expect, test } from './harness'
import { feedQrCode } from './helpers/qrCamera'

const CENTRE = '/pages/personal/index/index'

test('the centre shows the profile and the badges, and recounts after a visit', async ({ app, demo }) => {
  account('learner').email = ''
  await app.open(CENTRE)
  await expect(app.front.getByText('信息完整度75%')).toBeVisible()
  await app.front.locator('.blank').first().tap()
  await app.expectToast('开发中')

  await app.tap('培训矩阵')
  await app.expectPage('/pages/island/index/index', { style: 'list' })
  // Planted while another page lies on top, so 99+ can appear only if the centre asks again on
  // return; 150 also exceeds what a badge spells out.
  demo.answer(theoryExamApi.GetUserExamCount, 150)
  await app.back()
  const exams = app.front.getByRole('button', { name: '在线考试' })
  await expect(exams).toContainText('99+')
  demo.fail(theoryExamApi.GetUserExamCount, 500, 9)
  await app.background()
  await app.foreground()
  // The old 99+ would satisfy the next check at once, so the failing recount has to finish first.
  await app.settle()
  await expect(exams).toContainText('99+')
})

test('a scanned code opens its course, class or exam, and any other is invalid', async ({ app }) => {
  // A string travels as it is, an object as JSON. Encoding keeps the quotes and braces of
  // {"classId":…} inside the data parameter.
  async function scan(type: string, payload: string | object, site = 'https://codes.example.com/') {
    const data = typeof payload === 'string' ? payload : JSON.stringify(payload)
    await feedQrCode(app.page, `${site}?from=print&type=${type}&data=${encodeURIComponent(data)}`)
    await app.tap('扫一扫')
  }
  patchWebSettings({ qrLinkBaseAddress: 'https://codes.example.com/' })
  await app.login('learner', { web: true })
  await app.open(CENTRE)
  const [course, ExamId] = [courseId('confined-space'), examIdOf('contractors')]

  // Type and id equal those of the next scan, so the refusal can come only from the address, which
  // differs from qrLinkBaseAddress.
  await scan('ExaminationFormalExam', ExamId, 'https://www.example.com/')
  await app.expectToast('无效二维码')
  await scan('ExaminationFormalExam', ExamId)
  await app.expectPage('/pages/exam/joinExam/index', { ExamId })
  await app.back()
  // Both class codes have the same type; the class itself decides between the limited page and the
  // study page.
  await scan('TrainClassFormal', { classId: classId('electricians') })
  await app.expectPage('/pages/trainingClass/limited/limited')
  await app.back()
  await scan('TrainClassFormal', { classId: classId('induction') })
  await app.expectPage('/pages/trainingClass/study/study', { classId: classId('induction') })
  await app.back()
  await scan('ResourceCourseStudy', { id1: course })
  await app.expectPage('/pages/courseLearning/study/study', { course })
})

test('each badge shows its own count, and the tab bar their sum', async ({ app, demo }) => {
  demo.answer(theoryExamApi.GetUserExamCount, 1)
  demo.answer(surveyApi.StudentGetSurveyCount, 2)
  demo.answer(assessmentApi.GetStudentAssessList, { List: [], TotalCount: 4 })
  demo.answer(subjectApi.GetMySubjectCount, { TotalCount: 8 })
  // Finished items are subtracted: 17 - 1 = 16 classes and 34 - 2 = 32 assessments. With 1, 2, 4
  // and 8 from the other endpoints, a wrong sum betrays which part is missing or doubled.
  demo.answer(trainingClassApi.GetClassCount, {
    CanStudy: 17,
    Graduated: 1,
    AssessNumber: 34,
    AssessComplate: 2,
  })
  const panelList = ['myExam', 'myTrainingCourse', 'questionnaireEvaluation', 'specialSubject'].map(
    (nameData) => ({ nameData, show: true }),
  )
  setUISetting('appIndex', { components: ['panel'], settingInfos: { panelList } })
  async function expectBadges(counts: Record<string, number>) {
    for (const [name, count] of Object.entries(counts))
      await expect(app.front.getByRole('button', { name }).locator('.badge-mark')).toHaveText(`${count}`)
  }

  await app.open('/pages/index/index')
  await expectBadges({ 我的考试: 1, 我的培训班: 16, 问卷测评: 2 + 4, 专题专项: 8 })
  // Searched inside the navigation because role names match by substring, and 我的考试 contains 我的
  // too.
  await app.front.getByRole('navigation').getByRole('button', { name: '我的' }).tap()
  // The tab's 66 is 1 + 16 + 2 + 36 + 8 + 3, the last being messages from the demo's own data.
  await expectBadges({
    在线考试: 1,
    网络培训班: 16,
    问卷调查: 2,
    培训评估: 4 + 32,
    专题专项: 8,
    消息提醒: 3,
    我的: 66,
  })
  for (const endpoint of [theoryExamApi.GetUserExamCount, trainingClassApi.GetClassCount])
    expect(demo.requests(endpoint)).toHaveLength(2) // once on each page
})
