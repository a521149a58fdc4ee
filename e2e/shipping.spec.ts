/*
 * Sends orders out in four ways: by the shop's own steps, as a parcel, by a chosen runner and by a
 * ride within the city. `openingOf` supplies the address of a page together with its order, and
 * `orderOf` reads that order again once the page is done. Prices shown on the page are held
 * against the stored ones, and lost replies check that nothing is sent unquoted or twice.
 */
import type { Page } from '@playwright/test'
import { type Backend, expect, logIn, signIn, test, top } from './fixtures'

/**
 * Has no `last()`, so the name must fit exactly one button in the top page.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/** Answers the dialog that is open. */
const confirm = (page: Page) =>
  page
    .locator('.van-dialog:visible')
    .getByRole('button', { name: /确认|确定/ })
    .click()

/** The query with which a page opens, and the order in it. */
async function openingOf(backend: Backend, path: string) {
  // The backend keeps the query for each page by its path, so no order number is fixed here.
  const query: string = (await backend.shop('openings'))[path]
  // Takes the digits after `orderId=` or `id=`: ?shopId=501&id=12 gives 12, since the capital in
  // `shopId` doesn't fit.
  const id = Number(/(?:orderId|id)=(\d+)/.exec(query)![1])
  // Reads the orders at each call, so it can be used before and after a change.
  const orderOf = async () => (await backend.shop('shops/0/orders')).find((order: any) => order.id === id)
  return { page: path + query, id, orderOf }
}

test('an order without an address goes step by step from its sheet to its classification', async ({
  page,
  backend,
}) => {
  const { page: wizard, id, orderOf } = await openingOf(backend, '/admin/order/ship')
  const before = await orderOf()
  // Set up before signing in, as the request may go out while the page loads.
  const listens = page.waitForResponse('**/ws/bind*')
  await signIn(page, wizard)
  // Until this reply is there, the change made from outside further down might not reach the page.
  await listens
  await tap(page, '填写')
  await tap(page, '提交')
  await expect(page.getByText('请输入收花人姓名')).toBeVisible()
  // The first name field is the buyer's and already filled; the last one belongs to the receiver.
  await expect(top(page).getByPlaceholder('请填写姓名').first()).toHaveValue('林女士')
  await top(page).getByPlaceholder('请填写姓名').last().fill('外婆')
  await top(page).getByPlaceholder('请填写手机号').last().fill('13700004444')
  const form = { id, cardInfo: '早日康复', changed: 'id,cardInfo' }
  // Changes the card as another device would, while the form is open. `changed` lists the fields
  // that were sent.
  await page.request.post('/api/order/update', { headers: await logIn(page), form })
  // The new text has to appear without a reload, and without discarding the names typed above.
  await expect(top(page).getByLabel('贺卡内容')).toHaveValue('早日康复')
  await top(page).getByPlaceholder('请填写地址').fill('解放路 18 号')
  await tap(page, '提交')
  await tap(page, '打印')
  await tap(page, '确认')
  await confirm(page)
  await expect(top(page).getByRole('heading', { name: '送达' })).toBeVisible()
  await tap(page, '确认')
  await tap(page, '分类')
  const dialog = page.locator('.van-dialog:visible')
  await dialog.getByRole('button', { name: '送长辈' }).click()
  await confirm(page)
  // 送长辈 alone isn't enough; a type has to be chosen as well.
  await expect(page.getByText('请选择类型')).toBeVisible()
  await dialog.getByRole('button').first().click()
  await confirm(page)
  await expect(top(page)).toContainText('送长辈')
  // Neither price may change on the way, so both are compared with those from before.
  const { actPrice, orderPrice } = before
  expect(await orderOf()).toMatchObject({
    status: 4,
    sendType: 0,
    receiveUserName: '外婆',
    address: '解放路 18 号',
    cardInfo: '早日康复',
    actPrice,
    orderPrice,
  })
})

test('a parcel goes to the order’s receiver for the freight that was shown, once', async ({ page, backend }) => {
  const { page: shipping, orderOf } = await openingOf(backend, '/pagesOrder/ship')
  // Kept from before, since sending must leave the receiver's address and the customer's prices
  // alone.
  const { fullAddress, orderPrice, sendCost } = await orderOf()
  let quotes = 0
  await page.route('**/order/freight?*', async (route) => {
    // The first answer gets lost: what was never quoted is never sent.
    if (!quotes++) return route.abort()
    await route.continue()
  })
  await signIn(page, shipping)
  await tap(page, '发快递')
  await expect(page.getByText('网络异常')).toBeVisible()
  // No freight is known yet, so this tap fetches it and asks for another look instead of sending.
  await tap(page, '确定')
  await expect(page.getByText('请核对后再确定')).toBeVisible()
  const freight = top(page).locator('.van-field', { hasText: '运费' }).getByRole('textbox')
  await expect(freight).toHaveValue('¥18')
  await top(page).getByText('配送方').click()
  await page.getByRole('button', { name: '韵达快递' }).click()
  // Another carrier has another price, and the field has to follow before the parcel is sent.
  await expect(freight).toHaveValue('¥9')

  let sent = 0
  await page.route('**/order/third-send?*', async (route) => {
    // The first request books the parcel but its reply is dropped; a further one would go through.
    if (sent++) return route.continue()
    await route.fetch()
    await route.abort()
  })
  await tap(page, '确定')
  // Waits until the first request has gone out, so that the next tap is really a second attempt.
  await expect.poll(() => sent).toBe(1)
  await tap(page, '确定')
  await expect(top(page)).toContainText('配送方：韵达快递')
  await expect(top(page)).toContainText('运费：¥9')
  // The freight of ¥9 is the shop's expense and isn't added to what the customer pays.
  expect(await orderOf()).toMatchObject({ status: 3, sendType: 4, fullAddress, orderPrice, sendCost })
  await tap(page, '确认送达')
  await confirm(page)
  await expect(top(page)).toContainText('已完成')
})

test('the runner who was tapped is called and paid, and one who is no longer authorised asks nothing', async ({
  page,
  backend,
}) => {
  const { id, orderOf } = await openingOf(backend, '/admin/delivery/allDelivery')
  const balances = async () =>
    Object.fromEntries(
      (await backend.shop('shops/0/more/platformAccounts')).map((one: any) => [one.platform, one.balance]),
    )
  // All accounts are noted, so that a charge to the wrong platform shows as well.
  const before = await balances()
  await signIn(page, '/admin/delivery/deliveryManage')
  await top(page).locator('.card-box', { hasText: '达达' }).getByRole('button', { name: '取消授权' }).click()
  await confirm(page)
  await expect(top(page).locator('.card-box', { hasText: '达达' })).toContainText('未授权')

  await page.goto(`/#/admin/order/detail?id=${id}`)
  await tap(page, '呼叫跑腿')
  const rows = top(page).getByRole('radio')
  // A list of patterns must match in number and order, so this also shows that 达达 is gone.
  await expect(rows).toHaveText([/顺丰同城/, /闪送/, /蜂鸟/])
  await rows.filter({ hasText: '蜂鸟' }).click()
  await tap(page, '呼叫跑腿')
  // A runner without a quote can be selected but not called.
  await expect(page.getByText('该平台暂无报价，请选择其他平台')).toBeVisible()
  await rows.filter({ hasText: '闪送' }).click()
  // Read from the row itself: ¥12.5 gives 12.5, which the dialog has to repeat.
  const fee = Number(/¥([\d.]+)/.exec(await rows.filter({ hasText: '闪送' }).innerText())![1])
  await tap(page, '呼叫跑腿')
  await expect(page.getByText(`确认选择闪送配送，金额¥${fee}？`)).toBeVisible()
  await confirm(page)
  await expect(top(page)).toContainText('跑腿订单生成')
  expect(await orderOf()).toMatchObject({ status: 3, sendStatus: 0, deliveryId: 'shansong' })
  // Balances are in hundredths of the fee's unit. Rounding is needed because 1.1 * 100, for one,
  // isn't exactly 110. The other accounts must be as before.
  expect(await balances()).toEqual({ ...before, shansong: before.shansong - Math.round(fee * 100) })
})

test('a runner within the city is called for the fee of just this ride, and the ride tells its state', async ({
  page,
  backend,
}) => {
  const { page: call, id, orderOf } = await openingOf(backend, '/admin/express/create')
  await signIn(page, call)
  await tap(page, '查询运费')
  await expect(top(page)).toContainText('¥7.5')
  await top(page).getByLabel('重量').fill('8')
  // The fee was for the old weight, so it has to vanish as soon as that changes.
  await expect(top(page)).not.toContainText('¥7.5')
  await tap(page, '查询运费')
  await expect(top(page)).toContainText('¥10.5')
  // What is missing is said before anything is asked.
  const packages = top(page).getByLabel('包裹数量')
  await packages.fill('2')
  // Filled and emptied again, so the field has been touched and really holds nothing.
  await packages.fill('')
  await tap(page, '呼叫跑腿')
  await expect(page.getByText('请输入包裹数量')).toBeVisible()
  await expect(page.locator('.van-dialog:visible')).toHaveCount(0)
  await packages.fill('1')
  await tap(page, '呼叫跑腿')
  await confirm(page)
  await expect(page.getByText('提交成功')).toBeVisible()
  // 10.5 is stored as 1050, the fee for weight 8 and not the 7.5 quoted first.
  expect((await orderOf()).shipment.ride).toMatchObject({ platform: 'dada', price: 1050, weight: 8 })
  await page.goto(`/#/admin/express/success?orderId=${id}`)
  await expect(top(page).getByRole('heading', { name: '订单创建成功', level: 2 })).toBeVisible()
})
