/*
 * Fetches the notices of one class without paging; an empty id sends no request, and a missing
 * reply counts as no notices.
 */
import { CLASS_MODULE } from '@/api/classes'
import { getIsReadNotices } from '@/features/notices'

export async function getClassNotices(classId: string) {
  if (!classId) return []
  const reply = await getIsReadNotices(
    { ReadState: 0, ModuleId: CLASS_MODULE, ProjectId: classId },
    { IsPage: false },
  )
  return reply?.List ?? []
}
