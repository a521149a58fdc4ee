import { defineComponent, type PropType, type SlotsType } from 'vue'
import type { Item } from './types'
import type { Selection } from './useSelection'

/** Hands an item's card the item with what is chosen of it. A change repaints this card and no other. */
export default defineComponent({
  props: {
    selection: Object as PropType<Selection>,
    item: { type: Object as PropType<Item>, required: true },
  },
  slots: Object as SlotsType<{ default: { info: Item } }>,
  setup:
    (props, { slots }) =>
    () =>
      slots.default?.({ info: props.selection?.info(props.item) ?? props.item }),
})
