/*
 * Chooses the language and the definition in which a courseware file plays, falling back step by
 * step so that undefined comes only from an empty list.
 */
import type { CoursewareFileInfo, CoursewareItem } from '@/api/courses'

export function pickCoursewareLanguage(info: CoursewareFileInfo, locale: string) {
  const languages = info.Languages ?? []
  const named = (form: (name: string) => string | undefined) =>
    languages.find(({ Name }) => form((Name ?? '').toLowerCase()) === form(locale.toLowerCase()))
  // For "zh-Hans", "zh-CN" fails the exact comparison but matches on "zh".
  return named((name) => name) ?? named((name) => name.split('-')[0]) ?? languages[0]
}

const DEFINITIONS = ['SD', 'default', 'HD', 'LD', 'FD', '2K', '4K']

/** After "SD" and "default", an unknown definition comes before the known ones. */
export function pickDefinition(items: CoursewareItem[]): CoursewareItem | undefined {
  const named = (name: string) => items.find(({ Name }) => Name === name)
  // An unlisted name gets -1 and so sorts first.
  const rank = ({ Name }: CoursewareItem) => DEFINITIONS.indexOf(Name)
  return named('SD') ?? named('default') ?? [...items].sort((a, b) => rank(a) - rank(b))[0]
}
