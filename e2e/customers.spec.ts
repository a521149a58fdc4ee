/*
 * Drives the shop's customer pages in a browser and checks balances, delivery rules, new
 * customers, levels, addresses and the customer picker. Each test signs in through the fixtures,
 * which reset the backend beforehand, so expected figures such as a starting balance of 0 do not
 * depend on test order. Results are read from the page on top, and in two tests also from the
 * backend's records. Tests that move money confirm an amount in a dialog and then read the figure
 * it should have changed.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, pause, signIn, test, top } from './fixtures'

/**
 * Matches the tile by the text it contains and takes its first bold element. The locator is looked
 * up again on each try, so an expectation on it waits for a late balance.
 */
const figure = (page: Page, name: string) => top(page).locator('.figures > *', { hasText: name }).locator('b').first()

/** Types an amount into the open dialog and confirms it. */
async function book(page: Page, action: string, amount: string, ok: string) {
  await top(page).getByRole('button', { name: action, exact: true }).click()
  // The text 备注 tells this dialog from others, so the last line can wait for this one to close.
  const dialog = page.getByRole('dialog').filter({ hasText: '备注' })
  await dialog.getByPlaceholder('请输入金额').fill(amount)
  await dialog.getByRole('button', { name: ok, exact: true }).last().click()
  // A second question follows the form. When ok is 确认 as well, both buttons can match, and last()
  // takes the one later in the document.
  await page.getByRole('button', { name: '确认', exact: true }).last().click()
  await expect(dialog).toBeHidden()
}

test('a balance is topped up and taken back, each once, and the logs tell of it', async ({ page }) => {
  await signIn(page, '/admin/member/detail?id=3005')
  await expect(figure(page, '余额')).toHaveText('0')
  // The reply gets lost; the florist tries again.
  let lost = false
  await page.route('**/recharge/man-recharge', async (route) => {
    if (lost) return route.continue()
    // Set before the first await, so a repeat that arrives while the first call is still running
    // goes straight through.
    lost = true
    await route.fetch()
    await route.abort()
  })
  await top(page).getByRole('button', { name: '充值', exact: true }).click()
  const dialog = page.getByRole('dialog').filter({ hasText: '付款方式' })
  const submit = dialog.getByRole('button', { name: '充值', exact: true })
  // Without an amount the form only shows a hint and stays open for the steps below.
  await submit.click()
  await expect(page.getByText('请填写充值金额')).toBeVisible()
  await dialog.getByPlaceholder('请输入金额').fill('200')
  await dialog.getByRole('button', { name: '现金' }).click()
  // Round 0 is booked by the backend but its reply is dropped; round 1 sends the same 200 again.
  // The amount must still be in the field after the failure.
  for (let time = 0; time < 2; time++) {
    await expect(dialog.getByPlaceholder('请输入金额')).toHaveValue('200')
    await submit.click()
    await page.getByRole('button', { name: '确认', exact: true }).click()
    // Holds round 1 back until the first call has been caught.
    if (!time) await expect.poll(() => lost).toBe(true)
  }
  await expect(dialog).toBeHidden()
  // Two calls of 200 reached the backend, so 400 here would mean that the repeat was booked as
  // well.
  await expect(figure(page, '余额')).toHaveText('200')

  await book(page, '减余额', '50.5', '确认')
  await expect(figure(page, '余额')).toHaveText('149.5')

  await pause(page)
  await top(page).getByText('余额变动').click()
  const changes = top(page).locator('.change')
  await expect(changes.filter({ hasText: /减余额.*-50.5.*余额 149.5/ })).toHaveCount(1)
  // A list of one pattern also demands exactly one matching row, so a second log entry for the
  // top-up fails here.
  await expect(changes.filter({ hasText: '充值' })).toHaveText([/\+200.*余额 200/])
})

test('a choice of the delivery rule that was refused can be made again', async ({ page }) => {
  await signIn(page, '/admin/member/detail?id=3006')
  const rule = top(page).locator('.home-rule')
  await rule.getByLabel('最低消费金额').click()
  // Only the first save is answered here, with a refusal that never reaches the backend; the
  // second one goes through.
  await page.route('**/custom/modify-home-amount**', (route) => route.fulfill({ json: { code: 0, msg: '稍后再试' } }), {
    times: 1,
  })
  const freight = rule.getByRole('radio', { name: '收运费' })
  await freight.click()
  await expect(page.getByText('稍后再试')).toBeVisible()
  // The radio has to fall back, or the next click would land on a choice that already looks made.
  await expect(freight).not.toBeChecked()
  await freight.click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(freight).toBeChecked()
  // After a reload the form is filled afresh, so the two amounts below are not leftovers of the
  // earlier screen.
  await page.reload()
  await expect(rule.getByLabel('最低消费金额')).toHaveValue('200')
  await expect(rule.getByLabel('运费')).toHaveValue('10')
})

test('two phones change a customer’s delivery rule, and both changes stand', async ({ page, browser, backend }) => {
  const other = await (await browser.newContext()).newPage()
  // This socket is never connected to the server, so the first phone hears nothing of the other's
  // change and keeps its old form.
  await page.routeWebSocket(/.*/, () => undefined)
  // Both phones load the rule before either saves; otherwise the second would start from the first
  // one's change.
  for (const phone of [page, other]) {
    await signIn(phone, '/admin/member/detail?id=3006')
    await expect(top(phone).getByLabel('最低消费金额')).toHaveValue('200')
  }
  // The phone with the outdated form saves last. If it sent its whole form, its old 最低消费扎数 would
  // overwrite the 12.
  for (const [phone, field, amount] of [
    [other, '最低消费扎数', '12'],
    [page, '最低消费金额', '70'],
  ] as const) {
    await top(phone).getByLabel(field, { exact: true }).fill(amount)
    await top(phone).locator('.van-cell', { hasText: field }).getByRole('button', { name: '确定' }).click()
    await expect(phone.getByText('修改成功')).toBeVisible()
  }
  const customers: any[] = await backend.shop('shops/0/customers')
  expect(customers.find(({ id }) => id === 3006)).toMatchObject({ homeAmount: 70, homeNum: 12 })
})

test('a new customer pays in and gets it back', async ({ page, backend }) => {
  await signIn(page, '/admin/custom/addCustom')
  const add = top(page).getByRole('button', { name: '提交' })
  await top(page).getByPlaceholder('请填写客户名称').fill('小满花友')
  await top(page).getByPlaceholder('请填写手机号').fill('13912345678')
  // The number has been typed only once so far, so this attempt is turned down.
  await add.click()
  await expect(page.getByText('客户的确认手机号有误')).toBeVisible()
  await top(page).getByPlaceholder('请再填写一次手机号').fill('13912345678')
  await add.click()
  await page.goto('/#/admin/home/member')
  await top(page).getByRole('button', { name: '小满花友' }).click()
  await expect(figure(page, '余额')).toHaveText('0')
  await book(page, '充值', '300', '充值')
  await expect(figure(page, '余额')).toHaveText('300')

  await pause(page)
  await top(page).getByText('充值记录').click()
  // The log opens already narrowed to the customer it was reached from.
  await expect(top(page).getByPlaceholder('客户姓名 / 手机尾号4位')).toHaveValue('小满花友')
  await top(page).getByRole('button', { name: '退款' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(top(page).getByText('已退款')).toBeVisible()
  // A refunded payment must not offer its refund again.
  await expect(top(page).getByRole('button', { name: '退款' })).toHaveCount(0)
  await page.goBack()
  await expect(figure(page, '余额')).toHaveText('0')
  const customers = await backend.shop('shops/0/customers')
  // The new customer is the last record. Of the 300 paid in and refunded, neither balance nor
  // growth may remain.
  expect(customers.at(-1)).toMatchObject({ name: '小满花友', balance: 0, growth: 0 })
})

test('levels and addresses are changed', async ({ page }) => {
  await signIn(page, '/admin/member/level')
  await top(page).getByLabel('开启普通会员的折扣').click()
  // The keyboard types into whatever has focus, so wait until the switch has moved it to the
  // field.
  await expect(top(page).getByLabel('普通会员的折扣', { exact: true })).toBeFocused()
  await page.keyboard.type('9.9')
  await top(page).getByRole('button', { name: '提交修改' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await page.goto('/#/admin/member/level')
  await expect(top(page).getByLabel('普通会员的折扣', { exact: true })).toHaveValue('9.9')

  await page.goto('/#/admin/member/detail?id=3002')
  await top(page).getByRole('button', { name: '修改地址' }).click()
  const door = top(page).getByPlaceholder('楼号门牌号')
  const choose = async (place: string) => {
    await top(page).getByRole('textbox', { name: '地址' }).click()
    await page.getByPlaceholder('请填写地址搜索').fill(place)
    await page.locator('.place').first().click()
  }
  await choose('天一')
  await door.fill('1708室')
  // The door number belongs to the place in the former city.
  await top(page).getByLabel('城市').click()
  await page.getByPlaceholder('搜索城市').fill('宁波')
  await page.getByRole('button', { name: '浙江省 宁波市' }).click()
  await expect(door).toHaveValue('')
  await choose('翠苑')
  await door.fill('3幢')
  await top(page).getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(top(page).getByText(/翠苑.*3幢/)).toBeVisible()
})

test('the picker follows what a colleague sells, and no row moves under the thumb', async ({ page }) => {
  // Starts listening before the page opens, since the reply may come while signing in. Awaiting it
  // later makes sure that the page is bound before the order is placed.
  const listens = page.waitForResponse('**/ws/bind*')
  await signIn(page, '/admin/custom/selectCustom')
  const rows = top(page).locator('.list-row')
  // Reads the rows once without waiting, hence the check for 20 rows before the first call.
  const names = () => rows.locator('.line').allInnerTexts()
  await expect(rows).toHaveCount(20)
  await listens
  const before = await names()

  const product = JSON.stringify([{ productId: 1001, bigNum: 1, smallNum: 0, property: 1 }])
  const form = { customId: 3028, orderType: 2, product, hasPay: 2, sendType: 1, getGoods: 1, modifyPrice: 39 }
  const owed = rows.filter({ hasText: '冯浩然' }).locator('.debt')
  // Turns a text such as 欠款120 into 120; with the order of 39 the row must then read 欠款159.
  const debt = Number((await owed.innerText()).replace('欠款', ''))
  // Sent outside the page and under logIn's default account, not the one signed in above, so the
  // page has to learn of the order by itself.
  await page.request.post('/api/order/create-order', { form, headers: await logIn(page) })
  await expect(owed).toHaveText(`欠款${debt + 39}`)
  // Compared only after the new debt is shown, when the update has reached the list. A list sorted
  // anew by then would differ here.
  expect(await names()).toEqual(before)
})
