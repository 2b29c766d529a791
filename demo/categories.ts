/*
 * Serves the category trees and the categories filed for a resource, both kept in the shared
 * stores.
 */
import { propertyContextApi, propertyResourceApi } from '../src/api/categories'
import { serve } from './frame'
import { categoryTrees, fileResource, resourceCategories } from './stores'

// A MaxCount of 3 keeps the first three trees. Zero, a negative or a missing one becomes
// undefined, with which slice returns them all.
serve(propertyContextApi.GetTrees, ({ data }) => ({
  List: categoryTrees(data.Module).slice(0, data.MaxCount > 0 ? data.MaxCount : undefined),
}))

serve(propertyResourceApi.GetRelationLabels, ({ data }) => ({
  List: resourceCategories(data.resourceId).map(({ category, parent }) => ({
    ContextName: category.Name,
    ParentContextName: parent?.Name ?? '',
  })),
}))

// The app's chooser offers top-level categories only.
serve(propertyResourceApi.GetRelations, ({ data }) => ({
  List: resourceCategories(data.resourceId).map(({ category, parent }) => ({
    ContextId: (parent ?? category).Id,
  })),
}))

serve(propertyResourceApi.SaveRelations, ({ data }) => {
  const ids = data.Properties.flatMap(({ Contexts }) => Contexts.map(({ Id }) => Id))
  // An empty choice is ignored, so the resource keeps the categories it had.
  if (ids.length) fileResource(data.ResourceId, ids)
})
