/**
 * Many fields empty themselves when they are entered, so that a new value is typed and not added to the old one. The old
 * value stays readable in the empty field as a hint, until something is typed. That of a password doesn't.
 */
function showOld({ target }: Event) {
  if (!(target instanceof HTMLInputElement) || target.type === 'password') return
  const { value, placeholder } = target
  setTimeout(() => {
    if (!value || target.value) return
    target.placeholder = value
    target.addEventListener('input', () => (target.placeholder = placeholder), { once: true })
  })
}
// Before the field itself hears of it.
addEventListener('focus', showOld, true)
