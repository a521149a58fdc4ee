/*
 * Checks that initials arriving late don't replace typed ones.
 */
import { expect, it, vi } from 'vitest'
import { productApi } from '@/api/product'
import { followName } from './initials'
import { newForm } from './materialForm'

it.each([
  ['typed and deleted', '', 'BMG'],
  ['typed', 'AB', 'AB'],
])('initials that were %s while those of the name were on their way', async (_, typed, py) => {
  vi.spyOn(productApi, 'py').mockResolvedValue({ code: 1, msg: '', data: { py: 'BMG' } })
  const form = { ...newForm(), name: '白玫瑰' }
  // Runs up to the pending request before it returns, so the next line types in between. An empty
  // text is falsy and gets filled; "AB" stays.
  const asked = followName(() => form)
  form.py = typed
  await asked
  expect(form.py).toBe(py)
})
