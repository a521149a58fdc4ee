import type { Slide } from '@/records/shopfront'
import { type AdSlot, linkOf } from '../categories/ads'

export const mostSlides = 10

export const emptySlide = (): AdSlot => ({ type: 1, img: '', links: {}, title: '' })

/** At least one, to begin with. */
export function readSlides(stored: Partial<Slide>[] | undefined): AdSlot[] {
  const slides = (stored ?? []).map(({ type: kind, img, value }) => {
    const type = Number.parseInt(String(kind)) || 1
    return { type, img: img ?? '', links: { [type]: String(value ?? '') }, title: '' }
  })
  return slides.length ? slides : [emptySlide()]
}

export const isComplete = (slide: AdSlot) => !!slide.img && !!linkOf(slide)
const isBlank = (slide: AdSlot) => !slide.img && !linkOf(slide)

/** What the first incomplete slide lacks. A single blank one stands for none. */
export function bannerFault(slides: AdSlot[]): string {
  if (slides.length === 1 && isBlank(slides[0]!)) return ''
  const at = slides.findIndex((slide) => !isComplete(slide))
  if (at < 0) return ''
  return `请完善轮播图${at + 1}${isBlank(slides[at]!) ? '' : '的图片和关联内容'}`
}

export const storedSlides = (slides: AdSlot[]): Slide[] =>
  slides.filter(isComplete).map((slide) => ({ img: slide.img, type: slide.type, value: linkOf(slide) }))
