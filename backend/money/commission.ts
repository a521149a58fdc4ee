import { yuan } from '../../src/utils/money'
import { refuse } from '../on'
import { invitedBy } from '../people/shopInvitations'
import { newId, type ShopBooks, storedForAll } from '../shop'
import { newSn } from '../stock/stock'
import { nowText } from '../time'
import { total } from './figures'
import { moveMoney } from './shopMoney'

interface Deposit {
  id: number
  /** The business whose commission it was, by its `merchantId`. */
  inviterId: number
  sn: string
  amount: number
  addTime: string
}

/** Commission that has gone into a wallet. */
const deposits = storedForAll('commissionDeposits', (): Deposit[] => [])

export const depositsOf = ({ info }: ShopBooks): Deposit[] =>
  deposits().filter(({ inviterId }) => inviterId === info.merchantId)

/** What a business has earned by the shops that came with its code. */
export const earnedCommission = (shop: ShopBooks): number => total(invitedBy(shop), ({ commission }) => commission)

/** What of it has not been moved yet. */
export const openCommission = (shop: ShopBooks): number =>
  Math.max(0, yuan(earnedCommission(shop) - total(depositsOf(shop), ({ amount }) => amount)))

export function depositCommission(shop: ShopBooks, amount = openCommission(shop)) {
  if (!amount) refuse('暂无可存入佣金')
  const id = newId()
  const sn = newSn('YJ')
  deposits().push({ id, inviterId: shop.info.merchantId, sn, amount, addTime: nowText() })
  moveMoney(shop, 'wallet', amount, { event: '佣金存入', capitalType: 85, remark: '邀请花店', relateId: id })
}
