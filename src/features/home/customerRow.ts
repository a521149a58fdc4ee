import { type CustomerRow, debtOf } from '@/records/customer'

const idleTexts: Record<number, string> = {
  10000: '没有下过',
  7: '1周未下',
  30: '1月未下',
  180: '半年未下',
  365: '1年未下',
}

/** How long the customer has not ordered, unless the shop still has to let them in. */
export const statusText = ({ passStatus, overTimeUnExpend }: CustomerRow): string =>
  Number(passStatus) === 1 ? (idleTexts[overTimeUnExpend] ?? '') : '待审核'

export function amountClass({ balance }: CustomerRow): 'positive' | 'negative' | 'zero' {
  const amount = Number(balance) || 0
  return amount > 0 ? 'positive' : amount < 0 ? 'negative' : 'zero'
}

/** The colour alone tells what is owed. */
export const amountText = (customer: CustomerRow): string =>
  String(Number(customer.balance) < 0 ? debtOf(customer) : Number(customer.balance) || 0)
