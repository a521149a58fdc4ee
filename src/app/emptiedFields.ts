/** The fields that show their old value, with their own hints. */
const emptied = new WeakMap<EventTarget, string>()

/**
 * Many fields empty themselves when they are entered, so that a new value is typed and not added to the old one. The old
 * value stays readable in the empty field as a hint, until something is typed. That of a password doesn't.
 */
function showOld({ target }: Event) {
  if (!(target instanceof HTMLInputElement) || target.type === 'password') return
  const { value } = target
  setTimeout(() => {
    if (!value || target.value || document.activeElement !== target) return
    if (!emptied.has(target)) emptied.set(target, target.placeholder)
    target.placeholder = value
  })
}

function end({ type, target }: Event) {
  const field = target as HTMLInputElement
  const hint = emptied.get(field)
  // A dialog that closes shows another record next; a page keeps its own.
  if (hint === undefined || (type === 'blur' && !field.closest('.van-popup'))) return
  field.placeholder = hint
  emptied.delete(field)
}

// Before the field itself hears of it.
addEventListener('focus', showOld, true)
addEventListener('input', end, true)
addEventListener('blur', end, true)
