/** The cache, and the entry in it, that names the package in use. public/service-worker.js reads it too. */
export const PACKAGE_POINTER = 'oskavel-package'

export function canInstallPackages(): boolean {
  return 'serviceWorker' in navigator && 'caches' in window
}

/** The version under which the last package was installed. */
export async function installedPackageVersion(): Promise<string | undefined> {
  const pointer = await caches.match(PACKAGE_POINTER, { cacheName: PACKAGE_POINTER })
  return ((await pointer?.json()) as { version: string } | undefined)?.version
}
