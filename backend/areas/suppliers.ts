import { adminApi } from '../../src/api/admin'
import { ghsApi } from '../../src/api/ghs'
import { paged } from '../lists'
import { on } from '../on'
import { initials, nameMatches } from '../pinyin'
import { stored } from '../shop'
import { addSupplier, findSupplier, unknownWholesalers } from '../people/suppliers'

on(ghsApi.getList, ({ name = '', ...query }, { shop }) => {
  const known = shop.suppliers.filter(
    (supplier) => !supplier.delStatus && nameMatches({ name: supplier.name, py: initials(supplier.name) }, name),
  )
  return { ...paged(known, query), ad: [] }
})

on(ghsApi.getGhsDataApi, ({ id }, { shop }) => findSupplier(shop, id))

// Whoever asks for a wholesaler by its code or link becomes its customer: the app forgets the invitation on this reply.
on(ghsApi.ghsInfo, ({ shopId }, { shop }) => addSupplier(shop, Number(shopId)) ?? { id: 0 })

on(ghsApi.searchNearbyGhs, (_, { shop }) => {
  for (const shopId of unknownWholesalers(shop)) addSupplier(shop, shopId)
})

on(ghsApi.changeDelStatus, ({ ghsId, delStatus }, { shop }) => {
  findSupplier(shop, ghsId).delStatus = Number(delStatus)
})

/** Who has promised to mind from which wholesaler they buy. */
const warned = stored('warnedOfSuppliers', (): number[] => [])

on(ghsApi.hasMoreGhs, (_, { shop, staff }) => {
  const several = shop.suppliers.filter(({ delStatus }) => !delStatus).length > 1
  return { needNotice: several && !warned(shop).includes(staff.id) ? 1 : 0 }
})

on(adminApi.hasNotice, (_, { shop, staff }) => void warned(shop).push(staff.id))
