import { computed, nextTick, type Ref, ref } from 'vue'
import { plainNumber, typedAmount } from '@/utils/money'

type Value = string | number | null | undefined

export interface FreshProps {
  /** An amount takes digits and one point, with at most two decimals. */
  mode?: 'text' | 'numeric' | 'decimal' | 'amount' | 'signed'
  /** What an amount keeps of a typed text, where the page has a rule of its own. */
  clip?: (text: string) => string
  /** There must be a value: whoever deletes it has the old one back. */
  must?: boolean
  placeholder?: string
  type?: 'text' | 'password' | 'tel' | 'number'
}

/**
 * A field that empties itself when it is entered, so that a new value is typed and not added to the old one. A mere tap into
 * it changes nothing; whoever deletes what they have typed wants none.
 */
export function useFresh(value: Ref<Value>, props: FreshProps) {
  let old: Value
  /** Nothing is typed yet: the value stays behind the empty field, where a colleague may still change it. */
  const waits = ref(false)
  /** The app went to the background from within the field. What was being typed there goes on when it comes back. */
  let isAway = false
  /** A key is down here, and nothing has been written by it. */
  let isSilent = false
  /** The old value stands here, marked: a dialog has opened at it. */
  let isMarked = false
  /** What has been typed so far, as it stands in the field. */
  let begun: Value = ''

  const clip = (text: string) => (props.clip ?? typedAmount)(text)
  const shown = () => (waits.value ? '' : (value.value ?? ''))

  function take(typed: Value) {
    if (waits.value) old = value.value
    waits.value = false
    value.value = typed
    void nextTick(() => (begun = shown()))
  }

  const text = computed({
    get: shown,
    set(typed) {
      const next = props.mode === 'amount' ? clip(String(typed)) : typed
      // Some controls repeat what they are given, a number as a text.
      if (![typed, next].map(String).includes(String(shown()))) take(next)
    },
  })

  /** Nothing stands in the field that could be deleted, so no input tells of it. Android's keyboards don't name their keys. */
  function erase({ type, key }: KeyboardEvent) {
    const isNameless = type === 'keyup' && key === 'Unidentified' && isSilent
    isSilent = type === 'keydown'
    if (waits.value && (isNameless || ['Backspace', 'Delete'].includes(key))) take('')
  }

  /** What the field doesn't take deletes nothing. */
  const press = ({ data }: InputEvent) => (isSilent &&= !data)

  /**
   * What an amount doesn't take goes at once, but for what a keyboard is still composing. The cursor stays where it was
   * among the digits; left to the control, it would stand before the point of ".5".
   */
  function tidy({ target, data, isComposing }: Partial<InputEvent>) {
    isSilent = isMarked = false
    if (isComposing) return
    const box = target as HTMLInputElement
    // A value that has come between two digits doesn't mix with them. Whoever corrects it has seen it.
    if (data && box.value === `${shown()}${data}`) box.value = `${begun}${data}`
    const amount = clip(box.value)
    if (props.mode !== 'amount' || box.value === amount) return
    const before = clip(box.value.slice(0, box.selectionStart!))
    const after = box.value.length - box.selectionStart!
    const cursor = before.includes('.') ? before.length : Math.max(0, amount.length - after)
    box.value = amount
    box.setSelectionRange(cursor, cursor)
  }

  function enter({ target }: FocusEvent) {
    const box = target as HTMLInputElement
    if (isAway) return void (isAway = false)
    // A dialog opens at it, and what stands there is to be read first.
    if ((isMarked = box.autofocus)) box.select()
    else waits.value = true
    begun = shown()
  }

  /** A tap takes the mark away, on iPhones even the one that has entered the field. */
  function tap() {
    if (isMarked) waits.value = true
    isMarked = false
    // Whoever taps into a value goes on with what they see.
    begun = shown()
  }

  function leave({ target }: FocusEvent) {
    isAway = document.activeElement === target
    if (isAway) return
    if (waits.value) waits.value = false
    else if (props.must && value.value === '') value.value = old
    else if (props.mode !== 'text' && typeof value.value === 'string') value.value = plainNumber(value.value)
  }

  /** What the field itself is given beside `text`. */
  const field = computed(() => ({
    // The decimal keypad of some phones has no minus; that of a number field has.
    type: props.mode === 'signed' ? ('number' as const) : props.type,
    inputmode: props.mode === 'amount' ? 'decimal' : props.mode === 'signed' ? undefined : props.mode,
    placeholder: (waits.value && props.type !== 'password' && String(value.value ?? '')) || props.placeholder,
    onFocus: enter,
    onClick: tap,
    onBlur: leave,
    onKeydown: erase,
    onKeyup: erase,
    onBeforeinput: press,
    onInputCapture: tidy,
    onCompositionend: tidy,
  }))

  return { text, field }
}
