export type { MessageKey } from '@/locales/zh-Hans'
export { insist } from './async/insist'
export { useAlive } from './async/useAlive'
export { useInFrontAgain } from './async/useInFrontAgain'
export { useLoad } from './async/useLoad'
export { useLookup } from './async/useLookup'
export { useOnce } from './async/useOnce'
export { usePoll } from './async/usePoll'
export { useTurn } from './async/useTurn'
export { getPropertyTrees, saveResourceRelations, topCategories } from './categories'
export { addCollection, deleteCollection } from './collection'
export {
  downloadAndOpenFile,
  fileServerRequest,
  getFileInfo,
  getFileServerInfo,
  getFileUrl,
  getQuestionFile,
  uploadBase64Image,
  uploadFile,
  type FileReference,
} from './files'
export { getValue, storeValue, useStored } from './jsonStorage'
export { useKeptForm, type KeptForm } from './useKeptForm'
export { locale, restoreLanguage, setLanguage, supportedLanguages, t, translate } from './locale'
export { loadCipher, loginService } from './loginService'
export {
  claimStoredRecords,
  getMyInfo,
  getPersonalInfo,
  getSecurityInfo,
  getUISetting,
  refreshServerTime,
} from './lookups'
export { checkModule, modules, removeIf, useModule, type ModuleSpec } from './modules/moduleAccess'
export { ModuleCode, type ModuleName } from './modules/moduleCode'
export { getModuleDetailPath, getModulePath, navigateToModule } from './modules/moduleNavigation'
export { getIntValue, getStringValue } from './modules/moduleTree'
export { markTopPage } from './navigation/markTopPage'
export {
  navigateBack,
  navigateTo,
  openAddress,
  redirectTo,
  reLaunch,
  switchTab,
} from './navigation/navigation'
export { admitLink, peekLink, takeLink } from './navigation/pendingLink'
export { keepAppOnPhone } from './navigation/keepApp'
export { refreshPage } from './navigation/refreshPage'
export {
  loadEveryPage,
  pageWith,
  preloadPage,
  registerRoutes,
  useQuery,
  type Routes,
} from './navigation/routes'
export { ENTRY_PAGE, HOME_PAGE, routeTable, type RoutePath } from './navigation/routeTable'
export { startPages } from './navigation/startPages'
export { numberWord } from './numberWord'
export { countAllPending, pendingCounts } from './pendingCounts'
export {
  errorMessage,
  failureOf,
  isApiError,
  isRefusal,
  isUnsent,
  mayHaveActed,
  statusToError,
  toastError,
  type LoadFailure,
} from './requests/apiError'
export { batchLoadCached } from './requests/batchLoadCached'
export { clearCache } from './requests/memoryCache'
export { postApi } from './requests/postApi'
export { withinLogin } from './requests/withinLogin'
export { wrap, wrapCached, wrapList } from './requests/wrap'
export { beginLogin, endLogin, type Login } from './session'
export { isLocalDeployment, setting } from './settings/setting'
export type * from './settings/types'
export { recordsAreHeld } from './storedRecords'
export { systemStore } from './systemStore'
export { serverNow } from './serverTime'
export { dayjs, formatDate, isPast, mondayOf, periodText, timeText } from './time'
export { guid } from './utils/guid'
export { arrayUnOrder, distinct, filterByObject, getFilterArray, groupBy, sum } from './utils/lists'
export { digital, percent } from './utils/numbers'
export { badgeText, matchCollection, MISSING, nameMatches, scoreText, withUnit } from './utils/texts'
export { createTree, resort, type TreeNode } from './utils/tree'
