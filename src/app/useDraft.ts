import { onScopeDispose, reactive, watch } from 'vue'
import { storage } from '@/platform/storage'
import { usePage } from './usePage'

/** The keys of drafts that open pages hold. */
export const openDrafts = new Set<string>()

/**
 * What is typed beside a cart is kept as long as the cart: over a call, a restart, another look at the shelf. The cart
 * gives the key (`formKey`); without one it lives as long as its page.
 */
export function useDraft<Form extends object>(key: string, blank: Form) {
  const { isOnTop } = usePage()
  const form = reactive({ ...structuredClone(blank), ...(key && storage.getJson<Form>(key)) }) as Form
  openDrafts.add(key)
  onScopeDispose(() => openDrafts.delete(key))
  // A page that lies under others may follow the same cart, filled for the next customer meanwhile.
  if (key) watch(form, () => isOnTop() && storage.setJson(key, form))

  return {
    form,
    clear() {
      Object.assign(form, structuredClone(blank))
      storage.remove(key)
    },
  }
}
