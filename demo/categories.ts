import { propertyContextApi, propertyResourceApi } from '../src/api/categories'
import { serve } from './frame'
import { categoryTrees, resourceCategories } from './stores'

serve(propertyContextApi.GetTrees, ({ data }) => ({
  List: categoryTrees(data.Module).slice(0, data.MaxCount > 0 ? data.MaxCount : undefined),
}))

serve(propertyResourceApi.GetRelationLabels, ({ data }) => ({
  List: resourceCategories(data.resourceId).map(({ category, parent }) => ({
    ContextName: category.Name,
    ParentContextName: parent?.Name ?? '',
  })),
}))
