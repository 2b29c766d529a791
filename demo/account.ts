/*
 * Answers the profile, security and account-closing calls of the demo. Each serve call ties an API
 * entry to a handler that gets the calling user and the request data. Handlers change that user
 * object in place, so the next call already sees the new values; pictures sit in a table of their
 * own, tied to a person by UserId.
 */
import { accountApi, personalCenterApi, PersonPictureType, type PersonPicture } from '../src/api/account'
import { idOf, refuse, rows, serve } from './frame'
import { closeAccount, demandRecentProof, masked, ownerOf, redeemProof, setPassword, type Way } from './login'
import { account, figure, getFile, showPerson, type Person } from './stores'

const pictures = rows<PersonPicture>(() => [
  {
    UserId: account('learner').UserId,
    PictureType: PersonPictureType.Graduation,
    PictureId: figure('graduation-cap', '毕业证书'),
  },
])

serve(accountApi.GetMyInfo, ({ user }) => ({ Info: { ...showPerson(user), CustomerId: idOf('customer') } }))

serve(personalCenterApi.GetInfo, ({ user }) => ({
  ...showPerson(user),
  Sex: user.Sex,
  RealTelephone: user.phone,
  Email: user.email,
  PictureList: pictures.filter(({ UserId }) => UserId === user.UserId),
}))

// The form replaces what was there: a picture that it leaves out is gone.
serve(personalCenterApi.EditPeople, ({ user, data }) => {
  const { Portrait = '', Photo = '' } = data
  const list = data.PictureList ?? []
  // Every id is looked up before anything changes, so a getFile that throws leaves profile and
  // pictures as they were. Empty ids are skipped.
  for (const id of [Portrait, Photo, ...list.map(({ PictureId }) => PictureId)]) if (id) getFile(id)
  // Whatever is not 'Male', a missing value included, is stored as 'Female'.
  Object.assign(user, { Portrait, Photo, Sex: data.Sex === 'Male' ? 'Male' : 'Female' })
  pictures.remove(({ UserId }) => UserId === user.UserId)
  for (const { PictureType, PictureId } of list) pictures.add({ UserId: user.UserId, PictureType, PictureId })
})

serve(personalCenterApi.GetSecurityInfo, ({ user }) => ({
  Phone: masked('phone', user.phone),
  Email: masked('email', user.email),
}))

serve(accountApi.UpdatePassword, ({ user, data }) => {
  if (data.OldPassword !== user.password) refuse('原密码不正确')
  if (data.NewPassword === user.password) refuse('新密码不能与原密码相同')
  setPassword(user, data.NewPassword)
})

function bind(user: Person, way: Way, target: string, securityCode: string) {
  // The code has to prove the new phone or email itself; all checks come before the assignment, so
  // a refusal changes nothing.
  redeemProof(securityCode, 'typed', target)
  if (ownerOf(way, target)) refuse('已被其他账号绑定')
  // Replacing an existing phone or email also needs recent proof of the old one; a first binding
  // has none to prove.
  if (user[way]) demandRecentProof(user[way])
  user[way] = target
}

serve(accountApi.ChangeUserPhone, ({ user, data }) =>
  bind(user, 'phone', data.PhoneNumber, data.SecurityCode),
)
serve(accountApi.ChangeUserEmail, ({ user, data }) => bind(user, 'email', data.Email, data.SecurityCode))

serve(accountApi.LogOff, ({ user, data }) => {
  // Checked against the phone on record, as the request names no target.
  redeemProof(data.SecurityCode, 'own', user.phone)
  closeAccount(user)
})
