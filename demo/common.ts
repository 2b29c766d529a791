import { customerApi, pageCustomApi, systemApi } from '../src/api/common'
import { idOf, now, serve, servePublic } from './frame'
import { uiSettingFor } from './stores'

servePublic(systemApi.GetServerInfo, () => ({ CurrentTime: now() }))

serve(customerApi.GetModuleList, ({ user }) => ({ List: user.modules }))

serve(customerApi.GetCustomerIdByCompany, () => idOf('customer'))

// Public, because the web build's login page reads its options from here.
servePublic(pageCustomApi.GetUISetting, ({ user, data }) => {
  const document = uiSettingFor(data, user)
  return document == null ? '' : JSON.stringify(document)
})
