import { homePageConfigApi as api } from '@/api/home-page-config'
import { storage } from '@/platform/storage'
import type { Code } from '@/records/codes'
import type { GoodsDetail, GoodsSummary } from '@/records/goods'
import type { Offer, OfferGoods, OfferRecord } from '@/records/shopfront'
import { merged, named, type Shape } from '@/utils/changedFields'
import { $formatDate } from '@/utils/date'

/** A flash sale and a group buying are one form; the groups are a few fields more. */
const seckill = {
  word: '秒杀',
  grouped: false,
  ask: api.getSeckill,
  send: api.saveSeckill,
  editor: '/admin/homePageConfig/seckillGoodsEdit',
  draft: 'seckillDraft',
}
const groupBuy: typeof seckill = {
  word: '团购',
  grouped: true,
  ask: api.getGroupBuy,
  send: api.saveGroupBuy,
  editor: '/admin/homePageConfig/groupBuyGoodsEdit',
  draft: 'groupBuyDraft',
}
export const offerKind = (path: string) => (path.includes('groupBuy') ? groupBuy : seckill)

export const groupSizes = [2, 3, 5]

const flag = (value: unknown) => Number(Number(value) === 1)

/** An entry by whose name it is found again. */
export type NamedGoods = ReturnType<typeof byGoods>[number]
const byGoods = (goods: OfferGoods[]) => named(goods, ({ goodsId }) => goodsId)

export interface OfferForm extends Offer {
  goods: NamedGoods[]
}

export const offerShape: Shape = { tables: { goods: { by: 'key', together: [['virtualGroup', 'virtualMinutes']] } } }

/** What is stored, as the form works with it. */
export const readOffer = (stored: OfferRecord): OfferForm => ({
  enabled: flag(stored.enabled),
  title: stored.title || '',
  subtitle: stored.subtitle || '',
  showCountdown: flag(stored.showCountdown),
  expand: flag(stored.expand),
  startTime: Number(stored.startTime) || 0,
  endTime: Number(stored.endTime) || 0,
  desc: stored.desc || '',
  goods: byGoods(
    (stored.goods ?? []).map((entry) => ({
      ...entry,
      status: flag(entry.status),
      virtualGroup: flag(entry.virtualGroup),
      groupSize: groupSizes.includes(Number(entry.groupSize)) ? Number(entry.groupSize) : 3,
    })),
  ),
})

interface Draft {
  shopId: string
  offer: OfferForm
  /** As it was stored when the form began. */
  from: OfferForm
  goodsUpdated?: boolean
}

/** The offer waits in the storage while its goods are edited, so that either page can be loaded anew meanwhile. */
export const keepDraft = (key: string, offer: OfferForm, from: OfferForm) =>
  storage.setJson(key, { offer, from, shopId: String(storage.get('shopId')) } satisfies Draft)

export function draftOf(key: string): Draft | undefined {
  const draft = storage.getJson<Draft>(key)
  return draft?.shopId === String(storage.get('shopId')) ? draft : undefined
}

/** Puts entries in the place of the one at `index`; -1 is behind the last. */
export function writeEntries(key: string, index: number, entries: OfferGoods[]) {
  const draft = draftOf(key)
  if (!draft) return false
  const { offer } = draft
  const goods: OfferGoods[] = [...offer.goods]
  goods.splice(index < 0 ? goods.length : index, Number(index >= 0), ...entries)
  storage.setJson(key, { ...draft, offer: { ...offer, goods: byGoods(goods) }, goodsUpdated: true } satisfies Draft)
  return true
}

/** The offer with the goods that were edited, once; colleagues may have changed it since. */
export function withDraft(key: string, offer: OfferForm): OfferForm {
  const draft = draftOf(key)
  storage.remove(key)
  return draft?.goodsUpdated ? merged([draft.from], draft.offer, offer, offerShape) : offer
}

/** A stored time as its field shows it, and back. */
export const timeText = (seconds: number): string => (seconds ? `${$formatDate(seconds, 'YYYY-MM-DD HH:mm')}:00` : '')
export const secondsOf = (text: string): number => Math.floor(new Date(text.replaceAll('-', '/')).getTime() / 1000) || 0

/** An entry as it is typed. */
export type EntryForm = Omit<OfferGoods, 'price' | 'stock' | 'limit' | 'virtualMinutes'> &
  Record<'price' | 'stock' | 'limit' | 'virtualMinutes', Code>

export const entryForm = (own: Partial<OfferGoods> = {}): EntryForm => ({
  id: 0,
  goodsId: 0,
  status: 1,
  name: '',
  specName: '',
  cover: '',
  originPrice: 0,
  realStock: 0,
  groupSize: 3,
  virtualGroup: 0,
  ...own,
  price: own.price || '',
  stock: own.stock || '',
  limit: own.limit || '',
  virtualMinutes: own.virtualMinutes || '',
})

/** What is known of a goods at once, from the picker. */
export const formOfSummary = ({ id, name, cover, price, stock }: GoodsSummary) =>
  entryForm({ goodsId: id, name, cover, originPrice: price, realStock: stock })

/** One for the goods, or one for each of its specs. Stock that isn't counted limits nothing. */
export function formsOfGoods(goods: Partial<GoodsDetail>, known: EntryForm): EntryForm[] {
  const name = goods.name || known.name
  const cover = goods.shortCover || goods.cover || known.cover
  const specs = Number(goods.specEnabled) === 1 ? (goods.specList ?? []) : []
  const counted = ({ stockSet, stock }: { stockSet?: number; stock?: number }) => (stockSet ? Number(stock) || 0 : 0)
  if (!specs.length) {
    const originPrice = Number(goods.price) || 0
    return [entryForm({ goodsId: goods.id || known.goodsId, name, cover, originPrice, realStock: counted(goods) })]
  }
  return specs.map((spec) =>
    entryForm({
      goodsId: spec.id,
      name,
      specName: spec.specName,
      cover: spec.shortCover || cover,
      originPrice: Number(spec.price) || 0,
      realStock: counted(spec),
    }),
  )
}

/** 0 for what is no whole number. */
const whole = (typed: Code) => (/^\d+$/.test(String(typed).trim()) ? Number(typed) : 0)

/**
 * What an entry lacks, in words. Several specs are told apart by their names; `taken` is what other entries offer of the
 * same stock.
 */
export function entryFault(form: EntryForm, word: string, grouped: boolean, spec = '', taken = 0): string {
  if (!form.goodsId) return spec ? `${spec}商品无效，请重新选择` : '请选择活动商品'
  if (!(Number(form.price) > 0)) return `请输入${spec}${word}价格`
  if (grouped && !groupSizes.includes(form.groupSize!)) return `请选择${spec}成团人数`
  if (whole(form.stock) <= 0) return `请输入${spec}${word}库存`
  if (form.realStock > 0 && whole(form.stock) + taken > form.realStock)
    return `${spec}${word}库存不能超过实际库存(${form.realStock})${taken ? `，其他活动条目已占${taken}` : ''}`
  if (whole(form.limit) <= 0) return `请输入${spec}单人限购`
  return grouped && form.virtualGroup && whole(form.virtualMinutes) <= 0 ? `请填写${spec}虚拟成团时间` : ''
}

export const entryOf = (form: EntryForm): OfferGoods => ({
  ...form,
  price: Number(form.price),
  stock: whole(form.stock),
  limit: whole(form.limit),
  virtualMinutes: form.virtualGroup ? whole(form.virtualMinutes) : 0,
})

/** An entry as the backend takes it. It knows by itself how many there really are. */
export function sentEntry(entry: OfferGoods, grouped: boolean): Partial<OfferGoods> {
  const { goodsId, price, stock, limit, status, name, cover, originPrice } = entry
  const sent = { goodsId, price, stock, limit, status, name, cover, originPrice }
  if (!grouped) return sent
  const { id, groupSize, virtualGroup, virtualMinutes, specName } = entry
  return { ...sent, id, groupSize, virtualGroup, virtualMinutes, autoRefund: 1, specName }
}

/** "12", and "12.50". */
export const priceText = (value: unknown): string => {
  const price = Number.parseFloat(String(value)) || 0
  return Number.isInteger(price) ? String(price) : price.toFixed(2)
}
