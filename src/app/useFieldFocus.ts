import { type MaybeRefOrGetter, toValue } from 'vue'

type Form = Record<string, any>

/**
 * Empties a field that gets the focus, so that the user types a fresh value, and puts the old one back when the field
 * is left empty.
 */
export function useFieldFocus(form: MaybeRefOrGetter<Form>) {
  let tempInputValue: unknown = ''

  function onInputFocus(field: string, target: Form = toValue(form)) {
    tempInputValue = target[field]
    target[field] = ''
  }

  function onInputBlur(field: string, target: Form = toValue(form)) {
    if (target[field] === '') target[field] = tempInputValue
  }

  const createFocusHandler = (field: string, target?: Form) => () => onInputFocus(field, target)
  const createBlurHandler = (field: string, target?: Form) => () => onInputBlur(field, target)

  return { onInputFocus, onInputBlur, createFocusHandler, createBlurHandler }
}
