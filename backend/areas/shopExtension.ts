/*
 * Reads and changes a shop's further settings: two chosen materials, some switches, and the rules
 * for free distances and fees. The settings live in two places, the record from `extension` and
 * `shop.info`, and the first handler joins them into one reply. The helpers check the numbers
 * before they are stored.
 */
import { shopExtApi } from '../../src/api/shop-ext'
import type { Shop } from '../../src/records/shop'
import { countOf, listOf, moneyOf, on, oneOf, refuse, reply } from '../on'
import { extension } from '../orders/extension'
import { findMaterial } from '../stock/stock'

on(shopExtApi.getMyExtInfo, (_, { shop }) => {
  const { hcFreeKm, hsFreeKm, hsAddFee, hcMap } = shop.info
  const held = extension(shop)
  // An id of 0 stands for no material chosen. Like the id of a material that is gone, it reads as
  // an empty name.
  const nameOf = (id: number) => shop.materials.find((material) => material.id === id)?.name ?? ''
  return {
    ...held,
    losingItemName: nameOf(held.losingItem),
    zjGatheringItemName: nameOf(held.zjGatheringItem),
    hcFreeKm,
    hsFreeKm,
    hsAddFee,
    hcMap: JSON.stringify(hcMap),
  }
})

on(shopExtApi.setItem, ({ losingItem, zjGatheringItem }, { shop }) => {
  // A missing, empty or 0 id clears the choice. Any other has to pass `findMaterial`, and both are
  // looked up before either is stored.
  const itemOf = (id: unknown) => (Number(id) ? findMaterial(shop, id).id : 0)
  Object.assign(extension(shop), { losingItem: itemOf(losingItem), zjGatheringItem: itemOf(zjGatheringItem) })
  return reply({ msg: '设置成功' })
})

const kilometres = (value: unknown): number => {
  const number = Number(value || 0)
  // Both ends count, so 0 and 1000 are accepted. Text that is no number becomes NaN, fails both
  // comparisons and is refused.
  return number >= 0 && number <= 1000 ? number : refuse('公里数错误')
}

/**
 * Missing parts of a rule count as 0, and one wrong number refuses the whole list.
 */
const rules = (sent: unknown): Shop['hcMap'] =>
  listOf(sent).map(({ num, price, distance }) => {
    return { num: countOf(num || 0, '扎数必须为整数'), price: moneyOf(price || 0), distance: kilometres(distance) }
  })

const switches = ['needWork', 'thirdSend', 'thirdSendFee', 'orderFlow', 'makeTable'] as const

// A page may send just some of the settings. Comparing with undefined rather than testing for
// truth keeps absent ones as they are, yet lets 0 and empty values through to be stored.
on(shopExtApi.modifyExt, (sent, { shop: { info }, shop }) => {
  for (const name of switches) if (sent[name] !== undefined) extension(shop)[name] = oneOf(sent[name], [0, 1])
  if (sent.hcMap !== undefined) info.hcMap = rules(sent.hcMap)
  if (sent.hcFreeKm !== undefined) info.hcFreeKm = kilometres(sent.hcFreeKm)
  if (sent.hsFreeKm !== undefined) info.hsFreeKm = kilometres(sent.hsFreeKm)
  if (sent.hsAddFee !== undefined) info.hsAddFee = moneyOf(sent.hsAddFee || 0)
  return reply({ msg: '保存成功' })
})
