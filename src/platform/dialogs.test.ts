/*
 * Opens sheets, questions, toasts, pop-ups and the loading mask, ends them by a click or from
 * code, and reads the answer or the elements left on the page. Drawing waits for Vue, so the tests
 * let a tick pass before they look. The box module keeps its queue and its open sheet between
 * tests, and the last click is kept as well.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { ImagePreview, Popup } from 'vant'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { chooseAction, closeDialogs, confirmed, toast } from './dialogBoxes'
import { showLoading } from './dialogs'

enableAutoUnmount(afterEach)
// The boxes teleport into this frame. Replacing the whole body also drops covers that an earlier
// test left there.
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

// The three ways meet in `closeActions`, which settles the first sheet with -1; a new sheet calls
// it before it opens.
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

it('asks one question after another, and none of a page that has closed', async () => {
  const text = () => document.querySelector('.van-dialog__message')!.textContent
  const tap = async (button: string) => {
    document.querySelector<HTMLElement>(`.van-dialog__${button}`)!.click()
    await new Promise((resolve) => setTimeout(resolve))
  }
  // Both leave the queue unanswered, so the next question is first in it and shows at once instead
  // of waiting behind them.
  void confirmed('离开的页面？')
  void confirmed('也是？')
  closeDialogs()

  const [first, second] = [confirmed('确认提交？'), confirmed('余额支付？')]
  await nextTick()
  expect(text()).toBe('确认提交？')
  await tap('confirm')
  expect(await first).toBe(true)
  expect(text()).toBe('余额支付？')
  await tap('cancel')
  expect(await second).toBe(false)
})

it.each([
  ['a question', 1, () => void confirmed('确认？')],
  ['a sheet', 1, () => void chooseAction(ways)],
  ['a large picture', 1, () => void mount(ImagePreview).setProps({ show: true })],
  ['a toast', 0, () => toast('库存不足')],
])('a tap that opens %s leaves %i covers at its spot', async (_name, covers, open) => {
  // `coverTap` counts a click as a tap only when its `detail` is not 0.
  document.body.dispatchEvent(new MouseEvent('click', { detail: 1 }))
  open()
  await nextTick()
  await nextTick()
  expect(document.querySelectorAll('body > i')).toHaveLength(covers)
  closeDialogs()
})

it.each([
  [300, 1],
  [500, 0],
])('a pop-up that closes %i ms after a tap leaves %i covers at its spot', async (wait, covers) => {
  vi.useFakeTimers()
  const popup = mount(Popup, { props: { show: true } })
  // Outlasts a cover from the opening, which stays 400 ms. A close 300 ms after the tap then gets
  // 400 - 300 = 100 ms of cover; at 500 ms nothing is left.
  vi.advanceTimersByTime(1000)
  document.body.dispatchEvent(new MouseEvent('click', { detail: 1 }))
  vi.advanceTimersByTime(wait)
  await popup.setProps({ show: false })
  expect(document.querySelectorAll('body > i')).toHaveLength(covers)
  vi.advanceTimersByTime(100)
  expect(document.querySelectorAll('body > i')).toHaveLength(0)
  vi.useRealTimers()
})

it('a call that ends late leaves the mask alone that the next page has shown since', async () => {
  const mask = () => document.querySelector<HTMLElement>('.van-toast--loading')
  const tick = () => new Promise((resolve) => setTimeout(resolve, 50))
  const first = showLoading()
  const second = showLoading()
  await tick()
  // This one holds number 1 while the counter stands at 2, so it hides nothing.
  first()
  await tick()
  expect(mask()?.style.display).not.toBe('none')
  second()
  await tick()
  expect(mask()?.style.display ?? 'none').toBe('none')
})
