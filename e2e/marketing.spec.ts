/*
 * Plays a florist's marketing tools in the browser: coupons, red packets, recharge rules and
 * birthday notices. The tests sign in, act on `top(page)`, then compare what the screen says with
 * the records that `backend.shop` reads by path. One test seeds its own packet through
 * `backend.put`; the others lean on rows that are already there, so fixed figures and positions
 * such as `customers[58]` hold only while that data stays as it is. Where an answer is lost or a
 * load fails, a route is set up first and taken away before the next try.
 */
import { expect, pause, signIn, test, top } from './fixtures'

test('a coupon lowers the purchase that it was chosen for', async ({ page, backend }) => {
  const suppliers: { id: number; shopId: number }[] = await backend.shop('shops/0/suppliers')
  // The `!` only quiets the type checker: without a supplier of shop 501 the destructuring throws
  // here, before any page is opened.
  const { id } = suppliers.find(({ shopId }) => shopId === 501)!
  await signIn(page, `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  // Only the cards near the screen exist.
  await top(page).getByRole('button', { name: '玫瑰', exact: true }).click()
  const rose = top(page).locator('article', { hasText: '红玫瑰 卡罗拉' }).first()
  for (let times = 0; times < 3; times++) await rose.getByRole('button', { name: '增加' }).click()
  await top(page).getByRole('button', { name: '选好了' }).click()
  // Drops the currency sign before converting, so "¥74" becomes 74. It reads the footer anew at
  // each call, and text that is no number gives NaN, which fails the comparison below.
  const total = async () => Number((await top(page).locator('footer > p b').last().innerText()).slice(1))
  await pause(page)
  await top(page).getByText('有红包可用').click()
  await top(page).getByRole('checkbox', { name: '老客户红包' }).last().click()
  await expect(top(page).getByText('已选 ¥10')).toBeVisible()
  await top(page).getByRole('button', { name: '确定' }).click()
  await expect(top(page).getByText('-¥10')).toBeVisible()
  // Read after the -¥10 is on screen and before the order is submitted, since the footer belongs
  // to the page that is then left.
  const price = await total()
  await top(page).getByRole('button', { name: '提交' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page).toHaveURL(/wechatPay|purDetails/)
  // The newest purchase is expected at the end of the list.
  const purchase = (await backend.shop('shops/0/more/purchases')).at(-1)
  // The footer reads 74 with the 10 already taken off, so both the stored discount and the shown
  // price are held to account.
  expect([purchase.discountAmount, price]).toEqual([10, 74])
  const coupons = await backend.shop('shops/0/more/shopCoupons')
  // The coupon is found by the purchase it was spent on. If none was tied to it, `find` gives
  // undefined and the match fails.
  expect(coupons.find(({ purchaseId }: { purchaseId?: number }) => purchaseId === purchase.id)).toMatchObject({
    amount: 10,
  })
})

test('a red packet is sent once, comes off the next bill, and is found as used', async ({ page, backend }) => {
  const { customers } = await backend.shop('shops/0')
  const { id, name } = customers[58]
  await signIn(page, `/admin/hb/send?customId=${id}&customName=${name}`)
  await top(page).getByLabel('红包金额').fill('12.5')
  await top(page).getByLabel('最低消费').fill('0')
  await top(page).getByLabel('有效时长').fill('30')
  // It is sent, and the answer gets lost.
  await page.route('**/hb/create-hb', async (route) => {
    // `fetch` lets the backend create the packet, and `abort` then keeps the answer from the page.
    // Aborting alone would test a request that never arrived.
    await route.fetch()
    await route.abort()
  })
  await top(page).getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  // Without this the second tap would lose its answer, too.
  await page.unrouteAll()
  await top(page).getByRole('button', { name: '发送' }).click()
  await expect(top(page).getByText('继续发放')).toBeVisible()

  await page.goto(`/#/admin/billing/index2?customId=${id}&customName=${name}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await pause(page)
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  await top(page).getByText('有红包可用').click()
  // The count proves that the second tap made no second packet: a duplicate would add one more
  // radio.
  await expect(page.locator('.bottom-sheet').getByRole('radio')).toHaveCount(2)
  await page.getByRole('radio', { name: '12.5' }).click()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await top(page).getByRole('radio', { name: '线下', exact: true }).click()
  await page.getByRole('button', { name: '提交', exact: true }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(top(page).getByText('开单成功')).toBeVisible()

  await pause(page)
  await page.goto('/#/admin/hb/stat')
  await top(page).getByRole('button', { name: '已使用' }).first().click()
  await expect(top(page).locator('article', { hasText: name })).toContainText('已使用')
})

test('a rule set up on the page earns a recharge its red packets; one that did not load is not saved over', async ({
  page,
  backend,
}) => {
  await page.route('**/shop/get-recharge-setting', (route) => route.abort())
  await signIn(page, '/admin/recharge/rechargeSetting')
  await expect(top(page).getByText('加载失败，点击重试')).toBeVisible()
  // Checked after the failure message is up, because a count of zero would also hold on a page
  // that has not drawn anything yet.
  await expect(top(page).getByRole('button', { name: '全部保存' })).toHaveCount(0)
  await page.unrouteAll()
  await top(page).getByText('加载失败，点击重试').click()

  await top(page).getByRole('button', { name: '创建规则' }).click()
  await top(page).getByLabel('充值满').fill('300')
  await top(page).getByLabel('红包金额').fill('33')
  await top(page).getByLabel('最低消费').fill('0')
  await top(page).getByLabel('发放数量').fill('2')
  await top(page).getByLabel('有效时长').fill('30')
  await top(page).getByRole('button', { name: '确定' }).click()
  // Two packets of 33 make the 66 that the rule announces.
  await expect(top(page).getByText('满300元，送2个红包(共66元)')).toBeVisible()

  const { id } = (await backend.shop('shops/0')).customers[59]
  // The recharge is posted directly, not by the page's own code, so the token has to be taken from
  // the page's storage and sent along.
  const token = await page.evaluate(() => localStorage.getItem('token')!)
  // 499 lies above the 300 of the rule and still earns the two packets of one rule, which the list
  // then has to show.
  const form = { customId: id, amount: 499, payWay: 0 }
  await page.request.post('/api/recharge/man-recharge', { form, headers: { token } })
  await page.goto(`/#/admin/hb/list?customId=${id}&getType=2`)
  await expect(top(page).locator('article', { hasText: '¥33' })).toHaveCount(2)
})

test('whoever has a birthday tomorrow is told once', async ({ page }) => {
  await signIn(page, '/admin/birthday/board')
  const waiting = top(page).locator('article').getByRole('button', { name: '待通知' })
  // `count()` does not wait. Without this line it could read 0 before the list has loaded.
  await expect(waiting.first()).toBeVisible()
  const count = await waiting.count()
  await top(page).getByRole('button', { name: '通知明天生日' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText(`已通知${count}位客户`)).toBeVisible()
  // `waiting` is a locator and looks again each time, so this counts the buttons that are left
  // after the notice.
  await expect(waiting).toHaveCount(0)
})

test('a red packet from a recharge comes off what is paid from the balance alone', async ({ page, backend }) => {
  const { customers, redPackets, more } = await backend.shop('shops/0')
  const { id: customId, name } = customers.find((row: any) => row.balance > 300 && !row.delStatus)
  // The other settings are spread in, so that writing the whole object back changes `hbPayable`
  // alone.
  await backend.put('shops/0/more/rechargeSetting', { ...more.rechargeSetting, hbPayable: 0 })
  const own = { id: 77_777, customId, getType: 2, amount: 5, minConsume: 0, status: 0, name: '充值红包' }
  const always = { scopeType: 1, specialApplicable: 1, beginTime: 1, endTime: 4_102_416_000 }
  // Later spreads win: the first packet lends the fields that neither object names, and `own` sets
  // the customer, the amount and the name looked for below.
  await backend.put('shops/0/redPackets', [...redPackets, { ...redPackets[0], ...always, ...own }])

  await signIn(page, `/admin/billing/index2?customId=${customId}&customName=${encodeURIComponent(name)}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await top(page).getByRole('button', { name: '选好了' }).last().click()
  // The packet is for payment from the balance, so the test needs that choice to be in force
  // before it opens the sheet.
  await expect(top(page).getByRole('radio', { name: '余额', exact: true })).toBeChecked()
  const total = top(page).locator('footer b').last()
  // The total without a packet. It must differ once the packet is chosen and come back to exactly
  // this text when the packet is dropped.
  const whole = await total.innerText()
  await top(page).getByText('有红包可用').click()
  await page.getByRole('radio', { name: /充值红包.*仅余额支付/ }).click()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expect(total).not.toHaveText(whole)
  // Changing the way of paying is what takes the packet off again; nobody deselects it by hand.
  await top(page).getByRole('radio', { name: '线下', exact: true }).click()
  await expect(page.getByText('这个红包仅余额支付可用，已取消使用')).toBeVisible()
  await expect(total).toHaveText(whole)
})
