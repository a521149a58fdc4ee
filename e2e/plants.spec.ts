/*
 * Buys plants, counts stock and picks bouquets in the browser, then checks the stock and tasks
 * that the backend holds. The list tests fill a draft with `enter`, go on to a form with 选好了 and
 * send it after a confirmation. Reloads, steps back and cut connections are put between these
 * steps to show that the draft survives and is booked once. A purchase adds to the stock, whereas
 * a count replaces it, so the expected numbers are worked out differently.
 */
import type { Page } from '@playwright/test'
import { cut, expect, pause, signIn, test, top } from './fixtures'

const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
const dialog = (page: Page) => page.locator('.van-dialog:visible')
/**
 * Entry dialogs close with 确定 and confirmations with 确认, hence the default and the exact match.
 */
const answer = (page: Page, name = '确认') => dialog(page).getByRole('button', { name, exact: true }).click()
const card = (page: Page, name: string) => top(page).locator('article', { hasText: name })

/**
 * The keys of `values` are the placeholders of the fields. The dialog must be gone before this
 * returns, or the next click on a card could meet it and `dialog` could match two.
 */
async function enter(page: Page, name: string, values: Record<string, string>) {
  await card(page, name).click()
  for (const [field, value] of Object.entries(values)) await dialog(page).getByPlaceholder(field).fill(value)
  await answer(page, '确定')
  await expect(dialog(page)).toHaveCount(0)
}

async function submit(page: Page, button: string) {
  await tap(page, button)
  await answer(page)
}

/**
 * Returns the stocks in the order of the names. The name must match in full, unlike in `card`,
 * where a part is enough: 发财树 finds the card of 发财树 大号. An unknown name throws.
 */
const stocks = async (backend: any, ...names: string[]) => {
  const goods = await backend.shop('shops/0/goods')
  return names.map((name) => goods.find((one: any) => one.name === name).stock)
}

test('plants are bought after a restart and a change of mind, and are in stock once', async ({ page, backend }) => {
  const [first, second] = await stocks(backend, '多肉小盆', '龟背竹')
  await signIn(page, '/admin/goods/plantCg')
  await tap(page, '新增采购')
  await enter(page, '多肉小盆', { 单价: '6.5', 数量: '3' })
  await page.reload()
  // The count comes back after the reload, so the draft is kept outside the page's memory.
  await expect(card(page, '多肉小盆').locator('b')).toHaveText('3')
  await tap(page, '选好了')
  await top(page).getByLabel('运费').fill('10')
  await top(page).getByLabel('备注').fill('老地方')
  await pause(page)
  // Going back to the list must not cost the freight and the remark just typed, which are checked
  // when the form opens again.
  await top(page).getByText('返回修改').click()

  // A search looks through all categories; a tap on one ends it.
  await top(page).getByPlaceholder('输入拼音首字母搜索').fill('wz')
  await expect(card(page, '文竹')).toBeVisible()
  await expect(card(page, '多肉小盆')).toHaveCount(0)
  await tap(page, '绿植盆栽')
  await expect(top(page).getByPlaceholder('输入拼音首字母搜索')).toHaveValue('')
  await enter(page, '龟背竹', { 单价: '40', 数量: '2' })
  await tap(page, '选好了')
  await expect(top(page).getByLabel('运费')).toHaveValue('10')
  await expect(top(page).getByLabel('备注')).toHaveValue('老地方')

  await page.reload()
  await expect(top(page).getByLabel('运费')).toHaveValue('10')
  // The same purchase is submitted twice, the first time with its request cut. Stock and list
  // below must show it once, so the second try may not book again what the first has already
  // booked.
  await cut(page, 'goods/cg-plant', () => submit(page, '提交'))
  await submit(page, '提交')
  await expect(top(page).getByRole('button', { name: '查看详情' })).toBeVisible()
  await pause(page)
  await tap(page, '查看详情')
  // 3 × 6.5 is 19.5 and 2 × 40 is 80, which with the freight of 10 makes 109.5.
  await expect(top(page).getByText('¥109.5').last()).toBeVisible()
  await pause(page)
  await page.goto('/#/admin/goods/plantCg')
  // A purchase booked twice would stand here as two rows.
  await expect(top(page).getByText('¥109.5')).toHaveCount(1)
  expect(await stocks(backend, '多肉小盆', '龟背竹')).toEqual([first + 3, second + 2])
})

test('a count survives a restart and a change of mind, and sets the stock once', async ({ page, backend }) => {
  await signIn(page, '/admin/goods/pdList')
  await tap(page, '新增盘点')
  await enter(page, '多肉小盆', { 数量: '30' })
  await card(page, '发财树').click()
  // A count of zero is a result of its own, not the same as a plant left uncounted: the card shows
  // 0 and the stock ends at 0.
  await dialog(page).getByRole('button', { name: '盘点为零' }).click()
  await answer(page, '确定')
  await expect(card(page, '发财树').locator('b')).toHaveText('0')
  await expect(top(page).locator('footer.cart')).toContainText('数量 30')
  await page.reload()
  await tap(page, '选好了')
  await top(page).getByLabel('备注').fill('年底')
  await pause(page)
  await tap(page, '返回修改')
  // Entering a plant again replaces its count, so the row shows 31 and not 61.
  await enter(page, '多肉小盆', { 数量: '31' })
  await tap(page, '选好了')
  await expect(top(page).getByRole('row', { name: '多肉小盆' })).toContainText('31')
  await expect(top(page).getByLabel('备注')).toHaveValue('年底')

  await cut(page, 'pd-goods/create-order', () => submit(page, '确认盘点'))
  await submit(page, '确认盘点')
  await expect(top(page).getByText('年底')).toHaveCount(1)
  await pause(page)
  // The stock becomes the counted number whatever it was before, so no earlier stock is needed
  // here.
  expect(await stocks(backend, '多肉小盆', '发财树 大号')).toEqual([31, 0])
  await tap(page, '新增盘点')
  // A finished count must leave no draft behind, so the next one starts at 0.
  await expect(top(page).locator('footer.cart')).toContainText('数量 0')
})

test('a new kind of plant is bought and stands among the others; picked bouquets are tasks', async ({
  page,
  backend,
}) => {
  await signIn(page, '/admin/goods/selectKind?flower=0')
  await top(page).getByText('虎皮兰').click()
  // Submitting without a quantity must be refused and leave the form open for the values below.
  await tap(page, '提交')
  await expect(page.getByText('请选择数量')).toBeVisible()
  await top(page).getByLabel('数量').fill('4')
  await top(page).getByLabel('采购单价').fill('20')
  await top(page).getByLabel('销售单价').fill('45')
  // The wait starts before the click, as the chooser's event could otherwise be missed.
  const chooser = page.waitForEvent('filechooser')
  await top(page).getByRole('button', { name: '添加图片' }).click()
  await (await chooser).setFiles('public/static/goods/vase.webp')
  // The picture has to stand in the form before it is submitted.
  await expect(top(page).locator('.card-box img')).toBeVisible()
  await tap(page, '提交')
  await answer(page)
  await expect(top(page).getByText('操作成功')).toBeVisible()
  await page.goto('/#/admin/goods/lz')
  await expect(card(page, '虎皮兰')).toContainText('库存4')

  await pause(page)
  await page.goto('/#/admin/goods/flower')
  await enter(page, '一见钟情', { 数量: '2' })
  await tap(page, '选好了')
  await pause(page)
  await tap(page, '提交')
  await answer(page)
  await expect(top(page).getByText('操作成功')).toBeVisible()
  // The newest task is the last in the list, and the two bouquets make one task with `num` 2.
  expect((await backend.shop('shops/0/tasks')).at(-1)).toMatchObject({ name: '一见钟情 11枝红玫瑰', num: 2, status: 0 })
})

test('a plant that is deleted while others are counted leaves the list by itself', async ({ page, backend }) => {
  await signIn(page, '/admin/goods/pdGoods')
  await enter(page, '多肉小盆', { 数量: '3' })
  await enter(page, '发财树 大号', { 数量: '5' })
  await tap(page, '选好了')
  const goods: any[] = await backend.shop('shops/0/goods')
  // Writes the whole list back without one plant, after both counts have been taken on to the
  // form, so the page still holds a row for it.
  await backend.put(
    'shops/0/goods',
    goods.filter(({ name }) => name !== '发财树 大号'),
  )
  // The first attempt is refused, names the missing plant and drops its row. The other count
  // stays, so the same button works the second time.
  await tap(page, '确认盘点')
  await answer(page)
  await expect(page.getByText('发财树 大号已删除')).toBeVisible()
  await expect(top(page).getByRole('row', { name: '发财树 大号' })).toHaveCount(0)
  await tap(page, '确认盘点')
  await answer(page)
  await expect(page.getByText('盘点成功')).toBeVisible()
  // Only the remaining plant is looked up, since `stocks` would throw on the deleted one.
  expect(await stocks(backend, '多肉小盆')).toEqual([3])
})
