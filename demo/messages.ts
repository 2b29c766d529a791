import { messageApi } from '../src/api/messages'
import { serve } from './frame'

serve(messageApi.GetList, () => ({ List: [], TotalCount: 0 }))
