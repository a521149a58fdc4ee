import type { Material, MaterialForm } from '@/records/material'
import { type FieldRules, isMoney, validation } from '@/utils/check'
import { yuan } from '@/utils/money'

/** A typed value stays the text that it is; a loaded or derived one is a number. */
export type Value = string | number

/** A flower material as its forms hold it. `price` is the wholesale price. */
export const newForm = () => ({
  id: 0 as Value,
  name: '',
  py: '' as string | undefined,
  stock: 0 as Value,
  /** As it was when the stock was typed. */
  oldStock: 0 as Value,
  typed: 0,
  ratio: '' as Value,
  ratioType: 0,
  bigUnitId: 1,
  smallUnitId: 2,
  classId: '' as Value,
  className: '',
  price: '' as Value,
  hjPrice: '' as Value,
  skPrice: '' as Value,
  addPrice: 3 as Value,
  hjAddPrice: 2 as Value,
  skMore: 6 as Value,
  discountPrice: 0 as Value,
  hjDiscountPrice: 0 as Value,
  skDiscountPrice: 0 as Value,
  cost: 0 as Value,
  weight: 1.5 as Value,
  cover: '',
  images: [] as string[],
  stockWarning: 5 as Value,
  status: 2,
  itemId: 0,
  inTurn: 100 as Value,
  smallRatio: 1 as Value,
  cpInfo: [] as Material['cpInfo'],
  /** What only the page of a flower offers. */
  onStock: 0,
  reachNum: 0 as Value,
  reachNumDiscount: 0 as Value,
  virtualStock: 0,
  frontHide: 0,
  frontUse: 0,
  limitBuy: 0 as Value,
  limitBuyClearType: 1,
  limitBuyClearIntervalDays: 1,
  cleartAt: 0,
  limitBuyClearTime: '',
  limitBuyExceedType: 1,
})

export type Form = ReturnType<typeof newForm>

const above0 = (value: unknown) => Number(value) > 0

type AddOns = Partial<Record<'skMore' | 'addPrice' | 'hjAddPrice', unknown>>

/** How much a retail price lies above the wholesale price, and a big customer's below it. */
function steps({ skMore, addPrice, hjAddPrice }: AddOns) {
  const wholesale = Number(addPrice) || 0
  return { retail: yuan((Number(skMore) || 0) - wholesale), big: yuan(wholesale - (Number(hjAddPrice) || 0)) }
}

/** The retail price and the big customers' that follow from a wholesale price; empty where none is left. */
export function levelsOf(wholesale: unknown, addOns: AddOns) {
  const price = Number(wholesale)
  const { retail, big } = steps(addOns)
  const level = (amount: number) => (price > 0 && amount > 0 ? yuan(amount) : '')
  return { skPrice: level(price + retail), hjPrice: level(price - big) }
}

/** What follows from a typed wholesale price. */
export const priceLinkage = (form: Form) => Object.assign(form, levelsOf(form.price, form))

/** What follows from a typed wholesale special: all three are offers, or none is. */
export function tjLinkage(form: Form) {
  const price = Number(form.discountPrice)
  const { retail, big } = steps(form)
  const follow = (other: number) => (price > 0 ? Math.max(0.01, yuan(other)) : 0)
  form.skDiscountPrice = follow(price + retail)
  form.hjDiscountPrice = follow(price - big)
}

/** A shop that sells retail only knows one price; the others follow it. */
export function fillRetailDerivedPrices(form: Form, dropsAddOns: boolean) {
  Object.assign(form, {
    price: form.skPrice,
    hjPrice: form.skPrice,
    discountPrice: form.skDiscountPrice,
    hjDiscountPrice: form.skDiscountPrice,
    ...(dropsAddOns && { skMore: 0, hjAddPrice: 0, addPrice: 0 }),
  })
}

export const isValidAmount = (value: unknown): boolean => isMoney(String(value ?? ''))

type Message = [field: keyof Form, msg: string]

const missing = (form: Form, messages: Message[]) =>
  validation(
    form,
    messages.map(([name, msg]): FieldRules => ({ name, rule: ['required'], msg: [msg] })),
  )

/** Whoever leaves "50." standing means 50, and the backend takes it for that. */
const isTypedAmount = (value: unknown) => isValidAmount(String(value ?? '').replace(/\.$/, ''))

const noAmount = (form: Form, messages: Message[]) => messages.find(([field]) => !isTypedAmount(form[field]))?.[1] ?? ''

const names: Message[] = [
  ['name', '请填写名称'],
  ['py', '请填写拼音缩写'],
  ['stock', '请填写库存，没有填0'],
  ['bigUnitId', '请选择大单位'],
  ['smallUnitId', '请选择小单位'],
]

const wholesalePrices: Message[] = [
  ['price', '请填写批发价'],
  ['hjPrice', '请填写大客价'],
  ['skPrice', '请填写零售价'],
  ['hjAddPrice', '请填写大客加价'],
  ['addPrice', '请填写批发加价'],
  ['skMore', '请填写零售加价'],
]

/** Takes the first picture for the cover where none was chosen. */
function needsPictures(form: Form): string {
  if (!form.images.length) return '请上传图片'
  form.cover ||= form.images[0]!
  return ''
}

const noClass = (form: Form) => !Number(form.classId) && '请选择分类'

function wrongPrices(form: Form, isWholesale: boolean): string {
  return isWholesale ? noAmount(form, wholesalePrices) : noAmount(form, [['skPrice', '请填写销售价格']])
}

function wrongSpecials(form: Form): string {
  if (!isTypedAmount(form.skDiscountPrice)) return '请填写特价，没有特价填0'
  const specials = [form.discountPrice, form.hjDiscountPrice, form.skDiscountPrice]
  const fits = specials.every(above0) || specials.every((price) => Number(price) === 0)
  return fits ? '' : '特价栏要等于0，或全部大于0'
}

/** Why a new flower can't be added yet. What the form may leave open is filled in on the way. */
export function whyNotAdded(form: Form, isWholesale: boolean): string {
  const isFixed = !form.ratioType
  const absent = missing(form, [
    ...names,
    ['skPrice', '请填写零售价'],
    ['skDiscountPrice', '请填写特价，没有特价填0'],
    ['skMore', '请填写零售加价'],
    ['addPrice', '请填写批发加价'],
    ['hjAddPrice', '请填写大客加价'],
    ['cost', '请填写成本'],
    ['weight', '请填写重量'],
    ['classId', '请选择分类'],
    ['stockWarning', '请填写库存预警'],
    ...(isWholesale
      ? ([
          ['price', '请填写批发价'],
          ['hjPrice', '请填写大客价'],
          ['discountPrice', '没特价请填0'],
        ] as Message[])
      : []),
    ...(isFixed ? ([['ratio', '请填写几支装']] as Message[]) : []),
  ])
  const wrong = absent || noClass(form) || needsPictures(form)
  if (wrong) return wrong
  if (!isWholesale) fillRetailDerivedPrices(form, !Number(form.id))
  if (!above0(form.ratio)) {
    if (isFixed) return '请填写几支装'
    form.ratio = 10
  }
  if (!above0(form.weight)) return '请填写重量，最小0.1'
  return (
    noAmount(form, [
      ['stock', '请填写库存，没库存填0'],
      ['cost', '请填写成本'],
    ]) ||
    wrongPrices(form, isWholesale) ||
    wrongSpecials(form)
  )
}

/** Why a flower can't be saved yet that is open on its own page, or is being taken over there. */
export function whyNotSaved(form: Form, isWholesale: boolean): string {
  const wrong =
    missing(form, [
      ...names,
      ['cost', '请填写成本'],
      ['weight', '请填写重量'],
      ['classId', '请选择分类'],
      ['stockWarning', '请填写库存预警'],
      ['limitBuy', '请填写限购数，0不限购'],
    ]) ||
    noClass(form) ||
    needsPictures(form) ||
    noAmount(form, [
      ['stock', '请填写库存，没有请填0'],
      ['cost', '请填写成本'],
    ]) ||
    wrongPrices(form, isWholesale)
  if (wrong) return wrong
  if (!isWholesale) fillRetailDerivedPrices(form, true)
  return wrongSpecials(form)
}

/** Why a copy can't be made yet. Without a source it is a new flower, and its amounts are checked here, too. */
export function whyNotCopied(form: Form): string {
  const wrong =
    missing(form, [
      ...names,
      ['price', '请填写批发价'],
      ['skPrice', '请填写零售价'],
      ['hjPrice', '请填写大客价'],
      ['addPrice', '请填写批发价加价'],
      ['hjAddPrice', '请填写大客价加价'],
      ['discountPrice', '不做特价请填0'],
      ['cost', '请填写成本'],
      ['skMore', '请填写零售加价'],
      ['weight', '请填写重量'],
      ['classId', '请选择分类'],
      ['stockWarning', '请填写库存预警'],
    ]) || needsPictures(form)
  if (wrong || Number(form.id)) return wrong
  return noAmount(form, [
    ['stock', '请填写库存，没有请填0'],
    ['discountPrice', '请填写特价，没有特价请填0'],
    ['cost', '请填写成本'],
    ['price', '请填写批发价'],
    ['hjPrice', '请填写大客价'],
    ['skPrice', '请填写零售价'],
    ['addPrice', '请填写批发加价'],
    ['skMore', '请填写零售加价'],
    ['hjAddPrice', '请填写大客加价'],
  ])
}

/** Keys of pictures, from the list or the text that a record has them in. */
export const pictureKeys = (images: unknown): string[] =>
  (Array.isArray(images) ? images : String(images ?? '').split(',')).filter(Boolean)

/** What a loaded record, the shop's or the platform's, puts into the form. */
export function readForm(record: Record<string, any>): Partial<Form> {
  const { prePrice, shortCover, limitBuyClearInfo } = record
  const images = pictureKeys(record.images?.length ? record.images : shortCover)
  const known = Object.keys(newForm()).filter((field) => record[field] !== undefined && record[field] !== null)
  return {
    ...Object.fromEntries(known.map((field) => [field, record[field]])),
    images,
    cover: shortCover || images[0] || '',
    ...(prePrice !== undefined && { price: prePrice }),
    ...normalLimit({ ...record, limitBuyClearType: 1, ...limitBuyClearInfo }),
  }
}

const noOffers = { discountPrice: 0, hjDiscountPrice: 0, skDiscountPrice: 0 }

/** What a flower from the platform begins with in a shop, whatever stands there. */
export const takenOver = (ptItemId: unknown, isWholesale: boolean): Partial<Form> => ({
  id: 0,
  itemId: Number(ptItemId),
  classId: '',
  stock: 0,
  status: 1,
  cost: 0,
  smallRatio: 1,
  ...noOffers,
  ...(isWholesale
    ? { skMore: 6, addPrice: 3, hjAddPrice: 3, price: '' }
    : { skMore: 0, addPrice: 0, hjAddPrice: 0, skPrice: '' }),
})

const within = (value: unknown, least: number, most: number) =>
  Math.min(most, Math.max(least, Math.floor(Number(value)) || least))

/** Settings of a purchase limit that the form can show. */
function normalLimit(record: Record<string, any>) {
  const type = Number(record.limitBuyClearType)
  return {
    limitBuyClearType: [0, 1, 2].includes(type) ? type : 0,
    limitBuyClearIntervalDays: within(record.limitBuyClearIntervalDays, 1, 30),
    cleartAt: within(record.cleartAt, 0, 23),
    limitBuyClearTime: record.limitBuyClearTime || '',
    limitBuyExceedType: Number(record.limitBuyExceedType) === 2 ? 2 : 1,
  }
}

/**
 * What is left without a wholesale price isn't on offer. In the form itself the specials stay: the price may still be being
 * typed, or be put right after a refusal.
 */
export const priced = (form: Form, isWholesale: boolean): Form =>
  isWholesale && !above0(form.price) ? { ...form, ...noOffers } : form

/** The form as it is sent. */
export const sentForm = (form: Form, appVersion: number): MaterialForm => ({
  ...form,
  images: form.images.join(','),
  appVersion,
})
