import { propertyContextApi } from '../src/api/categories'
import { serve } from './frame'
import { categoryTrees } from './stores'

serve(propertyContextApi.GetTrees, ({ data }) => ({
  List: categoryTrees(data.Module).slice(0, data.MaxCount > 0 ? data.MaxCount : undefined),
}))
