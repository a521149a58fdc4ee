/*
 * Walks through the shop's order pages in a browser and compares what is shown with what the
 * backend has stored. The tests pick their orders by status and other fields from the backend's
 * list, sign in, and either search for an order in the order tab or open a page of it by id. The
 * list read at the start of a test serves as the state before, and a later read as the state
 * after. A backend read does not retry, so a wait for a visible result stands before it wherever
 * the page has just saved something.
 */
import type { Page } from '@playwright/test'
import { type Backend, expect, logIn, pause, signIn, test, top } from './fixtures'

const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/** Answers the dialog that is open. */
const confirm = (page: Page) => page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()

/**
 * Asks the backend anew on each call, so an array kept from an earlier call still shows the orders
 * as they were then.
 */
const orders = (backend: Backend): Promise<any[]> => backend.shop('shops/0/orders')
const orderOf = async (backend: Backend, id: number) => (await orders(backend)).find((order) => order.id === id)

const card = (page: Page, orderSn: string) => top(page).locator('article', { hasText: orderSn })

/**
 * Needs the order tab on top. Waiting for exactly one card means the search has taken effect
 * before the click, and waiting for `.glance` means the order is open, so callers can tap its
 * buttons straight away.
 */
async function openFromTab(page: Page, orderSn: string) {
  await top(page).getByPlaceholder('姓名/货号').fill(orderSn)
  await expect(top(page).locator('article')).toHaveCount(1)
  await pause(page)
  await card(page, orderSn).locator('.body').click()
  await expect(top(page).locator('.glance')).toBeVisible()
}

async function modify(page: Page) {
  await pause(page)
  await tap(page, '修改')
}

test('two orders changed one after the other keep their own ways, places and flowers', async ({ page, backend }) => {
  const waiting = (await orders(backend)).filter((order) => order.status === 2 && !order.groupBuyId)
  // A latitude is required here because the coordinates are compared after the move.
  const rides = waiting.find((order) => order.sendType === 2 && order.lat)
  const parcel = waiting.find((order) => order.sendType === 3)
  await signIn(page, '/admin/home/order')

  await openFromTab(page, rides.orderSn)
  await modify(page)
  await top(page).getByLabel('详细地址').click()
  // The address is picked from search results instead of being typed, and the pick has to bring
  // new coordinates along with the name.
  await page.getByPlaceholder('请填写地址搜索').fill('山海')
  await page.getByRole('button', { name: '山海小区' }).click()
  await top(page).getByLabel('门牌号').fill('9幢101')
  await tap(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('山海小区9幢101').first()).toBeVisible()
  const moved = await orderOf(backend, rides.id)
  // The flowers are compared with those read at the start, so a change of address that touched
  // them would fail here.
  expect(moved).toMatchObject({ sendType: 2, address: '山海小区', itemInfoList: rides.itemInfoList })
  expect(moved.fullAddress).toContain('山海小区9幢101')
  // Compared as a pair, so one changed coordinate is enough. The next check rules out a latitude
  // that is missing or zero, which would also differ from the old one.
  expect([moved.lat, moved.long]).not.toEqual([rides.lat, rides.long])
  expect(Number(moved.lat)).toBeGreaterThan(0)

  // Going back brings up the order tab that `openFromTab` needs, and its fill replaces the search
  // text of the first order.
  await page.goBack()
  await openFromTab(page, parcel.orderSn)
  await modify(page)
  // The parcel's form must open with no radio checked. A choice left over from the order before,
  // or made by default, could be written with the card text.
  await expect(top(page).getByRole('radio', { checked: true })).toHaveCount(0)
  await top(page).getByLabel('贺卡内容').fill('开业大吉')
  await tap(page, '提交')
  await confirm(page)
  await expect(top(page).getByText('开业大吉')).toBeVisible()
  // The whole order is compared, so a field that changes by accident fails the test. The two
  // address texts may be written anew and only have to be strings.
  expect(await orderOf(backend, parcel.id)).toEqual({
    ...parcel,
    cardInfo: '开业大吉',
    showAddress: expect.any(String),
    fullAddress: expect.any(String),
  })
})

test('two phones change the same order, and neither takes back what the other has written', async ({
  page,
  browser,
  backend,
}) => {
  const { id, ...before } = (await orders(backend)).find((order) => order.status === 2 && order.sendType === 2)
  // A context of its own has separate cookies and storage, so the second sign-in does not replace
  // the first.
  const colleague = await (await browser.newContext()).newPage()
  // Both forms are opened before either is submitted, so each starts from the order without the
  // other's change.
  await signIn(page, `/admin/order/modify?id=${id}`)
  await signIn(colleague, `/admin/order/modify?id=${id}`, '13800000002')
  await top(colleague).getByLabel('备注内容').fill('放门口鞋柜')
  await top(page).getByLabel('收花人手机').fill('13711112222')
  // The colleague submits second, from a form opened before the phone number was changed. If it
  // sent back all it had loaded, the new `receiveMobile` would be lost.
  for (const phone of [page, colleague]) {
    await tap(phone, '提交')
    await confirm(phone)
    await expect(phone.getByText('修改成功')).toBeVisible()
  }
  expect(await orderOf(backend, id)).toEqual({
    ...before,
    id,
    receiveMobile: '13711112222',
    remark: '放门口鞋柜',
    fullAddress: expect.any(String),
  })
  // This context was opened by hand, so it is not closed together with the `page` fixture.
  await colleague.context().close()
})

test('an order leaves the shop and loses its runner; the order tab knows', async ({ page, backend }) => {
  const all = await orders(backend)
  const own = all.find((order) => order.status === 2 && !order.groupBuyId && order.sendType !== 1)
  const ridden = all.find((order) => order.sendStatus === 20 && order.deliveryId === 'dada')
  await signIn(page, '/admin/home/order')

  await openFromTab(page, own.orderSn)
  await tap(page, '自配送')
  await confirm(page)
  // The new state has to show in the order itself before going back. The card in the tab is then
  // checked without a reload.
  await expect(top(page).locator('.glance')).toContainText('配送中')
  await page.goBack()
  await expect(card(page, own.orderSn).locator('strong')).toHaveText('配送中')

  await openFromTab(page, ridden.orderSn)
  await tap(page, '取消跑腿')
  const reasons = page.locator('.van-dialog:visible')
  // Nothing is chosen yet, so this must be refused with the dialog still open. `reasons` is looked
  // up again at each use and serves for the second try too.
  await reasons.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请选择取消原因')).toHaveCount(2)
  await reasons.getByText('配送员没来取货').click()
  await reasons.getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByRole('button', { name: '重叫跑腿' })).toBeVisible()
  await page.goBack()
  await expect(card(page, ridden.orderSn).locator('strong')).toHaveText('待发货')
})

test('an order whose way out got no answer stands right in the order tab', async ({ page, backend }) => {
  const own = (await orders(backend)).find(
    ({ status, groupBuyId, sendType }) => status === 2 && !groupBuyId && sendType,
  )
  await signIn(page, '/admin/home/order')
  await openFromTab(page, own.orderSn)
  // The request reaches the backend first and only then fails for the page, so the order has
  // changed while the page sees a network error. The pattern covers both requests because the
  // button differs from order to order.
  await page.route(/order\/(send|fetch)\?/, async (route) => {
    await route.fetch()
    await route.abort()
  })
  await top(page)
    .getByRole('button', { name: /自配送|已取货/ })
    .click()
  await confirm(page)
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await page.goBack()
  // Despite the error the card must show the stored state, which is one of two depending on the
  // button that was tapped.
  await expect(card(page, own.orderSn).locator('strong')).toHaveText(/配送中|已完成/)
})

test('the flowers of an order stay chosen while another order’s are chosen on top of it', async ({ page, backend }) => {
  const [first, second] = (await orders(backend)).filter(
    ({ status, groupBuyId, itemInfoList }) => status === 2 && !groupBuyId && itemInfoList.length,
  )
  // A locator is resolved at each use, so this one finds the cart of whichever page is on top at
  // that moment.
  const cart = top(page).locator('footer.cart')
  await signIn(page, `/pagesOrder/select?id=${first.id}`)
  await expect(cart).toContainText('已选')
  const chosen = await cart.innerText()
  // Only the hash changes, so the document is not loaded again and the first order's choice can
  // stay in memory beneath the second.
  await page.goto(`/#/pagesOrder/select?id=${second.id}`)
  await expect(cart).toContainText('已选')
  await page.goBack()
  // `innerText` has line breaks between blocks. They are collapsed to single spaces, and the
  // comparison uses inner text as well, so both sides are built alike.
  await expect(cart).toHaveText(chosen.replace(/\s+/g, ' '), { useInnerText: true })
})

test('nobody takes more for a debt than a colleague’s refund has left of it', async ({ page, backend }) => {
  // The handler does nothing, so sockets never reach the server and the page hears nothing of the
  // refund. It has to be in place before the page opens its socket.
  await page.routeWebSocket(/.*/, () => undefined)
  // More than 50 leaves a debt after the refund of 20: 80, for instance, becomes 60.
  const { id, remainDebtPrice } = (await orders(backend)).findLast((order) => order.remainDebtPrice > 50)
  await signIn(page, `/admin/order/detail?id=${id}`)
  const settle = async () => {
    await tap(page, '结清')
    await confirm(page)
    await page.getByRole('button', { name: '现金' }).click()
  }
  await expect(top(page).getByRole('button', { name: '结清' })).toBeVisible()
  const form = { id, price: 20, refundType: 2, product: '[]' }
  // The refund goes straight to the API, past the open page, which goes on showing the old debt.
  await page.request.post('/api/refund/create-order', { form, headers: await logIn(page) })
  await settle()
  await expect(page.getByText(`现在欠款¥${remainDebtPrice - 20}`)).toBeVisible()
  // The first attempt must take nothing: the debt is smaller by the refund alone. Only the second
  // attempt, made after the new amount was shown, settles it.
  expect((await orderOf(backend, id)).remainDebtPrice).toBe(remainDebtPrice - 20)
  await settle()
  await expect(top(page).getByText('挂账（已清）')).toBeVisible()
})

test('a debt is settled, a red packet stays, and strangers need the key', async ({ page, backend }) => {
  const all = await orders(backend)
  const owing = all.find((order) => order.remainDebtPrice > 0)
  const gift = all.find((order) => order.hbId > 0)
  const debtOf = async () => {
    const customers = await backend.shop('shops/0/customers')
    return customers.find(({ id }: { id: number }) => id === owing.customId).debtAmount
  }
  const before = await debtOf()

  await signIn(page, `/admin/order/detail?id=${owing.id}`)
  await tap(page, '结清')
  await confirm(page)
  await page.getByRole('button', { name: '现金' }).click()
  await expect(top(page).getByText('挂账（已清）')).toBeVisible()
  // Amounts are floating-point numbers, so the difference is compared to within half a cent.
  expect(await debtOf()).toBeCloseTo(before - owing.remainDebtPrice)

  await page.goto(`/#/admin/order/detail?id=${gift.id}`)
  await tap(page, '退回')
  await expect(page.getByText('订单全部退款才能退回')).toBeVisible()

  await page.evaluate(() => localStorage.clear())
  await page.goto(`/#/admin/order/info?id=${gift.id}&salt=guess`)
  // The hash change before this does not restart the app. The reload does, so that a login held in
  // memory goes as well as the one in storage.
  await page.reload()
  await expect(top(page).getByText('订单不存在')).toBeVisible()
  // With the order's own `salt` the same page opens without signing in.
  await page.goto(`/#/admin/order/info?id=${gift.id}&salt=${gift.salt}`)
  await expect(top(page).getByText(gift.orderSn)).toBeVisible()
})
