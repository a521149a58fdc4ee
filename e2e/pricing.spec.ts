/*
 * Changes prices, mark-ups and the order of flowers in the browser and reads the stored materials
 * back. Many of the tests put something between typing and saving: a colleague's change written
 * straight to the backend, a lost answer or a delayed reload. They check that a save carries what
 * was typed here and leaves alone what others have stored. For that the order matters: the page
 * has to be open before the backend is changed behind it.
 */
import type { Page } from '@playwright/test'
import { cut, expect, logIn, signIn, test, top } from './fixtures'

/**
 * A string matches part of a button's name and a pattern is allowed too, because the save button
 * carries the number of changes in its text.
 */
const tap = (page: Page, name: string | RegExp) => top(page).getByRole('button', { name }).click()
const confirm = (page: Page) => page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
const priceOf = async (backend: any, name: string) =>
  (await backend.shop('shops/0/materials')).find((row: any) => row.name === name).skPrice

test('prices typed in one class survive a search, a refusal and a mere tap; the counter asks them', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/changePrice/list2')
  const field = (name: string) => top(page).getByLabel(`${name} 零售价`)
  await field('红玫瑰 卡罗拉').fill('61.5')
  // A click without typing must not count as a change. The button further down shows 2, for 红玫瑰
  // 卡罗拉 and 粉雪山.
  await field('粉玫瑰 戴安娜').click()
  // A price of 0 is refused by name. Emptying the field afterwards takes the flower out of the
  // changes again.
  await field('香槟玫瑰').fill('0')
  await tap(page, /保存修改/)
  await expect(page.getByText('【香槟玫瑰】的价格填写错误')).toBeVisible()
  await field('香槟玫瑰').fill('')

  await top(page).getByPlaceholder('这里搜索').fill('雪山')
  await field('粉雪山').fill('48')
  await tap(page, '康乃馨')
  await expect(page.getByText('放弃未保存的价格？')).toBeVisible()
  // Declining keeps the typed prices, including the one from before the search, and both are saved
  // together.
  await page.locator('.van-dialog:visible').getByRole('button', { name: '取消' }).click()
  await tap(page, /保存修改（2）/)
  await confirm(page)
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(field('粉雪山')).toHaveValue('')
  expect([await priceOf(backend, '红玫瑰 卡罗拉'), await priceOf(backend, '粉雪山')]).toEqual([61.5, 48])

  await page.goto('/#/admin/billing/index2')
  await expect(top(page).getByText('61.5').first()).toBeVisible()
})

test('a class is raised in one go, and its flowers are put in order', async ({ page, backend }) => {
  const before = await priceOf(backend, '香槟玫瑰')
  await signIn(page, '/admin/itemClass/addPrice?classId=1')
  await tap(page, '整列累加')
  const dialog = page.locator('.van-dialog:visible')
  // A negative amount is refused and the dialog stays open, so the next fill goes into the same
  // field.
  await dialog.getByRole('textbox').fill('-5')
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('请填写金额')).toBeVisible()
  await dialog.getByRole('textbox').fill('5')
  // A colleague has raised one of them since.
  const pink = (await backend.shop('shops/0/materials')).findIndex(({ name }: any) => name === '粉雪山')
  await backend.put(`shops/0/materials/${pink}/skAddPrice`, 2)
  await dialog.getByRole('button', { name: '确定' }).click()
  // The rise is added to the colleague's 2, giving 7. Added to the mark-up from when the page was
  // opened, it would overwrite that change.
  await expect(top(page).getByLabel('粉雪山 加价')).toHaveValue('7')
  await tap(page, '全部保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(await priceOf(backend, '香槟玫瑰')).toBe(before + 5)

  await page.goto('/#/admin/itemClass/pull?classId=1')
  await top(page).locator('.item', { hasText: '香槟玫瑰' }).getByRole('button', { name: '置顶' }).click()
  await expect(top(page).locator('.item b').first()).toHaveText('香槟玫瑰')
  // Another page of the same class must show the flower first too, so the new order is not just a
  // matter of the page where it was moved.
  await page.goto('/#/admin/itemClass/num?classId=1')
  await expect(top(page).locator('.table b').first()).toHaveText('香槟玫瑰')
})

test('a wholesaler types one price and gets the other two; an incomplete flower is named', async ({ page }) => {
  // This account sees three prices for a flower, so the labels need the kind of price after the
  // name.
  await signIn(page, '/admin/changePrice/list2', '13800000004')
  const field = (name: string) => top(page).getByLabel(`红玫瑰 卡罗拉 ${name}`)
  await field('批发价').fill('40')
  // Typing 40 in one field fills the other two with 51 and 39.
  await expect(field('零售价')).toHaveValue('51')
  await expect(field('大客价')).toHaveValue('39')
  // With one of the three emptied the flower is incomplete, and the save must be refused with its
  // name.
  await field('大客价').fill('')
  await tap(page, /保存修改/)
  await expect(page.getByText('【红玫瑰 卡罗拉】的价格填写错误')).toBeVisible()

  await tap(page, '价格表')
  // Waiting begins before the tap that starts the download, so that the event is not missed.
  const download = page.waitForEvent('download')
  await page.getByText('批发价', { exact: true }).last().click()
  expect((await download).suggestedFilename()).toMatch(/^批发价-.*\.csv$/)
})

test('a table of a class leaves what a colleague has saved meanwhile', async ({ page, backend }) => {
  const flowers: { name: string; inTurn: number; shelfLife: number }[] = await backend.shop('shops/0/materials')
  // The backend addresses a material by its position in the list, so the names are turned into
  // indexes once.
  const [mine, other] = ['香槟玫瑰', '粉雪山'].map((name) => flowers.findIndex((row) => row.name === name))
  await signIn(page, '/admin/itemClass/more?classId=1')
  await top(page).getByLabel('香槟玫瑰 保持期').fill('9')
  // Both changes are made after the page has loaded, one in the row that is being edited and one
  // in a row that is not touched.
  await backend.put(`shops/0/materials/${mine}/inTurn`, 77)
  await backend.put(`shops/0/materials/${other}/shelfLife`, 33)
  await tap(page, '全部保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  const now: typeof flowers = await backend.shop('shops/0/materials')
  // The edited row must have the typed 9 and the colleague's 77, and the other row must keep 33.
  // Sending whole rows, or all rows, with their loaded values would undo these.
  expect([now[mine!], now[other!]]).toMatchObject([{ shelfLife: 9, inTurn: 77 }, { shelfLife: 33 }])
})

test('a mark-up that is taken back after a lost answer is gone', async ({ page, backend }) => {
  const before = await priceOf(backend, '香槟玫瑰')
  await signIn(page, '/admin/itemClass/addPrice?classId=1')
  await top(page).getByLabel('香槟玫瑰 加价').fill('5')
  await cut(page, 'product/batch-change-add-price', () => tap(page, '全部保存'))
  // The mark-up is stored although the page got no answer to its request.
  expect(await priceOf(backend, '香槟玫瑰')).toBe(before + 5)
  // A mark-up of 5 raised the price by exactly 5, so it was 0 when the page loaded. Typing 0 now
  // equals that loaded value but still has to be sent, or the 5 would stay.
  await top(page).getByLabel('香槟玫瑰 加价').fill('0')
  await tap(page, '全部保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(await priceOf(backend, '香槟玫瑰')).toBe(before)
})

test('a place that is typed while the saved order loads again stays', async ({ page }) => {
  await signIn(page, '/admin/itemClass/num?classId=1')
  const place = (name: string) => top(page).getByLabel(`${name} 排序`)
  await place('香槟玫瑰').fill('50')
  let answer = () => {}
  // Hands the promise's resolver to `answer`, so the test decides when the held response goes on.
  const wait = new Promise<void>((next) => (answer = next))
  await page.route('**/product/list*', async (route) => {
    // The list is fetched at once but passed on only after `answer` is called, which leaves time
    // to type while the reload is under way.
    const response = await route.fetch()
    await wait
    await route.fulfill({ response })
  })
  await tap(page, '保存修改')
  await expect(page.getByText('保存成功')).toBeVisible()
  await place('粉雪山').fill('60')
  const loaded = page.waitForResponse('**/product/list*')
  answer()
  await loaded
  // The flower with place 50 moves to the end once the new list is drawn. Checking the typed 60
  // before that would prove nothing.
  await expect(top(page).locator('.listed').last()).toContainText('香槟玫瑰')
  await expect(place('粉雪山')).toHaveValue('60')
})

test('a class stays open when a colleague deletes one before it, though its flowers come late', async ({ page }) => {
  // The wait is set up before signing in, since the page may bind while it opens. It is awaited
  // before the deletion so that the page can hear of it.
  const listens = page.waitForResponse('**/ws/bind*')
  await signIn(page, '/admin/changePrice/list2')
  await tap(page, '主花')
  await expect(top(page).getByLabel('向日葵 零售价')).toBeVisible()
  await listens
  // This handler neither answers nor aborts, so from here on the page's requests for flowers stay
  // pending.
  await page.route('**/item/get-item-list*', () => undefined)
  await page.request.get('/api/item-class/delete?id=2', { headers: await logIn(page, '13800000001') })
  await expect(top(page).getByRole('button', { name: '康乃馨' })).toBeHidden()
  await tap(page, '批量修改')
  // Class 4 must still be the open one. A page that remembered its position in the row of classes
  // would have moved to another when class 2 went.
  await expect(page).toHaveURL(/addPrice\?classId=4$/)
})
