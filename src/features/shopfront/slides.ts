import type { Slide } from '@/records/shopfront'
import { named, naming } from '@/utils/changedFields'

/** A slide with a name, by which it is found again. */
export type NamedSlide = Slide & { key: string }

export const mostSlides = 10

/** Reads the stored slides again and again. One keeps its name when it gets another picture, or another link. */
export function slideReader() {
  const name = naming<Slide>([['type', 'value']])
  return (stored: Partial<Slide>[] = []): NamedSlide[] =>
    name(
      stored.map(({ img, type, value }) => ({
        img: img ?? '',
        type: Number.parseInt(String(type)) || 1,
        value: String(value ?? ''),
      })),
    )
}

export const withEmptySlide = (slides: NamedSlide[]) => named<Slide>([...slides, { img: '', type: 1, value: '' }])

export const isComplete = ({ img, value }: Slide) => !!img && !!value
const isBlank = ({ img, value }: Slide) => !img && !value

/** What the first incomplete slide lacks. A single blank one stands for none. */
export function bannerFault(slides: Slide[]): string {
  if (slides.length === 1 && isBlank(slides[0]!)) return ''
  const at = slides.findIndex((slide) => !isComplete(slide))
  if (at < 0) return ''
  return `请完善轮播图${at + 1}${isBlank(slides[at]!) ? '' : '的图片和关联内容'}`
}

export const storedSlides = (slides: Slide[]): Slide[] =>
  slides.filter(isComplete).map(({ img, type, value }) => ({ img, type, value }))
