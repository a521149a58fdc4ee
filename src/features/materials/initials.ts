import { productApi } from '@/api/product'
import type { Form } from './materialForm'

/** Whether the initials of a form's last name have come. */
const known = new WeakMap<Form, Promise<boolean>>()

/** The initials follow the name, until somebody types them. Those of the last name are none of the new one. */
export function followName(form: Form) {
  form.py = ''
  known.set(form, ask(form))
}

async function ask(form: Form): Promise<boolean> {
  const { name } = form
  if (!name.trim()) return true
  const reply = await productApi.py({ name }, { hideError: true })
  if (form.name === name && !form.py) form.py = reply?.data?.py ?? ''
  return !!reply
}

/** Whoever saves the form right after its name waits for them. Were they lost, they are asked for once more. */
export async function initials(form: Form) {
  if (!form.py && (await known.get(form)) === false) await ask(form)
}
