import { computed, type Ref, ref, useAttrs } from 'vue'
import { plainNumber, typedAmount } from '@/utils/money'

type Value = string | number | null | undefined

export interface FreshProps {
  /** An amount takes digits and one point, with at most two decimals. */
  mode?: 'text' | 'numeric' | 'decimal' | 'amount' | 'signed'
  /** There must be a value: whoever deletes it has the old one back. */
  must?: boolean
  placeholder?: string
}

/**
 * A field that empties itself when it is entered, so that a new value is typed and not added to the old one. A mere tap into
 * it changes nothing; whoever deletes what they have typed wants none.
 */
export function useFresh(value: Ref<Value>, props: FreshProps) {
  const attrs = useAttrs()
  let old: Value
  /** Nothing is typed yet: the value stays behind the empty field, where a colleague may still change it. */
  const waits = ref(false)

  function take(typed: Value) {
    if (waits.value) old = value.value
    waits.value = false
    value.value = typed
  }

  const text = computed({
    get: () => (waits.value ? '' : (value.value ?? '')),
    set(typed) {
      const next = props.mode === 'amount' ? typedAmount(String(typed)) : typed
      // Some controls repeat what they are given, here that they are empty.
      if (!waits.value || next !== '') take(next)
    },
  })

  /** Nothing stands in the field that could be deleted, so no input tells of it. Android's keyboards don't name their keys. */
  function erase({ type, key, target }: KeyboardEvent) {
    const isNameless = type === 'keyup' && key === 'Unidentified' && !(target as HTMLInputElement).value
    if (waits.value && (isNameless || ['Backspace', 'Delete'].includes(key))) take('')
  }

  /** What the field itself is given beside `text`. */
  const field = computed(() => ({
    inputmode: props.mode === 'amount' ? 'decimal' : props.mode === 'signed' ? undefined : props.mode,
    placeholder: (waits.value && attrs.type !== 'password' && String(value.value ?? '')) || props.placeholder,
    onFocus({ target }: FocusEvent) {
      const box = target as HTMLInputElement
      // A dialog opens at it, and what stands there is to be read first.
      if (box.autofocus) box.select()
      else waits.value = true
    },
    onKeydown: erase,
    onKeyup: erase,
    onInput({ target, isComposing }: InputEvent) {
      const box = target as HTMLInputElement
      if (props.mode === 'amount' && !isComposing && box.value !== text.value) box.value = text.value as string
    },
    onBlur() {
      if (waits.value) waits.value = false
      else if (props.must && value.value === '') value.value = old
      else if (props.mode !== 'text' && typeof value.value === 'string') value.value = plainNumber(value.value)
    },
  }))

  return { text, field }
}
