export type TabType = 'Page' | 'OtherPage' | 'InnerLogin' | 'OnDevelop'
export type TaskPanelId = 'uncomplete' | 'todayScore' | 'weekGoal' | 'weekScore' | 'rank'
export type IndexSearchTabType =
  | 'All'
  | 'Course'
  | 'QuestionBank'
  | 'Special'
  | 'TrainingClass'
  | 'Matrix'
  | 'Exam'
  | 'Questionnaire'
  | 'Article'
  | 'Experience'

/** An extra way of logging in. */
export interface LoginWay {
  image: string
  /** The message key of the label, and of the single-sign-on page's title. */
  text: string
  /** The route that a tap opens. */
  url: string
  desc?: string
  type?: 'OA' | 'SSO'
  /** The single-sign-on web page. */
  src?: string
  clientId?: string
  apiMain?: string
}

export interface TabbarItem {
  id: string
  /** A message key. */
  name: string
  enName?: string
  type: TabType
  blueIcon: string
  simpleIcon: string
  path: string
  moduleCode?: number[]
}

export interface TaskPanelItem {
  id: TaskPanelId
  show: boolean
  url?: string
  value: number | string
}

export interface PersonalMenuItem {
  /** Spelled so in deployment files. A module code or leaf name, a list of them, or a page's module id. */
  moudleId: number | string | (number | string)[]
  icon: string
  /** A message key. */
  text: string
}

export interface PanelSetting {
  nameData: string
  show: boolean
  /** Captions by locale. */
  name?: Record<string, string>
  key?: string
  text?: string
  moduleCode?: number | null
  moduleName?: string
  tag?: number
}

export interface HomeLayout {
  /** The sections, in order. */
  components: string[]
  settingInfos: {
    panelList?: PanelSetting[] | { settings: PanelSetting[] }
    logoSetting?: { logo: boolean; logoImg: string; logoImgReverse: string }
  }
}

/** What a deployment file may leave out: the web build then goes by what it was built with. */
export interface BuildSetting {
  /** Encrypts the bodies of calls made without a token. */
  fallbackPassPhrase: string
  /** What the platform's printed QR codes hold before their "?". The scanner refuses all others. */
  qrLinkBaseAddress: string
  /** The customer's showcase of micro-innovations. */
  microInnovationUrl?: string
  /** Payments go to the provider's sandbox. */
  paymentSandbox?: boolean
  /** Whom to ask about buying banks for a company or a group. */
  groupPurchasePhone?: string
  groupPurchaseEmail?: string
}

/** A deployment file replaces all of this: a key that it leaves out is absent, not defaulted. */
export interface DeploymentSetting {
  isH5: boolean
  /** The deployment that the local login ways use. Like the other addresses, it may be relative to the app. */
  apiHost: string
  aggregateLoginUrl?: string
  localClientId: string
  privacyPolicyUrl: string
  userAgreementUrl: string
  /** The app's download page. */
  currentShareAPP: string

  /** The UI package's version, compared as text with the login service's. */
  currentVersion: string
  currentVersionShow: string
  minRuntimeVersion?: number
  /** Spelled so in deployment files. Bodies are encrypted whatever it says. */
  currnetIsProduction: boolean

  /** The user may switch the language. */
  currentLanguageState: boolean
  currentLang?: { id: string; value?: Record<string, string> }[]
  currentLoginType?: LoginWay[]
  showRegister?: boolean
  currentCopyRightStartTime: number
  currentCopyRightRecordNumber: string
  currentLogo: string

  currentTabbar: TabbarItem[]
  currentIndexUiSettingDefault: HomeLayout
  currentTaskPanel?: TaskPanelItem[]
  currentTaskTwoPanel?: TaskPanelItem[]
  /**
   * What the home search looks through. The web build's file comes without, and so finds nothing: a deployment must
   * name the kinds there, as `searchCategories` in menus.ts does.
   */
  currentIndexSearchList?: { Id: IndexSearchTabType; Name: string; ModuleCode?: number }[]
  currentCollectionList?: { Id: string; Name: string }[]
  currentPersonalCompulsory?: PersonalMenuItem[]
  currentPersonalSelected?: PersonalMenuItem[]
  currentPersonalHistory?: PersonalMenuItem[]
  /** The profile fields that the personal centre asks the user to complete. */
  currentInfoComplete?: string[]

  currentSubjectCompanyShow?: boolean
  currentWaterShow?: boolean
  /** Spelled so in deployment files. */
  currentCourserExamShow?: boolean
  isShowCustomerService?: boolean
  /** These three show their part unless they are `false`. */
  isIntegralPanelDefault?: boolean
  showTopIntegral?: boolean
  showPointHelp?: boolean
  /** The home bar's logo, before and after scrolling. */
  defaultIcon?: string
  defaultIconReverse?: string
  isDefineWidth?: boolean
}

export type Setting = BuildSetting & DeploymentSetting
