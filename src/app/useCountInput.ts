/*
 * Builds two independent sets of flags and handlers from one inner factory and returns them under
 * flat names, the second set ending in `One`. Both write into the same counts.
 */
import { type MaybeRefOrGetter, ref, toValue } from 'vue'

interface Counts {
  bigCount?: number | string
  smallCount?: number | string
}

/** The two count fields of an add dialog: which one is being edited, and what it leaves in the dialog's counts. */
export function useCountInput(customData: MaybeRefOrGetter<Counts>) {
  function field(count: keyof Counts) {
    const isActive = ref(false)
    const isFocus = ref(false)
    const edit = (focused: boolean) => (isActive.value = isFocus.value = focused)
    return {
      isActive,
      isFocus,
      start: () => void edit(true),
      leave(value: number | string) {
        edit(false)
        // Resolved at the write, so a ref that holds another record by then is followed. A 0 is
        // written; only an empty text is skipped.
        if (value !== '') toValue(customData)[count] = value
      },
      empty() {
        // `isFocus` stays as it was, until the field is left.
        isActive.value = false
        toValue(customData)[count] = ''
      },
    }
  }

  const big = field('bigCount')
  const small = field('smallCount')
  return {
    isActive: big.isActive,
    isFocus: big.isFocus,
    initAllInput: big.start,
    moveAllInput: big.leave,
    deleteInputVal: big.empty,
    isActiveOne: small.isActive,
    isFocusOne: small.isFocus,
    initAllInputOne: small.start,
    moveAllInputOne: small.leave,
    deleteInputValOne: small.empty,
  }
}
