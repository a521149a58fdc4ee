/*
 * Plays out how a shop pays its suppliers, order by order, by one bill for several orders or by a
 * recharge of the balance, and compares what the pages show with what the backend holds. Tests
 * about a single order take it from `unpaid`, open its page, go on with `press` and `answer`, and
 * settle online payments in the cashier's frame with `payAtCashier`. Backend records are read and
 * written by path, so a test can also act as a colleague or as money that comes late. Such writes
 * must fall between the right two steps, which is why many lines wait for a text before the next
 * change.
 */
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

/**
 * Playwright refuses to click when a name fits several buttons; `last()` settles that by taking
 * the last one in document order. The name must fit as a whole.
 */
const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
/**
 * Searches the whole page, not just `top(page)`, so a dialog's button is found wherever it is
 * attached.
 */
const answer = (page: Page, name = '确认') => page.getByRole('button', { name, exact: true }).last().click()

async function payAtCashier(page: Page) {
  // The cashier lives in a frame of its own, which locators of the outer page don't look into.
  const button = page.frameLocator('iframe').getByRole('button', { name: '模拟付款' })
  // It is there a moment before it does anything.
  await expect(async () => {
    // A click that came too early leaves the button standing. The check below then fails after 1.5
    // seconds and `toPass` runs both steps again, for 20 seconds at most.
    await button.click({ timeout: 5000 })
    await expect(button).toBeHidden({ timeout: 1500 })
  }).toPass({ timeout: 20_000 })
}

/**
 * The part of a stored purchase that the tests read.
 */
interface Held {
  id: number
  salt: string
  /**
   * Refers to the supplier's `id`, not to its `shopId`; `unpaid` has to look up the one by the
   * other.
   */
  ghsId: number
  /**
   * Falsy while the order waits for its payment, 1 once it is paid.
   */
  payStatus: number
  /**
   * The tests expect 0 after 微信支付, 1 after 支付宝支付 and 2 after a payment from the balance.
   */
  payWay: number
}

/** An order that waits for its payment, at a supplier where the shop has so much. */
async function unpaid(backend: { shop: (place: string) => Promise<any>; put: Function }, balance: number) {
  // The index is kept rather than the supplier itself, because the backend's paths address list
  // entries by position.
  const suppliers: { id: number; shopId: number }[] = await backend.shop('shops/0/suppliers')
  const at = suppliers.findIndex(({ shopId }) => shopId === 501)
  // Has to be set before the test opens a page, so that the page loads with this balance.
  await backend.put(`shops/0/suppliers/${at}/balance`, balance)
  // `pay` writes to the position an order has in this list, so filter or sort it and another
  // purchase would be overwritten.
  const held: Held[] = await backend.shop('shops/0/more/purchases')
  // Takes the last unpaid order of this supplier. If there is none, reading `order.id` just below
  // throws and the test ends here.
  const order = held.findLast(({ payStatus, ghsId }) => !payStatus && ghsId === suppliers[at]!.id)!
  return {
    id: order.id,
    // Fetches the purchases anew, since `held` stays as it was before the payment.
    now: async (): Promise<Held> =>
      (await backend.shop('shops/0/more/purchases')).find((purchase: Held) => purchase.id === order.id),
    balance: () => backend.shop(`shops/0/suppliers/${at}/balance`),
    /** As on another phone, of which no news comes. */
    pay: () => backend.put(`shops/0/more/purchases/${held.indexOf(order)}`, { ...order, payStatus: 1, status: 2 }),
  }
}

test('a short balance leads through a recharge to the paid order', async ({ page, backend }) => {
  // 10 is less than the order costs, so the page has to offer 去充值 instead of paying.
  const order = await unpaid(backend, 10)
  await signIn(page, `/pagesPurchase/wechatPay?id=${order.id}`)
  await press(page, '余额支付')
  await answer(page, '去充值')
  await expect(top(page).getByText('向批发店付款')).toBeVisible()
  await pause(page)
  await press(page, '微信支付')
  // The recharge must read as open until the cashier has been paid, or its success below would
  // prove nothing.
  await expect(top(page).getByRole('status')).toHaveText('充值未完成')
  await payAtCashier(page)
  await expect(top(page).getByRole('status')).toHaveText('充值成功')
  await press(page, '返回订单')
  await expect(top(page).getByText('下单成功')).toBeVisible()
  // The money came by WeChat, but it went into the balance first, and the order was paid from
  // there: hence 2, not 0.
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 2 })
  // Just the gap was recharged. For an order of 100, say, that is 90: 10 + 90 - 100 = 0.
  expect(await order.balance()).toBe(0)
})

test('an order is paid online once, and its page never offers it again', async ({ page, backend }) => {
  const order = await unpaid(backend, 0)
  // Of a recharge whose page is gone: it was meant for another order.
  await page.addInitScript(() => localStorage.setItem('wechatPayNeedRefresh', '1'))
  // Init scripts run on page loads that follow their registration, so the leftover mark has to be
  // set before this first one.
  await signIn(page, `/pagesPurchase/wechatPay?id=${order.id}`)
  await press(page, '支付宝支付')
  await payAtCashier(page)
  await expect(top(page).getByText('下单成功')).toBeVisible()
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 1 })
  // Nothing else leads to the page that takes the flowers into the stock.
  await page.getByText('到店后点这里入库').click()
  await expect(top(page).getByRole('button', { name: '仅入库不改价' })).toBeVisible()
  // Opens the very address that offered the payment. The page has to go by the order's state and
  // show the success instead.
  await page.goto(`/#/pagesPurchase/wechatPay?id=${order.id}`)
  await expect(top(page).getByText('下单成功')).toBeVisible()
})

test('an order paid by Alipay in a page on top is found paid on return', async ({ page, backend }) => {
  const order = await unpaid(backend, 0)
  await signIn(page, `/pagesPurchase/aliPay?id=${order.id}`)
  await press(page, '支付宝支付')
  await payAtCashier(page)
  // Payment took place in a page on top, so the one beneath has to look up the order when it is
  // shown again.
  await page.goBack()
  await expect(top(page).getByText('下单成功')).toBeVisible()
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 1 })
})

test('orders on account are settled by one bill, which finds them all paid', async ({ page, backend }) => {
  const suppliers: { id: number; salt: string; shopId: number; balance: number }[] =
    await backend.shop('shops/0/suppliers')
  // `balance` is kept from before the payment, to be compared with the new one at the end.
  const { id, salt, balance } = suppliers.find(({ shopId }) => shopId === 503)!
  await signIn(page, `/pagesPurchase/gathering?id=${id}&salt=${salt}`)
  await expect(top(page).getByRole('checkbox')).toHaveCount(4)
  await top(page).getByText('去查看').click()
  await expect(top(page).getByText('付款结清')).toBeVisible()
  await page.goBack()
  // The oldest one stands on an open bill.
  await top(page).getByText('全选').click()
  // With all four ticked, the order on the open bill is among them, and the whole checkout is
  // refused.
  await press(page, '去结账')
  await answer(page)
  await expect(page.getByText('勾选订单已在待结账单中')).toBeVisible()
  await answer(page, '取消')
  // The oldest order is the last in the list. Without it three remain ticked, and these can be
  // billed.
  await top(page).getByRole('checkbox').last().click()
  // Reads the sum from the footer: 合计¥120.50 gives 120.5. As `getByText` also finds parts of a
  // text, `¥120.5` is still found below where the page writes ¥120.50.
  const total = Number(/合计¥([\d.]+)/.exec(await top(page).locator('footer').innerText())![1])
  await press(page, '去结账')
  await answer(page)
  await expect(top(page).getByText(`¥${total}`)).toBeVisible()
  await pause(page)
  await press(page, '微信支付')
  await answer(page)
  await payAtCashier(page)
  await expect(top(page).getByRole('status')).toHaveText('支付成功')
  const now: typeof suppliers = await backend.shop('shops/0/suppliers')
  // Debts are negative balances, so a payment is added: -500 and a bill of 120 would leave -380.
  expect(now.find((supplier) => supplier.id === id)!.balance).toBe(balance + total)
  await page.goto(`/#/pagesPurchase/gathering?id=${id}`)
  // Of the four orders three were paid; the one on the open bill remains.
  await expect(top(page).getByRole('checkbox')).toHaveCount(1)
})

test('under other days nothing of before can be settled, also when they could not be loaded', async ({
  page,
  backend,
}) => {
  const { id } = (await backend.shop('shops/0/suppliers')).find(({ shopId }: { shopId: number }) => shopId === 503)
  await signIn(page, `/pagesPurchase/gathering?id=${id}`)
  // Ticked before the days change, so that there is a selection which could wrongly outlive its
  // list.
  await top(page).getByText('全选').click()
  // Blocked after the first list has loaded, so it is the request for the new days that fails.
  await page.route('**/purchase/debt-list*', (route) => route.abort())
  await top(page).getByText('发货时间').click()
  await page.getByText('今天', { exact: true }).first().click()
  await expect(top(page).getByText('加载失败')).toBeVisible()
  // Old rows must go even though no new ones came, or orders outside the chosen days could still
  // be settled.
  await expect(top(page).getByRole('checkbox')).toHaveCount(0)
  await expect(top(page).getByRole('button', { name: '去结账' })).toHaveCount(0)
})

test('a payment whose answer got lost is found paid, not asked for again', async ({ page, backend }) => {
  const order = await unpaid(backend, 1000)
  await signIn(page, `/pagesPurchase/wechatPay?id=${order.id}`)
  await page.route('**/purchase/custom-balance-pay', async (route) => {
    // The request does reach the server and the order is paid there; the page just sees a broken
    // connection.
    await route.fetch()
    await route.abort()
  })
  await press(page, '余额支付')
  await answer(page)
  // After the failure the page has to ask for the order's state, as a second payment would be
  // taken from the balance again.
  await expect(top(page).getByText('下单成功')).toBeVisible()
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 2 })
})

test('whoever leaves while the order is being paid is led nowhere', async ({ page, backend }) => {
  const order = await unpaid(backend, 1000)
  // Signing in without a path first gives `goBack` a page to return to.
  await signIn(page)
  await page.goto(`/#/pagesPurchase/wechatPay?id=${order.id}`)
  let answerNow = () => undefined as void
  // The promise hands out its `resolve` at once, so `answerNow` is the real one before the route
  // below can use it.
  const left = new Promise<void>((resolve) => (answerNow = resolve))
  // Holds the payment back until the test has left the page.
  await page.route('**/purchase/custom-balance-pay', (route) => left.then(() => route.continue()))
  await press(page, '余额支付')
  await answer(page)
  await page.goBack()
  await expect(top(page).getByText('待支付')).toHaveCount(0)
  // Listening starts before the request is released; a quick reply could otherwise pass unnoticed.
  const reply = page.waitForResponse('**/purchase/custom-balance-pay')
  answerNow()
  await reply
  await pause(page)
  // The late success must not pull the user to the order's result, though the payment itself
  // counts.
  expect(page.url()).toContain('/admin/home/workbench')
  expect(await order.now()).toMatchObject({ payStatus: 1 })
})

test('whoever is invited pays an order without a login, online alone, and the shop’s phones follow', async ({
  page,
  browser,
  backend,
}) => {
  const order = await unpaid(backend, 1000)
  // The salt in the link stands in for a login.
  const { salt } = await order.now()
  // A separate context shares no storage with `page`, so the shop is signed in here while the
  // guest is not.
  const shop = await (await browser.newContext()).newPage()
  await signIn(shop, `/pagesPurchase/purDetails?id=${order.id}`)
  await expect(top(shop).getByRole('heading', { name: '待付款' })).toBeVisible()
  await page.goto(`/#/pagesPurchase/wechatPay?id=${order.id}&salt=${salt}`)
  await expect(top(page).getByRole('button', { name: '支付宝支付' })).toBeVisible()
  // The balance would cover the order with its 1000, but it belongs to the shop and isn't offered
  // to a guest. Checked after another button is there, as an empty page would pass too.
  await expect(top(page).getByRole('button', { name: '余额支付' })).toHaveCount(0)
  await pause(page)
  await press(page, '微信支付')
  await payAtCashier(page)
  await expect(top(page).getByText('下单成功')).toBeVisible()
  expect(await order.now()).toMatchObject({ payStatus: 1, payWay: 0 })
  await pause(page)
  await press(page, '订单详情')
  await expect(top(page).getByText('订单信息')).toBeVisible()
  await expect(top(page).getByRole('button', { name: '申请售后' })).toHaveCount(0)
  // This page was opened before the payment and isn't reloaded, so the new heading has to come by
  // itself.
  await expect(top(shop).getByRole('heading', { name: '待发货' })).toBeVisible()
})

/**
 * Taps one key for each character, so the text may contain dots and surplus digits to see what the
 * field makes of them.
 */
const type = async (page: Page, keys: string) => {
  for (const key of keys) {
    await top(page).locator('.van-number-keyboard').getByRole('button', { name: key, exact: true }).tap()
  }
}

test('a recharge counts once the money is there, whatever one says; what was typed stays', async ({
  page,
  backend,
}) => {
  const { id, salt } = (await backend.shop('shops/0/suppliers')).find(
    ({ shopId }: { shopId: number }) => shopId === 501,
  )
  let answerNow = () => undefined as void
  const typed = new Promise<void>((resolve) => (answerNow = resolve))
  // Holds back the supplier's data until the amount is typed, so that its arrival could overwrite
  // the field.
  await page.route('**/ghs/get-ghs-data*', (route) => typed.then(() => route.continue()))
  await signIn(page, `/admin/ghs/pay?id=${id}&salt=${salt}`)
  const amount = top(page).getByRole('button', { name: '金额' }).last()
  await amount.tap()
  // Six taps make 0.53: the second dot is ignored, and so is the last 5, a third decimal.
  await type(page, '0.5.35')
  answerNow()
  await expect(top(page).getByText('您好')).toBeVisible()
  await expect(amount).toContainText('0.53')
  await press(page, '微信支付')
  await expect(top(page).getByRole('status')).toHaveText('充值未完成')
  await pause(page)
  await press(page, '返回充值页')
  await answer(page, '是的')
  // Saying 是的 just makes the page look for the payment; the recharge is still open and the amount
  // stays.
  await expect(page.getByText('还没有查到付款，请稍后再试')).toBeVisible()
  await expect(amount).toContainText('0.53')
  // It arrives while the florist takes a quick look at another page.
  const recharges: unknown[] = await backend.shop('shops/0/more/supplierRecharges')
  // The newest recharge is the last in the list, hence `length - 1`.
  await backend.put(`shops/0/more/supplierRecharges/${recharges.length - 1}/payStatus`, 1)
  await press(page, '查看余额明细')
  await expect(amount).toBeHidden()
  await page.goBack()
  // Nobody presses anything here: coming back to the page has to be enough to find the money.
  await expect(top(page).getByRole('heading', { name: '付款成功' })).toBeVisible()
})

test('a recharge that comes late isn’t paid a second time', async ({ page, backend }) => {
  const place = 'shops/0/more/supplierRecharges'
  const { id, salt } = (await backend.shop('shops/0/suppliers'))[0]
  await signIn(page, `/admin/ghs/pay?id=${id}&salt=${salt}`)
  await top(page).getByRole('button', { name: '金额' }).last().tap()
  await type(page, '20')
  await press(page, '微信支付')
  await expect(top(page).getByRole('status')).toHaveText('充值未完成')
  await page.goBack()
  await answer(page, '没有')
  // Counted after the first recharge was made, so the same number at the end shows that the second
  // press created none.
  const { length } = await backend.shop(place)
  await backend.put(`${place}/${length - 1}/payStatus`, 1)
  await pause(page)
  await press(page, '微信支付')
  await expect(top(page).getByRole('heading', { name: '付款成功' })).toBeVisible()
  expect(await backend.shop(place)).toHaveLength(length)
})

test('nothing is paid before it is known what colleagues have paid meanwhile', async ({ page, backend }) => {
  const { id, salt } = (await backend.shop('shops/0/suppliers')).find(
    ({ shopId }: { shopId: number }) => shopId === 503,
  )
  await signIn(page, `/admin/ghs/pay?id=${id}&salt=${salt}`)
  await press(page, '查看余额明细')
  await expect(top(page).getByText('向批发店付款')).toHaveCount(0)
  // A handler that neither continues nor aborts leaves the request hanging, so the page stays
  // without fresh data.
  await page.route('**/ghs/get-ghs-data*', () => undefined)
  await page.goBack()
  // The amount shown dates from before the look at the other page, so paying must wait for the
  // reply.
  await press(page, '微信支付')
  await expect(page.getByText('页面信息加载中，请稍后再试')).toBeVisible()
})

test('nothing is paid that a colleague has paid meanwhile, though no news of it has come', async ({
  page,
  backend,
}) => {
  const suppliers: { id: number; salt: string; shopId: number }[] = await backend.shop('shops/0/suppliers')
  const at = suppliers.findIndex(({ shopId }) => shopId === 503)
  const { id, salt } = suppliers[at]!
  await signIn(page, `/admin/ghs/pay?id=${id}&salt=${salt}`)
  await expect(top(page).getByText('待结金额')).toBeVisible()
  // Changes the debt behind the open page, which still shows the old sum.
  await backend.put(`shops/0/suppliers/${at}/balance`, -300)
  await press(page, '微信支付')
  // The press has to fetch the balance first and, as it differs, show 300 for another look instead
  // of paying.
  await expect(page.getByText('金额已更新，请核对')).toBeVisible()
  await expect(top(page).getByText('待结金额')).toContainText('300')

  // Nor by the second half of a double tap, when the amount was typed.
  await top(page).getByRole('button', { name: '金额' }).last().tap()
  await type(page, '300')
  // Now the debt is gone after 300 was typed for it.
  await backend.put(`shops/0/suppliers/${at}/balance`, 0)
  await press(page, '微信支付')
  await expect(top(page).getByText('待结金额')).toBeHidden()
  // The first press has dropped the typed 300 along with the debt, so the second finds no amount
  // to pay.
  await press(page, '支付宝支付')
  await expect(page.getByText('请输入大于 0 的金额')).toBeVisible()
})

test('no balance is topped up for an order that a colleague has paid meanwhile', async ({ page, backend }) => {
  const order = await unpaid(backend, 10)
  await signIn(page, `/pagesPurchase/wechatPay?id=${order.id}`)
  await press(page, '余额支付')
  await answer(page, '去充值')
  await expect(top(page).getByText('余额（元）')).toBeVisible()
  // Done while the recharge page is open, so the page can learn of it only by asking before it
  // takes money.
  await order.pay()
  await press(page, '微信支付')
  await expect(top(page).getByText('下单成功')).toBeVisible()
  // `pay` changes the order alone, so a recharge would show here as more than 10.
  expect(await order.balance()).toBe(10)
})

test('the proposed amount follows what colleagues pay; what is typed replaces it and stays', async ({
  page,
  backend,
}) => {
  const suppliers: { id: number; salt: string; shopId: number; balance: number }[] =
    await backend.shop('shops/0/suppliers')
  const at = suppliers.findIndex(({ shopId }) => shopId === 503)
  const { id, salt, balance } = suppliers[at]!
  // Leaves the page, changes the debt and returns. The wait for the page to be gone puts the
  // change between the two, and `owed` is stored as a negative balance.
  const lookAway = async (owed: number) => {
    await pause(page)
    await press(page, '查看余额明细')
    await expect(top(page).getByText('向批发店付款')).toHaveCount(0)
    await backend.put(`shops/0/suppliers/${at}/balance`, -owed)
    await page.goBack()
    await expect(top(page).getByText('待结金额')).toContainText(String(owed))
  }
  await signIn(page, `/admin/ghs/pay?id=${id}&salt=${salt}`)
  const amount = top(page).getByRole('button', { name: '金额' }).last()
  // Until something is typed, the field proposes the whole debt.
  await expect(amount.locator('strong')).toHaveText(String(-balance))
  await lookAway(300)
  await expect(amount.locator('strong')).toHaveText('300')
  await amount.tap()
  await type(page, '100')
  await expect(amount.locator('strong')).toHaveText('100')
  await top(page).getByText('完成').tap()
  await lookAway(200)
  // The debt went from 300 to 200, but a typed amount no longer follows it.
  await expect(amount.locator('strong')).toHaveText('100')
  await amount.tap()
  await type(page, '60')
  // Typing after a new tap starts afresh: 60, not 10060.
  await expect(amount.locator('strong')).toHaveText('60')
})

test('a pay password has six digits, and its keypad comes back', async ({ page, backend }) => {
  await signIn(page, '/pagesPurchase/setPsd')
  await type(page, '1234')
  await top(page).getByText('完成').tap()
  await press(page, '确认')
  await expect(page.getByText('请输入6位数密码')).toBeVisible()
  await top(page).locator('.van-password-input__security').tap()
  // Six digits with a dot among them, which must not count as one.
  await type(page, '24.6810')
  await press(page, '确认')
  await expect(page.getByText('设置成功')).toBeVisible()
  // Two parts with a colon between them are stored; the bare digits would not match.
  expect((await backend.shop('accounts/0')).payPassword).toMatch(/^\w+:\w+$/)
})
