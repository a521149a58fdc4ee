/*
 * Covers the pages of a florist who buys, and those a guest can open before signing in. One test
 * switches the mall on and off, one saves the pay code after a failed load, and two begin as a
 * guest and sign in on the way. What the guest wanted or had typed has to be there after the
 * login.
 */
import { expect, pause, signIn, test, top } from './fixtures'

test('a florist who only buys turns on the mall with two taps, and off again', async ({ page }) => {
  await signIn(page, '/admin/cg/me', '13800000003')
  await top(page).getByRole('button', { name: '零售商城' }).click()
  const turn = async (name: string) => {
    await top(page).getByRole('button', { name }).click()
    // Confirming makes the whole page load anew. The wait for that starts together with the tap,
    // since a load that came sooner would be missed.
    await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: '确认' }).click()])
  }
  await turn('开启')
  await expect(page.getByRole('button', { name: '应用' })).toBeVisible()
  await page.goto('/#/pagesPurchase/open')
  await turn('关闭')
  // With the mall off again, the app has to show the entries for buying as before.
  await expect(page.getByRole('button', { name: '购买记录' }).last()).toBeVisible()
})

test('the pay code is saved as a picture, once it is there', async ({ page }) => {
  await signIn(page)
  // Only the first request is aborted, so the retry gets through without lifting the route.
  await page.route('**/shop/mini-gathering-code*', (route) => route.abort(), { times: 1 })
  await page.goto('/#/admin/cg/code')
  const retry = page.getByRole('button', { name: '加载失败，点击重试' })
  await expect(retry).toBeVisible()
  const save = page.getByRole('button', { name: '下载收款码' })
  // As long as there is no picture, there must be no button to save it.
  await expect(save).toHaveCount(0)

  await retry.click()
  const saved = page.waitForEvent('download')
  await save.click()
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await expect(page.getByText('下载成功!')).toBeVisible()
})

test('a guest who opens a code is told to sign in, and then sees it', async ({ page }) => {
  await page.goto('/#/admin/cg/code')
  await page.getByRole('button', { name: '去登录' }).click()
  await page.getByRole('button', { name: '账号密码登录' }).click()
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('petalyst')
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  // No address is opened after the login; the app itself has to return to the code the guest asked
  // for.
  await expect(top(page).getByAltText('二维码')).toBeVisible()
})

test('a guest fills in the form for a ticket, signs in on the way and pays what was shown', async ({
  page,
  backend,
}) => {
  await page.goto('/#/admin/ljh/info')
  await page.getByRole('button', { name: '领券报名' }).click()
  const name = page.getByLabel('花店名称')
  await name.fill('小满花房')
  await pause(page)
  // Typing a name needs no login, but adding a picture does, so this tap leads to the sign-in.
  await page.getByLabel('添加图片').click()

  await page.getByRole('button', { name: '账号密码登录' }).click()
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('petalyst')
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(name).toHaveValue('小满花房')

  const chooser = page.waitForEvent('filechooser')
  // The first tap was used up by the login, so the picture is asked for again. The wait for the
  // file chooser has to be there before it opens.
  await page.getByLabel('添加图片').click()
  await (await chooser).setFiles('public/ljh/shareLogo.jpg')
  await expect(page.getByLabel('删除')).toBeVisible()
  await page.getByLabel(/^姓/).fill('李小满')
  await page.getByLabel('手机号').fill('13900001111')
  await page.getByRole('button', { name: '获取' }).click()
  // The button turns into a countdown. The pattern takes 110 to 129, such as 118, so a slow run
  // may lose a few seconds. Only then has the code been sent and can be read.
  await expect(page.getByRole('button', { name: /^1[12]\d$/ })).toBeVisible()
  // The code is taken from the backend's list of sent messages, where the last one is the newest.
  await page.getByLabel('验证码').fill((await backend.shop('smsCodes')).at(-1).code)
  await page.getByLabel('所在城市').click()
  await page.getByPlaceholder('搜索城市').fill('宁波')
  await page.getByText('宁波市').last().click()
  await page.getByLabel('所在地址').click()
  await page.getByPlaceholder('请填写地址搜索').fill('广场')
  await page.locator('.place').first().click()
  await page.getByText('20元代金券').click()
  // This is the sum with the voucher chosen, and the page for paying has to ask for the same 770.
  await expect(page.getByText('¥770')).toBeVisible()
  await page.getByRole('button', { name: '提交' }).click()

  await expect(top(page).getByText('应付 ¥770')).toBeVisible()
  await page.getByRole('button', { name: '微信支付' }).click()
  await page.getByRole('button', { name: '模拟付款' }).click()
  await expect(page.getByText('报名成功')).toBeVisible()
})
