/*
 * Keeps the delivery addresses and answers the requests to list, add, change and delete them.
 * Changing and deleting go through ownAddress, so a user reaches only their own.
 */
import { peopleAddressApi, type Delivery, type PeopleAddress } from '../../src/api/shop'
import { idOf, newId, refuse, serve, table } from '../frame'
import { account, type Person } from '../stores'

export const HOME: Delivery = {
  Receiver: '张明远',
  MobilePhone: '13800001001',
  Address: '浙江省 宁波市 镇海区 蛟川街道&澄江家园12幢502室',
}

export const addresses = table<PeopleAddress>('AddressId', () => [
  { AddressId: idOf('address', 'home'), UserId: account('learner').UserId, ...HOME },
  {
    AddressId: idOf('address', 'parents'),
    UserId: account('learner').UserId,
    Receiver: '张建华',
    MobilePhone: '13900002046',
    Address: '江苏省 南京市 栖霞区 燕子矶街道&和燕路88号3单元201室',
  },
])

/**
 * Someone else's address is refused just like one that doesn't exist, so the answer doesn't tell
 * them apart.
 */
export function ownAddress(user: Person, id?: string) {
  const address = addresses.byId(id)
  return address?.UserId === user.UserId ? address : refuse('收货地址不存在', 'NotFound')
}

/**
 * Picks these three fields alone, so a request can't overwrite an address's id or its owner.
 */
export const deliveryOf = ({ Receiver, MobilePhone, Address }: Delivery) => ({
  Receiver,
  MobilePhone,
  Address,
})

serve(peopleAddressApi.GetList, ({ user }) => addresses.filter(({ UserId }) => UserId === user.UserId))

serve(peopleAddressApi.Add, ({ user, data }) => {
  addresses.add({ AddressId: newId(), UserId: user.UserId, ...deliveryOf(data) })
})

serve(peopleAddressApi.Update, ({ user, data }) => {
  // Changes the stored row in place, so nothing has to be put back into the table.
  Object.assign(ownAddress(user, data.AddressId), deliveryOf(data))
})

serve(peopleAddressApi.Delete, ({ user, data }) => {
  const address = ownAddress(user, data)
  // Compares the objects themselves, which works because ownAddress returns the stored row and not
  // a copy.
  addresses.remove((each) => each === address)
})
