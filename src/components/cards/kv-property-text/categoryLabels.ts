import { propertyResourceApi } from '@/api/categories'
import type { DataOf, ReplyOf } from '@/api/endpoint'
import type { PageInfo } from '@/api/records'
import { postApi } from '@/core'

const { GetRelationLabels } = propertyResourceApi

/** A resource's categories, each as "Parent(Name)" or "Name". */
export async function getCategoryLabels(Data: DataOf<typeof GetRelationLabels>, cache: boolean) {
  const { List } = await postApi<ReplyOf<typeof GetRelationLabels>>({
    url: GetRelationLabels.path,
    // This one call carries a flag where the others carry their paging record.
    data: { Data, PageInfo: cache as unknown as PageInfo },
  })
  return List.map(({ ContextName: name, ParentContextName: parent }) =>
    parent && name ? `${parent}(${name})` : name || parent || '',
  )
}
