/*
 * Keeps the shop's list of carriers, which is read by place and changed by id.
 */
import { shopApi } from '../../src/api/shop'
import type { LogisticsName } from '../../src/records/shop'
import { byPlace, found, paged, placeOf } from '../lists'
import { on, refuse } from '../on'
import { once } from '../once'
import { logistics } from '../orders/logistics'
import { newId, type ShopBooks } from '../shop'

on(shopApi.getWlList, (query, { shop }) => paged(byPlace(logistics(shop)), query))

const find = (shop: ShopBooks, id: unknown) => found(logistics(shop), id, '物流不存在')

const read = ({ name = '', inTurn }: { name?: string; inTurn?: string }): Omit<LogisticsName, 'id'> => ({
  name: name.trim() || refuse('请填写物流名称'),
  inTurn: placeOf(inTurn, 0),
})

// A form sent again with the same requestId adds nothing. The name is read before the push, so a
// blank one leaves the list alone.
on(shopApi.addWl, ({ requestId, ...sent }, caller) =>
  once(caller, requestId, () => void logistics(caller.shop).push({ id: newId(), ...read(sent) })),
)
on(shopApi.updateWl, ({ id, ...sent }, { shop }) => void Object.assign(find(shop, id), read(sent)))
on(shopApi.delWl, ({ id }, { shop }) => {
  const rows = logistics(shop)
  // An unknown id must be refused by find: an index of -1 would remove the last row.
  rows.splice(rows.indexOf(find(shop, id)), 1)
})
