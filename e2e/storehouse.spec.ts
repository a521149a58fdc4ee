/*
 * Plays stocktaking and transfers between two shops through the pages, and then checks the booked
 * stems in the backend. Flowers are counted in bundles and loose stems, and a flower's `ratio`
 * turns the first into the second, so expected stock is worked out from the seed instead of being
 * written down. The tests break the flow on purpose, with reloads, a repeated submission, a second
 * phone or a change of shop, and ask that a count is neither lost nor booked twice. Stock is read
 * afresh through `flowers` or a local `stems` whenever it is compared.
 */
import type { Page } from '@playwright/test'
import { cut, expect, pause, signIn, test, top } from './fixtures'

const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
const dialog = (page: Page) => page.locator('.van-dialog:visible')
const answer = (page: Page, name = '确认') => dialog(page).getByRole('button', { name, exact: true }).click()
/**
 * Tests pick flowers from this list by position, so the order of the seed matters: index 0 is the
 * flower whose stems are compared most often.
 */
const flowers = (backend: any) => backend.shop('shops/0/materials')

/**
 * Covers both the button and the question that follows it. It does not wait for a result, so the
 * caller has to check for the message or run it inside `cut`.
 */
async function submit(page: Page, button: string) {
  await tap(page, button)
  await answer(page)
}

test('a count is interrupted by a draft and a reload, and booked once as it was made', async ({ page, backend }) => {
  const [rose, second] = await flowers(backend)
  await signIn(page, '/pagesStorehouse/inventory/list')
  await tap(page, '新增盘点')

  await top(page).getByText(rose.name).click()
  await dialog(page).getByPlaceholder('数量').first().fill('3')
  // The first field takes bundles and the last one loose stems, which is why 3 and 7 are shown as
  // 3扎7支 further down.
  await dialog(page).getByPlaceholder('数量').last().fill('7')
  await answer(page, '确定')
  await top(page).getByText(second.name).click()
  await dialog(page).getByRole('button', { name: '盘点为零' }).click()
  await answer(page, '确定')
  await expect(top(page).locator('article', { hasText: second.name })).toContainText('0扎')
  await tap(page, '选好了')
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎7支')
  await top(page).getByLabel('备注').fill('晚上')
  await page.reload()
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎7支')
  await expect(top(page).getByLabel('备注')).toHaveValue('晚上')
  await tap(page, '存草稿')
  await expect(page.getByText('保存成功')).toBeVisible()

  // The next new count begins empty, and leaves the draft alone.
  await pause(page)
  await page.goto('/#/pagesStorehouse/inventory/list')
  await tap(page, '新增盘点')
  await expect(top(page).getByText(rose.name)).toBeVisible()
  // A button for taking away belongs to a flower with an amount, so none at all means that nothing
  // of the draft came along.
  await expect(top(page).getByRole('button', { name: '减少' })).toHaveCount(0)
  // Gives the new count something of its own. If it leaked into the draft, the row count checked
  // there after going back would be higher.
  await top(page).getByRole('button', { name: '增加' }).nth(2).click()
  await pause(page)
  await page.goBack()
  await top(page).getByText('晚上').click()
  await expect(top(page).getByRole('row')).toHaveCount(3)

  // What is changed in the draft survives a reload before it is saved.
  await pause(page)
  await tap(page, '返回修改')
  await top(page).locator('article', { hasText: rose.name }).getByRole('button', { name: '增加' }).click()
  await pause(page)
  await tap(page, '选好了')
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎8支')
  await page.reload()
  await expect(top(page).getByRole('row', { name: rose.name })).toContainText('3扎8支')
  await expect(top(page).getByLabel('备注')).toHaveValue('晚上')

  // The same booking is sent twice, first under `cut` and then normally. The single 晚上 in the list
  // afterwards shows that the repetition did not make a second record.
  await cut(page, 'check-order/create-order', () => submit(page, '确认盘点'))
  await submit(page, '确认盘点')
  await expect(page.getByText('盘点成功')).toBeVisible()
  await expect(top(page).getByRole('button', { name: '新增盘点' })).toBeVisible()
  await expect(top(page).getByText('晚上')).toHaveCount(1)
  const after = await flowers(backend)
  // A count replaces the stock instead of adding to it. With a ratio of 20, three bundles and
  // eight stems leave 3 * 20 + 8 = 68, and the flower counted as zero ends at 0 whatever it had
  // before.
  expect([after[0].stems, after[1].stems]).toEqual([3 * rose.ratio + 8, 0])
})

test('flowers go from one shop to the other, though an answer gets lost', async ({ page, context, backend }) => {
  const stems = async (shop: number) => (await backend.shop(`shops/${shop}/materials`))[0].stems
  // Both stocks are read before anything is sent, so that later checks compare differences and do
  // not depend on the seed's amounts.
  const [here, there] = [await stems(0), await stems(1)]
  const [{ name, ratio }] = await flowers(backend)
  await signIn(page, '/pagesStorehouse/allot/addExDetails')
  await tap(page, '选择商品')
  await top(page).getByText(name).click()
  await dialog(page).getByPlaceholder('数量').first().fill('1')
  await dialog(page).getByPlaceholder('数量').last().fill('5')
  await answer(page, '确定')
  await pause(page)
  await tap(page, '选好了')
  // Tapped once with the form still empty, to see that the missing date is asked for before
  // anything goes out.
  await tap(page, '直接出库')
  await expect(page.getByText('请选择日期').last()).toBeVisible()
  await top(page).getByLabel('日期').click()
  // Takes the day already selected or the first one that is not disabled, so the test does not
  // depend on the date it runs on.
  await page
    .locator('.van-calendar__selected-day, .van-calendar__day:not(.van-calendar__day--disabled)')
    .first()
    .click()
  await top(page).getByLabel('收货门店').click()
  await page.getByRole('button', { name: '滨江店' }).click()
  await cut(page, 'stock-out/create-order', () => submit(page, '直接出库'))
  await submit(page, '直接出库')
  await expect(top(page).getByText('出库成功')).toBeVisible()
  // One bundle and five stems have left the sender: 100 stems at a ratio of 20 become 75. The
  // receiver's stock must not move until the delivery is accepted.
  expect([await stems(0), await stems(1)]).toEqual([here - ratio - 5, there])

  // The account is moved to the receiving shop before the second page signs in. Shop id 2 is the
  // one whose materials are read at index 1.
  await backend.put('accounts/0/currentShopId', 2)
  const other = await context.newPage()
  // Another shop than before begins at the workbench.
  await signIn(other)
  await expect(top(other).getByText('滨江店')).toBeVisible()
  await other.goto('/#/pagesStorehouse/allot/allotPut')
  await top(other).locator('.list-row', { hasText: '配送中' }).first().click()
  await tap(other, '确认入库')
  await answer(other)
  await expect(other.getByText('入库成功')).toBeVisible()
  await pause(other)
  await other.goBack()
  await expect(top(other).locator('.list-row').first()).toContainText('已入库')
  // Accepting adds the same 20 + 5 stems to the receiver and must not take them from the sender a
  // second time.
  expect([await stems(0), await stems(1)]).toEqual([here - ratio - 5, there + ratio + 5])
})

test('two phones count in one draft, and nothing is booked twice', async ({ page, browser, backend }) => {
  const [rose, second, third] = await flowers(backend)
  const stems = async () => (await flowers(backend)).slice(0, 3).map((row: any) => row.stems)
  // A context of its own has separate storage, so this page acts as a second phone with its own
  // login and its own unsaved count.
  const other = await (await browser.newContext()).newPage()
  const row = (phone: Page, { name }: any) => top(phone).getByRole('row', { name })
  const count = async (phone: Page, { name }: any, bundles: number) => {
    await top(phone).locator('article').getByText(name, { exact: true }).click()
    await dialog(phone).getByPlaceholder('数量').first().fill(`${bundles}`)
    await answer(phone, '确定')
    // `dialog` matches whatever dialog is visible. Without this wait, the next step could find the
    // one that is still closing.
    await expect(dialog(phone)).toHaveCount(0)
  }
  await signIn(page, '/pagesStorehouse/inventory/select')
  await count(page, rose, 3)
  await count(page, second, 4)
  await tap(page, '选好了')
  await tap(page, '存草稿')
  // Saving puts the draft's number into the address, and the second phone opens the same draft
  // from the part behind the #.
  await expect(page).toHaveURL(/orderSn=/)
  await signIn(other, page.url().split('#')[1]!, '13800000002')
  await expect(row(other, second)).toContainText('4扎')

  // Each counts something else, and both are there.
  for (const [phone, flower, bundles] of [
    [page, rose, 5],
    [other, third, 6],
  ] as const) {
    await pause(phone)
    await tap(phone, '返回修改')
    await count(phone, flower, bundles)
    await pause(phone)
    await tap(phone, '选好了')
    await tap(phone, '存草稿')
    await expect(phone.getByText('保存成功')).toBeVisible()
  }
  // The second phone saved last, from a screen opened when the rose still stood at 3 bundles.
  // Seeing 5 here proves that its save did not put the old figure back.
  await expect(row(other, rose)).toContainText('5扎')
  await expect(row(other, third)).toContainText('6扎')

  // What has been counted anew meanwhile is shown first, and nothing is booked unseen.
  await tap(page, '确认盘点')
  await expect(page.getByText('有同事改过草稿')).toBeVisible()
  await expect(row(page, third)).toContainText('6扎')
  // The tap on 确认盘点 must end in the notice and the fresh rows, not in a question that could be
  // answered at once.
  await expect(dialog(page)).toHaveCount(0)

  // The second phone opens its question first and leaves it unanswered while the first phone
  // books. Its answer below therefore arrives for a draft that is already closed.
  await tap(other, '确认盘点')
  await tap(page, '确认盘点')
  await answer(page)
  await expect(page.getByText('盘点成功')).toBeVisible()
  const booked = [5 * rose.ratio, 4 * second.ratio, 6 * third.ratio]
  expect(await stems()).toEqual(booked)
  // Sets the rose to an amount no count has produced. A second booking would write 5 bundles over
  // it, whereas a refused one leaves the 1 standing.
  await backend.put('shops/0/materials/0/stems', 1)
  await answer(other)
  await expect(other.getByText(/已经盘点过了/)).toBeVisible()
  await expect(row(other, rose)).toHaveCount(0)
  expect(await stems()).toEqual([1, ...booked.slice(1)])
})

test('a count waits while the florist looks into another branch', async ({ page, backend }) => {
  const [{ name }] = await flowers(backend)
  const visit = async (shop: string) => {
    await pause(page)
    await page.goto('/#/admin/shop/myShop')
    await top(page).getByRole('row', { name: shop }).getByRole('button', { name: '切换' }).click()
    // The branch listed as 首店 appears under another name once it is the current one, so the text
    // to wait for differs from the row that was tapped.
    await expect(
      top(page)
        .getByText(shop === '首店' ? '花漾时光' : shop)
        .first(),
    ).toBeVisible()
    await pause(page)
    await page.goto('/#/pagesStorehouse/inventory/update')
  }
  await signIn(page, '/pagesStorehouse/inventory/select')
  await top(page).locator('article', { hasText: name }).first().getByRole('button', { name: '增加' }).click()
  await tap(page, '选好了')
  await top(page).getByLabel('备注').fill('冷柜')
  await visit('滨江店')
  // The unfinished count belongs to the shop it was begun in: the other branch sees an empty page,
  // and coming back brings the flower and the remark again.
  await expect(top(page).getByText('暂无花材')).toBeVisible()
  await visit('首店')
  await expect(top(page).getByRole('row', { name })).toContainText('1扎')
  await expect(top(page).getByLabel('备注')).toHaveValue('冷柜')
})
