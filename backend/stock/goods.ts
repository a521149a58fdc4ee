import {
  ownGroup,
  type Goods,
  type GoodsDesc,
  type GoodsDetail,
  type GoodsSpec,
  type PriceRise,
  type UseCase,
} from '../../src/records/goods'
import { StockRecord } from '../../src/records/stock'
import { yuan } from '../../src/utils/money'
import { countOf, listOf, moneyOf, oneOf, refuse } from '../on'
import { changesOf } from '../once'
import { pictureKey, smallPicture } from '../phone/uploads'
import { initials } from '../pinyin'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { movedSince, moveGoods, noteTyped, stockHolder, type Cause } from './stock'

export const useCases = stored('useCases', (): UseCase[] => [])
export const goodsDescs = stored('goodsDescs', (): GoodsDesc[] => [])
export const priceRise = stored('priceRise', (): PriceRise => ({ riseSwitch: 0, riseType: 0, riseAmount: '' }))

/** What customers of the online shop pay for a goods that costs `price` at the counter: more while prices are raised. */
export function storefrontPrice(shop: ShopBooks, { autoRise }: Pick<Goods, 'autoRise'>, price: number): number {
  const { riseSwitch, riseType, riseAmount } = priceRise(shop)
  // What has no price gets none.
  if (!Number(riseSwitch) || !autoRise || !price) return price
  const amount = Number(riseAmount) || 0
  return yuan(Number(riseType) ? price + amount : price * (1 + amount / 100))
}

/** Always available goods stand in the lists with this stock. */
const plenty = 9999

const address = (path: string) => (path ? `/${path}` : '')

/** Lists show its cover in a row; the whole pictures stand under their short paths. */
export const showGoods = (goods: Goods): GoodsDetail => ({
  ...goods,
  cover: smallPicture(goods.cover),
  shortImgList: goods.images,
  smallImgList: goods.images.map((path) => smallPicture(address(path))),
})

type Sent = Record<string, any>

const whole = (value: unknown, name: string): number => countOf(value || 0, `${name}必须是大于等于0的整数`)

const flag = (value: unknown) => oneOf(value || 0, [0, 1])

/** What a goods and a spec group have in common, but for their stock. */
function readSpec(sent: Sent) {
  const images = listOf<string>(sent.shopImg)
    .map((path) => pictureKey(String(path)))
    .filter(Boolean)
    .slice(0, 5)
  const cover = pictureKey(String(sent.cover ?? ''))
  const priceType = Number(sent.priceType) === 0 ? 0 : 1
  const weight = Number(sent.weight || 0)
  return {
    priceType,
    price: priceType ? moneyOf(sent.price, '请输入正确的价格') || refuse('价格必须是大于0的数字') : 0,
    flowerNum: whole(sent.flowerNum, '花支数'),
    weight: weight >= 0 && weight < 10_000 ? weight : refuse('重量必须是大于等于0的数字'),
    sold: whole(sent.sold, '已售数量'),
    images,
    shortCover: images.includes(cover) ? cover : (images[0] ?? ''),
  }
}

/** Takes over a stock that was typed. What was sold since the form opened stays sold. */
function setStock(shop: ShopBooks, goods: Goods, specId: number, sent: Sent, cause: Cause) {
  const held = stockHolder(goods, specId)
  const before = held.stock
  if (Number(sent.stockSet) === 0) Object.assign(held, { stockSet: 0, stock: plenty })
  else {
    const stock = whole(sent.stock, '库存数量') + (held.stockSet ? movedSince(held, before, sent) : 0)
    if (!held.stockSet) Object.assign(held, { stockSet: 1, stock: 0 })
    moveGoods(shop, goods, Math.max(0, stock) - held.stock, cause, specId)
  }
  noteTyped(held, held.stock - before)
}

const specForm = (spec: Goods | GoodsSpec, images: string[]): Sent => {
  const { priceType, price, flowerNum, weight, sold, shortCover: cover, stockSet, stock } = spec
  return { priceType, price, flowerNum, weight, sold, shopImg: images, cover, stockSet, stock, oldStock: stock }
}

/** The spec groups of a form. A goods without any is one itself: somebody may make it the first of several. */
function groupsOf(form: Sent): Sent[] {
  const groups = listOf<Sent>(form.specList)
  return groups.length ? groups : [{ ...form, id: 0, key: ownGroup }]
}

const isSame = (one: Sent, other: Sent) =>
  (Number(one.id) > 0 && Number(one.id) === Number(other.id)) || (!!one.key && one.key === other.key)

/**
 * What a goods becomes by a form: what the form has changed, and all else as somebody may have saved it since the form was
 * opened. The same goes for each of the spec groups; those that were `removed` in the form go.
 */
export function mergeForm(goods: Goods, form: Sent): Sent {
  const groups = groupsOf(form)
  const held: Sent = {
    ...goods,
    ...specForm(goods, goods.images),
    specList: goods.specList.map((spec) => ({ ...spec, ...specForm(spec, spec.shortImgList) })),
  }
  const known = groupsOf(held)
  const sentFor = (spec: Sent) => groups.find((group) => isSame(group, spec))
  const removed: string[] | undefined = form.removed?.split(',').filter(Boolean)
  const isGone = (spec: Sent) =>
    removed ? [String(spec.id), spec.key].some((name) => removed.includes(name)) : !sentFor(spec)
  const specList = [
    ...known
      .filter((spec) => !isGone(spec))
      .map((spec) => ({ ...spec, ...changesOf(sentFor(spec) ?? {}), id: spec.id, key: spec.key })),
    ...groups.filter((group) => group.changed === undefined && !known.some((spec) => isSame(group, spec))),
  ]
  return { ...held, ...changesOf(form), specList }
}

/** Writes what a form has sent into a goods, and all that follows from it. */
export function writeGoods(shop: ShopBooks, goods: Goods, sent: Sent, event: string, staffName: string) {
  const name = String(sent.name ?? '').trim() || refuse('请输入名称')
  const known = new Set(shop.categories.map(({ id }) => id))
  const catIds = listOf(sent.catIds)
    .map(Number)
    .filter((id) => known.has(id))
  if (!catIds.length) refuse('请选择分类')

  const groups = Number(sent.specEnabled) === 1 ? listOf<Sent>(sent.specList) : []
  if (Number(sent.specEnabled) === 1 && !groups.length) refuse('请至少添加一个规格')
  const specList = groups.map((group, index): GoodsSpec => {
    const { images, ...fields } = readSpec(group)
    const known = goods.specList.find(({ id }) => id === Number(group.id))
    // The first group of a goods that had none takes over its stock.
    const held = known ?? (index || goods.specList.length ? undefined : goods)
    return {
      id: known?.id ?? newId(),
      ...(group.key && { key: String(group.key) }),
      specName: String(group.specName ?? '').trim() || refuse(`请输入规格${index + 1}名称`),
      stockSet: held?.stockSet ?? 0,
      stock: held?.stock ?? plenty,
      typed: held?.typed,
      ...fields,
      shortImgList: images,
      smallImgList: images.map(address),
    }
  })
  // With variants the first one stands for the goods.
  const { images, shortCover, ...first } = readSpec(groups[0] ?? sent)
  if (!images.length) refuse('请上传图片')
  const cover = address(shortCover)

  Object.assign(goods, {
    ...first,
    name,
    py: initials(name),
    images,
    shortCover,
    cover,
    smallCover: smallPicture(cover),
    bigPrice: first.price,
    smallPrice: first.price,
    catIds,
    classId: catIds.includes(goods.classId) ? goods.classId : catIds[0],
    useCaseIdList: listOf(sent.useCaseIdList)
      .map(Number)
      .filter((id) => useCases(shop).some((useCase) => useCase.id === id)),
    autoRise: flag(sent.autoRise),
    freightType: flag(sent.freightType),
    needSend: flag(sent.needSend),
    status: flag(sent.status),
    specEnabled: Number(specList.length > 0),
    specList,
  })

  const cause = { event, recordType: StockRecord.other, orderSn: '', relateName: '', staffName }
  if (specList.length) specList.forEach(({ id }, index) => setStock(shop, goods, id, groups[index]!, cause))
  else setStock(shop, goods, 0, sent, cause)
  const { stockSet, stock, typed } = stockHolder(goods, 0)
  Object.assign(goods, { stockSet, stock, typed, bigNum: stock })
}

export const nextSn = ({ goods }: ShopBooks): string =>
  String(Math.max(0, ...goods.map(({ sn }) => Number(sn) || 0)) + 1)

/** A goods that has nothing yet, for `writeGoods`. The shop shows its newest first. */
export const emptyGoods = (shop: ShopBooks): Goods => ({
  id: newId(),
  sn: nextSn(shop),
  name: '',
  py: '',
  cover: '',
  shortCover: '',
  smallCover: '',
  images: [],
  priceType: 1,
  price: 0,
  bigPrice: 0,
  smallPrice: 0,
  cost: 0,
  stockSet: 0,
  stock: plenty,
  bigNum: plenty,
  smallNum: 0,
  ratio: 1,
  smallUnit: '份',
  unitName: '份',
  property: 0,
  itemId: 0,
  flowerNum: 0,
  weight: 1,
  sold: 0,
  actualSold: 0,
  classId: 0,
  catIds: [],
  kindId: 0,
  useCaseIdList: [],
  autoRise: 1,
  freightType: 1,
  needSend: 0,
  status: 1,
  briefContent: '',
  specEnabled: 0,
  specList: [],
  inTurn: Math.max(100, ...shop.goods.map(({ inTurn }) => inTurn + 1)),
  addTime: nowText(),
})
