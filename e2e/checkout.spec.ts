/*
 * Takes bills from the counter to the confirmation and submits them, then compares the shop's
 * books before and after. Most of the tests disturb that path: requests are aborted, delayed or
 * answered by hand, and colleagues change prices, levels or balances meanwhile. Two rules run
 * through them: a sale is booked once whatever the line does, and an amount is booked only after
 * the florist or customer could see it. `bill` ends on the confirmation page, and `submit` answers
 * just the first question there.
 */
import type { Page, Route } from '@playwright/test'
import { type Backend, expect, logIn, pause, signIn, test, top } from './fixtures'

/**
 * A picture of the shop at this moment. To compare, a test has to read it once before and once
 * after the step in question.
 */
const books = (backend: Backend) => backend.shop('shops/0')
const customerNamed = async (backend: Backend, name: string) =>
  (await books(backend)).customers.find((row: any) => row.name === name)

const choose = (page: Page, name: string) => top(page).getByRole('radio', { name, exact: true }).click()
/**
 * Searches the whole page, so it reaches dialogs as well. `exact` is essential: '提交' and '确认' are
 * both parts of '确认提交'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const total = (page: Page) => top(page).locator('footer b').last()

/** Bundles of the first flower for a customer, chosen at the counter and brought to the bill's confirmation. */
async function bill(page: Page, backend: Backend, name: string, bundles = 1) {
  const { id } = await customerNamed(backend, name)
  await signIn(page, `/admin/billing/index2?customId=${id}&customName=${name}`)
  for (let count = 0; count < bundles; count++) await top(page).getByRole('button', { name: '增加' }).first().click()
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  // The customer's name shows that the confirmation page is up. Prices and balance may still be on
  // their way.
  await expect(top(page).locator('.customer')).toHaveText(name)
}

/** The same, on a phone that hears of what colleagues do. */
async function followedBill(page: Page, backend: Backend, name: string) {
  // The wait is set up before the page opens and finished after it, so news sent from then on
  // isn't missed.
  const listens = page.waitForResponse('**/ws/bind*')
  await bill(page, backend, name)
  await listens
  return customerNamed(backend, name)
}

/**
 * A further question, such as the one about a price of the florist's own, is left open for the
 * test to answer.
 */
async function submit(page: Page) {
  await press(page, '提交')
  await press(page, '确认')
}

test('a cash bill is booked to the cent, at the price that was agreed on', async ({ page, backend }) => {
  const name = '楼外楼饭店'
  await bill(page, backend, name, 2)
  await top(page).getByRole('button', { name: '改数量' }).click()
  await page.getByPlaceholder('单价').fill('33.35')
  await page.getByPlaceholder('数量').fill('3')
  await press(page, '确定')
  // 3 × 33.35 = 100.05, and the total must show no stray decimals from the multiplication.
  await expect(total(page)).toHaveText('¥100.05')

  await choose(page, '线下')
  await choose(page, '现金')
  // A tap into the amount is no new one.
  await top(page).getByLabel('实际金额').click()
  await expect(total(page)).toHaveText('¥100.05')
  await submit(page)
  // A price that was set by hand brings a second question, so `submit` alone doesn't book this
  // bill.
  await expect(page.getByText('您开价 ¥33.35')).toBeVisible()
  // Read while the last question is open, which makes the next tap the only step between the two
  // pictures.
  const before = await books(backend)
  await press(page, '确认提交')
  await expect(top(page).getByText('开单成功')).toBeVisible()

  const { orders, materials } = await books(backend)
  expect(orders).toHaveLength(before.orders.length + 1)
  expect(orders.at(-1)).toMatchObject({ customName: name, orderPrice: 100.05, payWay: 4, cash: 100.05, status: 4 })
  const { itemId } = orders.at(-1).itemInfoList[0]
  const stems = (list: any[]) => list.find(({ id }) => id === itemId).stems
  // Stock is counted in stems and sold in bundles: 60 stems for 3 bundles, so 20 for each.
  expect(stems(materials)).toBe(stems(before.materials) - 60)
  // The bundles that were sold must not turn up as chosen when the same customer is opened again.
  await page.goto(`/#/admin/billing/index2?customId=${orders.at(-1).customId}`)
  await expect(top(page).locator('footer')).not.toContainText('已选')
})

test('no bill is lost when it is refused, and none made twice when the line breaks', async ({ page, backend }) => {
  const name = '阿里云创新中心前台'
  await bill(page, backend, name)
  await choose(page, '余额')
  await submit(page)
  await expect(page.getByText('客户余额不足')).toBeVisible()
  await page.reload()
  const due = await total(page).innerText()
  // After the refusal and the reload the bill must still have its flowers. An empty one would show
  // ¥0.
  expect(due).not.toBe('¥0')

  // The order arrives, its reply doesn't.
  await page.route('**/order/create-order', async (route) => {
    // `fetch` lets the backend book the order, and `abort` then makes the page believe that the
    // line failed.
    await route.fetch()
    await route.abort()
  })
  await choose(page, '线下')
  const { orders } = await books(backend)
  await submit(page)
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  // Takes the route away, so that the second attempt gets a real answer.
  await page.unrouteAll()
  await page.reload()
  await choose(page, '线下')
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  const after = (await books(backend)).orders
  // Submitted twice, booked once: the second attempt has to be recognised as the same bill, even
  // after a reload.
  expect(after).toHaveLength(orders.length + 1)
  expect(`¥${after.at(-1).orderPrice}`).toBe(due)
})

test('a bill that was changed after a lost reply is not taken for the one that was booked', async ({
  page,
  backend,
}) => {
  const name = '阿里云创新中心前台'
  await bill(page, backend, name, 2)
  await choose(page, '线下')
  const { orders } = await books(backend)
  await page.route('**/order/create-order', (route) => route.fetch().then(() => route.abort()))
  const first = await total(page).innerText()
  await submit(page)
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await page.unrouteAll()

  // A third bundle makes it a different bill, so the answer to the first one may not stand for it.
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await expect(total(page)).not.toHaveText(first)
  const second = await total(page).innerText()
  await submit(page)
  // The florist is told what was booked, with customer, amount and way of payment, before deciding
  // about the changed bill.
  await expect(page.getByText(`已经成功：${name} ${first}，微信支付`)).toBeVisible()
  // Closing the sheet decides nothing. The changed bill stays as it is and can be submitted again.
  await page.locator('.van-action-sheet__cancel').click()
  await expect(total(page)).toHaveText(second)
  await submit(page)
  await press(page, '另外提交这次')
  await expect(top(page).getByText('开单成功')).toBeVisible()
  const booked = (await books(backend)).orders.slice(orders.length)
  // Both bills are wanted here, in the order in which they were submitted and each at the total
  // that was shown.
  expect(booked.map(({ orderPrice }: any) => `¥${orderPrice}`)).toEqual([first, second])
})

test('a new bill that is put on account at once is not said to wait for its payment', async ({ page, backend }) => {
  await bill(page, backend, '楼外楼饭店')
  await choose(page, '扫码')
  await submit(page)
  await expect(top(page)).toContainText('请扫描顾客的付款码')
  await press(page, '挂账')
  await press(page, '确认')
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // The short limit matters: with the usual one, a notice that appears and fades by itself would
  // pass as hidden.
  await expect(page.getByText('已开单，等待付款')).toBeHidden({ timeout: 500 })
})

test('a bill that was refused shows what the customer has now', async ({ page, backend }) => {
  const name = '江南婚庆策划'
  await bill(page, backend, name)
  await expect(page.getByText('余额充足，已用余额支付')).toBeVisible()
  const place = (await books(backend)).customers.findIndex((row: any) => row.name === name)
  // Lowers the balance behind the page's back, so the page still offers to pay from it until the
  // backend refuses.
  await backend.put(`shops/0/customers/${place}/balance`, 1)
  await submit(page)
  await expect(page.getByText('客户余额不足')).toBeVisible()
  // The note about a sufficient balance rests on the old figure and has to go once the refusal has
  // brought the new one.
  await expect(page.getByText('余额充足，已用余额支付')).toBeHidden()
})

test('a flower that a colleague has deleted leaves the bill, with its price', async ({ page, backend }) => {
  const { id } = await customerNamed(backend, '楼外楼饭店')
  await signIn(page, `/admin/billing/index2?customId=${id}`)
  // Two different flowers, one bundle each, so that one row is left when the other is removed.
  for (const at of [0, 1]) await top(page).getByRole('button', { name: '增加' }).nth(at).click()
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await choose(page, '线下')
  const both = await total(page).innerText()
  // Marks the first flower as deleted while the bill is open. The page learns of it when it
  // submits.
  await backend.put('shops/0/materials/0/delStatus', 1)
  await submit(page)
  await expect(page.getByText('已删除，已从清单中移除')).toBeVisible()
  await expect(total(page)).not.toHaveText(both)
  await expect(top(page).getByRole('button', { name: '改数量' })).toHaveCount(1)
})

/** Where the line breaks: on the way there, on the way back, or there and the phone is started anew. */
type Cut = '' | 'there' | 'back' | 'restart'

/**
 * Sells from the counter to the end, with one break at most. However the line behaves, the caller
 * may count on exactly one order when it returns.
 */
async function sell(page: Page, customId: number, { bundles, cut }: { bundles: number; cut: Cut }) {
  await page.goto(`/#/admin/billing/index2?customId=${customId}`)
  for (let count = 0; count < bundles; count++) await top(page).getByRole('button', { name: '增加' }).first().click()
  await pause(page)
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await choose(page, '线下')
  if (cut) {
    await page.route('**/order/create-order', async (route) => {
      // With 'there' the backend doesn't see the order, so the repetition must book it. With
      // 'back' and 'restart' it has been booked already, and the repetition must not book it
      // again.
      if (cut !== 'there') await route.fetch()
      await route.abort()
    })
    await submit(page)
    await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
    await page.unrouteAll()
    if (cut === 'restart') {
      // A reload drops what the page holds in memory. The repeated order has to be recognised from
      // what was kept on the phone.
      await page.reload()
      await choose(page, '线下')
    }
  }
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
}

test('two phones sell to the same customer at once, and each sale is booked once', async ({
  page,
  browser,
  backend,
}) => {
  // Triples the time limit, as eight sales with their breaks take longer than a usual test.
  test.slow()
  const { id } = await customerNamed(backend, '散客')
  const colleague = await (await browser.newContext()).newPage()
  await signIn(page)
  await signIn(colleague, undefined, '13800000002')
  const before = (await books(backend)).orders.length
  // Both phones make these four sales. Equal sales are intended: they must be told apart from
  // repetitions.
  const sales = [
    { bundles: 1, cut: 'back' },
    { bundles: 1, cut: '' },
    { bundles: 2, cut: 'there' },
    { bundles: 1, cut: 'restart' },
  ] as const
  await Promise.all(
    [page, colleague].map(async (phone, index) => {
      // One phone goes through the list backwards, so different kinds of break coincide on the two
      // phones.
      for (const sale of index ? sales : sales.toReversed()) await sell(phone, id, sale)
    }),
  )
  const { orders, materials } = await books(backend)
  // Dividing by the price of one bundle gives the number of bundles, for example twice the price
  // gives 2.
  const sold = orders
    .slice(before)
    .map(({ customId, orderPrice }: any) => [customId, orderPrice / materials[0].skPrice])
  // Four sales on each phone, with 1, 1, 2 and 1 bundles, make six ones and two twos. They are
  // sorted because the phones may overtake one another.
  expect(sold.toSorted()).toEqual([1, 1, 1, 1, 1, 1, 2, 2].map((bundles) => [id, bundles]))
  await colleague.context().close()
})

test('a member pays the member’s price, however slow the line', async ({ page, backend }) => {
  const { id, discount } = await customerNamed(backend, '欧阳娜娜')
  const [rose] = (await books(backend)).materials
  // Without the customer's data the page can't know the discount, so it shows the full price for
  // now.
  await page.route('**/custom/info*', (route) => route.abort())
  await signIn(page, `/admin/billing/index2?customId=${id}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await choose(page, '线下')
  await expect(total(page)).toHaveText(`¥${rose.skPrice}`)
  await press(page, '提交')
  // Submitting must not book the full price while the discount is unknown.
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await page.unrouteAll()
  await press(page, '提交')
  // The same tap now brings the data and changes the total, so the page asks to check it instead
  // of booking.
  await expect(page.getByText('请核对')).toBeVisible()
  const due = Number((await total(page).innerText()).slice(1))
  // Rounded to cents, so the difference may be up to half a cent.
  expect(due).toBeCloseTo(rose.skPrice * discount, 2)
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  expect((await books(backend)).orders.at(-1).orderPrice).toBe(due)
})

test('what is put on account or paid from the balance changes the customer’s account by the total shown', async ({
  page,
  backend,
}) => {
  const name = '江南婚庆策划'
  const before = await customerNamed(backend, name)
  await bill(page, backend, name)
  await expect(page.getByText('余额充足，已用余额支付')).toBeVisible()
  // `slice(1)` cuts off the ¥ sign so that the total can be used as a number.
  const due = Number((await total(page).innerText()).slice(1))
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // The balance falls by what the page showed, and in the second half the debt grows by it. Both
  // hold within a tiny tolerance for decimals.
  expect((await customerNamed(backend, name)).balance).toBeCloseTo(before.balance - due, 5)

  const debtor = '老张花店'
  const owed = (await customerNamed(backend, debtor)).debtAmount
  await pause(page)
  await bill(page, backend, debtor)
  await choose(page, '挂账')
  const debt = Number((await total(page).innerText()).slice(1))
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  expect((await customerNamed(backend, debtor)).debtAmount).toBeCloseTo(owed + debt, 5)
})

test('a bill that the browser throws away comes back as it was agreed, until it is booked', async ({
  page,
  backend,
}) => {
  const name = '楼外楼饭店'
  await bill(page, backend, name)
  const { id } = await customerNamed(backend, name)
  const way = (name: string) => top(page).getByRole('radio', { name, exact: true })
  // The label depends on the way of payment, '应收金额' when it goes on account, so the pattern
  // accepts either.
  const amount = top(page).getByLabel(/^(实际|应收)金额$/)
  const remark = top(page).getByLabel('备注', { exact: true })
  // Waits for the computed amount. If 30 were typed earlier, the price could arrive later and get
  // mixed up with it.
  await expect(amount).not.toHaveValue('0')
  await choose(page, '挂账')
  await choose(page, '自配送')
  await amount.fill('30')
  await remark.fill('送到后门')

  // The four things that were agreed on, none of them the default. It is called after each way of
  // leaving and coming back.
  async function stands() {
    await expect(way('挂账')).toBeChecked()
    await expect(way('自配送')).toBeChecked()
    await expect(amount).toHaveValue('30')
    await expect(remark).toHaveValue('送到后门')
  }
  await page.reload()
  await stands()
  await pause(page)
  // Going back to the counter and forward again without changing a flower leaves the same bill, so
  // the agreement holds.
  await press(page, '返回修改')
  await pause(page)
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await stands()

  // The same bill, opened over itself: what lies under it hands nothing on to the next one.
  await page.goto(`/#/admin/billing/affirm?customId=${id}&fromType=item`)
  await stands()
  const before = (await books(backend)).orders.length
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // Comparing with a list of one also demands that no more than one order was added.
  expect((await books(backend)).orders.slice(before)).toMatchObject([{ orderPrice: 30, remark: '送到后门' }])
  await pause(page)
  // The same customer and flower again. Once the first bill is booked, the new one has to begin
  // with the defaults.
  await bill(page, backend, name)
  await expect(way('自取')).toBeChecked()
  await expect(remark).toHaveValue('')
})

test('an amount that was agreed on is not lost to whoever submits before the line has answered', async ({
  page,
  backend,
}) => {
  await bill(page, backend, '楼外楼饭店')
  const amount = top(page).getByLabel(/^(实际|应收)金额$/)
  await expect(amount).not.toHaveValue('0')
  await choose(page, '挂账')
  await amount.fill('30')
  await pause(page)
  await press(page, '返回修改')
  // Delays the shop's data by 1.5 seconds, so that '提交' is tapped before the page can work out the
  // bill.
  await page.route('**/shop/current-shop*', async (route) => {
    await page.waitForTimeout(1500)
    await route.continue()
  })
  await pause(page)
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await press(page, '提交')
  // The 30 comes back only when the data is there. As the total then changes in front of the
  // florist, it has to be confirmed anew.
  await expect(page.getByText('金额已更新，请核对')).toBeVisible()
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  expect((await books(backend)).orders.at(-1).orderPrice).toBe(30)
})

test('an amount that was typed before the line has answered outlives a reload, not the one before it', async ({
  page,
  backend,
}) => {
  await bill(page, backend, '楼外楼饭店')
  const amount = top(page).getByLabel(/^(实际|应收)金额$/)
  await amount.fill('30')
  // The first reload happens while the customer's data fails, the second after it works again. The
  // route reads this switch at each request.
  let isDown = true
  await page.route('**/custom/info*', (route) => (isDown ? route.abort() : route.continue()))
  await page.reload()
  // Typed while the bill is still incomplete. It has to replace the stored 30 all the same.
  await amount.fill('35')
  await expect(total(page)).toHaveText('¥35')
  isDown = false
  await page.reload()
  // Waits for the customer, so that the total is checked on a bill whose data has arrived.
  await expect(top(page).locator('.customer')).toHaveText('楼外楼饭店')
  await expect(total(page)).toHaveText('¥35')
})

test('a ride is paid for, though its price comes late, or not at first', async ({ page, backend }) => {
  // Keeps the requests unanswered, in the order in which they came. Each price arrives or fails
  // exactly when the test says so.
  const quotes: Route[] = []
  await page.route('**/quick-order-delivery-quotes*', (route) => void quotes.push(route))
  await bill(page, backend, '楼外楼饭店')
  await choose(page, '挂账')
  await top(page).getByLabel('应收金额').fill('35')
  await choose(page, '跑腿')
  await press(page, '提交')
  // As long as the price of the ride is open, the bill can't be submitted, or the ride would be
  // missing from it.
  await expect(page.getByText('正在获取运费，请稍后，或直接填写')).toBeVisible()
  await quotes[0]!.abort()
  const again = top(page).getByRole('button', { name: '获取跑腿平台报价失败' })
  await expect(again).toBeVisible()
  await top(page).getByLabel('应收金额').fill('35')
  // Without a quote the shop's rule can't tell how far it is.
  await choose(page, '花材满减')
  // The rule needs the distance, which comes with the quote. After the failure the freight has to
  // be typed in instead.
  await press(page, '提交')
  await expect(page.getByText('请填写运费', { exact: true })).toBeVisible()

  await choose(page, '没有')
  await again.click()
  // The second request goes through to the backend, so this quote is a real one.
  await quotes[1]!.continue()
  // What was agreed on for the flowers alone doesn't pay for it.
  await expect(top(page).getByLabel('运费')).toHaveValue('25.5')
  const both = await total(page).innerText()
  // More than 35 + 25 = 60 means that the 35 agreed on for the flowers was dropped in favour of
  // the full price plus freight.
  expect(Number(both.slice(1))).toBeGreaterThan(35 + 25)
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  expect(`¥${(await books(backend)).orders.at(-1).orderPrice}`).toBe(both)
})

test('the price of a ride that comes between two digits doesn’t mix with them', async ({ page, backend }) => {
  const quotes: Route[] = []
  await page.route('**/quick-order-delivery-quotes*', (route) => void quotes.push(route))
  await bill(page, backend, '楼外楼饭店')
  await choose(page, '挂账')
  await choose(page, '跑腿')
  await top(page).getByLabel('应收金额').tap()
  await page.keyboard.type('6')
  // The quote arrives after the first digit, while the cursor is still in the field.
  await quotes[0]!.continue()
  await expect(total(page)).toHaveText('¥64.5')
  // The digits belong together: 6 and 0 make 60, though the total had moved to ¥64.5 in between.
  await page.keyboard.type('0')
  await expect(total(page)).toHaveText('¥60')
})

test('a freight that was agreed on stays with the bill, while its flowers change and over a restart', async ({
  page,
  backend,
}) => {
  const name = '楼外楼饭店'
  await bill(page, backend, name)
  const freight = top(page).getByLabel('运费')
  const runner = top(page).getByRole('radio', { name: '闪送' })
  await choose(page, '挂账')
  await choose(page, '跑腿')
  await runner.click()
  // A freight of the florist's own, different from the quoted one, so that it can be recognised
  // later.
  await freight.fill('15')
  await pause(page)
  await press(page, '返回修改')
  // Another bundle changes the price of the flowers. The runner and the freight that were agreed
  // on don't depend on it and must stay.
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await pause(page)
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await expect(runner).toBeChecked()
  await expect(freight).toHaveValue('15')
  await page.reload()
  await expect(runner).toBeChecked()
  await expect(freight).toHaveValue('15')
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // The freight also has to reach the order, not merely the page.
  expect((await books(backend)).orders.at(-1)).toMatchObject({ customName: name, sendCost: 15 })

  await pause(page)
  await bill(page, backend, name)
  await choose(page, '挂账')
  await choose(page, '跑腿')
  await expect(runner).not.toBeChecked()
  // The pattern matches an empty field or 15. The new bill must show neither, but a freight of its
  // own.
  await expect(freight).not.toHaveValue(/^(15)?$/)
})

test('a delivery stays with a bill that has outgrown the balance', async ({ page, backend }) => {
  const name = '江南婚庆策划'
  const place = (await books(backend)).customers.findIndex((row: any) => row.name === name)
  await bill(page, backend, name)
  await expect(page.getByText('余额充足，已用余额支付')).toBeVisible()
  await choose(page, '自配送')
  // Leaves ¥1, less than the bill costs, so the reload finds a balance that no longer covers it.
  await backend.put(`shops/0/customers/${place}/balance`, 1)
  await page.reload()
  await expect(top(page).getByText('余额 ¥1', { exact: true })).toBeVisible()
  // Paying from the balance is no longer proposed, but this must not reset the way of delivery.
  await expect(top(page).getByRole('radio', { name: '自配送' })).toBeChecked()
  await submit(page)
  await expect(page.getByText('客户余额不足')).toBeVisible()
})

test('a bill that was opened in a short outage knows its customer once the line is back', async ({
  page,
  context,
  backend,
}) => {
  const name = '江南婚庆策划'
  const { id, balance } = await customerNamed(backend, name)
  // The counter has to be listening, and its requests done, before the line is cut. Otherwise the
  // outage would hit other parts as well.
  const ready = page.waitForResponse('**/ws/bind*')
  await signIn(page, `/admin/billing/index2?customId=${id}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await ready
  // Its code is there already, as on every phone that has sold before.
  await page.waitForLoadState('networkidle')
  // Cuts off the whole context before the confirmation page opens, so its first requests fail.
  await context.setOffline(true)
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await expect(page.getByText('网络异常，请稍后重试').first()).toBeVisible()
  await context.setOffline(false)
  // No tap and no reload in between: the page has to ask again by itself when the line returns.
  await expect(top(page).getByText(`余额 ¥${balance}`)).toBeVisible()
})

test('a customer orders at the price that they have seen, and can cancel the order', async ({ page, backend }) => {
  const [rose] = await backend.shop('shops/0/materials')
  // Reads the stock anew at each call, as it is compared after the refusal, the order and the
  // cancellation.
  const stems = async () => (await backend.shop('shops/0/materials'))[0].stems
  await signIn(page, '/admin/billing/customerPlace?shopId=1', '13800000003')
  await top(page).getByLabel('增加').first().click()
  await top(page).getByRole('button', { name: '选好了' }).click()
  await top(page).getByText('自取').click()
  // Name and number are filled in by a permission each. The field's hint disappears when the value
  // has arrived.
  for (const field of ['昵称', '手机号']) {
    await top(page).locator('.van-cell', { hasText: field }).getByRole('button').click()
    await page.getByRole('button', { name: '允许' }).click()
    await expect(top(page).locator('.van-cell', { hasText: field })).not.toContainText('请点击')
  }
  await page.reload()
  await expect(top(page).locator('.van-cell', { hasText: '手机号' })).toContainText('13800000003')
  await expect(top(page).getByRole('radio', { name: '自取' })).toBeChecked()
  await top(page).getByPlaceholder('请选择具体时间').click()
  await page.getByRole('button', { name: '确定' }).last().click()

  // The price rises by 10 while the customer still sees the old one.
  await backend.put('shops/0/materials/0/skPrice', rose.skPrice + 10)
  const order = top(page).getByRole('button', { name: '下单' })
  await order.click()
  await expect(page.getByText(`价格有变化，现在一共¥${rose.skPrice + 10}`)).toBeVisible()
  // The first tap must not have ordered anything, so the stock is untouched.
  expect(await stems()).toBe(rose.stems)
  await expect(total(page)).toHaveText(`¥${rose.skPrice + 10}`)
  // The new total has been seen now, so the same button places the order.
  await order.click()

  await expect(top(page).getByRole('button', { name: '通知制作' })).toHaveCount(0)
  await pause(page)
  await top(page).getByRole('button', { name: '订单详情' }).click()
  await expect(top(page)).toContainText('待付款')
  // One bundle takes `ratio` stems from the stock at once, although the order isn't paid yet.
  expect(await stems()).toBe(rose.stems - rose.ratio)
  await top(page).getByRole('button', { name: '取消' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(top(page)).toContainText('已取消')
  // Cancelling gives the stems back, so the stock is exactly as it was.
  expect(await stems()).toBe(rose.stems)
})

test('an open bill follows what a colleague does for the customer', async ({ page, browser, backend }) => {
  const { id, balance } = await followedBill(page, backend, '西子咖啡馆')
  const { skPrice } = (await books(backend)).materials[0]

  const colleague = await (await browser.newContext()).newPage()
  await signIn(colleague, '/admin/member/level')
  // Discounts are given in tenths: 9.5 means 95 percent of the price.
  await top(colleague).getByRole('textbox', { name: '银卡会员的折扣' }).fill('9.5')
  await press(colleague, '提交修改')
  await press(colleague, '确认')
  await expect(page.getByText('金额已更新，请核对')).toBeVisible()
  // Multiplies by 95 and divides by 100, since a factor of 0.95 could leave decimals that don't
  // match the text shown.
  await expect(total(page)).toHaveText(`¥${(skPrice * 95) / 100}`)

  // What was agreed on stays.
  await top(page).getByRole('textbox', { name: '实际金额' }).fill('30')
  // The requests go out in the colleague's name, so the token comes from that phone's storage.
  const headers = { token: await colleague.evaluate(() => localStorage.getItem('token')!) }
  await colleague.request.post('/api/recharge/man-recharge', {
    form: { customId: id, amount: 500, payWay: 4 },
    headers,
  })
  await expect(top(page).getByText(`余额 ¥${balance + 500}`)).toBeVisible()
  // The new balance is shown, but it is no reason to touch an amount that was agreed on.
  await expect(total(page)).toHaveText('¥30')
  await colleague.goto('/#/admin/member/level')
  await top(colleague).getByRole('textbox', { name: '银卡会员的折扣' }).fill('9.8')
  await press(colleague, '提交修改')
  await press(colleague, '确认')
  // 9.8 takes off 2 percent. The line for the discount follows the new level while the total stays
  // at 30, so both sides show.
  await expect(top(page).getByText(`会员折扣 -¥${(skPrice * 2) / 100}`)).toBeVisible()
  await expect(total(page)).toHaveText('¥30')
  await colleague.context().close()
})

test('on a slow line, an open bill doesn’t tell of the florist’s own change as of a colleague’s', async ({
  page,
  backend,
}) => {
  const { id, balance } = await followedBill(page, backend, '西子咖啡馆')
  await page.waitForLoadState('networkidle')
  const before = await total(page).innerText()

  // Holds the customer's data until the florist has changed the total, so the answer is sure to
  // arrive after the florist's own change.
  await page.route('**/custom/info*', async (route) => {
    await expect(total(page)).not.toHaveText(before)
    await route.continue()
  })
  const asks = page.waitForRequest('**/custom/info*')
  const form = { customId: id, amount: 500, payWay: 4 }
  await page.request.post('/api/recharge/man-recharge', { form, headers: await logIn(page, '13800000001') })
  // The page must have asked before the next bundle is added. Otherwise there would be no answer
  // under way to confuse it.
  await asks
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await expect(top(page).getByText(`余额 ¥${balance + 500}`)).toBeVisible()
  await pause(page)
  // Looks once, after a pause. An assertion that retries would wait until the notice had faded,
  // and pass.
  expect(await page.getByText('金额已更新，请核对').isVisible()).toBe(false)
})

test('a bill takes the answers that come while another page lies over it', async ({ page, backend }) => {
  const name = '江南婚庆策划'
  const { id, balance } = await customerNamed(backend, name)
  // News from colleagues would make it ask again.
  await page.routeWebSocket(/.*/, () => undefined)
  await signIn(page, `/admin/billing/index2?customId=${id}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await page.waitForLoadState('networkidle')

  const asked: Route[] = []
  await page.route('**/shop/current-shop*', (route) => void asked.push(route))
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  // The confirmation page has asked for the shop's data, and the answer is still held back when
  // the other page is opened.
  await expect.poll(() => asked.length).toBe(1)
  await page.goto('/#/admin/member/level')
  await expect(top(page).getByRole('textbox', { name: '银卡会员的折扣' })).toBeVisible()
  await page.goBack()
  await expect(top(page).locator('.customer')).toBeVisible()
  // The answer belongs to a request from before the detour. The page must still accept it, as no
  // second request is let through.
  await asked[0]!.continue()
  await expect(top(page).getByText(`余额 ¥${balance}`)).toBeVisible()
})

test('what a colleague changes while the florist is being asked is seen before it is booked', async ({
  page,
  backend,
}) => {
  const { id } = await followedBill(page, backend, '西子咖啡馆')
  const [before, { orders }] = [await total(page).innerText(), await books(backend)]
  const headers = await logIn(page, '13800000001')
  // Changes the customer's level through the API, which alters the discount and with it the total
  // of the open bill.
  const setLevel = (level: number) =>
    page.request.get('/api/custom/change-level', { params: { customId: id, level }, headers })

  await press(page, '提交')
  await setLevel(4)
  // Waits until the new total stands behind the open question. The confirmation below then refers
  // to an amount that is out of date.
  await expect(total(page)).not.toHaveText(before)
  await press(page, '确认')
  // The confirmation must not lead on to the next question, since it was given for the old total.
  await expect(page.getByText('确认余额支付？')).toBeHidden()

  await top(page).getByRole('button', { name: '改数量' }).click()
  await page.getByPlaceholder('单价').fill('50')
  await press(page, '确定')
  await submit(page)
  const prices = page.getByText('您开价 ¥50')
  await expect(prices).toBeVisible()
  const agreed = await total(page).innerText()
  // The same once more, this time while the second question is open, the one about the florist's
  // own price.
  await setLevel(2)
  await expect(total(page)).not.toHaveText(agreed)
  await press(page, '确认提交')
  await expect(prices).toBeHidden()
  await pause(page)
  // The button has to be usable again, which shows that the broken-off attempt has ended.
  await expect(top(page).getByRole('button', { name: '提交', exact: true })).toBeEnabled()
  expect((await books(backend)).orders).toHaveLength(orders.length)

  await top(page).getByRole('button', { name: '改数量' }).click()
  await page.getByPlaceholder('单价').fill('20')
  await press(page, '确定')
  // After two attempts that were broken off, a new one must go its usual way and ask about the new
  // price.
  await submit(page)
  await expect(page.getByText('您开价 ¥20')).toBeVisible()
})

test('an agreed amount outlives a remark for the runner, but not another weight', async ({ page, backend }) => {
  await bill(page, backend, '楼外楼饭店')
  await choose(page, '挂账')
  await choose(page, '跑腿')
  const freight = top(page).getByLabel('运费')
  await expect(freight).toHaveValue('25.5')
  await top(page).getByLabel('应收金额').fill('60')
  await top(page).getByText('开单后直接叫跑腿').click()
  await top(page).getByText('跑腿备注').click()
  await page.getByPlaceholder('请填写配送备注').fill('到了打电话')
  const quotes = () => page.waitForResponse(/quick-order-delivery-quotes/)
  // Starts to wait before the tap, as the quote could otherwise be answered before anyone listens.
  await Promise.all([quotes(), press(page, '确定')])
  await expect(freight).toHaveValue('25.5')
  // The remark causes a new quote, but it costs 25.5 as before, so there is no reason to drop the
  // 60.
  await expect(total(page)).toHaveText('¥60')
  // Another weight changes what the ride costs, so the amount that was agreed on no longer fits.
  await Promise.all([quotes(), press(page, '加')])
  await expect(freight).not.toHaveValue('')
  await expect(total(page)).not.toHaveText('¥60')
})

test('a ride costs what it takes to the address that a colleague puts right, and not before it is seen', async ({
  page,
  backend,
}) => {
  const { id } = await followedBill(page, backend, '楼外楼饭店')
  await choose(page, '挂账')
  await choose(page, '跑腿')
  const freight = top(page).getByLabel('运费')
  await expect(freight).toHaveValue('25.5')
  await top(page).getByLabel('应收金额').fill('30')
  await press(page, '提交')
  // The question is left open on purpose: the address changes before it is answered.
  await expect(page.getByText('确认挂账？')).toBeVisible()

  const quotes: Route[] = []
  await page.route('**/quick-order-delivery-quotes*', (route) => void quotes.push(route))
  const { info, orders } = await books(backend)
  // The customer is given the shop's own address, which makes the ride as short as can be and its
  // price different.
  const { province, city, address, floor, lat, long } = info
  const headers = await logIn(page, '13800000001')
  await page.request.post('/api/custom/modify-address', {
    form: { id, province, city, address, floor, lat, long },
    headers,
  })
  // The page has noticed the new address and asked for a price, which is held back for now.
  await expect.poll(() => quotes.length).toBe(1)
  await press(page, '确认')
  // The confirmation falls into the time without a valid price, so it must not book the bill at
  // the old one.
  await expect(page.getByText('正在获取运费，请稍后，或直接填写')).toBeVisible()
  await quotes[0]!.continue()
  // The freight falls from 25.5 to 7.5, and the agreed 30 goes with the old ride.
  await expect(freight).toHaveValue('7.5')
  // What was agreed on for one ride is for no other.
  await expect(total(page)).not.toHaveText('¥30')
  expect((await books(backend)).orders).toHaveLength(orders.length)
})

test('a guest who pays for a delivery finds the address again after a reload', async ({ page }) => {
  // Opened without signing in, so what the guest types has to be kept on the phone before anything
  // is submitted.
  await page.goto('/#/pagesShare/pay?store=1&pageType=1')
  await top(page).getByLabel('订花人姓名').fill('王小花')
  await top(page).getByLabel('详细地址').fill('中山路1号')
  await page.reload()
  await expect(top(page).getByLabel('订花人姓名')).toHaveValue('王小花')
  await expect(top(page).getByLabel('详细地址')).toHaveValue('中山路1号')
})
