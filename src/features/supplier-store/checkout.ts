import { ghsApi } from '@/api/ghs'
import { purchaseApi } from '@/api/purchase'
import type { Page } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import type { LimitStanding } from '@/records/shelf'
import type { Supplier } from '@/records/supplier'
import { hasCount, type Item, type LimitBuy, type Row, type Selection } from '@/selection'

/** The confirmation that fits the supplier, who may still be on the way to a page that holds a cart already. */
export async function confirmationOf(id: number, known: Partial<Supplier>): Promise<string> {
  const { pfLevel, useNewShMethod } = known.id ? known : (await ghsApi.getGhsDataApi({ id }, { loading: true })).data
  if (Number(pfLevel) === 1) return '/admin/billing/affirmDn'
  return Number(useNewShMethod) === 1 ? '/admin/billing/affirmSh' : '/admin/billing/affirmGhs'
}

/** Flowers that have no lower price to lose, and of which the supplier sells no more. */
const isBroken = ({ specialPrice, reachLimitBuyNum }: LimitStanding) => specialPrice === false && reachLimitBuyNum

/** Asks how the shop stands with the limited flowers among these. */
export async function askLimits(
  ghsId: number,
  rows: readonly Item[],
  config?: { loading: true },
): Promise<LimitStanding[]> {
  const list = rows
    .filter(({ limitBuy }) => Number(limitBuy) > 0)
    .map(({ id, bigCount }) => ({ id, bigCount: Number(bigCount) || 0 }))
  if (!list.length) return []
  const { data } = await purchaseApi.getLimitBuyInfo({ ghsId, list }, config)
  return Array.isArray(data) ? data : []
}

/**
 * Hands a cart on to its confirmation, which takes this page's place. False, with the cart as it was, when a limit stands
 * in the way.
 */
export async function checkout(cart: Selection, ghsId: number, confirmation: string, page: Page): Promise<boolean> {
  const rows = cart.selectList.filter(hasCount)
  if (!rows.length) {
    toast('请选择花材')
    return true
  }
  const limits = await askLimits(ghsId, rows, { loading: true })
  if (!page.isOnTop()) return true
  const isAnswered = ({ id }: LimitBuy) => limits.some((limit) => String(limit.id) === String(id))
  cart.setLimitBuy([...limits, ...cart.limitBuyList.filter((limit) => !isAnswered(limit))])
  if (limits.some(isBroken)) {
    toast('有花材超出限购')
    return false
  }
  cart.save(rows)
  await page.open({ url: confirmation, query: { id: ghsId, ghsId }, type: 2 })
  return true
}

/** How many bundles of a row are too many now; empty for none, and where they only cost more. */
export function limitWarning(row: Row, limits: readonly LimitBuy[]): string {
  const limit = limits.find(({ id, specialPrice }) => String(id) === String(row.id) && specialPrice === false)
  const over = limit ? Number(limit.exceedNum) + Number(row.bigCount) : 0
  return over > 0 && hasCount(row) ? `超出限购${over}份` : ''
}
