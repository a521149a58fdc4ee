import type { AfterSaleRule } from '../../src/records/purchase'
import type { Supplier } from '../../src/records/supplier'
import { calcDistanceFn } from '../../src/utils/distance'
import { found } from '../lists'
import { refuse } from '../on'
import { newId, newSalt, shopById, state, type ShopBooks } from '../shop'

/** A supplier like most; what is given sets it apart. */
export const newSupplier = (id: number, own: Partial<Supplier> & { name: string }): Supplier => ({
  id,
  shopId: 0,
  salt: newSalt(),
  avatar: '',
  smallAvatar: '',
  shareLogo: '',
  superWx: '',
  ghsShopAdminId: 0,
  shopAdminId: 0,
  telephone: '',
  telephone2: '',
  fullAddress: '',
  distance: 0,
  balance: 0,
  grantsDebt: 0,
  live: 1,
  isOpen: 1,
  passStatus: 1,
  delStatus: 0,
  black: 0,
  openKmCg: 0,
  presell: 0,
  showStock: 1,
  showSold: 1,
  giveLevel: 1,
  xrFl: 1,
  xrFlAmount: 20,
  sendNewGift: 0,
  new: 1,
  hasCg: 0,
  buyNotice: 0,
  meetNum: 0,
  meetAmount: 0,
  cutAmount: 0,
  cutStyle: 0,
  pfLevel: 0,
  useNewShMethod: 0,
  needAddPackFreight: 1,
  packCost: 3,
  kmPackCost: [],
  lackExpend: 200,
  customWlName: '',
  transCost: [],
  hcFreeKm: 2,
  hcMap: [{ num: 10, price: 300, distance: 6 }],
  openIntraCity: 1,
  miniKilo: 0,
  kiloFee: 0,
  ...own,
})

export const findSupplier = (shop: ShopBooks, id: unknown): Supplier => found(shop.suppliers, id, '批发店不存在')

/** Where the shop has bought by itself, at a market or from a grower: nobody to call, to owe or to claim from. */
const ownBuying = newSupplier(0, { name: '自行采购', live: 0, afterSaleRule: { afterSale: 0 } })

/** Whom a purchase comes from. */
export const supplierOf = (shop: ShopBooks, { ghsId }: { ghsId: number }): Supplier =>
  ghsId ? findSupplier(shop, ghsId) : ownBuying

/** The supplier of a link or code: a `salt` that came with it must fit. */
export function linkedSupplier(shop: ShopBooks, { id, salt }: { id?: unknown; salt?: string }): Supplier {
  const supplier = findSupplier(shop, id)
  return !salt || salt === supplier.salt ? supplier : refuse('批发店不存在')
}

/** Whether and how money can be asked back from a supplier. */
export const ruleOf = ({ afterSaleRule }: Supplier): AfterSaleRule => ({
  afterSale: 1,
  refundOnlyPrice: 1,
  refundMustImg: 0,
  ...afterSaleRule,
})

/** The supplier's own books: what stands on its shelves, and what its customers owe. A market stall has none. */
export const shopOfSupplier = ({ shopId }: Supplier): ShopBooks | undefined => shopById(shopId)

/** Makes a wholesale shop one of the shop's suppliers, also one that it had taken off its list. */
export function addSupplier(shop: ShopBooks, shopId: number): Supplier | undefined {
  const known = shop.suppliers.find((supplier) => supplier.shopId === shopId)
  if (known) {
    known.delStatus = 0
    return known
  }
  const wholesaler = shopById(shopId)?.info
  if (!wholesaler?.pfShopId) return undefined
  const { merchantName: name, mobile: telephone, fullAddress, avatar } = wholesaler
  const [from, to] = [shop.info, wholesaler]
  const kilometres = calcDistanceFn(Number(from.lat), Number(from.long), Number(to.lat), Number(to.long))
  const distance = Math.round(1000 * kilometres)
  const supplier = newSupplier(newId(), { shopId, name, telephone, fullAddress, distance, avatar, smallAvatar: avatar })
  shop.suppliers.push(supplier)
  return supplier
}

/** Wholesale shops that are not, and never were, among the shop's suppliers. */
export const unknownWholesalers = ({ suppliers }: ShopBooks): number[] =>
  state.shops
    .filter(({ id, info }) => info.pfShopId && !suppliers.some(({ shopId }) => shopId === id))
    .map(({ id }) => id)
