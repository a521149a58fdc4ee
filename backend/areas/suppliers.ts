/*
 * Keeps the suppliers of a shop: lists them with what was spent and is still owed, adds them by
 * name or as wholesalers, and switches their delStatus. The suppliers live in shop.suppliers,
 * while the sums are worked out from the purchases on each request and are not stored. A separate
 * list remembers which staff have confirmed the notice about buying from several suppliers.
 */
import { adminApi } from '../../src/api/admin'
import { ghsApi } from '../../src/api/ghs'
import { OrderStatus } from '../../src/records/order'
import { finalPrice } from '../../src/records/purchase'
import { yuan } from '../../src/utils/money'
import { paged } from '../lists'
import { on, oneOf, refuse } from '../on'
import { once } from '../once'
import { initials, nameMatches } from '../pinyin'
import { newId, stored } from '../shop'
import { addSupplier, findSupplier, linkedSupplier, newSupplier, unknownWholesalers } from '../people/suppliers'
import { amountsOf, purchases } from '../purchases/purchases'

on(ghsApi.getList, ({ name = '', delStatus = '0', ...query }, { shop }) => {
  const known = shop.suppliers.filter(
    (supplier) =>
      supplier.delStatus === Number(delStatus) &&
      nameMatches({ name: supplier.name, py: initials(supplier.name) }, name),
  )
  const page = paged(known, query)
  // Starts each listed supplier at zero, so one without purchases still gets its sums and the
  // lookup for the page cannot miss.
  const spent = new Map(known.map(({ id }) => [id, { expendAmount: 0, debtNum: 0, debtAmount: 0 }]))
  for (const purchase of purchases(shop)) {
    const sums = spent.get(purchase.ghsId)
    // No sums means that the filter left the supplier out. Unpaid and cancelled purchases count
    // neither as spending nor as debt.
    if (!sums || purchase.payStatus !== 1 || purchase.status === OrderStatus.cancelled) continue
    const amounts = amountsOf(purchase)
    sums.expendAmount = yuan(sums.expendAmount + finalPrice(amounts))
    sums.debtAmount = yuan(sums.debtAmount + amounts.remainDebtPrice)
    // Counts orders, not money: two orders with 0 and 40 left give a debtNum of 1.
    if (amounts.remainDebtPrice) sums.debtNum++
  }
  return { ...page, list: page.list.map((supplier) => ({ ...supplier, ...spent.get(supplier.id)! })), ad: [] }
})

on(ghsApi.getGhsDataApi, (query, { shop }) => linkedSupplier(shop, query))

on(ghsApi.addGhsFn, ({ name = '', requestId }, caller) =>
  once(caller, requestId, () => {
    if (!name) refuse('请填写名称')
    const supplier = newSupplier(newId(), { name, live: 0 })
    caller.shop.suppliers.push(supplier)
    return { id: supplier.id }
  }),
)

// Whoever asks for a wholesaler by its code or link becomes its customer: the app forgets the invitation on this reply.
on(ghsApi.ghsInfo, ({ shopId }, { shop }) => addSupplier(shop, Number(shopId)) ?? { id: 0 })

on(ghsApi.searchNearbyGhs, (_, { shop }) => {
  for (const shopId of unknownWholesalers(shop)) addSupplier(shop, shopId)
})

on(ghsApi.changeDelStatus, ({ ghsId, delStatus }, { shop }) => {
  findSupplier(shop, ghsId).delStatus = oneOf(delStatus, [0, 1])
})

/** Who has promised to mind from which wholesaler they buy. */
const warned = stored('warnedOfSuppliers', (): number[] => [])

on(ghsApi.hasMoreGhs, (_, { shop, staff }) => {
  // Suppliers with delStatus 1 do not count towards the several.
  const several = shop.suppliers.filter(({ delStatus }) => !delStatus).length > 1
  return { needNotice: several && !warned(shop).includes(staff.id) ? 1 : 0 }
})

on(adminApi.hasNotice, (_, { shop, staff }) => void warned(shop).push(staff.id))
