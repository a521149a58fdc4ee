/*
 * Covers how the app keeps, loses and regains its pages: the size of the first load, the stack of
 * open pages, code that fails to arrive, ended logins and the pull that loads anew. Faults are
 * made by aborting chosen requests and undone with `unroute`, after which the page has to recover,
 * in some tests by a button and in others by itself. Locators are looked up at each use, so one
 * built on `top` can mean another page once the stack has changed.
 */
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import type { Page } from '@playwright/test'
import { expect, signIn, test, top, typeLogin } from './fixtures'

const title = (page: Parameters<typeof top>[0]) => top(page).getByRole('heading').first()

test('what comes before the first page stays small', () => {
  // This reads the finished build, so `dist` has to be there and up to date. Whatever index.html
  // names under assets counts; the pattern stops at the closing quote.
  const files = readFileSync('dist/index.html', 'utf8').match(/assets\/[^"]+/g)!
  const bytes = files.map((file) => gzipSync(readFileSync(`dist/${file}`)).length)
  // Each file is packed by itself, as it would be sent, and the sizes are added. The limit of 60
  // stands for 61440 bytes.
  const kilobytes = bytes.reduce((sum, size) => sum + size, 0) / 1024
  expect(kilobytes, 'main.ts or the workbench imports something that could come later').toBeLessThan(60)
})

test('a page deep in the stack comes back as it was left', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await page.goto('/#/admin/home/edit')
  const name = top(page).getByRole('textbox').first()
  await name.fill('改了一半的名字')
  await page.goto('/#/admin/home/moneyChangeList')
  await expect(title(page)).toHaveText('变动明细')
  await page.goto('/#/admin/home/register')
  await top(page).getByText('一、服务内容').waitFor()
  // While the privacy page is on top this locator would look there, so it is used again only after
  // the way back.
  const box = top(page).locator('.box')
  // How far it goes depends on the phone's letters.
  await box.evaluate((element) => element.scrollTo(0, 300))
  const left = await box.evaluate((element) => element.scrollTop)
  // A page built anew would stand at 0 as well, and then the comparison below would prove nothing.
  expect(left).toBeGreaterThan(0)
  await page.goto('/#/admin/home/privacy')
  await expect(title(page)).toHaveText('隐私政策')
  await page.goBack()
  await expect(title(page)).toHaveText('服务协议')
  await expect.poll(() => box.evaluate((element) => element.scrollTop)).toBe(left)
  await page.goBack()
  await page.goBack()
  await expect(name).toHaveValue('改了一半的名字')
})

test('the way back ends at the workbench, and an unknown address leads nowhere', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await expect(top(page)).toContainText('林晓')
  await page.goto('/#/admin/home/edit')
  await expect(title(page)).toHaveText('花店名称修改')
  await page.goto('/#/admin/home/nowhere')
  await expect(page.getByText('开发中')).toBeVisible()
  // The refused address must not stay in the address bar, and the form has to remain on top.
  await expect(page).toHaveURL(/home\/edit/)
  await expect(title(page)).toHaveText('花店名称修改')
  // Nor may it leave an entry in the history: one step back reaches the page below the form, and
  // one step forward the form again.
  await page.goBack()
  await expect(top(page)).toContainText('林晓')
  await page.goForward()
  await expect(title(page)).toHaveText('花店名称修改')

  await page.goto('/#/admin/home/register')
  await page.reload()
  await expect(title(page)).toHaveText('服务协议')
  await page.goBack()
  // The reload dropped the pages below, so back is expected to lead to the workbench and not to
  // the rename form that was open before.
  await expect(page).toHaveURL(/admin\/home\/workbench/)
  await expect(page.getByRole('navigation').getByText('店铺')).toBeVisible()
})

test('a page whose code got lost on the way loads once the line is back', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await page.route(/assets\/ShopRename/, (request) => request.abort())
  await page.goto('/#/admin/home/edit')
  const again = top(page).getByRole('button', { name: '重新加载' })
  await expect(again).toBeVisible()
  // The route has to go before the tap, or the second try would be aborted like the first.
  await page.unroute(/assets\/ShopRename/)
  await again.click()
  await expect(top(page).getByRole('textbox')).toBeVisible()
})

test('pages opened without a line load by themselves once it is back', async ({ page }) => {
  const code = /assets\/(daily|ShopRename)/
  const tab = (name: string) => page.getByRole('navigation').getByRole('button', { name }).click()
  const lost = top(page).getByText('网络异常，请稍后重试')
  await page.route(code, (request) => request.abort())
  await signIn(page)
  await tab('客户')
  await expect(lost).toBeVisible()
  await tab('店铺')
  await page.unroute(code)
  // Coming back to the tab is what starts the new try here; no button for loading again is
  // pressed.
  await tab('客户')
  await expect(top(page)).toContainText('花&艺=100%店#1+2')

  await page.route(code, (request) => request.abort())
  await page.goto('/#/admin/home/edit')
  await expect(lost).toBeVisible()
  await page.unroute(code)
  // Aborted requests do not take the browser offline, so it would never send this event by itself.
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(top(page).getByRole('textbox')).toBeVisible()
})

test('whoever is signed out after a new version of the app has come finds the way to the login', async ({ page }) => {
  await signIn(page)
  await expect(top(page).getByText('常用')).toBeVisible()
  await page.route(/assets\/GuestHome/, (request) => request.abort())
  // The login is ended by a request beside the page, with the page's own token, so the app has to
  // find out without a tap.
  await page.request.post('/api/admin/clear-login', {
    headers: { token: await page.evaluate(() => localStorage.getItem('token')!) },
  })
  // The code of GuestHome cannot be loaded at this point, and still there has to be a way to sign
  // in.
  await expect(top(page).getByText('本机号码一键登录')).toBeVisible()
  await page.unroute(/assets\/GuestHome/)
  await page.evaluate(() => (location.hash = '/admin/home/workbench'))
  await expect(top(page).getByText('登录后开始营业')).toBeVisible()
})

test('without the list of pages nobody is told that a page does not exist', async ({ page }) => {
  await page.route(/assets\/rooms/, (request) => request.abort())
  await signIn(page)
  await page.getByRole('navigation').getByText('客户').click()
  // With the list at hand an unknown address is answered with 开发中. Here the list itself is
  // missing, so the message has to speak of the network.
  await expect(top(page).getByText('网络异常，请稍后重试')).toBeVisible()
  await page.unroute(/assets\/rooms/)
  await top(page).getByRole('button', { name: '重新加载' }).click()
  await expect(top(page)).toContainText('花&艺=100%店#1+2')
})

test('a phone that lost its line after the first page hears of new orders once it is back', async ({ page }) => {
  const rest = /assets\/(rooms|device)/
  // The failure is awaited before the route is lifted. Otherwise the files could still arrive at
  // the first try and nothing would have been lost.
  const lost = page.waitForEvent('requestfailed', (request) => rest.test(request.url()))
  await page.route(rest, (request) => request.abort())
  await signIn(page)
  await lost
  await page.unroute(rest)
  const listens = page.waitForResponse('**/ws/bind*')
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await listens
})

test('a tab opened from deep below closes the pages above it', async ({ page }) => {
  await signIn(page, '/admin/home/me')
  await expect(top(page)).toContainText('林晓')
  await page.goto('/#/admin/home/edit')
  await page.goto('/#/admin/home/register')
  await page.goto('/#/admin/home/order')
  await expect(page.getByRole('navigation').getByText('订单')).toBeVisible()
  // Four addresses were opened one after the other, but the tab takes the place of what lay above,
  // and two pages are left.
  await expect(page.locator('.page')).toHaveCount(2)
})

test('an ended login asks for a new one, and the page waits as it was left', async ({ page, backend }) => {
  const bound = page.waitForResponse(/\/ws\/bind/)
  // Counts the sockets open right now, up when one opens and down when it closes. So 0 means that
  // none is left over, and 1 that the new login did not open a second.
  let lines = 0
  page.on('websocket', (line) => {
    lines++
    line.on('close', () => lines--)
  })
  await signIn(page, '/admin/home/me')
  await page.goto('/#/admin/home/edit')
  const name = top(page).getByRole('textbox').first()
  await name.fill('改了一半的名字')
  // The next call is to be the one that learns of it. The app's own last one follows its start after a second.
  await bound
  // Emptying the sessions makes the backend forget the token while the page still holds it, so the
  // tap on 修改 is refused.
  await backend.put('sessions', {})
  await top(page).getByRole('button', { name: '修改' }).click()

  await expect.poll(() => lines, 'news of the shop ends with the login').toBe(0)
  await typeLogin(page)
  await expect.poll(() => lines, 'and comes again with the next one').toBe(1)
  await expect(name).toBeVisible()
  await expect(name).toHaveValue('改了一半的名字')
  // The refused change is sent by a second tap after the login, and the backend is asked whether
  // it has arrived.
  await top(page).getByRole('button', { name: '修改' }).click()
  await expect.poll(() => backend.shop('shops/0/info/merchantName')).toBe('改了一半的名字')
})

test('a page pulled down far enough loads anew', async ({ page }) => {
  // Nobody else has it load.
  await page.routeWebSocket(/.*/, () => undefined)
  await signIn(page, '/admin/home/order')
  await expect(top(page).getByRole('article').first()).toBeVisible()
  await page.waitForLoadState('networkidle')
  // Counting starts after the network has gone quiet, so the list's first load is not taken for
  // one caused by the pull.
  let asked = 0
  page.on('request', (request) => void (request.url().includes('/order/list') && asked++))
  const finger = await page.context().newCDPSession(page)
  // `at` holds the heights of the fingers. For touchEnd it stays empty, as the protocol wants no
  // points there.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: at.map((y) => ({ x: 180, y })) })
  // Moves down in steps of 10, so pull(40) goes from 400 to 440. The finger stays down, which lets
  // the test read the hint; the caller has to send touchEnd.
  async function pull(distance: number) {
    await touch('touchStart', 400)
    for (let y = 10; y <= distance; y += 10) await touch('touchMove', 400 + y)
  }
  await pull(40)
  await expect(top(page).getByText('下拉即可刷新')).toBeVisible()
  await touch('touchEnd')
  await expect(top(page).getByText('刷新...')).toBeHidden()
  // The short pull has sprung back by now, and letting go must not have asked for the list.
  expect(asked).toBe(0)

  await pull(120)
  await expect(top(page).getByText('释放即可刷新')).toBeVisible()
  await touch('touchEnd')
  await expect.poll(() => asked).toBeGreaterThan(0)
  await expect(top(page).getByText('加载中...')).toBeHidden()
})

test('a page whose login got lost on the way says so, and goes on by itself', async ({ page }) => {
  await signIn(page, '/admin/custom/selectCustom')
  await expect(top(page).getByText('散客')).toBeVisible()
  await page.route('**/has-token-auto-login', (route) => route.abort())
  // The reload makes the app check its login anew, and that call is aborted. Once the route is
  // gone, the customers have to appear without a tap.
  await page.reload()
  await expect(top(page).getByText('网络异常，请稍后重试')).toBeVisible()
  await page.unroute('**/has-token-auto-login')
  await expect(top(page).getByText('散客')).toBeVisible()
})

test('a picture that comes from memory is shown', async ({ page, backend }) => {
  // Such a one is there within the millisecond in which it was asked for.
  await page.clock.setFixedTime(new Date())
  const path = '/admin/shopNotice/preview'
  await signIn(page, path + (await backend.shop('openings'))[path])
  // With the clock standing still, no time passes between asking for the picture and having it,
  // which is the case of one from memory. It must not stay transparent then.
  await expect(top(page).locator('.picture img')).toHaveCSS('opacity', '1')
})

/**
 * Opens the wallet with a reply chosen by the test. Neither reply used here carries data, so the
 * balance stays at its dashes.
 */
async function openWallet(page: Page, reply: object) {
  await page.route('**/api/main/my', (call) => call.fulfill({ json: reply }))
  // The wait is set up before the sign-in opens the page that makes the call.
  const answered = page.waitForResponse('**/api/main/my')
  await signIn(page, '/admin/home/walletRecharge')
  await answered
  await expect(top(page)).toContainText('¥--')
}

test('a refusal that no page catches is no crash', async ({ page }) => {
  await openWallet(page, { code: 0, msg: '余额暂时查不到' })
  await expect(page.getByText('余额暂时查不到')).toBeVisible()
})

// `test.fail` turns the result round: the run is good only if this test fails. Unlike the refusal
// above, the reply reports success with code 1 but brings no data.
test.fail('a slip of the program is a crash, and fails its test', async ({ page }) => {
  // Without an end of its own: a test that waits for ever has not failed as it should.
  const slip = page.waitForEvent('pageerror', { timeout: 0 })
  await openWallet(page, { code: 1, msg: '' })
  // Keeps the test open until the error has been thrown; it could otherwise end too early and
  // count as passed.
  await slip
})
