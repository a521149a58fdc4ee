/*
 * Registers new florists through the two forms, one reached by way of a supplier's page and one
 * with an invite code and a yearly fee. Both fill in the shop, fetch the code for the phone number
 * from the backend's `smsCodes`, and then check the shop that was stored. Their own page visits
 * have to come in this order, since the supplier and the invite code are carried over from the
 * address first opened.
 */
import { expect, test, top } from './fixtures'

test('a new florist comes by a supplier’s link, registers once, and buys there', async ({ page, context, backend }) => {
  await context.grantPermissions(['geolocation'])
  // These coordinates lead to the 杭州市 expected in the stored shop.
  await context.setGeolocation({ latitude: 30.27, longitude: 120.12 })
  // Visited just to leave a trace of supplier 503, which must survive the login page and the
  // registration.
  await page.goto('/#/pagesPurchase/ghsProduct?shopId=503&fromCg=1')
  await page.goto('/#/admin/home/login')
  await page.getByRole('button', { name: '注册账号' }).click()

  await page.getByLabel('你的店名').fill('阿紫的花房')
  await page.getByRole('button', { name: '定位', exact: true }).click()
  await expect(page.getByText('已定位到当前城市')).toBeVisible()
  await page.getByLabel('所在地址').click()
  await page.getByRole('button', { name: /大厦/ }).click()
  await page.getByLabel('姓名').fill('阿紫')
  await page.getByLabel('手机号').fill('13700000009')
  await page.getByRole('button', { name: '获取' }).click()
  // The button counts down, and the pattern fits 110 to 129. Seeing it means the code has been
  // requested, so the last entry of `smsCodes` is the one for this number.
  await expect(page.getByRole('button', { name: /^1[12]\d$/ })).toBeDisabled()
  await page.getByLabel('验证码').fill((await backend.shop('smsCodes')).at(-1).code)

  // The reply to the first try gets lost.
  let tries = 0
  await page.route('**/apply/register', async (route) => {
    // `tries++` gives 0 the first time, so that request is carried out and its reply dropped;
    // later ones pass untouched.
    if (tries++) return route.continue()
    await route.fetch()
    await route.abort()
  })
  await top(page).getByRole('button', { name: '确认注册' }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByText('网络异常')).toBeVisible()
  // The shop exists by now, so the same form has to lead to the success page rather than to an
  // error about a number in use.
  await top(page).getByRole('button', { name: '确认注册' }).click()
  await expect(top(page).getByText('注册成功')).toBeVisible()
  await expect(page.getByRole('heading', { name: '结果' })).toBeVisible()
  await page.getByRole('button', { name: '开始购买' }).click()
  await expect(page).toHaveURL(/ghsProduct\?shopId=503/)

  const shops = (await backend.shop('shops')).filter(({ info }: any) => info.mobile === '13700000009')
  // Two requests were sent, but one shop may come of them.
  expect(shops).toHaveLength(1)
  expect(shops[0].info).toMatchObject({ city: '杭州市', merchantName: '阿紫的花房' })
  expect(shops[0].suppliers).toMatchObject([{ shopId: 503 }])
})

test('a code lowers the first year’s fee; once that is paid, the shop is a member', async ({ page, backend }) => {
  await page.goto('/#/pagesClient/official/applyInvite?inviteCode=861001')
  await expect(page.getByText('¥349.00')).toBeVisible()
  await page.getByLabel('你的店名').fill('阿紫的花房')
  await page.getByLabel('所在城市').click()
  await page.getByPlaceholder('搜索城市').fill('宁波')
  await page.getByText('宁波').last().click()
  await page.getByLabel('所在地址').click()
  await page.getByPlaceholder('请填写地址搜索').fill('天一')
  await page.getByRole('button', { name: /大厦/ }).click()
  await page.getByLabel('姓名').fill('阿紫')
  await page.getByLabel('手机号').fill('13700000009')
  await page.getByRole('button', { name: '获取' }).click()
  await expect(page.getByRole('button', { name: /^1[12]\d$/ })).toBeDisabled()
  await page.getByLabel('验证码').fill((await backend.shop('smsCodes')).at(-1).code)

  // A code typed just before the tap counts, and a higher amount is shown before it is ordered.
  await page.getByLabel('邀请码').fill('999')
  await page.getByRole('button', { name: '确认注册' }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  // The tap must stop at the higher price instead of ordering it unseen.
  await expect(page.getByText('¥399.00')).toBeVisible()
  await page.getByLabel('邀请码').fill('861001')
  await page.getByRole('button', { name: '确认注册' }).click()
  await expect(page.getByText('请在微信小程序内完成会员支付')).toBeVisible()
  await expect(page.getByText('当前门店')).toBeVisible()

  const shop = (await backend.shop('shops')).at(-1)
  // An array has to match in length too, so the attempt with 999 has left no payment behind.
  expect(shop.more.testPayments).toMatchObject([{ amount: 349 }])
  // Pays outside the page, which therefore has to ask for the state when 立即支付 is pressed.
  await page.request.post('/api/test-cashier/pay', { form: { id: shop.more.testPayments[0].id } })
  await page.getByRole('button', { name: '立即支付' }).click()
  await expect(page.getByText('开通成功')).toBeVisible()
})
