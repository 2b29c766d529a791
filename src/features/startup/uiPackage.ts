import { noop } from '@vueuse/core'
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

const NAMED = 'kv-ui-package'

async function askForPackage(clientId: string) {
  storeValue(NAMED, { clientId, ...(await loginService.update.getClientVersion({ clientId })) })
}

/**
 * The package that this client should run instead of the running one, as the login service said at the last start:
 * no start waits for its answer.
 */
export async function findUiPackage() {
  if (isLocalDeployment || !canInstallPackages()) return
  const clientId = systemStore.clientId ?? ''
  const named = getValue<ClientVersion & { clientId: string }>(NAMED)
  askForPackage(clientId).catch(noop)
  if (named?.clientId !== clientId) return

  const { uiVersion, uiUrl, uiSha256 } = named
  if (!uiVersion || !uiUrl || uiVersion === setting.currentVersion) return
  // A package that calls itself otherwise than the service does would be installed again at every start.
  const worth = await isWorthInstalling(uiVersion, uiSha256).catch(() => false)
  if (worth) return { uiVersion, uiUrl, uiSha256 }
}

export type UiPackage = NonNullable<Awaited<ReturnType<typeof findUiPackage>>>

/** Ends in a restart: at once when the package is installed, else after the user has read why not. */
export async function updateUiPackage(found: UiPackage, onProgress: (progress: TransferProgress) => void) {
  const failure = await downloadAndInstall(found, onProgress)
  if (failure) {
    noteFailedPackage(found.uiVersion, found.uiSha256)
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
