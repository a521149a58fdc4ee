/*
 * Checks signing in by password, SMS code and carrier, signing out, and the cash till on the
 * account page. Many tests are about timing: a route handler holds back or drops an answer while
 * the page moves on, and the late result must not overwrite newer input or a newer login. Windows
 * of one context share localStorage, so a sign-in in one affects the other, whereas separate
 * contexts act as separate devices. Waits for responses and page loads are created before the
 * action that causes them.
 */
import { expect, signIn, test, top, typeLogin } from './fixtures'

const owner = '13800000001'

test('a day with the till: sign in, count cash in and out, rename the shop, sign out', async ({ page, backend }) => {
  await page.goto('/#/admin/home/me')
  await page.getByRole('button', { name: '登录', exact: true }).click()

  await page.getByRole('button', { name: '账号密码登录' }).click()
  // Hides the imported signIn within this test, which goes through the login form by hand.
  const signIn = top(page).getByRole('button', { name: '登录', exact: true })
  await page.getByPlaceholder('请输入手机号').fill(owner)
  await page.getByPlaceholder('请输入密码').fill('tulips')
  await signIn.click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await page.getByPlaceholder('请输入密码').fill('petalyst')
  // The agreement was accepted on the first try, so the second one goes ahead without asking
  // again.
  await signIn.click()

  const cash = top(page).locator('.cash dd')
  const figure = async () => Number(await cash.innerText())
  // figure() reads once without retrying, so the amount must be on the page first; otherwise
  // before could become NaN or 0 and spoil the sums below.
  await expect(cash).toHaveText(/^\d+\.\d\d$/)
  const before = await figure()

  // Leaves the outcome to the caller. After a refusal the form stays open, which is why the next
  // amount is filled in directly and the last refusal is ended with 取消.
  const move = async (way: string, amount: string) => {
    await page.getByRole('button', { name: way, exact: true }).click()
    await page.getByLabel('金额').fill(amount)
    await page.getByRole('button', { name: '确定' }).click()
  }
  await move('存入', '0')
  await expect(page.getByText('请填写金额')).toBeVisible()
  await page.getByLabel('金额').fill('88.05')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(cash).toHaveText((before + 88.05).toFixed(2))
  await move('提取', '19.99')
  // 88.05 − 19.99 = 68.06. From 100.00 the till goes to 188.05 and then to 168.06; toFixed also
  // removes the rounding noise of the addition.
  await expect(cash).toHaveText((before + 68.06).toFixed(2))
  await move('提取', '9999999')
  await expect(page.getByText('现金不足')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()

  await page.getByRole('button', { name: '变动明细' }).click()
  const newest = top(page).locator('.rows .row')
  // The newest movement comes first. Here the balance is expected without trailing zeros, so
  // Number turns a text such as 168.10 into 168.1.
  await expect(newest.nth(0)).toContainText(`-19.99${Number((before + 68.06).toFixed(2))}`)
  await expect(newest.nth(1)).toContainText(`88.05${Number((before + 88.05).toFixed(2))}`)
  await page.goBack()

  // The till has the money, but the reply gets lost: whoever gives up must not read the old figure and book again.
  await page.route('**/shop-money/in?*', (route) => route.fetch().then(() => route.abort()))
  await move('存入', '5')
  await expect(page.getByText('网络异常')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page.getByText('已经成功：存入现金 ¥5')).toBeVisible()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  // The 5 counts once, 68.06 + 5 = 73.06, although the page got no answer to the booking.
  await expect(cash).toHaveText((before + 73.06).toFixed(2))

  await page.goto('/#/admin/home/edit')
  const name = top(page).getByRole('textbox')
  // inputValue() doesn't wait for the name to be loaded, so this line does.
  await expect(name).not.toHaveValue('')
  const old = await name.inputValue()
  await name.click()
  // Emptied for a new one, it still shows the old name.
  await expect(name).toHaveValue('')
  await expect(name).toHaveAttribute('placeholder', old)
  await page.getByRole('button', { name: '修改' }).click()
  await expect(page.getByText('请填写门店名称')).toBeVisible()
  await name.fill('山茶与你')
  await page.getByRole('button', { name: '修改' }).click()
  await expect(top(page).getByText('山茶与你', { exact: true })).toBeVisible()
  expect(await backend.shop('shops/1/info/merchantName')).toBe('山茶与你')

  await page.goto('/#/admin/home/me')
  // The server carries out the first sign-out but its answer is dropped; times: 1 lets later
  // requests through. The browser must still forget the login.
  await page.route('**/admin/clear-login*', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await page.getByRole('button', { name: '退出登录' }).click()
  const restarted = page.waitForEvent('load')
  await page.getByRole('button', { name: '确认' }).click()
  await restarted
  await expect(page).toHaveURL(/workbench/)
  // Spreading copies the storage into a plain object that can be handed back from the page.
  const left = await page.evaluate(() => ({ ...localStorage }))
  // Undefined only if both token and shopId are gone.
  expect(left.token ?? left.shopId).toBeUndefined()
  // Searches the whole storage, so that no cached copy of the shop's new name stays behind under
  // another key.
  expect(JSON.stringify(left)).not.toContain('山茶')
  await page.getByRole('button', { name: '我的' }).click()
  await expect(top(page).getByText('未登录')).toBeVisible()
})

test('what a colleague takes from the till shows on the own page, and leaves alone what is being typed', async ({
  page,
  browser,
}) => {
  // The page has to be bound to the socket before the colleague acts, or the news of the
  // withdrawal could be missed.
  const listens = page.waitForResponse('**/ws/bind*')
  await signIn(page, '/admin/home/me')
  await listens
  const cash = top(page).locator('.cash dd')
  const before = Number(await cash.innerText())
  await page.getByRole('button', { name: '存入', exact: true }).click()
  await page.getByLabel('金额').fill('88.05')

  const colleague = await (await browser.newContext()).newPage()
  await signIn(colleague, '/admin/home/me', '13800000002')
  await colleague.getByRole('button', { name: '提取', exact: true }).click()
  await colleague.getByLabel('金额').fill('19.99')
  await colleague.getByRole('button', { name: '确定' }).click()
  // Only the colleague's 19.99 is taken off; the 88.05 is typed but not confirmed, and must stay
  // in its field.
  await expect(cash).toHaveText((before - 19.99).toFixed(2))
  await expect(page.getByLabel('金额')).toHaveValue('88.05')
  await colleague.close()
})

test('a code by SMS signs in, and the next one has to wait', async ({ page, backend }) => {
  await page.goto('/#/admin/home/login')
  await page.getByRole('button', { name: '短信登录' }).click()
  await page.getByPlaceholder('请输入手机号').fill(owner)
  await page.getByRole('button', { name: '获取验证码' }).click()
  // The countdown shows that the code was requested, so the newest entry in smsCodes can be read
  // next.
  await expect(page.getByRole('button', { name: /^\d+s$/ })).toBeDisabled()
  const smsCodes = await backend.shop('smsCodes')
  await page.getByPlaceholder('请输入验证码').fill(smsCodes.at(-1).code)
  await page.getByRole('checkbox').click()
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(/workbench/)
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeTruthy()
})

test('a window does not go on for somebody who has signed out in another one', async ({ page, context }) => {
  await signIn(page, '/admin/tools/calculator')
  await expect(top(page)).toContainText('应收金额')
  // A second window of the same context, so this login replaces the one the calculator is running
  // under.
  await signIn(await context.newPage(), '/admin/home/me', '13800000002')
  await expect(page).toHaveURL(/workbench/)
  await page.getByRole('button', { name: '我的' }).click()
  await expect(top(page)).toContainText('陈小美')
})

test('the old name of the shop comes late and leaves the new one alone', async ({ page }) => {
  let answer = () => {}
  // The promise runs its executor at once, so answer already holds resolve when the handler waits.
  // Calling it lets the request go on.
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/shop/current-shop', async (call) => {
    await held
    await call.continue()
  })
  await signIn(page, '/admin/home/edit')
  const name = top(page).getByRole('textbox').first()
  await name.fill('新的名字')
  const late = page.waitForResponse('**/shop/current-shop')
  answer()
  await (await late).finished()
  // The typed name is there already, so the check would pass immediately. The pause gives a late
  // answer the time to do its damage first.
  await page.waitForTimeout(200)
  await expect(name).toHaveValue('新的名字')
})

test('a money list that did not come is asked for again by itself', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  const lists = ['money', 'wallet', 'wxFreeze'].map((name) => `/#/admin/home/${name}ChangeList`)
  for (const address of lists) {
    await page.route('**/api/**', (call) => call.abort())
    await page.goto(address)
    const retry = top(page).getByRole('button', { name: '加载失败，点击重试' })
    await expect(retry).toBeVisible()
    await page.unroute('**/api/**')
    // Nobody taps the button: once the requests get through again, the list must recover unaided.
    await expect(retry).toBeHidden()
    // Not every account has moved today.
    await expect(top(page).locator('.heads').or(top(page).getByText('暂无数据'))).toBeVisible()
  }
})

test('signing in again in another window leaves the bill on the counter', async ({ page, context }) => {
  await signIn(page, '/admin/billing/index2?customId=0')
  await top(page).getByRole('button', { name: '增加' }).first().click()
  const total = /已选 1扎/
  await expect(top(page)).toContainText(total)
  // The same account signs in again, which restarts the first window; the bundle chosen there must
  // still be on the bill afterwards.
  await signIn(await context.newPage(), '/admin/home/me')
  await expect(page).toHaveURL(/workbench/)
  await page.goto('/#/admin/billing/index2?customId=0')
  await expect(top(page)).toContainText(total)
})

test('one-click login: the carrier fails, then knows the number', async ({ page }) => {
  await page.goto('/#/admin/home/login')
  await page.evaluate(() => localStorage.setItem('testCarrier', '30005'))
  await page.getByRole('checkbox').click()
  const oneClick = page.getByRole('button', { name: '本机号码一键登录' })
  await oneClick.click()
  await page.getByRole('button', { name: '取消' }).click()
  await page.getByText('请看视频操作后再试').waitFor()
  await page.getByRole('button', { name: '取消' }).click()

  const carrier = page.locator('.carrier')
  // Sets the number the simulated carrier reports, then gives consent. The last click is limited
  // to .carrier because the login page has a button of the same name.
  const allowFor = async (mobile: string) => {
    await page.evaluate((number) => localStorage.setItem('testCarrier', number), mobile)
    await oneClick.click()
    await carrier.getByText('同意《运营商认证服务条款》').click()
    await carrier.getByRole('button', { name: '本机号码一键登录' }).click()
  }
  await allowFor('13911112222')
  await expect(page.getByText('请先注册')).toBeVisible()
  // A number without an account must not leave a token behind.
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
  await allowFor('13800000002')
  await expect(page).toHaveURL(/workbench/)
})

test('a late sign-in leaves the registration that was begun meanwhile as it is', async ({ page }) => {
  await page.goto('/#/admin/home/me')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  let answer = () => {}
  const late = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/auth/app-login*', async (route) => {
    // The server handles the login right away and only the reply is held, so the page can leave
    // the form while it is pending.
    const response = await route.fetch()
    await late
    await route.fulfill({ response })
  })
  await typeLogin(page)
  await page.goBack()
  await page.goto('/#/pagesClient/official/apply')
  const name = top(page).getByLabel('你的店名')
  await name.fill('山茶花铺')
  answer()
  // The token proves that the late reply was processed; the pause after it leaves time for an
  // unwanted change of page.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('token'))).toBeTruthy()
  await page.waitForTimeout(500)
  await expect(name).toHaveValue('山茶花铺')
  await expect(page.getByRole('heading', { name: '填写信息' })).toBeVisible()
})

test('whoever signs in while the stored login is still being taken up stays signed in', async ({ page, backend }) => {
  let answer = () => {}
  const late = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/has-token-auto-login', async (route) => {
    const response = await route.fetch()
    await late
    await route.fulfill({ response })
  })
  // This account's stored login is being confirmed while somebody signs in through the form; its
  // held reply arrives last and must not win.
  await signIn(page, '/admin/home/login', '13800000004')
  await typeLogin(page)
  await expect(page).toHaveURL(/workbench/)
  const taken = page.waitForResponse('**/has-token-auto-login')
  answer()
  await (await taken).finished()
  await page.waitForTimeout(200)
  const shop = await backend.shop('shops/0/info/id')
  // localStorage keeps strings, so the id is converted before comparing.
  expect(await page.evaluate(() => localStorage.getItem('shopId'))).toBe(String(shop))
})
