import { digital, isLocalDeployment, loginService, setting, systemStore } from '@/core'
import {
  canInstallPackages,
  httpDownload,
  installPackage,
  isSecureUrl,
  isWorthInstalling,
  restartApp,
  showModal,
  type TransferProgress,
} from '@/platform'

/** "12.3M / 45.6M 【27%】" */
export function progressText({ written, expected, percent }: TransferProgress): string {
  const megabytes = (bytes: number) => digital(bytes / 1024 / 1024, 1)
  return `${megabytes(written)}M / ${megabytes(expected)}M 【${percent}%】`
}

/** The package that this client should run instead of the running one, if any. */
export async function findUiPackage() {
  if (isLocalDeployment || !canInstallPackages()) return
  try {
    const reply = await loginService.update.getClientVersion({ clientId: systemStore.clientId ?? '' })
    const { uiVersion, uiUrl, uiSha256 } = reply
    if (!uiVersion || !uiUrl || uiVersion === setting.currentVersion) return
    // A package that calls itself otherwise than the service does would be installed again at every start.
    if (await isWorthInstalling(uiVersion, uiSha256)) return { uiVersion, uiUrl, uiSha256 }
  } catch {
    // The running version will do.
  }
}

export type UiPackage = NonNullable<Awaited<ReturnType<typeof findUiPackage>>>

/** Ends in a restart: at once when the package is installed, else after the user has read why not. */
export async function updateUiPackage(found: UiPackage, onProgress: (progress: TransferProgress) => void) {
  const failure = await downloadAndInstall(found, onProgress)
  if (failure)
    await showModal({ title: '加载资源失败', content: failure, confirmText: '重试', showCancel: false })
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
