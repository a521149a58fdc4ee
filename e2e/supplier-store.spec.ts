import type { Page } from '@playwright/test'
import { expect, signIn, test, top } from './fixtures'

const row = (page: Page, name: string) => top(page).locator('article', { hasText: name }).first()
const more = (page: Page, name: string) => row(page, name).getByRole('button', { name: '增加' }).click()
const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).first().click()
const sum = (page: Page) => top(page).locator('.cart .sum b')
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
  await expect(sum(page)).toHaveText('￥208')

  await page.reload()
  await expect(sum(page)).toHaveText('￥208')
  await top(page).getByPlaceholder('最少输二到三字搜索').fill('帝王花')
  for (let count = 0; count < 4; count++) await more(page, '帝王花')
  await press(page, '选好了')
  await expect(page.getByText('有花材超出限购')).toBeVisible()
  await expect(top(page).getByText('超出限购1份')).toBeVisible()
})

test('a guest who follows a link signs in and finds the shelf', async ({ page }) => {
  await page.goto('/#/pagesPurchase/ghsProduct?shopId=505&id=0&ghsShopAdminId=0&fromCg=1')
  await press(page, '登录')
  await press(page, '账号密码登录')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('petalyst')
  await press(page, '登录')
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByText('到店红包')).toBeVisible()
  await press(page, '关闭')
  await more(page, '红玫瑰 卡罗拉')
  await expect(sum(page)).toHaveText('￥28')
  await page.goBack()
  await expect(page.getByText('如首次下单，请填写门店信息')).toHaveCount(0)
})
