import type { Customer } from '../../src/records/customer'
import type { LevelChange } from '../../src/records/customerMoney'
import { refuse } from '../on'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'

export const levelChanges = stored('levelChanges', (): (LevelChange & { customId: number })[] => [])

/** What a customer pays of the price follows from level and membership. */
export function setPrice({ memberLevels }: ShopBooks, customer: Customer) {
  const level = memberLevels.find(({ member }) => member === customer.member)
  customer.discount = customer.vip && level ? Math.round(level.discount * 1000) / 10_000 : 1
}

export function changeLevel(shop: ShopBooks, customer: Customer, wanted: unknown, staffName: string) {
  const level = shop.memberLevels.find(({ member }) => member === Number(wanted)) ?? refuse('没有这个会员等级')
  if (level.member === customer.member) refuse(`客户已经是${level.name}`)
  levelChanges(shop).push({
    id: newId(),
    customId: customer.id,
    addTime: nowText(),
    event: level.member > customer.member ? '手动升级' : '手动降级',
    staffName,
    beforeName: customer.memberName || '无等级',
    afterName: level.name,
  })
  // Whoever gets a first level becomes a member with it; a membership that was closed stays so.
  if (!customer.member) customer.vip = 1
  Object.assign(customer, { member: level.member, memberName: level.name })
  setPrice(shop, customer)
}
