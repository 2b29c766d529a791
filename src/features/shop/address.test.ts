/*
 * Checks that only the first "&" divides region from detail, and that an address without one is
 * all detail.
 */
import { expect, test } from 'vitest'
import { toForm } from './address'

test.each([
  ['浙江省 宁波市 镇海区&R&D大楼 3层', '浙江省 宁波市 镇海区', 'R&D大楼 3层'],
  ['镇海区化工路1号', '', '镇海区化工路1号'],
])('%s is split at its first "&"', (Address, Region, detail) => {
  expect(toForm({ Receiver: '', MobilePhone: '', Address })).toMatchObject({ Region, Address: detail })
})
