import { expect, it } from 'vitest'
import './emptiedFields'

it('hints at the old value only until the field is left, however often it is entered', async () => {
  const field = document.createElement('input')
  field.placeholder = '请输入'
  field.addEventListener('focus', () => (field.value = ''))
  document.body.append(field)
  for (const old of ['3', '5']) {
    field.value = old
    field.focus()
    await new Promise((resolve) => setTimeout(resolve))
    expect(field.placeholder).toBe(old)
    field.blur()
    // The form may show another record next.
    expect(field.placeholder).toBe('请输入')
  }
})
