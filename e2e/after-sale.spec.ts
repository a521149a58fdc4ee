/*
 * Plays refunds, debt settling and recharges through the pages in a browser, above all where an
 * answer is lost or late, or a colleague acts in between. The tests choose fitting records through
 * backend.shop, sign in on a page, act by the visible labels, and check the screen, the shop's
 * records or both. What backend.shop returned does not follow later changes, so records are asked
 * for again after the act. cut and hold disturb a single endpoint, while direct posts through
 * page.request stand for the colleague.
 */
import type { Page } from '@playwright/test'
import { cut, expect, logIn, pause, signIn, test, top } from './fixtures'

/**
 * exact keeps "退款" from also matching "确认退款", since names otherwise match by part.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/** Answers the dialog that is open. */
const answer = (page: Page, name = '确认') =>
  page.locator('.van-dialog:visible').getByRole('button', { name, exact: true }).click()

/** Holds back the answers of this path until they are let go. */
async function hold(page: Page, path: string) {
  // Only a placeholder: the promise below puts its resolve here at once, before hold returns.
  let letGo = () => {}
  const free = new Promise<void>((resolve) => (letGo = resolve))
  await page.route(`**/api/${path}*`, async (route) => {
    // The backend is asked first and only its answer waits, so the deed is already done while the
    // page still knows nothing.
    const response = await route.fetch()
    await free
    await route.fulfill({ response })
  })
  return letGo
}

test('an order is refunded once, though the answer got lost, and the customer gets a voucher', async ({
  page,
  backend,
}) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const customers: any[] = await backend.shop('shops/0/customers')
  // More than 30 leaves room for a refund of 20, and without an earlier refund the expected rest
  // is simply orderPrice less 20.
  const order = orders.findLast(
    ({ status, payWay, customId, itemInfoList, refundLog, orderPrice }) =>
      status === 4 &&
      payWay === 4 &&
      customId !== customers[0].id &&
      itemInfoList.length &&
      !refundLog &&
      orderPrice > 30,
  )
  await signIn(page, `/admin/order/detail?id=${order.id}`)
  await tap(page, '发起售后')
  await top(page).getByPlaceholder('0').first().fill('1')
  await top(page).getByLabel('退款金额').fill('20')
  // Kept as a function because the same form is sent twice: once with its answer lost, once as the
  // user's second try.
  const refund = async () => {
    await tap(page, '退款')
    await answer(page, '确认退款')
  }
  await cut(page, 'refund/create-order', refund)
  await refund()
  await expect(top(page).getByText('请选择资金退还方式')).toBeVisible()
  // An order of 80 must stand at 60; a second booking would have made it 40. toBeCloseTo allows
  // for the rounding of fractions.
  expect((await backend.shop('shops/0/orders')).find(({ id }: any) => id === order.id).actPrice).toBeCloseTo(
    order.orderPrice - 20,
  )

  await tap(page, '不转账，返充到客户余额')
  await answer(page)
  await expect(top(page).getByAltText('退款凭证')).toBeVisible()
  // After a reload the page has only the records to go by, so the voucher must come from there.
  await page.reload()
  await expect(top(page).getByAltText('退款凭证')).toBeVisible()
  await expect(top(page).getByRole('button', { name: '已线下转账' })).toHaveCount(0)
})

test('what a customer has asked back is not refunded by hand as well, though the answer got lost', async ({
  page,
  backend,
}) => {
  const { refunds } = await backend.shop('shops/0/more')
  const { id, orderId, refundPrice } = refunds.findLast(({ status }: { status: number }) => status === 0)
  await signIn(page, `/admin/order/detail?id=${orderId}`)
  // The order's page has to be there before the next address is opened, because goBack returns to
  // it later.
  await top(page).getByRole('button', { name: '发起售后' }).waitFor()
  await page.goto(`/#/admin/order/refundDetail?id=${id}`)
  await cut(page, 'refund/pass', async () => {
    await tap(page, '通过')
    await answer(page)
  })
  await page.goBack()
  await tap(page, '发起售后')
  await top(page).getByText('只退款').click()
  // The same amount as the refund just passed, so that the app can recognise the one whose answer
  // got lost.
  await top(page).getByLabel('退款金额').fill(String(refundPrice))
  await tap(page, '退款')
  await answer(page, '确认退款')
  await expect(page.getByText(/已经成功：退款.*还要提交这次吗/)).toBeVisible()
  await answer(page, '取消')
  const { nextDayTkPrice, tkPrice } = (await backend.shop('shops/0/orders')).find((one: any) => one.id === orderId)
  // The refund may stand in either field, so their sum is compared. Had it been made by hand as
  // well, the sum would be twice refundPrice.
  expect(nextDayTkPrice + tkPrice).toBe(refundPrice)
})

test('debts are settled together and found again as a bill', async ({ page, backend }) => {
  const customers: any[] = await backend.shop('shops/0/customers')
  const hotel = customers[2]
  await signIn(page, `/admin/order/debtList?id=${hotel.id}`)
  // One row is ticked beforehand, so "全选" has to complete a choice already begun.
  await top(page).getByRole('checkbox').first().click()
  await top(page).getByText('全选').click()
  // A sheet that still slides takes no tap: it would be for another row.
  await page.addStyleTag({ content: ':root { --van-duration-base: 1s }' })
  await tap(page, '结清账单')
  await answer(page)
  // force skips Playwright's wait for the button to stand still, so this tap lands while the sheet
  // slides and must do nothing. The next click waits as usual, and the bill has to name the bank
  // card, not cash.
  await page.getByRole('button', { name: '现金' }).click({ force: true })
  await page.getByRole('button', { name: '银行卡' }).click()
  await expect(page.getByText('已结清')).toBeVisible()
  expect((await backend.shop('shops/0/customers'))[2].debtAmount).toBe(0)

  await page.goto(`/#/admin/settle/list?customId=${hotel.id}`)
  await top(page).getByText('已结清').first().click()
  await expect(top(page).getByText('银行卡（线下付款）')).toBeVisible()
})

test('whoever settles debts and gets no answer reads that it was done, though the orders have left the list', async ({
  page,
  backend,
}) => {
  const customers: any[] = await backend.shop('shops/0/customers')
  // Two debtors are needed, as the first has nothing left to settle after the first half of the
  // test.
  const [one, other] = customers.filter(({ debtAmount }) => debtAmount > 0)
  await signIn(page, `/admin/order/debtList?id=${one.id}`)
  await top(page).getByText('全选').click()
  await cut(page, 'settle/confirm-settle', async () => {
    await tap(page, '结清账单')
    await answer(page)
    await page.getByRole('button', { name: '银行卡' }).click()
  })
  await expect(page.getByText(/已经成功：结清/)).toBeVisible()
  await answer(page)

  // The second half repeats the lost answer on the other page for debts, which calls an endpoint
  // of its own.
  await page.goto(`/#/pagesArrears/details?id=${other.id}`)
  await tap(page, '批量收款')
  await top(page).getByRole('checkbox').last().click()
  await cut(page, 'order-clear/clear', async () => {
    await tap(page, '收款')
    await answer(page)
  })
  // The lost answer must leave nothing ticked; pressing "收款" again then has to say that the
  // payment was booked.
  await expect(top(page).getByRole('checkbox', { checked: true })).toHaveCount(0)
  await tap(page, '收款')
  await expect(page.getByText(/已经成功：收款/)).toBeVisible()
})

test('a debt is ticked off, but not for more than a colleague’s refund has left of it', async ({ page, backend }) => {
  // Reads the orders anew at each call, so it serves both to choose one and to check it
  // afterwards.
  const orderOf = async (is: (order: any) => boolean) => (await backend.shop('shops/0/orders')).findLast(is)
  const { id, customId, orderSn } = await orderOf(({ remainDebtPrice, payWay }) => remainDebtPrice > 50 && payWay === 3)
  await signIn(page, `/pagesArrears/details?id=${customId}`)
  await tap(page, '批量收款')
  await top(page).getByRole('checkbox', { name: orderSn }).click()
  await tap(page, '收款')
  // Posted past the page while its question is open, so the page still holds the old debt. With a
  // debt of 80, it asks about 80 when only 60 is left.
  const form = { id, price: 20, refundType: 2, product: '[]' }
  await page.request.post('/api/refund/create-order', { form, headers: await logIn(page) })
  await answer(page)
  await expect(page.getByText(/现在欠款.*请重新选择订单/)).toBeVisible()
  // The second try goes by the debt as it is now, which must bring it to exactly 0.
  await tap(page, '收款')
  await answer(page)
  await expect(top(page)).toContainText('收款成功')
  expect((await orderOf((order) => order.id === id)).remainDebtPrice).toBe(0)
})

test('whoever takes the next customer’s money meanwhile reads whose debt was settled, and whose balance has grown', async ({
  page,
  backend,
}) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const { id, customId, customName, remainDebtPrice } = orders.findLast((order) => order.remainDebtPrice > 50)
  await signIn(page, '/admin/tools/calculator')
  await pause(page)
  await page.goto(`/#/admin/order/detail?id=${id}`)
  const settled = await hold(page, 'settle/confirm-settle')
  await tap(page, '结清')
  await answer(page)
  // Waiting starts before the click, or a quick request could be missed. It must have left before
  // the page changes, or there would be no late answer to test.
  const sent = page.waitForRequest('**/settle/confirm-settle')
  await page.getByRole('button', { name: '现金' }).click()
  await sent
  // The added next makes this address differ from the earlier visit, so the check below proves
  // that the page has changed.
  await page.goto('/#/admin/tools/calculator?next=0')
  await expect(page).toHaveURL(/next/)
  settled()
  // The message appears over a page that has nothing to do with the order, so it has to name the
  // customer and the sum itself.
  await expect(page.getByText(`${customName} ¥${remainDebtPrice} 结账 操作成功`)).toBeVisible()

  await page.goto(`/#/admin/member/detail?id=${customId}`)
  // The same again for a recharge, with a hold on its own endpoint.
  const recharged = await hold(page, 'recharge/man-recharge')
  await tap(page, '充值')
  await page.getByPlaceholder('请输入金额').fill('20')
  await page.getByRole('dialog').getByRole('button', { name: '充值', exact: true }).click()
  const booked = page.waitForRequest('**/recharge/man-recharge')
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await booked
  await page.goto('/#/admin/tools/calculator?next=1')
  await expect(page).toHaveURL(/next/)
  recharged()
  await expect(page.getByText(`${customName} ¥20 充值成功`)).toBeVisible()
})

test('under other days nothing of before can be settled', async ({ page, backend }) => {
  const customers: any[] = await backend.shop('shops/0/customers')
  await signIn(page, `/admin/order/debtList?id=${customers[2].id}`)
  // A locator looks anew each time it is used, so this one also counts the rows after the list has
  // failed.
  const rows = top(page).getByRole('checkbox')
  await rows.first().click()
  // Set only after the first list has loaded and a row is ticked, so it is the list for the new
  // days that fails.
  await page.route('**/api/order/debt-list*', (route) => route.abort())
  await top(page).getByRole('button', { name: '时间' }).click()
  await page.getByRole('button', { name: '今天' }).click()
  await expect(top(page).getByText('加载失败，点击重试')).toBeVisible()
  await expect(rows).toHaveCount(0)
  // If the old choice outlived its list, debts could be settled that are no longer on the screen.
  await expect(top(page).getByRole('button', { name: '结清账单' })).toHaveCount(0)
})

test('what a colleague refunds under the question shows when it is answered with no', async ({ page, backend }) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const { id, orderPrice } = orders.findLast(
    ({ status, payWay, orderPrice }) => status === 4 && payWay === 4 && orderPrice > 30,
  )
  await signIn(page, `/admin/order/refund?id=${id}`)
  await top(page).getByText('只退款').click()
  await top(page).getByLabel('退款金额').fill('20')
  await tap(page, '退款')
  // The question must be open before the colleague's refund is posted, or the page might already
  // know of it.
  await page.getByRole('button', { name: '确认退款' }).waitFor()
  // 5 differs from the 20 asked about, so the price shows which refund went through: an order of
  // 80 must read ¥75.
  const form = { id, product: '[]', price: 5, refundType: 2, refundHb: 0, getOriginalItem: 1, version: 2 }
  await page.request.post('/api/refund/create-order', { form, headers: await logIn(page, '13800000001') })
  await answer(page, '取消')
  await expect(top(page).getByText(`¥${orderPrice - 5}`, { exact: true })).toBeVisible()
})

test('a refund that is still being looked at asks nothing on the next order', async ({ page, backend }) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const [other, own] = orders.filter(({ status, payWay }) => status === 4 && payWay === 4).slice(-2)
  // Holds back the check that "退款" starts, so the user can leave before its answer arrives.
  const letGo = await hold(page, 'refund/check-next-day-eligible')
  await signIn(page, `/admin/order/detail?id=${other.id}`)
  await top(page).getByRole('button', { name: '发起售后' }).waitFor()
  await page.goto(`/#/admin/order/refund?id=${own.id}`)
  await top(page).getByText('只退款').click()
  await top(page).getByLabel('退款金额').fill('20')
  await tap(page, '退款')
  await page.goBack()
  await expect(page).toHaveURL(/detail/)
  // Waiting starts before the answer is let go, so it cannot slip by unseen.
  const answered = page.waitForResponse('**/refund/check-next-day-eligible*')
  letGo()
  await answered
  // A count of 0 passes at once, so without this pause the test would end before a late dialog had
  // time to open.
  await page.waitForTimeout(300)
  await expect(page.locator('.van-dialog:visible')).toHaveCount(0)
})

test('nobody goes back before the refund is answered; whoever follows a link meanwhile stays there', async ({
  page,
  backend,
}) => {
  const orders: any[] = await backend.shop('shops/0/orders')
  const { id } = orders.findLast(({ status, payWay, orderPrice }) => status === 4 && payWay === 4 && orderPrice > 30)
  await signIn(page, `/admin/order/detail?id=${id}`)
  await tap(page, '发起售后')
  await top(page).getByText('只退款').click()
  await top(page).getByLabel('退款金额').fill('20')
  let reply = () => {}
  await page.route('**/refund/create-order', async (route) => {
    // Unlike hold, this waits before passing the request on, so the backend has not yet seen the
    // refund.
    await new Promise<void>((resolve) => (reply = resolve))
    await route.continue()
  })
  const sent = page.waitForRequest('**/refund/create-order')
  await tap(page, '退款')
  await answer(page, '确认退款')
  await sent
  // Going back has to fail while the answer is out, with the form still filled in. Opening another
  // address below has to work.
  await page.goBack()
  await expect(page).toHaveURL(/refund/i)
  await expect(top(page).getByLabel('退款金额')).toHaveValue('20')
  await page.goto('/#/admin/home/edit')
  await expect(page).toHaveURL(/home\/edit/)
  reply()
  await expect(page.getByText('退款成功')).toBeVisible()
  // The refund's success must not lead the user away from the page opened meanwhile.
  await expect(page).toHaveURL(/home\/edit/)
})

test('a refund without an order keeps what was chosen over a restart, and is paid once', async ({ page, backend }) => {
  const { customers, materials } = await backend.shop('shops/0')
  const [rose] = materials
  await signIn(page, `/admin/billing/freeRefund?customId=${customers[5].id}`)
  await top(page).locator('article', { hasText: rose.name }).getByLabel('增加').click()
  await pause(page)
  await tap(page, '选好了')
  for (const name of ['现金', '库存要退回']) await top(page).getByRole('radio', { name }).click()
  // The remark also serves as the mark by which the refund is found among the records.
  await top(page).getByLabel('备注').fill('花头蔫了')
  // Nothing is entered again after this, so the flower, both choices and the remark must have
  // survived the reload.
  await page.reload()

  const refund = async () => {
    await tap(page, '提交退款')
    await answer(page)
  }
  await cut(page, 'refund/create-free-refund', refund)
  await refund()
  await expect(top(page)).toContainText('退款成功')
  const now = await backend.shop('shops/0')
  const paid = now.more.refunds.filter(({ remark }: { remark: string }) => remark === '花头蔫了')
  // Matching against an array also compares its length, so a second refund with this remark would
  // fail here.
  expect(paid).toMatchObject([{ refundPrice: rose.skPrice, payWay: 4, refundType: 1 }])
  // One bundle comes back once: with 100 stems and 20 to a bundle this is 120, where a repeat
  // would give 140.
  expect(now.materials[0].stems).toBe(rose.stems + rose.ratio)
})
