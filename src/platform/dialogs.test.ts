import { beforeEach, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { chooseAction, closeDialogs } from './dialogBoxes'

beforeEach(() => document.body.replaceChildren(Object.assign(document.createElement('div'), { id: 'frame' })))

const ways = ['微信', '支付宝', '现金']
const buttons = () => [...document.querySelectorAll<HTMLElement>('#frame button')]

it('answers with the position of the chosen name, and with -1 for none', async () => {
  const chosen = chooseAction(ways)
  await nextTick()
  expect(buttons().map((button) => button.innerText.trim())).toEqual([...ways, '取消'])
  buttons()[1]!.click()
  expect(await chosen).toBe(1)
})

it.each([
  ['the cancel button', () => buttons().at(-1)!.click()],
  ['another page', closeDialogs],
  ['another sheet', () => void chooseAction(ways)],
])('is closed by %s', async (_name, close) => {
  const chosen = chooseAction(ways)
  await nextTick()
  close()
  expect(await chosen).toBe(-1)
})
