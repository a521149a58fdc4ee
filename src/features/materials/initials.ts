import { productApi } from '@/api/product'
import type { Form } from './materialForm'

/**
 * The initials follow the name, until somebody types them; there are none while they are on their way. The form may have
 * been loaded again by the time they come.
 */
export async function followName(form: () => Form) {
  const { name } = form()
  form().py = undefined
  const reply = name.trim() ? await productApi.py({ name }, { hideError: true }) : undefined
  if (form().name === name) form().py ||= reply?.data?.py
}

/** The form with its initials: whoever saves it right after its name waits for them. */
export async function withInitials(form: () => Form): Promise<Form> {
  if (form().py === undefined) await followName(form)
  return form()
}
