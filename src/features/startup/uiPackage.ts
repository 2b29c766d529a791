import { promiseTimeout } from '@vueuse/core'
import type { ClientVersion } from '@/api/loginService'
import { digital, getValue, isLocalDeployment, loginService, setting, storeValue, systemStore } from '@/core'
import {
  canInstallPackages,
  httpDownload,
  installPackage,
  isSecureUrl,
  isWorthInstalling,
  noteFailedPackage,
  restartApp,
  showModal,
  type TransferProgress,
} from '@/platform'

/** "12.3M / 45.6M 【27%】" */
export function progressText({ written, expected, percent }: TransferProgress): string {
  const megabytes = (bytes: number) => digital(bytes / 1024 / 1024, 1)
  return `${megabytes(written)}M / ${megabytes(expected)}M 【${percent}%】`
}

type UiPackage = Required<Pick<ClientVersion, 'uiVersion' | 'uiUrl'>> & ClientVersion

/** How long a start that has passed its checks waits for the login service, in ms. */
const PATIENCE = 1000
/** The same, where the last start heard of a package too late. */
const EXPECTANT_PATIENCE = 5000
const EXPECTED = 'kv-ui-package-expected'

async function findUiPackage(): Promise<UiPackage | undefined> {
  if (isLocalDeployment || !canInstallPackages()) return
  const named = await loginService.update.getClientVersion({ clientId: systemStore.clientId ?? '' })
  const { uiVersion, uiUrl, uiSha256 } = named
  if (!uiVersion || !uiUrl || uiVersion === setting.currentVersion) return
  // A package that calls itself otherwise than the service does would be installed again at every start.
  if (await isWorthInstalling(uiVersion, uiSha256)) return { uiVersion, uiUrl, uiSha256 }
}

let answer: Promise<UiPackage | undefined> = Promise.resolve(undefined)

/** Asks which package this client should run. The answer has time until the other checks have passed. */
export function askForUiPackage(): void {
  answer = findUiPackage().catch(() => undefined)
}

/** The package to run instead of the running one, if the login service has named it in time. */
export async function namedUiPackage(): Promise<UiPackage | undefined> {
  const asked = answer
  const late = promiseTimeout(getValue(EXPECTED) ? EXPECTANT_PATIENCE : PATIENCE).then(() => 'late' as const)
  storeValue(EXPECTED, null)
  const named = await Promise.race([asked, late])
  if (named !== 'late') return named
  void asked.then((found) => storeValue(EXPECTED, found && true))
}

/** Ends in a restart: at once when the package is installed, else after the user has read why not. */
export async function updateUiPackage(
  named: UiPackage,
  onProgress: (progress: TransferProgress) => void,
): Promise<void> {
  const failure = await downloadAndInstall(named, onProgress)
  if (failure) {
    noteFailedPackage(named.uiVersion, named.uiSha256)
    await showModal({ title: '加载资源失败', content: failure, confirmText: '重试', showCancel: false })
  }
  restartApp()
}

async function downloadAndInstall(
  { uiVersion, uiUrl, uiSha256 }: UiPackage,
  onProgress: (progress: TransferProgress) => void,
): Promise<string | undefined> {
  const download = isSecureUrl(uiUrl) && (await httpDownload(uiUrl, onProgress).catch(() => null))
  if (!download) return '文件下载失败'
  if (download.status !== 200) return `文件下载失败:${download.status}`
  try {
    await installPackage(download.body, uiVersion, uiSha256)
  } catch (error) {
    return `更新包安装失败：${error instanceof Error ? error.message : String(error)}`
  }
}
