/*
 * Follows money through the pages: supplier bills, withdrawals, payment accounts, the payout
 * account and the cashier. An action is taken on one page and its effect is looked for on another,
 * such as the list below, the totals or the record in the backend. The payment and contract pages
 * are simulated inside a frame. Where timing matters, a call is held back by a promise that the
 * test resolves itself, so that leaving a page or opening another surely happens before the
 * answer.
 */
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
/**
 * Searches the whole page, whereas `press` stays within `top(page)`. A question opened last comes
 * last in the document, hence the last match.
 */
const answer = (page: Page, name = '确认') => page.getByRole('button', { name, exact: true }).last().click()

test('a bill of a supplier is opened, cancelled, and the list below has changed', async ({ page }) => {
  await signIn(page, '/admin/clear/list')
  await top(page).getByRole('button', { name: '待结清' }).click()
  await expect(top(page).getByText('结账金额')).toBeVisible()
  await press(page, '取消本单')
  await answer(page)
  await expect(top(page).getByRole('heading', { name: '已取消' })).toBeVisible()
  await expect(top(page).getByRole('button', { name: '付款结清' })).toHaveCount(0)
  await pause(page)
  await page.goBack()
  // The list was loaded before the bill was cancelled, so it has to be brought up to date on
  // return: two cancelled bills and none open.
  await expect(top(page).getByText('已取消')).toHaveCount(2)
  await expect(top(page).getByText('待结清')).toHaveCount(0)
})

test('a guest reads a bill by its link, and is offered nothing else', async ({ page, backend }) => {
  const bills: { id: number; status: number; salt: string }[] = await backend.shop('shops/0/more/purchaseClears')
  // Status 1 is what the page calls 待结清. The link needs the bill's own `salt` beside its id, so
  // both are taken from the same record.
  const { id, salt } = bills.find(({ status }) => status === 1)!
  await page.goto(`/#/admin/clear/info?id=${id}&salt=${salt}`)
  await expect(top(page).getByRole('heading', { name: '待结清' })).toBeVisible()
  await expect(top(page).getByRole('button', { name: /取消本单|付款结清/ })).toHaveCount(0)
  await expect(top(page).getByText('查看明细')).toHaveCount(0)
})

test('a bill is paid from its page, and the list says so', async ({ page }) => {
  await signIn(page, '/admin/clear/list')
  await top(page).getByRole('button', { name: '待结清' }).click()
  await pause(page)
  await press(page, '付款结清')
  await pause(page)
  await press(page, '微信支付')
  await answer(page)
  const button = page.frameLocator('iframe').getByRole('button', { name: '模拟付款' })
  // The block is repeated as a whole until a click makes the button disappear, because a click may
  // come before the framed page is ready to act on it.
  await expect(async () => {
    await button.click({ timeout: 5000 })
    await expect(button).toBeHidden({ timeout: 1500 })
  }).toPass({ timeout: 20_000 })
  await expect(top(page).getByRole('status')).toHaveText('支付成功')
  await page.goBack()
  await expect(top(page).getByText('已结清')).toHaveCount(2)
  await pause(page)
  await top(page).getByRole('button', { name: '已结清' }).first().click()
  await expect(top(page).getByText('（线上）')).toBeVisible()
})

test('the balance on the own page, its newest change and the totals agree after a withdrawal', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await press(page, '提现')
  await answer(page)
  await expect(page.getByText('操作成功')).toBeVisible()
  await press(page, '余额明细')
  // The first row holds the headings. A locator is looked up again at each use, so after filtering
  // the same name means the newest row of the filtered list.
  const newest = top(page).getByRole('row').nth(1)
  await expect(newest).toContainText('提现')
  // The last cell is the balance after the change; 0 says that the withdrawal took everything.
  await expect(newest.getByRole('cell').last()).toHaveText('0')
  const amount = await newest.getByRole('cell').nth(2).innerText()

  await top(page).getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '采购', exact: true }).click()
  // A tap beside the sheet, which never reaches the foot of the screen, drops the choice.
  const beside = page.locator('.van-overlay:visible')
  await beside.click({ position: { x: 10, y: (await beside.boundingBox())!.height - 10 } })
  await expect(newest).toContainText('提现')
  await top(page).getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '采购', exact: true }).click()
  await answer(page, '确定')
  await expect(newest).toContainText('采购花材')
  await newest.click()
  await expect(top(page).getByText('供货商')).toBeVisible()

  await page.goto('/#/pagesStore/me/withdraw')
  // The two pages write the amount differently: -120.5 in the changes is looked for as 120.50
  // among the withdrawals.
  await expect(top(page).getByRole('row').nth(1)).toContainText(Math.abs(Number(amount)).toFixed(2))
})

test('an account is applied for in two sittings, signed, opened and made the current one', async ({
  page,
  backend,
}) => {
  const upload = async (title: string) => {
    // The wait for the file chooser is started before the tap that opens it and awaited
    // afterwards, or the event could be missed.
    const chooser = page.waitForEvent('filechooser')
    await top(page)
      .getByRole('button', { name: `请上传${title}` })
      .click()
    await (await chooser).setFiles('public/gathering/scan.jpg')
    await expect(top(page).getByAltText(`${title}照片`)).toBeVisible()
    await expect(page.getByText('上传识别中')).toBeHidden({ timeout: 10_000 })
  }
  // Opens the row and taps the names in the order given, so a choice in steps, like province and
  // then city, is one call.
  const choose = async (row: string, ...names: string[]) => {
    await top(page).getByLabel(row).click()
    for (const name of names) await page.getByRole('button', { name, exact: true }).click()
  }
  await signIn(page, '/admin/lakala/lakala')
  await press(page, '新增收款账户')
  await press(page, '下一步')
  await expect(page.getByText('请填写完整必填信息')).toBeVisible()
  for (const title of ['营业执照', '身份证人像面', '身份证国徽面']) await upload(title)
  // Nobody has typed this name: it was read from the uploaded pictures.
  await expect(top(page).getByLabel('法人姓名')).toHaveValue('林晓月')
  await press(page, '下一步')
  await top(page).getByLabel('商户经营名称').fill('花漾时光新店')
  await press(page, '下一步')
  await upload('银行卡照片')
  await choose('开户地区', '浙江', '杭州')
  await choose('开户支行', '中国工商银行杭州人民路支行')

  // Left in the middle of a word.
  await top(page).getByLabel('开户名').fill('林晓月（花漾）')
  // Goes back straight after typing, with no button pressed, so the draft has to be kept on
  // leaving.
  await page.goBack()
  await top(page).getByRole('button', { name: '继续填写' }).first().click()
  await expect(top(page).getByLabel('开户名')).toHaveValue('林晓月（花漾）')
  await choose('开户地区', '浙江', '宁波')
  // A branch belongs to its city. Changing the city must empty it, or the application would name a
  // bank branch in the wrong place.
  await expect(top(page).getByLabel('开户支行')).toHaveValue('')
  await choose('开户支行', '中国工商银行宁波人民路支行')
  await press(page, '下一步')
  // Carried over from the trading name typed two steps earlier.
  await expect(top(page).getByLabel('门店名称')).toHaveValue('花漾时光新店')
  await press(page, '下一步')

  // The first attempt comes before signing and must be refused. The same button is pressed again
  // once the contract is shown as complete.
  await press(page, '提交审核')
  await expect(page.getByText('请先签署电子合同')).toBeVisible()
  await press(page, '生成并签署电子合同')
  const sign = page.frameLocator('iframe').getByRole('button', { name: '模拟签署' })
  await expect(async () => {
    await sign.click({ timeout: 5000 })
    await expect(sign).toBeHidden({ timeout: 1500 })
  }).toPass({ timeout: 20_000 })
  await page.goBack()
  await expect(top(page).getByText('已完成')).toBeVisible()
  await press(page, '提交审核')

  // The platform has looked it through.
  await expect(top(page).getByRole('button', { name: '新增收款账户' })).toBeVisible()
  const place = 'shops/0/more/paymentAccounts/applications'
  const applications: object[] = await backend.shop(place)
  // The application just sent is the last in the list. A submission time of 0 lies far in the
  // past, so the next refresh finds the review finished and a third account appears.
  await backend.put(`${place}/${applications.length - 1}/submittedAt`, 0)
  await page.reload()
  await top(page).getByRole('button', { name: '刷新状态' }).first().click()
  await expect(page.getByText('状态已刷新')).toBeVisible()
  await expect(top(page).locator('.account')).toHaveCount(3)
  await press(page, '设为当前')
  await expect(top(page).locator('.account').last().getByText('收款账户')).toBeVisible()
})

test('two phones fill in one application, and a slow line loses nothing', async ({ page, browser }) => {
  const other = await (await browser.newContext()).newPage()
  const field = (phone: Page, name: string) => top(phone).getByLabel(name, { exact: true })
  // Leaving the form saves what was typed, and entering it again loads the draft, so this serves
  // both to send and to fetch.
  const reopen = async (phone: Page) => {
    await pause(phone)
    await phone.goBack()
    await top(phone).getByRole('button', { name: '继续填写' }).first().click()
  }
  await signIn(page, '/admin/lakala/lakala')
  await press(page, '新增收款账户')
  await expect(field(page, '法人姓名')).toBeVisible()
  await signIn(other, '/admin/lakala/lakala')
  await top(other).getByRole('button', { name: '继续填写' }).first().click()
  await expect(field(other, '法人姓名')).toBeVisible()

  await field(page, '法人姓名').fill('林晓月')
  await reopen(page)
  await field(other, '身份证号').fill('330106198803081223')
  await reopen(other)
  // The second phone had opened the form before the name was typed and then saved a number. The
  // name must still be there, so its empty field was not taken as a change.
  await expect(field(other, '法人姓名')).toHaveValue('林晓月')

  // This phone still shows the form without the number: looking at it changes nothing.
  await expect(field(page, '身份证号')).toHaveValue('')
  await reopen(page)
  await expect(field(page, '身份证号')).toHaveValue('330106198803081223')

  // The save of what is typed last is still on its way when the form is opened again.
  let arrive = () => {}
  const line = new Promise<void>((resolve) => (arrive = resolve))
  // Holds back the draft's saves until `arrive` is called; after that they pass without delay.
  await page.route('**/save-draft', async (route) => line.then(() => route.continue()))
  await field(page, '法人姓名').fill('林月')
  await reopen(page)
  // The server does not have this name yet, so it can only come from what the phone itself has
  // kept.
  await expect(field(page, '法人姓名')).toHaveValue('林月')
  arrive()
  // The released save arrives at a moment the test cannot see, so the other phone reopens the form
  // until the name is there.
  await expect(async () => {
    await reopen(other)
    await expect(field(other, '法人姓名')).toHaveValue('林月', { timeout: 1000 })
  }).toPass()
})

test('a payout account that was just changed on another phone keeps its card', async ({ page, browser, backend }) => {
  const other = await (await browser.newContext()).newPage()
  // The first phone gets no push messages, so it goes on showing the old card after the second one
  // has saved.
  await page.routeWebSocket(/.*/, () => undefined)
  for (const phone of [page, other]) await signIn(phone, '/pagesStore/me/cashSet')
  const held = () => backend.shop('shops/0/more/payoutAccount')
  // Read before anything is submitted, as the name that must still stand after the first phone's
  // refused attempt.
  const { cashName } = await held()
  await top(page).getByLabel('姓名').fill('林小月')
  await top(other).getByLabel('银行卡号').fill('6217000010001234567')
  await press(other, '提交')
  await expect(other.getByText('操作成功')).toBeVisible()

  // This form holds a new name beside the old card number. Storing it would undo the colleague's
  // card, so the page has to refuse and show the number that now stands.
  await press(page, '提交')
  await expect(page.getByText('提现账号刚刚改过，请核对后再提交')).toBeVisible()
  await expect(top(page).getByLabel('银行卡号')).toHaveValue('6217000010001234567')
  expect(await held()).toMatchObject({ cashName, cashAccount: '6217000010001234567' })
  // The name is typed again for the second attempt, which now goes out with the new card and may
  // change both.
  await top(page).getByLabel('姓名').fill('林小月')
  await press(page, '提交')
  await expect(page.getByText('操作成功')).toBeVisible()
  expect(await held()).toMatchObject({ cashName: '林小月', cashAccount: '6217000010001234567' })
})

test('a late cashier opens over no other page, and a form that was covered closes when it shows again', async ({
  page,
  backend,
}) => {
  /** Something else is opened over the page before the call is answered. */
  const cover = async (path: string, act: () => Promise<void>) => {
    let answerNow = () => undefined as void
    const covered = new Promise<void>((resolve) => (answerNow = resolve))
    await page.route(`**/api/${path}*`, (route) => covered.then(() => route.continue()))
    // `sent` makes sure the call has left before another page is opened, and the route keeps its
    // answer back meanwhile. The wait for the reply is likewise set up before the answer is
    // released.
    const sent = page.waitForRequest(`**/api/${path}*`)
    await act()
    await sent
    await page.goto('/#/admin/clear/list')
    await expect(top(page).getByRole('button', { name: '待结清' })).toBeVisible()
    const reply = page.waitForResponse(`**/api/${path}*`)
    answerNow()
    await reply
    // That nothing opens cannot be waited for, so the page gets a fixed time in which a late
    // cashier would have shown up.
    await page.waitForTimeout(1500)
  }
  await signIn(page)
  await page.goto('/#/admin/home/walletRecharge')
  await cover('main-wallet/recharge', () => press(page, '立即充值'))
  await expect(page.getByText('模拟付款')).toHaveCount(0)
  await page.goBack()
  // The route is still in place, but its promise has been resolved, so this call goes through at
  // once and the cashier may open.
  await press(page, '立即充值')
  await expect(page.getByText('模拟付款')).toBeVisible()
  await answer(page, '放弃付款')

  await page.goto('/#/admin/ghs/addGhs')
  await top(page).getByLabel('名称').fill('早市老张')
  await cover('ghs/add-ghs', () => press(page, '添加'))
  await page.goBack()
  // One step back uncovers the form, which closes itself because its supplier has been added, and
  // so the recharge page below it appears.
  await expect(top(page).getByText('钱包余额')).toBeVisible()
  const suppliers: { name: string }[] = await backend.shop('shops/0/suppliers')
  // Exactly one supplier: the late answer neither lost the save nor led to a second one.
  expect(suppliers.filter(({ name }) => name === '早市老张')).toHaveLength(1)
})
