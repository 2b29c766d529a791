// The build reads this file too, to write the deployment file: it imports nothing of the running app.
import * as menus from './menus.ts'
import type { BuildSetting, DeploymentSetting } from './types.ts'

type Environment = Record<string, string | undefined>

const ELECTIVE_COURSE = 'pages.courseLearning.statistics.components.courseProgress.electiveCourse'

export function buildSetting(env: Environment): BuildSetting {
  return {
    fallbackPassPhrase: env.VITE_PASS_PHRASE ?? '',
    qrLinkBaseAddress: env.VITE_QR_LINK_BASE ?? '',
    microInnovationUrl: env.VITE_SHOWCASE,
    paymentSandbox: env.VITE_PAYMENT_SANDBOX !== 'false',
    groupPurchasePhone: env.VITE_GROUP_PURCHASE_PHONE,
    groupPurchaseEmail: env.VITE_GROUP_PURCHASE_EMAIL,
  }
}

/** The phone app's settings. What differs between deployments comes from `.env`. */
export function phoneSetting(env: Environment): DeploymentSetting {
  return {
    isH5: false,
    apiHost: env.VITE_API_HOST ?? '',
    aggregateLoginUrl: env.VITE_LOGIN_SERVICE,
    localClientId: 'test40',
    privacyPolicyUrl: env.VITE_PRIVACY_POLICY ?? '',
    userAgreementUrl: env.VITE_USER_AGREEMENT ?? '',
    currentShareAPP: env.VITE_DOWNLOAD_PAGE ?? '',

    currentVersion: env.VITE_UI_VERSION ?? '',
    currentVersionShow: env.VITE_VERSION_TEXT ?? '',
    minRuntimeVersion: 2024071101,
    currnetIsProduction: true,

    currentLanguageState: env.VITE_LANGUAGE_SWITCH === 'true',
    currentLang: [
      { id: 'zh-Hans', value: { [ELECTIVE_COURSE]: '专题专项' } },
      { id: 'en', value: { [ELECTIVE_COURSE]: 'Special topic' } },
    ],
    currentLoginType: [],
    currentCopyRightStartTime: 2012,
    currentCopyRightRecordNumber: env.VITE_RECORD_NUMBER ?? '',
    currentLogo: '/static/personal/logo.png',

    currentTabbar: menus.defaultTabbar,
    currentIndexUiSettingDefault: menus.defaultHomeLayout,
    currentTaskPanel: [
      { id: 'uncomplete', show: true, url: '/pages/integral/index/index', value: 0 },
      { id: 'todayScore', show: true, url: '/pages/integral/history/history', value: 0 },
      { id: 'rank', show: true, url: '/pages/rank/index/index', value: 0 },
      { id: 'weekScore', show: false, url: '/pages/exposure/list/list', value: '0/0' },
    ],
    currentTaskTwoPanel: [
      { id: 'weekGoal', show: true, url: '/pages/exposure/list/list', value: '- -' },
      { id: 'weekScore', show: true, value: 0 },
    ],
    currentIndexSearchList: menus.searchCategories,
    currentCollectionList: menus.collectionTabs,
    currentPersonalCompulsory: menus.personalCompulsory,
    currentPersonalSelected: menus.personalSelected,
    currentPersonalHistory: menus.personalHistory,
    currentInfoComplete: ['Portrait', 'Sex'],

    currentSubjectCompanyShow: true,
    currentWaterShow: true,
    currentCourserExamShow: true,
    isShowCustomerService: false,
  }
}

/** What the deployment file of the web build starts from. */
export function webSetting(env: Environment): DeploymentSetting {
  const isOrders = (item: { moudleId: unknown }) => Number(item.moudleId === 'orderHistory')
  return {
    ...phoneSetting(env),
    isH5: true,
    currentVersion: 'OskavelPeiXun202407261445',
    currentVersionShow: '4.0.202407261445',
    minRuntimeVersion: undefined,
    showRegister: false,
    currentIndexSearchList: [],
    currentPersonalHistory: menus.personalHistory.toSorted((a, b) => isOrders(a) - isOrders(b)),
  }
}
