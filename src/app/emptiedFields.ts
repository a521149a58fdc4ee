/**
 * Many fields empty themselves when they are entered, so that a new value is typed and not added to the old one. The old
 * value stays readable in the empty field as a hint, until something is typed. That of a password doesn't, nor that of a
 * dialog that closes: its next record is another one.
 */
function showOld({ target }: Event) {
  if (!(target instanceof HTMLInputElement) || target.type === 'password') return
  const { value, placeholder } = target
  setTimeout(() => {
    if (!value || target.value || document.activeElement !== target) return
    target.placeholder = value
    const ended = new AbortController()
    const end = () => {
      target.placeholder = placeholder
      ended.abort()
    }
    const ending = target.closest('.van-popup') ? ['input', 'blur'] : ['input']
    for (const event of ending) target.addEventListener(event, end, { signal: ended.signal })
  })
}
// Before the field itself hears of it.
addEventListener('focus', showOld, true)
