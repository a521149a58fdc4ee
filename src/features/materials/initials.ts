import { productApi } from '@/api/product'
import type { Form } from './materialForm'

const underWay = new WeakMap<Form, Promise<void>>()

/** The initials follow the name, until somebody types them. Those of the last name are none of the new one. */
export function followName(form: Form) {
  form.py = ''
  underWay.set(form, ask(form))
}

async function ask(form: Form) {
  const { name } = form
  if (!name.trim()) return
  const reply = await productApi.py({ name }, { hideError: true })
  if (form.name === name && !form.py) form.py = reply?.data?.py ?? ''
}

/** Whoever saves the form right after its name waits for them. */
export const initials = (form: Form) => (form.py ? undefined : underWay.get(form))
