/*
 * Keeps the address book of a shop: list, detail, adding, changing and deleting. Adding and
 * updating share write, which fills the address in place, rebuilds its full text and sees to it
 * that setting a default clears the others.
 */
import { addressApi } from '../../src/api/address'
import type { ShopAddress } from '../../src/records/address'
import { found, paged } from '../lists'
import { on, refuse, reply } from '../on'
import { once } from '../once'
import { addresses } from '../people/addresses'
import { wholeAddress } from '../people/customers'
import { newId, type ShopBooks } from '../shop'

/**
 * Searches only the given shop's list, so the id of another shop's address finds nothing here.
 */
const find = (shop: ShopBooks, id: unknown) => found(addresses(shop), id, '地址不存在')

on(addressApi.getAddressList, (query, { shop }) => paged(addresses(shop), query))
on(addressApi.getDetail, ({ id }, { shop }) => ({ info: find(shop, id) }))

type Sent = { [Field in keyof ShopAddress]?: string }

function write(shop: ShopBooks, address: ShopAddress, sent: Sent) {
  // A field left out keeps its value, while an empty text clears it.
  for (const field of ['province', 'city', 'address', 'showAddress', 'floor', 'remark', 'lat', 'long'] as const)
    address[field] = sent[field]?.trim() ?? address[field]
  // Empty text and 0 both count as no position, and so does text that is no number.
  if (!address.address || !Number(address.lat) || !Number(address.long)) refuse('请填写所在地址')
  address.fullAddress = wholeAddress({ ...address, dist: '' })
  // Anything but '1' gives 0, also when the field was not sent.
  address.default = Number(sent.default === '1')
  if (address.default) for (const one of addresses(shop)) if (one !== address) one.default = 0
  return reply({ msg: '保存成功' })
}

const empty = {
  province: '',
  city: '',
  address: '',
  showAddress: '',
  floor: '',
  fullAddress: '',
  remark: '',
  lat: '',
  long: '',
  default: 0,
}

on(addressApi.addAddress, ({ requestId, ...sent }, caller) =>
  once(caller, requestId, () => {
    // The blank values give write something to fall back on for fields that were not sent.
    const address: ShopAddress = { id: newId(), ...empty }
    addresses(caller.shop).push(address)
    return write(caller.shop, address, sent)
  }),
)

on(addressApi.updateAddress, ({ id, ...sent }, { shop }) => write(shop, find(shop, id), sent))

on(addressApi.delAddress, ({ id }, { shop }) => {
  const rows = addresses(shop)
  // indexOf compares by identity, so this needs find to return the held object and not a copy.
  rows.splice(rows.indexOf(find(shop, id)), 1)
})
