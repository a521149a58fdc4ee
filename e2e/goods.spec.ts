/*
 * Drives the goods pages of the shop in a real browser and checks the outcome both on the screen
 * and in the backend's data. The small helpers look inside top(page), while dialogs and messages
 * are sought in the whole page. Tests with a colleague open a second browser context, load both
 * forms first and then save in turn, so one form is out of date. Routes hold, drop or fake answers
 * and are set up before the tap or sign-in that sends the request.
 */
import type { Page } from '@playwright/test'
import { cut, expect, pause, signIn, test, top } from './fixtures'

/**
 * The exact match is needed because names contain each other: without it 花束 would also match 添花束,
 * and a click on two matches fails.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
const choose = (page: Page, name: string) => top(page).getByRole('radio', { name, exact: true }).click()
const confirm = (page: Page) => page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
const row = (page: Page, name: string) => top(page).locator('article:visible', { hasText: name })

/** Takes a picture for the form that is open. */
async function addPicture(page: Page, file = 'public/static/goods/vase.webp') {
  // The waiter has to exist before the click, or the chooser could open unheard. It is awaited
  // after the click, since awaiting it first would block for good.
  const chooser = page.waitForEvent('filechooser')
  await top(page).getByRole('button', { name: '添加图片' }).filter({ visible: true }).click()
  await (await chooser).setFiles(file)
}

test('a bouquet is added, sold on the spot and changed; the list and the counter know', async ({ page, backend }) => {
  await signIn(page, '/admin/goods/manage')
  await tap(page, '花材')
  await expect(row(page, '红玫瑰 卡罗拉')).toBeVisible()
  await tap(page, '花束')
  await tap(page, '添花束')
  await top(page).getByLabel('名称').fill('春日限定花束')
  await addPicture(page)
  // Waits until the picture is in the form, so that the save further down includes it.
  await expect(top(page).getByRole('button', { name: '删除' })).toHaveCount(1)
  await top(page).getByLabel('价格', { exact: true }).fill('66.5')
  await choose(page, '自定义')
  await top(page).getByLabel('库存数量').fill('5')
  await top(page).getByRole('checkbox', { name: '爱情鲜花' }).click()
  await pause(page)
  await tap(page, '保存')
  await confirm(page)

  await expect(top(page).getByText('添加成功').first()).toBeVisible()
  await top(page).getByLabel('数量').fill('2')
  await top(page).getByLabel('单价').fill('66.5')
  await choose(page, '线下')
  await tap(page, '确认')
  await confirm(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // Both records are taken from the end of their lists, which holds as long as the backend appends
  // new ones. Two pieces at 66.5 make the expected 133.
  const [order, goods] = [(await backend.shop('shops/0/orders')).at(-1), (await backend.shop('shops/0/goods')).at(-1)]
  expect(order).toMatchObject({ orderPrice: 133, goodsInfoList: [{ goodsId: goods.id, num: 2 }] })
  expect(order.goodsInfoList[0].smallCover).toBe(goods.smallCover)

  await pause(page)
  await page.goBack()
  // Five were put in stock and two sold, which leaves 3.
  await expect(row(page, '春日限定花束')).toContainText('库存3')
  await pause(page)
  await row(page, '春日限定花束').getByText('66.5').click()
  await top(page).getByLabel('价格', { exact: true }).fill('77')
  // Another phone sells one while the form is open.
  await backend.put(`shops/0/goods/${(await backend.shop('shops/0/goods')).length - 1}/stock`, 2)
  // The form was opened at stock 3 and the backend now holds 2. A save that sent the whole form
  // would bring back 3, so the 2 expected below shows that the untouched stock was left alone.
  await tap(page, '保存')
  await expect(row(page, '春日限定花束')).toContainText('￥77')
  await expect(row(page, '春日限定花束')).toContainText('库存2')
})

test('what is changed, described and priced stays so after reopening', async ({ page, backend }) => {
  const goods = (await backend.shop('shops/0/goods')).find((row: any) => row.specEnabled)
  // Reads the goods afresh at each call and finds it by id, so the checks compare stored data and
  // not the copy taken at the start.
  const now = async () => (await backend.shop('shops/0/goods')).find((row: any) => row.id === goods.id)
  await signIn(page, `/admin/goods/detail?id=${goods.id}`)

  await top(page).getByRole('tab', { name: '35厘米' }).click()
  await addPicture(page)
  await expect(top(page).locator('li:visible .delete')).toHaveCount(2)
  await tap(page, '新增规格')
  // The new spec has no name yet, so this save must be refused. The blank spec is deleted before
  // the next one, which is to succeed.
  await tap(page, '保存')
  await expect(page.getByText('请输入规格3名称')).toBeVisible()
  await tap(page, '删除')
  await top(page).getByRole('checkbox', { name: '生日鲜花' }).click()
  await tap(page, '保存')
  await expect(page.getByText('操作成功')).toBeVisible()
  const [small, large] = (await now()).specList
  // The picture was added under 35厘米, so the second spec has two and the first still one. The ids
  // must be those from before the save, which shows the specs were changed in place and not
  // created anew.
  expect([small, large].map(({ id, shortImgList }) => [id, shortImgList.length])).toEqual([
    [goods.specList[0].id, 1],
    [goods.specList[1].id, 2],
  ])
  expect((await now()).catIds).toHaveLength(2)

  await page.goto(`/#/admin/goods/picTextAdd-Edit?gId=${goods.id}`)
  await tap(page, '文字')
  await top(page).getByPlaceholder('请输入文本内容').fill('手工吹制')
  await tap(page, '确认')
  await expect(page.getByText('添加成功')).toBeVisible()
  // The form has to be gone before it is opened again. Otherwise the value check below could pass
  // on the text still standing in the old field.
  await expect(top(page).getByPlaceholder('请输入文本内容')).toHaveCount(0)
  await page.goto(`/#/admin/goods/picTextAdd-Edit?gId=${goods.id}`)
  await expect(top(page).getByPlaceholder('请输入文本内容')).toHaveValue('手工吹制')

  await page.goto('/#/admin/goods/img-store')
  await top(page).locator('li', { hasText: '一见钟情' }).getByRole('button').click()
  await page.getByRole('button', { name: '编辑' }).click()
  await top(page).getByLabel('售价').fill('199')
  await tap(page, '确定')
  await expect(top(page).locator('li', { hasText: '一见钟情' })).toContainText('￥199')
})

// The page sends 188 and gets no answer, then the colleague stores 199. When the page later saves
// a new name, the retry must not bring 188 back, so the end is the new name with price 199.
test('what a colleague has saved in a bouquet after a try without an answer stands', async ({
  page,
  browser,
  backend,
}) => {
  const { id } = (await backend.shop('shops/0/goods')).find((row: any) => !row.specEnabled)
  const colleague = await (await browser.newContext()).newPage()
  const price = (phone: Page) => top(phone).getByLabel('价格', { exact: true })
  // Both phones load the form before either saves. If the colleague signed in later, the form
  // might already show the other price and there would be no conflict.
  for (const phone of [page, colleague]) {
    await signIn(phone, `/admin/goods/detail?id=${id}`)
    await price(phone).fill(phone === page ? '188' : '199')
  }
  await cut(page, 'goods/update', () => tap(page, '保存'))
  await tap(colleague, '保存')
  await expect(colleague.getByText('操作成功')).toBeVisible()
  await top(page).getByLabel('名称').fill('夏日花束')
  // Nothing is saved while nobody knows what became of the first try.
  await cut(page, 'call/done', () => tap(page, '保存'))
  await tap(page, '保存')
  await expect(page.getByText('操作成功')).toBeVisible()
  const goods = (await backend.shop('shops/0/goods')).find((row: any) => row.id === id)
  expect(goods).toMatchObject({ name: '夏日花束', price: 199 })
})

test('two phones change the same bouquet, each something else, and all of it stands', async ({
  page,
  browser,
  backend,
}) => {
  // The goods must have specs, since the test changes one, adds one and removes one. The wait for
  // both tabs makes sure each phone has started from the same two.
  const goods = (await backend.shop('shops/0/goods')).find((row: any) => row.specEnabled)
  const colleague = await (await browser.newContext()).newPage()
  for (const phone of [page, colleague]) {
    await signIn(phone, `/admin/goods/detail?id=${goods.id}`)
    await expect(top(phone).getByRole('tab')).toHaveText(['20厘米', '35厘米'])
  }
  // Leaves out hidden fields, so a label shared by several specs leads to the one on the open tab.
  const field = (phone: Page, name: string) => top(phone).getByLabel(name, { exact: true }).filter({ visible: true })
  const groups = async () =>
    (await backend.shop('shops/0/goods'))
      .find(({ id }: any) => id === goods.id)
      .specList.map(({ specName, price }: any) => [specName, price])

  await top(colleague).getByRole('tab', { name: '35厘米' }).click()
  await field(colleague, '价格').fill('75')
  await tap(colleague, '新增规格')
  await field(colleague, '规格3名称').fill('50厘米')
  await field(colleague, '价格').fill('99')
  await tap(colleague, '保存')
  await expect(colleague.getByText('操作成功')).toBeVisible()

  // The first answer gets lost, and the price becomes what it was.
  await field(page, '价格').fill('45')
  // The request is passed on and answered by the backend before the page's side is aborted, so the
  // change is stored while the page sees a network error. With times set to 1, the next save goes
  // through normally.
  await page.route('**/api/goods/update', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await tap(page, '保存')
  await expect(page.getByText(/网络异常/)).toBeVisible()
  // The 45 comes from this page, 75 and 99 from the colleague. This form was loaded before the
  // colleague's save, and still its save must not undo that.
  expect(await groups()).toEqual([
    ['20厘米', 45],
    ['35厘米', 75],
    ['50厘米', 99],
  ])
  // The form is back at the price it was loaded with, but the backend holds 45. Comparing with the
  // loaded values alone would find nothing to send, and 45 would stay.
  await field(page, '价格').fill('39')
  await top(page).getByRole('tab', { name: '35厘米' }).click()
  await top(page).getByRole('button', { name: '删除' }).first().click()
  await tap(page, '保存')
  await expect(page.getByText('操作成功')).toBeVisible()
  expect(await groups()).toEqual([
    ['20厘米', 39],
    ['50厘米', 99],
  ])
})

test('a rise that the owner has ended is not begun again by whoever changes its amount', async ({
  page,
  browser,
  backend,
}) => {
  await backend.put('shops/0/more/priceRise', { riseSwitch: 1, riseType: 0, riseAmount: 10 })
  const other = await (await browser.newContext()).newPage()
  // The handler never connects to the server, so no push message can tell this page that the
  // switch was turned off. It has to be set before the page opens its sockets.
  await page.routeWebSocket(/.*/, () => undefined)
  for (const phone of [page, other]) await signIn(phone, '/admin/goods/price-increase')
  await top(page).getByLabel('比例').fill('20')
  await top(other).getByRole('switch', { name: '开启涨价' }).click()
  await top(other).getByRole('button', { name: '确定' }).click()
  await expect(other.getByText('已更新')).toBeVisible()

  // This form still has the rise switched on. Saving its 20 must not write that old switch back
  // over the other phone's 0.
  await top(page).getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('同事刚关闭了涨价，请核对')).toBeVisible()
  await expect(top(page).getByRole('switch', { name: '开启涨价' })).not.toBeChecked()
  expect(await backend.shop('shops/0/more/priceRise')).toMatchObject({ riseSwitch: 0 })
})

test('a category that is chosen while the list loads again stays chosen', async ({ page }) => {
  await signIn(page, '/admin/goods/manage')
  const tabs = top(page).locator('.bouquet-shelf nav button')
  await expect(tabs.nth(2)).toBeVisible()
  let answer = () => {}
  // The promise runs its function at once, so answer already is the resolver when the route needs
  // it. Calling answer() later lets the held list go.
  const wait = new Promise<void>((next) => (answer = next))
  await page.route('**/category/list*', async (route) => {
    const response = await route.fetch()
    await wait
    await route.fulfill({ response })
  })
  await top(page).getByRole('button', { name: '刷新', exact: true }).filter({ visible: true }).click()
  await tabs.nth(2).click()
  // The wait for the response starts before the answer is let go, or it could be missed.
  const loaded = page.waitForResponse('**/category/list*')
  answer()
  await loaded
  // The right tab is already marked at this point, so the check would pass at once. The pause
  // gives the page time to work in the late list, which is when a choice could be lost.
  await page.waitForTimeout(200)
  await expect(tabs.nth(2)).toHaveClass(/current/)
})

test('categories that got no answer say so, also while they are asked for again by themselves', async ({ page }) => {
  let asked = 0
  // The second answer never comes.
  await page.route('**/category/list*', (route) => (asked++ ? undefined : route.abort()))
  await signIn(page, '/admin/goods/manage')
  // The test taps nothing here, so the second request is the page's own retry. The message must
  // stay while that one is pending.
  await expect.poll(() => asked).toBe(2)
  await expect(top(page).locator('.bouquet-shelf').getByRole('status')).toHaveText('加载失败，点击重试')
})

for (const path of ['/admin/goods/manage', '/admin/billing/hs'])
  test(`a search among categories that have not come is asked for by a tap on retry: ${path}`, async ({ page }) => {
    await page.route('**/api/category/**', (route) => route.abort())
    await signIn(page, path)
    const sign = top(page).locator('.columns').getByText(/加载/)
    await expect(sign).toHaveText('加载失败，点击重试')
    // Waiting for the failed goods-list request makes sure the search itself was lost, and not
    // just the first load of the categories.
    const lost = page.waitForEvent('requestfailed', (request) => request.url().includes('goods-list'))
    await top(page).getByRole('searchbox').filter({ visible: true }).fill('玫瑰')
    await lost
    await expect(sign).toHaveText('加载失败，点击重试')
    // No answer comes for now.
    await page.route('**/api/category/**', () => undefined)
    // The route added last is asked first, so requests now hang where they failed before. Waiting
    // for goods-list shows that the tap repeats the search.
    const asked = page.waitForRequest('**/category/goods-list*')
    await sign.click()
    await asked
    await expect(sign).toHaveText('加载中')
  })

test('a goods of which the backend knows nothing is told as missing', async ({ page }) => {
  // Code 1 is what a successful call returns, so the page can't rely on an error code and has to
  // notice the empty data.
  await page.route('**/api/goods/detail*', (route) => route.fulfill({ json: { code: 1, data: null } }))
  await signIn(page, '/admin/goods/detail?id=1')
  await expect(top(page).getByText('商品信息不存在')).toBeVisible()
})
