import { directAuthApi } from '../src/api/singleSignOn'
import { newId, serve } from './frame'

// No neighbouring system stands by to redeem it.
serve(directAuthApi.CreatToken, () => ({ Token: newId() }))
