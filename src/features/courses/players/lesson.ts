import { SCORM_VIEWER, type CoursewareFileInfo, type CoursewareItem, type StudyWare } from '@/api/courses'
import { fileHandlers } from '@/api/files'
import { errorMessage, fileServerRequest, getFileServerInfo, getMyInfo, locale } from '@/core'
import { safeUrl } from '@/platform'
import { getUrlCoursewareAddress } from '../requests'
import { pickCoursewareLanguage, pickDefinition } from './sources'

/** What a player shows. Its addresses are checked. */
export type Lesson =
  | { kind: 'video'; url: string; coverFileId?: string | null }
  | { kind: 'document'; pages: CoursewareItem[] }
  | { kind: 'web'; url: string }

/** A chapter that cannot be played. A message, if there is one, is for the learner. */
export class Unplayable extends Error {}

function unplayable(message = ''): never {
  throw new Unplayable(message)
}

const checked = (address?: string | null) => safeUrl(address) || unplayable()

async function convertedFile({ Fid, Start }: StudyWare) {
  const { Data: info } = await fileServerRequest<{ Data?: CoursewareFileInfo }>({
    url: fileHandlers.courseware,
    // The server is used to the text "null" for a file without an entry page.
    data: { id: Fid, start: decodeURIComponent(Start ?? 'null') },
  })
  if (info?.ConvertState !== 1) unplayable()
  const items = pickCoursewareLanguage(info, locale.value)?.Items ?? []
  return items.length ? { items, coverFileId: info.CoverFileId } : unplayable()
}

async function scormAddress({ Fid }: StudyWare) {
  const { Info } = await getMyInfo().catch(() => unplayable('您已离线，请重新登录学习！'))
  if (!Fid) unplayable()
  const { FileServer, VerifyData } = await getFileServerInfo().catch(() => unplayable('获取课件文件失败！'))
  const fields = { fid: Fid, user: `${Info.UserId}`, company: `${Info.CompanyId}`, verify: VerifyData }
  return `${FileServer}${SCORM_VIEWER}?${new URLSearchParams({ study_id: '', ...fields })}`
}

/** Rejects when there is nothing to show, so that an empty player never earns study time. */
export async function loadLesson(chapter: StudyWare): Promise<Lesson> {
  switch (chapter.ResType) {
    case 1:
    case 4:
    case 5: {
      const { items } = await convertedFile(chapter)
      const pages = items.map(({ Name, Url, MinUrl }) => ({
        Name,
        Url: checked(Url),
        MinUrl: safeUrl(MinUrl),
      }))
      return { kind: 'document', pages }
    }
    case 6:
    case 7: {
      const { items, coverFileId } = await convertedFile(chapter)
      return { kind: 'video', url: checked(pickDefinition(items)?.Url), coverFileId }
    }
    case 3:
    case 10:
      return { kind: 'web', url: checked((await convertedFile(chapter)).items[0]?.Url) }
    case 11:
      return { kind: 'web', url: checked(await scormAddress(chapter)) }
    case 12: {
      const address = await getUrlCoursewareAddress({ Id: chapter.Fid }).catch((error) =>
        unplayable(errorMessage(error)),
      )
      return { kind: 'web', url: checked(decodeURIComponent(address)) }
    }
    default:
      return unplayable()
  }
}
