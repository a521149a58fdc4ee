/*
 * Turns a wholesaler's materials into what a buying shop sees: prices at its level, its own stock
 * of the same flower, and classes to browse by. shelfOf goes from the supplier to the wholesaler's
 * books, filters and sorts the materials, and maps them through showShelf, which takes its prices
 * from buyerPrices. limitStandings starts from the same books but answers only for the wanted
 * flowers. Where the supplier has no books, both give back empty results.
 */
import type { Material } from '../../src/records/material'
import { openFields, type LimitStanding, type Shelf, type ShelfClass, type ShelfItem } from '../../src/records/shelf'
import type { Supplier } from '../../src/records/supplier'
import { yuan } from '../../src/utils/money'
import { byPlace } from '../lists'
import { buyersOf } from '../people/buyers'
import { shopOfSupplier } from '../people/suppliers'
import { stored, type HeldMaterial, type ShopBooks } from '../shop'
import { boughtBundles } from '../stock/limitBuy'
import { findMaterial, runsShort, showMaterial } from '../stock/stock'
import { now, timeText } from '../time'

type OpenField = (typeof openFields)[number]

/** When a wholesaler's presale flowers arrive, by their ids. */
export const arrivalDates = stored('arrivalDates', (): Record<number, string[]> => ({}))

/** What a wholesaler's flower costs this shop: members pay less, a limited discount comes before both prices. */
export function buyerPrices({ giveLevel }: Pick<Supplier, 'giveLevel'>, material: HeldMaterial) {
  const { prePrice: ordinary, hjPrice, ratio, smallRatio, reachNumDiscount } = material
  // Level 2 alone isn't enough: without an hjPrice above 0 the shop pays the ordinary price, and
  // myLevel says 1.
  const isMember = giveLevel === 2 && hjPrice > 0
  const prePrice = isMember ? hjPrice : ordinary
  const offered = isMember ? material.hjDiscountPrice : material.discountPrice
  // A discount counts only when it is above 0 and below the price it replaces; otherwise 0 stands
  // for none.
  const discountPrice = offered > 0 && offered < prePrice ? offered : 0
  const price = discountPrice || prePrice
  const reachNum = reachNumDiscount > 0 ? material.reachNum : 0
  // A member with hjPrice 18, hjDiscountPrice 15, ratio 10, smallRatio 0 and reachNumDiscount 2
  // gets price 15, smallPrice 1.5 and, if reachNum is above 0, reachPrice 13. The floor of 0.01
  // keeps a tiny price from rounding to nothing.
  return {
    price,
    bigPrice: price,
    smallPrice: Math.max(0.01, yuan((price / ratio) * (smallRatio || 1))),
    prePrice,
    discountPrice,
    defaultGradePrice: ordinary,
    myLevel: isMember ? 2 : 1,
    reachNum,
    reachNumDiscount,
    reachPrice: reachNum > 0 ? Math.max(0.01, yuan(price - reachNumDiscount)) : 0,
  }
}

/** Shows a wholesaler's flowers to a shop, beside what it has of them itself. */
export function showShelf(shop: ShopBooks, supplier: Supplier, wholesaler: ShopBooks) {
  // Built once for the whole shelf, so that the function returned below needs no search through
  // the shop's materials for each flower.
  const own = new Map(shop.materials.filter(({ delStatus }) => !delStatus).map((row) => [row.itemId, row]))
  const dates = arrivalDates(wholesaler)

  return (held: HeldMaterial): ShelfItem => {
    const shown = showMaterial(wholesaler, held)
    // Only the fields named in openFields are passed on; what is spread or set after them wins
    // where names meet.
    const open = Object.fromEntries(openFields.map((field) => [field, shown[field]])) as Pick<Material, OpenField>
    // Without an itemId a flower matches nothing, or those lacking one would be taken for each
    // other.
    const mine = held.itemId ? own.get(held.itemId) : undefined
    // In bundles of the shop's own ratio: 45 stems at 10 a bundle show as 4.5.
    const myStock = mine ? yuan(mine.stems / mine.ratio) : 0
    return {
      ...open,
      ...buyerPrices(supplier, held),
      itemName: held.name,
      presellDateShow: held.presell ? (dates[held.id] ?? []) : [],
      myDisplay: mine ? 1 : 0,
      myStock,
      myOnStock: mine?.onStock ?? 0,
      myLack: mine && runsShort(mine) ? 1 : 0,
    }
  }
}

const isForSale = ({ delStatus, frontHide }: HeldMaterial) => !delStatus && !frontHide

/** Added within the last week. */
function newFlowers({ stockLog }: ShopBooks): Set<number> {
  const since = timeText(new Date(now().getTime() - 7 * 24 * 3600_000))
  // The times are compared as text, which holds only while both are written in the same sortable
  // form.
  const added = stockLog.filter(
    ({ kind, event, addTime }) => kind === 'item' && event === '新增花材' && addTime > since,
  )
  return new Set(added.map(({ productId }) => productId))
}

/** The supplier's whole shelf; `all` with what is sold out and off it. A stall in the market has none. */
export function shelfOf(shop: ShopBooks, supplier: Supplier, all = false): Shelf {
  const wholesaler = shopOfSupplier(supplier)
  if (!wholesaler) return { classItem: [], itemList: [] }
  // Sorted before the classes are cut from it; filter keeps the order, so each class follows it
  // too.
  const held = byPlace(wholesaler.materials.filter((row) => isForSale(row) && (all || row.status === 1)))
  const itemList = held.map(showShelf(shop, supplier, wholesaler))
  const recent = newFlowers(wholesaler)

  const special = (classId: number, className: string, isMeant: (item: ShelfItem) => boolean): ShelfClass => {
    const child = itemList.filter(isMeant)
    return { classId, className, classCover: child[0]?.cover ?? '', child }
  }
  // A flower can stand in several of these at once, and in its own class besides.
  const classItem = [
    special(-1, '特价', ({ discountPrice, reachNum }) => discountPrice > 0 || reachNum > 0),
    special(-2, '新品', ({ id }) => recent.has(id)),
    special(-3, '预售', ({ presell }) => presell === 1),
    ...byPlace(wholesaler.materialClasses).map(({ id, name, cover }) => ({
      classId: id,
      className: name,
      classCover: cover,
      child: itemList.filter(({ classId }) => classId === id),
    })),
  ]
  // Classes without flowers are dropped here, while itemList still holds flowers whose class isn't
  // found.
  return { classItem: classItem.filter(({ child }) => child.length), itemList }
}

/** How the shop stands with the limited flowers among these, which it wants to buy now. */
export function limitStandings(
  shop: ShopBooks,
  supplier: Supplier,
  wanted: readonly { id?: unknown; bigCount?: unknown }[],
): LimitStanding[] {
  const wholesaler = shopOfSupplier(supplier)
  if (!wholesaler) return []
  const customId = buyersOf(wholesaler).find(({ shopId }) => shopId === shop.id)?.customId ?? 0
  return wanted.flatMap(({ id, bigCount }) => {
    const material = findMaterial(wholesaler, id)
    const { limitBuy } = material
    // Flowers without a limit give no row, so the result can be shorter than the list asked for;
    // match by id, not by position.
    if (!(limitBuy > 0)) return []
    const hasBuyNum = boughtBundles(wholesaler, material).get(customId) ?? 0
    const currentBuyNum = Number(bigCount) || 0
    // Only what is in the cart can be too much of it, however much was bought before.
    const exceedNum = Math.min(0, yuan(hasBuyNum - limitBuy))
    // exceedNum is 0 or below: minus what may still be bought. With a limit of 5 and 3 bought it
    // is -2, so 2 in the cart pass and 3 reach the limit. With 8 bought it is 0, and 1 in the cart
    // is enough.
    return {
      id: material.id,
      isLimit: true,
      specialPrice: buyerPrices(supplier, material).discountPrice > 0,
      reachLimitBuyNum: exceedNum + currentBuyNum > 0,
      limitBuy,
      hasBuyNum,
      currentBuyNum,
      exceedNum,
    }
  })
}
