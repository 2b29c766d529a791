/** What a release consists of. The build writes it. */
export interface ReleaseList {
  /** Its files by path, each with the beginning of its SHA-256. They are fetched ahead of their use. */
  ahead: Record<string, string>
}

export const listPath = (release: string) => `assets/release-${release}.json`

/** The build ends every script with it. */
export const SCRIPT_END = '//end'

export const releaseIn = (html: string) => /<meta name="release" content="(\w+)"/.exec(html)?.[1]
