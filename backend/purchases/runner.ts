import { type Quote, quotePrice } from '../../src/records/quote'
import type { Ride, SupplierMethod } from '../../src/records/purchaseTerms'
import type { Supplier } from '../../src/records/supplier'
import { calcDistanceFn } from '../../src/utils/distance'
import { yuan } from '../../src/utils/money'
import { refuse } from '../on'
import { deliveryMethods } from '../orders/deliveryMethods'
import { noPrice, quotes } from '../orders/platforms'
import { shopOfSupplier } from '../people/suppliers'
import type { ShopBooks } from '../shop'

const noRunner = '暂无跑腿可用'

/** What the wholesaler's platforms ask for a ride to the shop with so many kilograms. */
export function ridesTo(shop: ShopBooks, supplier: Supplier, weight: number): Quote[] {
  const wholesaler = shopOfSupplier(supplier) ?? refuse(noRunner)
  return quotes(wholesaler, shop.info, Math.max(1, weight)).filter(({ price }) => price !== noPrice)
}

const read = (quote: Quote): Ride => ({ fee: quotePrice(quote), distance: Number(quote.distance) || 0 })

/** By the tariff that the wholesaler has set up for its own runners. */
export function tariffRide(shop: ShopBooks, supplier: Supplier): Ride {
  const wholesaler = shopOfSupplier(supplier)
  const tariff = wholesaler && deliveryMethods(wholesaler).find(({ style }) => style === 2)
  if (!tariff) return refuse(noRunner)
  const [from, to] = [wholesaler.info, shop.info].map(({ lat, long }) => [Number(lat), Number(long)] as const)
  if (!to![0] || !to![1]) refuse('收货地址缺失，请填写')
  const kilometres = calcDistanceFn(...from!, ...to!)
  const more = Math.max(0, Math.ceil(kilometres - Number(tariff.startKm)))
  const fee = (Number(tariff.startPrice) + more * Number(tariff.perKmPrice)) * (1 + Number(tariff.changeRate) / 100)
  return { fee: yuan(fee), distance: Math.round(1000 * kilometres) }
}

/** For flowers that are ordered ahead: the first platform that comes. */
export function rideAhead(shop: ShopBooks, supplier: Supplier, weight: number): Ride {
  if (supplier.openIntraCity === 0) return { fee: 0, distance: 0 }
  if (supplier.openIntraCity === 2) refuse('跑腿配送暂不可用，请选其它方式')
  const first = ridesTo(shop, supplier, weight).find(({ isAble }) => isAble)
  return first ? read(first) : refuse(noRunner)
}

/** The ride that an order asks for. Only where the supplier sends no runners it may go without one. */
export function rideOf(
  shop: ShopBooks,
  supplier: Supplier,
  weight: number,
  { platform, method }: { platform?: string; method?: SupplierMethod },
): Ride {
  if (method && Number(method.calcType) !== 0) return tariffRide(shop, supplier)
  if (!platform && supplier.openIntraCity === 0) return { fee: 0, distance: 0 }
  const quote =
    platform && ridesTo(shop, supplier, weight).find(({ en_name, isAble }) => en_name === platform && isAble)
  if (quote) return read(quote)
  return refuse(supplier.openIntraCity === 2 ? '跑腿配送暂不可用，请选其它方式' : noRunner)
}
