/*
 * Drives a real input through focus, blur and typing, with the timers running, and checks which
 * placeholder shows at each step.
 */
import { expect, it } from 'vitest'
import './emptiedFields'

it.each([
  ['a page keeps the hint until something is typed', ''],
  ['a dialog forgets it when it closes, for its next record is another one', 'van-popup'],
])('an emptied field hints at its old value: %s', async (_, place) => {
  const frame = document.createElement('div')
  frame.className = place
  const field = document.createElement('input')
  field.placeholder = '请输入'
  field.addEventListener('focus', () => (field.value = ''))
  frame.append(field)
  document.body.append(frame)

  // The second round shows that the own hint is kept: it isn't overwritten by "3".
  for (const old of ['3', '5']) {
    field.value = old
    field.focus()
    // The hint is set in a timer, after the field has emptied itself.
    await new Promise((resolve) => setTimeout(resolve))
    expect(field.placeholder).toBe(old)
    field.blur()
    expect(field.placeholder).toBe(place ? '请输入' : old)
  }
  field.value = '7'
  field.dispatchEvent(new Event('input', { bubbles: true }))
  expect(field.placeholder).toBe('请输入')
})
