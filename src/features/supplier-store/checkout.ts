import type { CallConfig } from '@/api/endpoint'
import { purchaseApi } from '@/api/purchase'
import { topPage } from '@/app/pageStack'
import { pageTo } from '@/app/pageTo'
import { toast } from '@/platform/dialogs'
import type { LimitStanding } from '@/records/shelf'
import type { Supplier } from '@/records/supplier'
import { hasCount, type Item, type Row, type Selection } from '@/selection'

type Kind = Partial<Pick<Supplier, 'pfLevel' | 'useNewShMethod'>>

/** The confirmation that fits the supplier. */
export function confirmationOf({ pfLevel, useNewShMethod }: Kind): string {
  if (Number(pfLevel) === 1) return '/admin/billing/affirmDn'
  return Number(useNewShMethod) === 1 ? '/admin/billing/affirmSh' : '/admin/billing/affirmGhs'
}

/** Flowers that have no lower price to lose, and of which the supplier sells no more. */
const isBroken = ({ specialPrice, reachLimitBuyNum }: LimitStanding) => specialPrice === false && reachLimitBuyNum

/** Asks how the shop stands with the limited flowers among these. */
export async function askLimits(ghsId: number, rows: readonly Item[], config?: CallConfig): Promise<LimitStanding[]> {
  const list = rows
    .filter(({ limitBuy }) => Number(limitBuy) > 0)
    .map(({ id, bigCount }) => ({ id, bigCount: Number(bigCount) || 0 }))
  if (!list.length) return []
  const { data } = await purchaseApi.getLimitBuyInfo({ ghsId, list }, config)
  return Array.isArray(data) ? data : []
}

/**
 * Hands a cart on to its confirmation, which takes this page's place. The limits that stand in the way come back, and
 * then nothing has changed.
 */
export async function checkout(cart: Selection, ghsId: number, confirmation: string): Promise<LimitStanding[]> {
  const rows = cart.selectList.filter(hasCount)
  if (!rows.length) {
    toast('请选择花材')
    return []
  }
  const here = topPage.value
  const limits = await askLimits(ghsId, rows, { loading: true })
  if (topPage.value !== here) return []
  const broken = limits.filter(isBroken)
  if (broken.length) {
    toast('有花材超出限购')
    return broken
  }
  cart.setLimitBuy(limits)
  cart.save(rows)
  pageTo({ url: confirmation, query: { id: ghsId, ghsId }, type: 2 })
  return []
}

/** How many bundles of a row are too many now; empty when they have been taken back. */
export function limitWarning(row: Row, broken: readonly LimitStanding[]): string {
  const limit = broken.find(({ id }) => String(id) === String(row.id))
  const over = limit ? Number(limit.exceedNum) + Number(row.bigCount) : 0
  return over > 0 ? `超出限购${over}份` : ''
}
