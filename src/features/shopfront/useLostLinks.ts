import { shallowRef } from 'vue'
import type { Link } from '@/records/shopfront'

const nameOf = ({ type, value }: Link) => `${type} ${value}`

/** Links whose goal was deleted or hidden: customers don't see the slide or icon that leads there. */
export function useLostLinks() {
  const lost = shallowRef(new Set<string>())
  return {
    /** Takes them from the slides or icons as they were loaded. */
    readLost(stored?: (Link & { isLost: boolean })[]) {
      lost.value = new Set((stored ?? []).filter(({ isLost }) => isLost).map(nameOf))
    },
    isLost: (link: Link) => lost.value.has(nameOf(link)),
  }
}
