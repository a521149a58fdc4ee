/*
 * Shops at a supplier as a florist does, from the shelf or from a flower's own page to the cart
 * and the confirmation. Most checks rest on the sum in the cart, whose expected value follows from
 * the seeded prices, offers and limits. Suppliers are looked up by shop id, because the address
 * needs the id of the first shop's own record of them. Two tests begin as a guest on a link and
 * sign in by hand, since the way back to the linked page is what they are about.
 */
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

/**
 * The text may match more than one article, for instance when a flower is listed twice, so the
 * first one is taken.
 */
const row = (page: Page, name: string) => top(page).locator('article', { hasText: name }).first()
const more = (page: Page, name: string) => row(page, name).getByRole('button', { name: '增加' }).click()
const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).first().click()
const sum = (page: Page) => top(page).locator('.cart .sum b')
/**
 * Walks through the password form of a page that is already open, ending with consent to the
 * terms. Guest tests use it instead of `signIn` so that the address they came with stays in play.
 */
async function login(page: Page) {
  await press(page, '账号密码登录')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('petalyst')
  await press(page, '登录')
  await page.getByRole('button', { name: '同意', exact: true }).click()
}

/**
 * Throws when the first shop has no supplier with this shop id, which points to a changed seed
 * before any page is opened.
 */
const supplier = async (backend: { shop: (place: string) => Promise<any> }, shopId: number) =>
  (await backend.shop('shops/0/suppliers')).find((one: { shopId: number }) => one.shopId === shopId).id

test('offers and limits are in the sum, and the cart outlives the app', async ({ page, backend }) => {
  const id = await supplier(backend, 501)
  await signIn(page, `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  // One of two at the lower price has been bought before: 28 and 30.
  for (let count = 0; count < 2; count++) await more(page, '弗洛伊德')
  await expect(sum(page)).toHaveText('￥58')
  await row(page, '粉洋桔梗').locator('.text').click()
  await page.getByPlaceholder('数量').fill('5')
  await press(page, '确定')
  await expect(row(page, '粉洋桔梗')).toContainText('￥30')
  // Five more at ¥30 come on top of the first two: 58 + 5 * 30 = 208. The reload below must give
  // the same figure.
  await expect(sum(page)).toHaveText('￥208')

  await page.reload()
  await expect(sum(page)).toHaveText('￥208')
  await top(page).getByPlaceholder('最少输二到三字搜索').fill('帝王花')
  // Four are one more than may be bought, so three are still allowed. The shelf lets the amount
  // stand with a warning, and the warning has to appear again in the cart's list.
  for (let count = 0; count < 4; count++) await more(page, '帝王花')
  await expect(row(page, '帝王花')).toContainText('超出限购1份')
  await press(page, '选好了')
  await expect(page.getByText('有花材超出限购')).toBeVisible()
  await expect(top(page).locator('li', { hasText: '帝王花' })).toContainText('超出限购1份')

  await press(page, '清空购物车')
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(sum(page)).toHaveText('￥0')
  await top(page).getByPlaceholder('最少输二到三字搜索').fill('弗洛伊德')
  for (let count = 0; count < 2; count++) await more(page, '弗洛伊德')
  // The same two flowers cost 28 + 30 again, so emptying the cart has also given back the one
  // piece at the lower price.
  await expect(sum(page)).toHaveText('￥58')
})

test('a guest who follows a link signs in and finds the shelf', async ({ page }) => {
  // The link names the supplier by shop id and carries 0 for the record's id, which a guest does
  // not have yet.
  await page.goto('/#/pagesPurchase/ghsProduct?shopId=505&id=0&ghsShopAdminId=0&fromCg=1')
  await press(page, '登录')
  await login(page)
  await expect(page.getByText('到店红包')).toBeVisible()
  await press(page, '关闭')
  await more(page, '红玫瑰 卡罗拉')
  await expect(sum(page)).toHaveText('￥28')
  await page.goBack()
  await expect(page.getByText('如首次下单，请填写门店信息')).toHaveCount(0)
})

test('colours add up to their flower, and leave with it', async ({ page, backend }) => {
  const id = await supplier(backend, 501)
  await signIn(page, `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  await top(page).getByPlaceholder('最少输二到三字搜索').fill('多头玫瑰')
  await press(page, '选颜色')
  const [first, second] = [0, 1].map((at) => top(page).locator('.van-stepper').nth(at))
  await first!.locator('input').fill('2')
  await second!.locator('.van-stepper__plus').click()
  // A tap alone empties nothing for good.
  await first!.locator('input').click()
  await top(page).getByRole('button', { name: /^确认/ }).click()
  // Two typed for the first colour and one tapped for the second make three bundles on the
  // flower's single row.
  await expect(row(page, '多头玫瑰')).toContainText('3扎')
  await expect(sum(page)).toHaveText('￥105')

  await pause(page)
  await press(page, '选颜色')
  await press(page, '清除全部')
  // More than one button may be called 确认 while the question lies over the colour sheet, and the
  // question's is the last.
  await page.getByRole('button', { name: '确认', exact: true }).last().click()
  await expect(sum(page)).toHaveText('￥0')
})

test('a flower’s own page adds to what the cart holds, and bookings have a cart of their own', async ({
  page,
  backend,
}) => {
  const id = await supplier(backend, 502)
  await signIn(page, `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  for (let count = 0; count < 2; count++) await more(page, '红玫瑰 卡罗拉')
  await row(page, '红玫瑰 卡罗拉').locator('.cover').click()
  await press(page, '加入购物车')
  await page.locator('.van-stepper__plus').click()
  await page.locator('.bottom-sheet').getByRole('button', { name: '加入购物车' }).click()
  await expect(page.getByText('已加入购物车')).toBeVisible()
  await pause(page)
  await top(page).getByText('店铺首页').click()
  // Two from the shelf and one tap on plus make three, so the sheet goes on from the cart's
  // amount. Starting from one would have ended at two or four.
  await expect(row(page, '红玫瑰 卡罗拉')).toContainText('3扎')

  await pause(page)
  await press(page, '预订花材')
  await expect(top(page).getByText('预付').first()).toBeVisible()
  await expect(sum(page)).toHaveText('￥0')
  await more(page, '粉玫瑰 戴安娜')
  await press(page, '清空已选')
  await page.goto(`/#/pagesPurchase/ghsProduct?id=${id}`)
  // Three bundles at ¥28 are still there. Clearing the bookings has emptied their cart alone.
  await expect(sum(page)).toHaveText('￥84')
})

test('from a flower’s own page to the confirmation and back, there is one shelf', async ({ page, backend }) => {
  const id = await supplier(backend, 501)
  // The workbench is opened first so that there is a page below the shelf. A single step back from
  // the shelf has to end there, which fails if returning from the confirmation stacked a second
  // shelf.
  await signIn(page, '/admin/home/workbench')
  await page.goto(`/#/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  await row(page, '弗洛伊德').locator('.cover').click()
  await press(page, '立即购买')
  await page.locator('.van-stepper__plus').click()
  await pause(page)
  await page.locator('.bottom-sheet').getByRole('button', { name: '立即购买' }).click()
  await expect(top(page).getByText('限购 2，1 扎按特价，超出 1 扎按原价')).toBeVisible()
  await pause(page)
  await press(page, '返回修改')
  // Buying at once has put both bundles in the cart: one at the offer of ¥28 and one over the
  // limit at ¥30.
  await expect(sum(page)).toHaveText('￥58')
  await pause(page)
  await page.goBack()
  await expect(page).toHaveURL(/workbench/)
})

test('a guest who follows a link to a flower sees it after signing in', async ({ page, backend }) => {
  const [rose] = await backend.shop('shops/3/materials')
  await page.goto(`/#/admin/ghsProduct/detail?id=${rose.id}&shopId=501`)
  await press(page, '登录')
  await login(page)
  await expect(page.getByRole('heading', { name: rose.name })).toBeVisible()
})

test('the cart goes to the supplier’s own confirmation, also before the supplier has come', async ({
  page,
  backend,
}) => {
  const id = await supplier(backend, 503)
  await signIn(page, `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`)
  await top(page).getByRole('button', { name: '增加' }).first().click()
  let answerNow = () => undefined as void
  // The executor runs at once, so `answerNow` already holds the resolver when the route is set.
  // Every supplier call waits for it, and calls made after it has run pass straight through.
  const tapped = new Promise<void>((resolve) => (answerNow = resolve))
  await page.route('**/ghs/detail*', (route) => tapped.then(() => route.continue()))
  await page.reload()
  // Tapped while the supplier is still being held back. Releasing the answer first would leave the
  // early tap untested.
  await press(page, '选好了')
  answerNow()
  await expect(page).toHaveURL(/affirmSh/)
})
