export const appManifest = { name: 'Oskavel培训', versionName: '4.1', versionCode: 2024082201 } as const

/**
 * Starts the app afresh, on the page in front or at the given address. Without a network that would trade the app
 * for the browser's error page, so the app stays.
 */
export function restartApp(address?: string): void {
  if (!navigator.onLine) return
  if (address) history.replaceState({ ...history.state, resume: address }, '')
  location.reload()
}

/** The unpacking code is fetched only when there is something to unpack. */
export async function installPackage(zip: Blob, version: string, digest?: string): Promise<void> {
  await (await import('./uiPackage')).installPackage(zip, version, digest)
}
