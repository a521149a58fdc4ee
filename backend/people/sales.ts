import type { Order } from '../../src/records/order'
import type { Staff, StaffSales } from '../../src/records/shop'
import { yuan } from '../../src/utils/money'

/** What each person has sold, by their number; the order keeps the name of whoever has left since. */
export function salesOf(orders: Order[], staff: Staff[]): Map<number, StaffSales> {
  // Whoever pays by the shop's own code has no seller.
  const names = new Map([[0, '顾客自助'], ...staff.map(({ id, name }): [number, string] => [id, name])])
  const sales = new Map<number, StaffSales>()
  for (const { getStaffId, getStaffName, realPrice } of orders) {
    const { amount, num } = sales.get(getStaffId) ?? { amount: 0, num: 0 }
    const name = names.get(getStaffId) ?? getStaffName
    sales.set(getStaffId, { name, amount: yuan(amount + realPrice), num: num + 1 })
  }
  return sales
}
