import type { Order } from '../../src/records/order'
import type { StaffSales } from '../../src/records/shop'
import { yuan } from '../../src/utils/money'

/** What each person has sold, by their number; the order keeps the name of whoever has left since. */
export function salesOf(orders: Order[]): Map<number, StaffSales> {
  const sales = new Map<number, StaffSales>()
  for (const { getStaffId, getStaffName: name, realPrice } of orders) {
    const { amount, num } = sales.get(getStaffId) ?? { amount: 0, num: 0 }
    sales.set(getStaffId, { name, amount: yuan(amount + realPrice), num: num + 1 })
  }
  return sales
}
