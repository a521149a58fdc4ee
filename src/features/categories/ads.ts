import type { CategoryAd } from '@/records/goods'

/** A place for an ad. It keeps a link of each kind while the florist looks at the others. */
export interface AdSlot {
  type: number
  img: string
  /** Ids, joined with ",": by the kind of what they name. */
  links: Record<number, string>
  /** Of the article, when it has just been chosen. */
  title: string
}

export const adKinds = [
  { id: 1, name: '图文' },
  { id: 2, name: '商品' },
  { id: 3, name: '分类' },
]

export const idsOf = (value = '') => value.split(',').filter(Boolean)

export const linkOf = ({ type, links }: AdSlot) => links[type] ?? ''

/** The three slots, from what is stored: the text of a list, or the list itself. */
export function readAds(stored: unknown): AdSlot[] {
  let ads: unknown = stored
  try {
    if (typeof stored === 'string') ads = JSON.parse(stored)
  } catch {
    ads = []
  }
  return [0, 1, 2].map((at) => {
    const ad: Partial<CategoryAd> = (Array.isArray(ads) && ads[at]) || {}
    const type = Number.parseInt(String(ad.type)) || 1
    return { type, img: ad.img ?? '', links: { [type]: String(ad.value || '') }, title: '' }
  })
}

/** What a slot leads to, in words. */
export function linkLabel(slot: AdSlot, categories: { id: number; categoryName: string }[]): string {
  const ids = idsOf(linkOf(slot))
  if (!ids.length) return ''
  if (slot.type === 1) return slot.title || `图文ID:${ids.join(',')}`
  if (slot.type === 2) return `已选${ids.length}个商品`
  const names = ids.map((id) => categories.find((one) => String(one.id) === id)?.categoryName ?? id)
  return names.filter(Boolean).join('、') || `已选${ids.length}个分类`
}

/** What the first incomplete slot lacks. */
export function missing(slots: AdSlot[]): string {
  for (const [at, slot] of slots.entries()) {
    if (slot.img && !linkOf(slot)) return `请完善广告位${at + 1}的关联内容`
    if (!slot.img && linkOf(slot)) return `请上传广告位${at + 1}的图片`
  }
  return ''
}

/** The complete ones, as they are stored. */
export const storedAds = (slots: AdSlot[]): string =>
  JSON.stringify(
    slots
      .filter((slot) => slot.img && linkOf(slot))
      .map((slot): CategoryAd => ({ type: slot.type, img: slot.img, value: linkOf(slot) })),
  )
