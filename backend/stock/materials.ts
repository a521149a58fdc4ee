import type { Description, Material, MaterialForm, PriceRow } from '../../src/records/material'
import { OrderStatus } from '../../src/records/order'
import { StockRecord } from '../../src/records/stock'
import { yuan } from '../../src/utils/money'
import { countOf, moneyOf, refuse } from '../on'
import { storedPicture } from '../phone/uploads'
import { initials } from '../pinyin'
import { newId, stored, type HeldMaterial, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { movedSince, moveStems, typeStems, type Cause } from './stock'

export const units = ['扎', '支', '盆', '盒', '个', '份'].map((name, row) => ({ id: row + 1, name }))

/** A flower as it begins; records from before a field was added go by it, too. */
export const newMaterial = (id: number): HeldMaterial => ({
  id,
  itemId: 0,
  name: '',
  py: '',
  classId: 0,
  property: 1,
  bigUnitId: 1,
  bigUnit: '扎',
  smallUnitId: 2,
  smallUnit: '支',
  ratio: 10,
  ratioType: 0,
  stems: 0,
  onStock: 0,
  stockWarning: 5,
  priceType: 1,
  prePrice: 0,
  hjPrice: 0,
  skPrice: 0,
  addPrice: 3,
  hjAddPrice: 2,
  skMore: 6,
  skAddPrice: 0,
  discountPrice: 0,
  hjDiscountPrice: 0,
  skDiscountPrice: 0,
  cost: 0,
  weight: 1.5,
  cover: '',
  shortCover: '',
  images: [],
  status: 2,
  delStatus: 0,
  frontHide: 0,
  frontUse: 0,
  presell: 0,
  variety: 0,
  auth: 0,
  reachNum: 0,
  reachNumDiscount: 0,
  itemRemark: '',
  inTurn: 100,
  shelfLife: 7,
  actualSold: 0,
  cpInfo: [],
  smallRatio: 1,
  virtualStock: 0,
  belongCost: 0,
  partAcceptItem: 0,
  cgStaffId: 0,
  limitBuy: 0,
  limitBuyClearType: 1,
  limitBuyClearIntervalDays: 1,
  cleartAt: 0,
  limitBuyClearTime: '',
  limitBuyExceedType: 1,
})

/** Every change of a flower's retail price or its cost, the newest last. */
export const priceChanges = stored('priceChanges', (): (PriceRow & { productId: number })[] => [])
export const costChanges = stored('costChanges', (): (PriceRow & { productId: number })[] => [])

/** What the shop tells about its flowers, with pictures. */
export const itemDescs = stored('itemDescs', (): (Description & { itemId: number })[] => [])

type Prices = Partial<
  Record<Extract<keyof Material, `${string}Price` | 'skMore' | 'cost'> & keyof HeldMaterial, number>
>

const specials = [
  ['skPrice', 'skDiscountPrice'],
  ['prePrice', 'discountPrice'],
  ['hjPrice', 'hjDiscountPrice'],
] as const

/** The special prices that are none, beside what is asked otherwise. */
const notBelow = (shop: ShopBooks, material: Pick<HeldMaterial, (typeof specials)[number][0 | 1]>) =>
  specials
    .slice(0, hasOnePrice(shop) ? 1 : undefined)
    .filter(([price, special]) => material[special] > 0 && material[special] >= material[price])

/** All three levels have a special price, or none has. */
export const noSpecials = { discountPrice: 0, hjDiscountPrice: 0, skDiscountPrice: 0 }

/**
 * Sets prices and cost, and writes down what the counter will ask from now on. A new retail price has no mark-up, and
 * special prices end when they aren't below the new ones.
 */
export function setPrices(
  shop: ShopBooks,
  material: HeldMaterial,
  prices: Prices,
  { event, staffName }: Pick<Cause, 'event' | 'staffName'>,
) {
  const { skPrice, cost } = material
  Object.assign(material, prices)
  if (notBelow(shop, material).length) Object.assign(material, noSpecials)
  const row = {
    productId: material.id,
    addTime: nowText(),
    ptStyle: shop.info.pfShopId > 0 ? 2 : 1,
    staffName,
    event,
  }
  if (material.skPrice !== skPrice) {
    material.skAddPrice = prices.skAddPrice ?? 0
    priceChanges(shop).push({ ...row, skPrice: material.skPrice })
  }
  if (material.cost !== cost) costChanges(shop).push({ ...row, cost: material.cost })
}

/** A shop that sells retail only knows one price … */
export const hasOnePrice = ({ info }: ShopBooks) => !(info.pfShopId > 0)

/** … and its wholesale prices, which nobody sees there, are the same. */
export function followRetail(material: HeldMaterial) {
  const { skPrice, skDiscountPrice } = material
  const offers = { discountPrice: skDiscountPrice, hjDiscountPrice: skDiscountPrice }
  Object.assign(material, { prePrice: skPrice, hjPrice: skPrice, ...offers })
}

export const stemsOf = ({ ratio }: HeldMaterial, bundles: number): number => Math.round(bundles * ratio)

/** Why units, stems per bundle and weight must stay as they are; empty when they may change. */
export function fixedBecause(shop: ShopBooks, { id }: HeldMaterial): string {
  const holds = ({ status, itemInfoList }: ShopBooks['orders'][number]) =>
    status === OrderStatus.waitPay && itemInfoList.some(({ itemId }) => itemId === id)
  return shop.orders.some(holds) ? '有待付款的订单含这个花材，收款或取消订单后才能修改' : ''
}

export function refuseWhileHeld(shop: ShopBooks, material: HeldMaterial) {
  const reason = fixedBecause(shop, material)
  if (reason) refuse(reason)
}

/** Other stems in a bundle: the bundles stay as many, so the stems don't. */
export function setRatio(shop: ShopBooks, material: HeldMaterial, ratio: number, staffName: string) {
  const { stems, ratio: old } = material
  if (ratio === old) return
  refuseWhileHeld(shop, material)
  material.ratio = ratio
  const now = Math.trunc(stems / old) * ratio + (stems % old)
  moveStems(shop, material, now - stems, byHand('修改单位比', staffName))
}

export const byHand = (event: string, staffName: string, orderSn = ''): Cause => ({
  event,
  recordType: StockRecord.other,
  orderSn,
  relateName: '',
  staffName,
})

const texts = ['name', 'limitBuyClearTime'] as const
const numbers = [
  'stockWarning',
  'inTurn',
  'smallRatio',
  'virtualStock',
  'frontHide',
  'frontUse',
  'reachNum',
  'limitBuy',
  'limitBuyClearType',
  'limitBuyClearIntervalDays',
  'cleartAt',
  'limitBuyExceedType',
] as const

const wholeNumbers = ['stockWarning', 'limitBuy']
const wrongNumber = '请检查库存预警、排序值和限购的数字'

/** The amounts of a form, with the words for one that is none. */
const amounts = [
  ['price', 'prePrice', '请填写批发价'],
  ['hjPrice', 'hjPrice', '请填写大客价'],
  ['skPrice', 'skPrice', '请填写零售价'],
  ['hjAddPrice', 'hjAddPrice', '请填写大客加价'],
  ['addPrice', 'addPrice', '请填写批发加价'],
  ['skMore', 'skMore', '请填写零售加价'],
  ['discountPrice', 'discountPrice', '没特价请填0'],
  ['hjDiscountPrice', 'hjDiscountPrice', '没特价请填0'],
  ['skDiscountPrice', 'skDiscountPrice', '请填写特价，没有特价填0'],
  ['cost', 'cost', '请填写成本'],
] as const

/** Any number from 0 on, with at most two decimals. */
const numberOf = (value: unknown, msg: string): number => moneyOf(yuan(Number(value)), msg)

export const weightOf = (value: unknown): number => numberOf(value, '请填写重量')

export function ratioOf(value: unknown, ratioType: unknown = 0): number {
  const ratio = countOf(Number(ratioType) ? Number(value) || 10 : value, '请填写几支装')
  return ratio > 0 && ratio < 10_000 ? ratio : refuse('请填写几支装')
}

export const unitNameOf = (id: unknown, msg: string): string =>
  units.find((unit) => unit.id === Number(id))?.name ?? refuse(msg)

/** Checks a form and takes over what it holds; what it doesn't name stays. The stock is a matter of its own. */
export function takeForm(shop: ShopBooks, material: HeldMaterial, form: MaterialForm, cause: Cause) {
  const has = (field: keyof MaterialForm) => form[field] !== undefined
  const prices: Prices = {}
  for (const [field, kept, msg] of amounts) {
    const empty = form[field] === '' && kept.endsWith('iscountPrice')
    if (has(field)) prices[kept] = empty ? 0 : moneyOf(form[field], msg)
  }
  if (has('reachNumDiscount')) material.reachNumDiscount = moneyOf(form.reachNumDiscount || 0, '请填写每扎优惠的金额')
  for (const field of texts) if (has(field)) material[field] = String(form[field]).trim()
  for (const field of numbers) {
    if (!has(field)) continue
    const number = numberOf(form[field], wrongNumber)
    material[field] = Number.isInteger(number) || !wholeNumbers.includes(field) ? number : refuse(wrongNumber)
  }
  if (has('classId')) material.classId = Number(form.classId)
  if (!material.name) refuse('请填写名称')
  if (!shop.materialClasses.some(({ id }) => id === material.classId)) refuse('请选择分类')
  if (has('py')) material.py = String(form.py).trim().toUpperCase() || initials(material.name)
  const packing = ['weight', 'bigUnitId', 'smallUnitId'] as const
  if (packing.some((field) => has(field) && Number(form[field]) !== material[field])) refuseWhileHeld(shop, material)
  if (has('weight')) material.weight = weightOf(form.weight)
  if (has('bigUnitId')) {
    material.bigUnit = unitNameOf(form.bigUnitId, '请选择大单位')
    material.bigUnitId = Number(form.bigUnitId)
  }
  if (has('smallUnitId')) {
    material.smallUnit = unitNameOf(form.smallUnitId, '请选择小单位')
    material.smallUnitId = Number(form.smallUnitId)
  }
  if (has('ratioType')) material.ratioType = Number(form.ratioType) ? 1 : 0
  if (has('ratio') || !material.ratio) {
    setRatio(shop, material, ratioOf(form.ratio, material.ratioType), cause.staffName)
  }
  if (has('images')) {
    material.images = String(form.images)
      .split(',')
      .filter(Boolean)
      .slice(0, 5)
      .map((key) => storedPicture(key).shortUrl)
  }
  if (has('cover') || has('images')) {
    const key = form.cover ? storedPicture(String(form.cover)).shortUrl : material.shortCover
    const cover = material.images.includes(key) ? key : (material.images[0] ?? '')
    Object.assign(material, { cover: cover && storedPicture(cover).url, shortCover: cover })
  }
  const none = notBelow(shop, { ...material, ...prices })
  const isTyped = (price: number | undefined, held: number) => price !== undefined && price !== held
  if (none.some(([, special]) => isTyped(prices[special], material[special]))) refuse('特价要低于原来的价格')
  setPrices(shop, material, prices, cause)
}

const stockOf = (value: unknown): number => moneyOf(value, '请填写库存，没库存填0')

/** Books what a form changes in the stock: whatever was sold since it opened stays sold. */
export function takeStock(shop: ShopBooks, material: HeldMaterial, form: MaterialForm, cause: Cause) {
  if (form.stock === undefined) return
  const held = yuan(material.stems / material.ratio)
  const change = yuan(stockOf(form.stock) + movedSince(material, held, form) - held)
  if (!change) return
  typeStems(shop, material, Math.max(stemsOf(material, change), -Math.max(0, material.stems)), cause)
  material.status = material.stems > 0 ? 1 : 2
}

/** Adds a flower from a form, on the ground of another one when it is a copy. */
export function addMaterial(shop: ShopBooks, form: MaterialForm, cause: Cause, source?: HeldMaterial) {
  const id = newId()
  const material: HeldMaterial = { ...newMaterial(id), ...source, id, stems: 0, actualSold: 0, images: [], cpInfo: [] }
  takeForm(shop, material, form, cause)
  material.status = Number(form.status) === 1 ? 1 : 2
  shop.materials.push(material)
  moveStems(shop, material, stemsOf(material, stockOf(form.stock ?? 0)), cause)
  return material
}
