/*
 * Follows purchases after they are ordered: cancelling, claiming bad flowers, taking the rest into
 * the stock, and the view of an invited payer. Each test picks a purchase from the backend by its
 * `status`, works on it through the pages, and checks the page or the stock afterwards. Several
 * requests are broken off on purpose, to see that a repeated or unanswered step ends in the right
 * state.
 */
import type { Page } from '@playwright/test'
import { cut, expect, pause, signIn, test, top } from './fixtures'

const card = (page: Page, orderSn: string) => top(page).locator('article', { hasText: orderSn })
const press = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
/**
 * Without `last()` this needs exactly one such button on the page; a second open dialog would make
 * the click fail.
 */
const confirm = (page: Page) => page.getByRole('button', { name: '确认', exact: true }).click()

interface Held {
  id: number
  salt: string
  orderSn: string
  status: number
  fhWlNo: string
  claims: { status: number }[]
}

test('an unpaid purchase is found by its supplier and cancelled, and the list shows it at once', async ({
  page,
  backend,
}) => {
  const held: Held[] = await backend.shop('shops/0/more/purchases')
  // Status 1 is a purchase that still waits for its payment.
  const { orderSn } = held.findLast(({ status }) => status === 1)!
  await signIn(page, '/pagesPurchase/shopping')
  await press(page, '选批发店')
  await top(page).getByPlaceholder('输入拼音首字母搜索').fill('cnlz')
  await expect(top(page).locator('.list-row')).toHaveCount(1)
  await pause(page)
  await top(page).locator('.list-row').click()
  await expect(top(page).locator('.supplier')).toHaveText('城南绿植批发')
  await top(page).getByRole('button', { name: '待付款 1' }).click()
  await pause(page)
  await card(page, orderSn).click()
  await press(page, '取消')
  await confirm(page)
  await expect(top(page).getByRole('heading', { name: '已取消' })).toBeVisible()
  await page.goBack()
  // The count falls from 1 to 0 and the card goes without a reload, so the list has to take up the
  // change on return.
  await expect(top(page).getByRole('button', { name: '待付款 0' })).toBeVisible()
  await expect(card(page, orderSn)).toHaveCount(0)
})

test('bad flowers are claimed and the rest is put into the stock; the claim is withdrawn', async ({
  page,
  backend,
}) => {
  const held: Held[] = await backend.shop('shops/0/more/purchases')
  // Status 3 can be put into the stock; an empty `claims` gives 0 and rules a purchase out.
  const { id } = held.findLast(({ status, claims }) => status === 3 && claims.length)!
  await signIn(page, `/pagesPurchase/purDetails?id=${id}`)
  await press(page, '申请售后')
  await press(page, '提交申请')
  await expect(page.getByText('请选择商品')).toBeVisible()
  await top(page).getByLabel('尤加利叶 小叶退几扎').fill('3')
  // Three bundles at 20 each.
  await expect(top(page).getByLabel('申请退款')).toHaveValue('60')
  // The first answer gets lost.
  await page.route('**/cg-refund/create-refund', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await press(page, '提交申请')
  await confirm(page)
  await expect(page.getByText('网络异常')).toBeVisible()
  // The first request did reach the server, so the claim exists already and the repeat has to end
  // in success.
  await press(page, '提交申请')
  await confirm(page)
  await expect(top(page).getByText('提交成功')).toBeVisible()

  const leaves = async () =>
    (await backend.shop('shops/0/materials')).find(({ name }: { name: string }) => name === '尤加利叶 小叶').stems
  // Read after the claim and before the stock-in, as both sums below start from it.
  const before = await leaves()
  await pause(page)
  await page.goto(`/#/pagesPurchase/confirmTake?id=${id}`)
  await press(page, '仅入库不改价')
  await confirm(page)
  await expect(page.getByText('入库成功')).toBeVisible()
  // The claimed bundles are left out of the stock.
  expect(await leaves()).toBe(before + 20)

  await page.goto(`/#/pagesPurchase/refundList?id=${id}`)
  // The click needs a single match, so a claim made twice would fail here.
  await top(page).getByText('¥60').click()
  await press(page, '取消申请')
  await confirm(page)
  await expect(top(page).getByText('已取消')).toBeVisible()
  // Withdrawing adds the three claimed bundles, 30 stems: 20 + 30 = 50.
  expect(await leaves()).toBe(before + 50)
})

test('a stock-in whose answer got lost reads as done', async ({ page, backend }) => {
  const held: Held[] = await backend.shop('shops/0/more/purchases')
  const { id } = held.findLast(({ status }) => status === 3)!
  await signIn(page, `/pagesPurchase/confirmTake?id=${id}`)
  await cut(page, 'product/batch-change-price', async () => {
    await press(page, '仅入库不改价')
    await confirm(page)
  })
  await expect(top(page).getByText('这单已经入库了')).toBeVisible()
})

test('whoever is invited to pay sees the order without a login, and nothing else of the shop', async ({
  page,
  backend,
}) => {
  const held: Held[] = await backend.shop('shops/0/more/purchases')
  const { id, salt } = held.findLast(({ status }) => status === 1)!
  // Fails just the first load, so the retry below gets through.
  await page.route('**/purchase/detail*', (route) => route.abort(), { times: 1 })
  await page.goto(`/#/pagesPurchase/purDetails?id=${id}&salt=${salt}`)
  await press(page, '加载失败，点击重试')
  await expect(top(page).getByRole('button', { name: '去付款' })).toBeVisible()
  // Cancelling is for the shop itself. Checked once 去付款 is there, when the order has loaded.
  await expect(top(page).getByRole('button', { name: '取消' })).toHaveCount(0)
})
