import { toast } from './dialogs'

/** Browsers keep their clipboard from pages that came over plain http, as in a shop's own network. */
function copyBySelection(text: string) {
  const field = document.createElement('textarea')
  field.value = text
  field.style.position = 'fixed'
  field.style.opacity = '0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

/** Puts a text on the clipboard and says so; false when the phone refused it. */
export async function copyText(text: string | number, said = '复制成功'): Promise<boolean> {
  const copied = await (navigator.clipboard?.writeText(String(text)) ?? Promise.reject()).then(
    () => true,
    () => copyBySelection(String(text)),
  )
  if (copied) toast(said)
  return copied
}
