const NOT_ALLOWED = /[^\u4e00-\u9fa5\dA-Za-z\s|,.?!，。？！…—&$=()*+/{}[\]]/g

/** What a note or a comment may hold. Its end is trimmed only on publishing, or no second word could be typed. */
export const cleanText = (text: string) => text.replace(NOT_ALLOWED, '').trimStart()

/** A note keeps its course as "From course《…》", in the language of its writer. */
export const bareCourseName = (saved?: string | null) => saved?.slice(Math.max(0, saved.indexOf('《'))) ?? ''
