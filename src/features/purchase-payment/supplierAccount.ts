import type { OwedPurchase, SupplierAccount } from '@/records/supplierAccount'
import { yuan } from '@/utils/money'
import { decoded } from '@/utils/query'

/** What the shop still owes a supplier. */
export function outstanding(account?: Partial<SupplierAccount>): number {
  const balance = yuan(account?.balance)
  return balance < 0 ? -balance : Math.max(0, yuan(account?.remainDebtAmount))
}

/** The supplier and its salt, from the page's query or from the link `q` that a scanned code holds. */
export function supplierLink({ id = '', salt = '', q = '' }: { id?: string; salt?: string; q?: string }) {
  if (id && salt) return { id, salt }
  const scanned = new URLSearchParams(decoded(q).split('?').at(-1))
  return { id: scanned.get('id') ?? id, salt: scanned.get('salt') ?? salt }
}

/** Why an amount can't be paid in, or nothing. */
export function refusalOf(amount: string): string {
  if (!(Number(amount) > 0)) return '请输入大于 0 的金额'
  return Number(amount) > 9_999_999 ? '金额过大，请重新输入' : ''
}

/** What of a purchase on account was paid, and what is left of it. Older rows don't tell what was paid. */
export function owedOf({ debtPrice, remainDebtPrice, hasPayDebt }: Partial<OwedPurchase>) {
  const [whole, left] = [yuan(debtPrice), yuan(remainDebtPrice)]
  const told = hasPayDebt === undefined || hasPayDebt === null ? NaN : Number(hasPayDebt)
  const paid = Number.isNaN(told) ? Math.max(0, yuan(whole - left)) : yuan(told)
  return { whole, left: left || whole, paid }
}
