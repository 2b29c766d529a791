import { accountApi, personalCenterApi } from '../src/api/account'
import { serve } from './frame'
import { showPerson } from './stores'

serve(accountApi.GetMyInfo, ({ user }) => ({ Info: showPerson(user) }))

serve(personalCenterApi.GetInfo, ({ user }) => ({
  ...showPerson(user),
  Sex: user.Sex,
  RealTelephone: user.phone,
  Email: user.email,
}))

serve(personalCenterApi.GetSecurityInfo, ({ user }) => ({ Phone: user.phone, Email: user.email }))
