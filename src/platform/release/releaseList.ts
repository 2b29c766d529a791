/** A release's files by path, each with the beginning of its SHA-256. The build writes it. */
export interface ReleaseList {
  /** Fetched in the background. */
  ahead: Record<string, string>
  /** Too large for that: kept from their first use. */
  onUse: Record<string, string>
}

export const listPath = (release: string) => `assets/release-${release}.json`

export const releaseIn = (html: string) => /<meta name="release" content="(\w+)"/.exec(html)?.[1]
