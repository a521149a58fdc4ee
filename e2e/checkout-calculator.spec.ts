/*
 * Takes money with the calculator page: keys are tapped, a customer and a way of payment are
 * chosen, and the newest order in the backend shows what was booked. Other tests deal with timing,
 * such as a balance that arrives behind an open question, an answer that is lost, or a second tap
 * that lands on whatever has just appeared. Those that expect no booking compare the newest order
 * or the amount with what was there before.
 */
import type { Locator, Page } from '@playwright/test'
import { type Backend, cut, enterCode, expect, pause, signIn, test, top } from './fixtures'

/**
 * Takes the keys separated by spaces, so '1 0' is two taps. `exact` keeps a key from matching
 * another whose name merely contains it.
 */
async function press(page: Page, keys: string) {
  for (const name of keys.split(' ')) await top(page).locator('.pad').getByRole('button', { name, exact: true }).tap()
}
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })
const due = (page: Page) => top(page).locator('.total b')
const choose = (page: Page, name: string) => top(page).getByRole('radio', { name }).tap()

/**
 * The question is looked for in the whole page, as it needn't lie within the top page. Only this
 * first question is answered; a test handles what follows.
 */
async function submit(page: Page) {
  await button(page, '提交').tap()
  await page.getByRole('button', { name: '确认', exact: true }).tap()
}

/**
 * Two clicks at one point, `gap` milliseconds apart. The second one isn't bound to the element,
 * just as a finger isn't.
 */
async function tapTwice(what: Locator, gap: number) {
  // A trial waits until the element is visible, still and reachable, without tapping it. A box
  // measured during an animation would give the wrong point.
  await what.tap({ trial: true })
  const { x, y } = (await what.boundingBox())!
  // By the page's own clock: a busy machine would stretch the gap.
  await what.page().evaluate(
    ([clientX, clientY, gap]) => {
      // Looks up what lies at the point for each click, so the second can hit a dialog or a key
      // that has come up since the first.
      const tap = () =>
        document
          .elementFromPoint(clientX, clientY)!
          .dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX, clientY }))
      tap()
      // Nothing waits for this second click: `tapTwice` can return before it happens, so callers
      // check something that would show its effect.
      setTimeout(tap, gap)
    },
    [x + 20, y + 20, gap] as const,
  )
}

const newest = async (backend: Backend) => (await backend.shop('shops/0/orders')).at(-1)

test('a discounted amount is paid from the chosen customer’s balance', async ({ page, backend }) => {
  const customers = await backend.shop('shops/0/customers')
  const customer = customers.find(({ balance }: { balance: number }) => balance > 100)
  await signIn(page, '/admin/tools/calculator')
  await press(page, '1 2 . 5 × 4 + 1 0')
  // 12.5 × 4 + 10 = 60, so the multiplication must come before the addition.
  await expect(due(page)).toHaveText('60')
  await button(page, '折').tap()
  await top(page).getByPlaceholder('如 8.8 折').fill('8.8')
  await button(page, '添加').tap()
  // Adding 8.8 makes a button for that discount. It takes effect when tapped: 60 × 0.88 = 52.8.
  await button(page, '8.8折').tap()
  await expect(due(page)).toHaveText('52.8')

  await top(page).locator('.customer').tap()
  await top(page).getByPlaceholder('输入拼音首字母搜索').fill(customer.py.toLowerCase())
  await pause(page)
  await top(page).getByRole('button', { name: customer.name }).tap()
  await expect(top(page).locator('.customer')).toContainText(customer.name)
  // The balance is chosen by itself for a customer whose balance covers the amount. More than 100
  // was asked for above, and 52.8 is due.
  await expect(top(page).getByRole('radio', { name: '余额' })).toBeChecked()
  await submit(page)
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(due(page)).toHaveText('0')

  expect(await newest(backend)).toMatchObject({ customId: customer.id, orderPrice: 52.8, payWay: 2, payStatus: 1 })
  const after = (await backend.shop('shops/0/customers')).find(({ id }: { id: number }) => id === customer.id)
  // Compared within a small tolerance, because subtracting decimals can leave a tiny remainder.
  expect(after.balance).toBeCloseTo(customer.balance - 52.8, 5)
})

test('what the cash does not cover is collected by pay code', async ({ page, backend }) => {
  await signIn(page, '/admin/tools/calculator')
  await press(page, '8 8')
  await choose(page, '线下')
  await choose(page, '现金')
  await press(page, '1 0 0')
  await expect(top(page).getByText('找零')).toContainText('12')
  // Returns to the cash amount. The 50 then takes the place of the 100, and 88 − 50 = 38 is
  // missing.
  await top(page).getByRole('button', { name: '收到现金' }).tap()
  await press(page, '5 0')
  await expect(top(page).getByText('还差')).toContainText('38')
  await submit(page)

  await expect(page).toHaveURL(/billing\/toPay/)
  await expect(top(page)).toContainText('¥38')
  await top(page).getByRole('button', { name: '扫码收款' }).tap()
  await enterCode(page, '1001')
  await expect(page).toHaveURL(/billing\/result/)
  // The order keeps the whole 88 and splits it into 50 in cash and 38 by pay code.
  expect(await newest(backend)).toMatchObject({ orderPrice: 88, cash: 50, mainPay: 38, payStatus: 1 })
})

test('the next customer pays the same, while the amount whose answer got lost is put aside', async ({
  page,
  backend,
}) => {
  const before = (await backend.shop('shops/0/orders')).length
  await signIn(page, '/admin/tools/calculator')
  await press(page, '2 0')
  await choose(page, '线下')
  await cut(page, 'order/create-order', () => submit(page))
  await button(page, '暂存').tap()
  // The first ¥20 was booked although its answer didn't arrive. The florist learns this before the
  // amount is entered again.
  const told = page.getByRole('dialog').filter({ hasText: '已经成功：散客 ¥20' })
  await told.getByRole('button', { name: '确认' }).tap()
  await press(page, '2 0')
  await submit(page)
  await expect(page.getByText('操作成功')).toBeVisible()
  // Both sales of ¥20 count. The second must not be taken for a repetition of the first merely
  // because it is equal.
  expect(await backend.shop('shops/0/orders')).toHaveLength(before + 2)
})

test('a way of payment that was tapped stays, though the balance comes behind the question', async ({
  page,
  backend,
}) => {
  const customers = await backend.shop('shops/0/customers')
  const customer = customers.find(({ balance }: { balance: number }) => balance > 100)
  // Holds back the customer's data until the question is open, so that the balance is sure to
  // arrive after the way of payment was tapped.
  await page.route('**/custom/info*', async (route) => {
    await expect(page.getByText('确认提交？')).toBeVisible()
    await route.continue()
  })
  await signIn(page, `/admin/tools/calculator?customId=${customer.id}`)
  await press(page, '2 0')
  await choose(page, '扫码')
  await button(page, '提交').tap()
  await expect(top(page).locator('.customer')).toContainText('余额')
  await expect(top(page).getByRole('radio', { name: '扫码' })).toBeChecked()
})

test('a double tap on one question doesn’t answer the next one unread', async ({ page, backend }) => {
  const customers = await backend.shop('shops/0/customers')
  const customer = customers.find(({ balance }: { balance: number }) => balance > 100)
  const before = await newest(backend)
  await signIn(page, `/admin/tools/calculator?customId=${customer.id}`)
  // Waits for the balance, because without it the question about paying from it wouldn't come up.
  await expect(top(page).locator('.customer')).toContainText('余额')
  await press(page, '2 0')
  await choose(page, '线下')
  // From a bounce of the finger to a slow double tap: the next dialog may or may not be there yet
  // when the second click falls.
  for (const gap of [60, 200, 350]) {
    await button(page, '提交').tap()
    await tapTwice(page.getByRole('button', { name: '确认', exact: true }), gap)
    const next = page.getByRole('dialog').filter({ hasText: '余额充足，可以使用余额支付' })
    // Works only if the second question is still open, so this tap itself shows that the double
    // tap didn't answer it.
    await next.getByRole('button', { name: '取消' }).tap()
    await expect(next).toBeHidden()
  }
  expect((await newest(backend)).id).toBe(before.id)
})

test('a customer who is chosen with a double tap adds nothing to the amount', async ({ page }) => {
  await signIn(page, '/admin/tools/calculator')
  await press(page, '2 0')
  for (const gap of [150, 350]) {
    await pause(page)
    await top(page).locator('.customer').tap()
    // It lies where the keys are.
    await tapTwice(top(page).locator('.list-row').nth(5), gap)
    await expect(top(page).locator('.pad')).toBeVisible()
    await pause(page)
    // A click that went through to a key would have changed the 20, for instance to 205.
    await expect(due(page)).toHaveText('20')
  }
})
