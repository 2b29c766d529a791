/*
 * Publishes the user agreement and the privacy policy as HTML pages, each under its own GET route.
 */
import { site } from '../frame'
import { webPage } from './webPage'

function publish(path: string, title: string, sections: Record<string, string>) {
  // Built once, when the route is registered. Headings and texts enter the markup as they stand,
  // in the order written, so they must already be valid HTML.
  const body = Object.entries(sections).map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`)
  site.get(path, (c) => c.html(webPage(title, `<p>本文仅为演示环境的示例。</p>${body.join('')}`)))
}

publish('/legal/agreement.html', '培训平台用户协议', {
  '一、协议范围': '本协议是您与平台运营方就使用在线学习、练习和考试服务所订立的约定。',
  '二、账号与安全': '账号由所在单位开通，仅限本人使用。请妥善保管密码和验证码，发现异常应立即联系管理员。',
  '三、行为规范': '不得代学、代考，不得复制或传播课程与试题，不得发布违法违规内容。',
  '四、协议变更': '协议更新后，我们会在您下次登录时提示您重新阅读并确认。',
})

publish('/legal/privacy.html', '培训平台隐私政策', {
  '一、信息的收集': '为提供培训服务，我们收集您的姓名、单位、联系方式，以及学习和考试记录。',
  '二、信息的使用': '上述信息用于统计学时、评定成绩和认定岗位资格。人脸及证件照片仅用于身份核验。',
  '三、信息的保存': '信息保存在您所在单位的部署环境中，传输过程经过加密，不向第三方提供。',
  '四、查阅与注销': '您可以在“账户信息”中查阅、更正个人信息，或注销账号。',
})
