/*
 * Checks that a form sent over a bad line is booked once, whatever the florist does before trying
 * again. `tries` describes the forms as data, and one loop turns each entry into a test: fill,
 * send with the answer cut, change, send again, then count the records. The later tests cover what
 * the table can't: another customer's equal sale, a bill begun before the last one is answered, a
 * second window and an answer without a message. Counts are compared with a number taken
 * beforehand, never with a fixed total.
 */
import type { Page } from '@playwright/test'
import { type Backend, cut, expect, pause, signIn, test, top } from './fixtures'

/**
 * Takes the last match, because a page may show the same button more than once.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
const choose = (page: Page, name: string) => top(page).getByRole('radio', { name, exact: true }).click()
const fill = (page: Page, label: string, text: string) => top(page).getByLabel(label, { exact: true }).fill(text)
/**
 * Looks inside the visible sheet only, and accepts a choice whose text merely contains the name.
 */
const decide = (page: Page, name: string) => page.locator('.van-action-sheet:visible').getByText(name).click()
const confirm = (page: Page) => page.getByRole('button', { name: '确认', exact: true }).last().click()

/**
 * Sends in two steps, the button and then the question it raises. Forms that differ bring their
 * own `submit`.
 */
async function submit(page: Page, name = '提交') {
  await tap(page, name)
  await confirm(page)
}

async function chooseFlower(page: Page) {
  await top(page).getByRole('button', { name: '增加' }).first().click()
  await pause(page)
  await tap(page, '选好了')
}
async function bouquet(page: Page, receiver: string) {
  await fill(page, '单价', '99')
  await fill(page, '每份支数', '11')
  await fill(page, '订花人姓名', receiver)
}
/**
 * Walks over whatever can be looped: "20" presses 2 and 0, while an array such as ['清空'] presses
 * one key with that whole name.
 */
async function type(page: Page, keys: string) {
  for (const key of keys) await top(page).locator('.pad').getByRole('button', { name: key, exact: true }).tap()
}

/**
 * The remark field tells this dialog from the question that follows it, which is a dialog, too.
 */
const asked = (page: Page) => page.getByRole('dialog').filter({ hasText: '备注' })
/**
 * Recharge and deduction share everything but their words. `action` is both the button that is
 * tapped and the event that is counted in the ledger, so the two have to agree.
 */
const balance = (action: string, ok: string) => ({
  async open(backend: Backend) {
    const customers = await backend.shop('shops/0/customers')
    // More than 100 leaves room to take off the 20 below.
    return `/admin/member/detail?id=${customers.find(({ balance }: any) => balance > 100).id}`
  },
  async fill(page: Page) {
    await tap(page, action)
    await asked(page).getByPlaceholder('请输入金额').fill('20')
  },
  change: (page: Page) => asked(page).getByPlaceholder('选填').fill('补充'),
  async submit(page: Page) {
    await asked(page).getByRole('button', { name: ok, exact: true }).last().click()
    // Waits for the second dialog by its wording, so that the confirmation does not hit a button
    // of the first.
    const question = page.getByRole('dialog').filter({ hasText: /确认(充值|减少)/ })
    await question.getByRole('button', { name: '确认', exact: true }).click()
  },
  held: async (backend: Backend) =>
    (await backend.shop('shops/0/ledger')).filter(({ event, kind }: any) => event === action && kind === 'balancePay')
      .length,
})
const orders = async (backend: Backend) => (await backend.shop('shops/0/orders')).length

/** The counter, with a bill for whoever walks in. */
const counter = async (backend: Backend) =>
  `/admin/billing/index2?customId=${(await backend.shop('shops/0/info')).defaultCustomId}`

/**
 * One form as the loop below needs it. `path` is the request whose answer is cut, and `open` may
 * be a function because some addresses need an id from the backend.
 */
interface Try {
  path: string
  open: string | ((backend: Backend) => Promise<string>)
  fill: (page: Page) => Promise<void>
  /** What is changed after the answer got lost. */
  change: (page: Page) => Promise<void>
  /**
   * May be left out; the common `submit` then steps in.
   */
  submit?: (page: Page) => Promise<void>
  /**
   * Counts the records that a successful send adds to. One booking must raise it by exactly one.
   */
  held: (backend: Backend) => Promise<number>
}

const tries: Record<string, Try> = {
  'a counter bill': {
    path: 'order/create-order',
    open: counter,
    async fill(page) {
      await chooseFlower(page)
      await choose(page, '线下')
    },
    change: (page) => choose(page, '现金'),
    held: orders,
  },
  'a hand-made order': {
    path: 'order/create-order',
    open: '/admin/order/workOrder',
    fill: (page) => bouquet(page, '王芳'),
    change: (page) => fill(page, '备注内容', '送到3楼'),
    held: orders,
  },
  'a typed amount': {
    path: 'order/create-order',
    open: '/admin/tools/calculator',
    async fill(page) {
      await type(page, '20')
      await top(page).getByRole('radio', { name: '线下' }).tap()
    },
    change: (page) => type(page, '5'),
    held: orders,
  },
  'a recharge': { path: 'recharge/man-recharge', ...balance('充值', '充值') },
  'a deduction': { path: 'deduct/deduct-amount', ...balance('减余额', '确认') },
  'a claim': {
    path: 'cg-refund/create-refund',
    async open(backend) {
      const purchases = await backend.shop('shops/0/more/purchases')
      // Picks a purchase that has been claimed on before, so the new claim has to be told from
      // older ones by the count alone.
      return `/pagesPurchase/refund?id=${purchases.findLast(({ status, claims }: any) => status === 3 && claims.length).id}`
    },
    async fill(page) {
      await top(page).getByLabel('尤加利叶 小叶退几扎').fill('1')
      await fill(page, '备注', '碰上')
    },
    change: (page) => fill(page, '备注', '碰伤'),
    submit: (page) => submit(page, '提交申请'),
    // Claims are kept inside their purchases, so they are summed: purchases with 2, 0 and 1 claims
    // give 3.
    held: async (backend) =>
      (await backend.shop('shops/0/more/purchases')).reduce((sum: number, { claims }: any) => sum + claims.length, 0),
  },
  'a purchase': {
    path: 'purchase/create-order',
    async open(backend) {
      const { id } = (await backend.shop('shops/0/suppliers')).find(({ shopId }: any) => shopId === 501)
      return `/pagesPurchase/ghsProduct?id=${id}&ghsId=${id}`
    },
    fill: chooseFlower,
    change: (page) => fill(page, '备注', '早点送'),
    held: async (backend) => (await backend.shop('shops/0/more/purchases')).length,
  },
  'a notice': {
    path: 'shop-notice/add',
    open: '/admin/shopNotice/add',
    async fill(page) {
      await fill(page, '标题', '情人节预定')
      await fill(page, '公告简介', '提前三天')
      await top(page).getByRole('checkbox').first().click()
      await tap(page, '文字')
      await top(page).getByPlaceholder('请输入文本内容').fill('玫瑰')
    },
    change: (page) => fill(page, '标题', '情人节预订'),
    // This form is sent by its one button, with no question to confirm.
    submit: (page) => tap(page, '确认'),
    held: async (backend) => (await backend.shop('shops/0/more/notices')).length,
  },
}

// The entry's `submit` is renamed to `send`, so that the default can still refer to the helper
// called `submit`.
for (const [name, { path, open, fill, change, submit: send = submit, held }] of Object.entries(tries)) {
  test(`${name} that is changed after its answer got lost is there once, and the florist knows`, async ({
    page,
    backend,
  }) => {
    await signIn(page, typeof open === 'string' ? open : await open(backend))
    await fill(page)
    // Counted before the first send, since that one is booked although its answer gets lost.
    const before = await held(backend)
    await cut(page, path, () => send(page))
    await change(page)
    // The same form goes out a second time with a changed field. The page must ask about the first
    // try instead of booking again.
    await send(page)
    await expect(page.getByText(/已经成功/)).toBeVisible()
    // The florist says that it was the same one, so the second send must add nothing.
    await decide(page, '就是那次')
    await expect(page.getByText(/已经成功/)).toBeHidden()
    // One more covers both mistakes: two more would be a double booking, and none would mean that
    // the first try never arrived.
    expect(await held(backend)).toBe(before + 1)
  })
}

test('a stock that was typed counts once, and what is changed after the answer got lost is saved, too', async ({
  page,
  backend,
}) => {
  const [{ id, stems, ratio }] = await backend.shop('shops/0/materials')
  await signIn(page, `/admin/item/detail?id=${id}`)
  await fill(page, '库存', String(stems / ratio + 4))
  // The line stays down for the figures, too.
  await page.route('**/api/product/detail*', (route) => route.abort())
  await cut(page, 'product/update', () => tap(page, '确认'))
  await fill(page, '成本', '7')
  await tap(page, '确认')
  await expect(page.getByText('操作成功')).toBeVisible()
  // Four bundles are added once: with 20 stems to a bundle that is 80 more and not 160, while the
  // cost from the second save is kept.
  expect((await backend.shop('shops/0/materials'))[0]).toMatchObject({ stems: stems + 4 * ratio, cost: 7 })
})

test('the next customer’s sale is booked even if it is the same, and the florist hears of the lost one', async ({
  page,
  backend,
}) => {
  const before = await orders(backend)
  // Waits for the notice that names the lost sale, then closes it so that the next steps can reach
  // the page.
  const told = async (words: string) => {
    await expect(page.locator('.van-dialog', { hasText: `已经成功：${words}` })).toBeVisible()
    await confirm(page)
  }
  await signIn(page, '/admin/tools/calculator')
  for (const time of [1, 2]) {
    await type(page, '20')
    await top(page).getByRole('radio', { name: '线下' }).tap()
    // The second round only fills the form, with the same values as the first; it is sent after
    // the loop.
    if (time === 2) break
    await cut(page, 'order/create-order', () => submit(page))
    // Clearing the pad ends the first sale, and that is when the florist has to hear that it went
    // through. The cast gets a list past the `string` parameter.
    await type(page, ['清空'] as never)
    await told('散客 ¥20')
  }
  await submit(page)
  await expect(page.getByText('操作成功')).toBeVisible()
  // The lost sale and its twin are two customers, so both count. Each of the parts below adds two
  // more in the same way.
  expect(await orders(backend)).toBe(before + 2)

  await page.goto(`/#${await counter(backend)}`)
  for (const time of [1, 2]) {
    await chooseFlower(page)
    await choose(page, '线下')
    if (time === 2) break
    await cut(page, 'order/create-order', () => submit(page))
    await pause(page)
    await tap(page, '返回修改')
    await tap(page, '清空已选')
    await confirm(page)
    // The amount is left out because it depends on the flower that was chosen.
    await told('散客 ¥')
  }
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  expect(await orders(backend)).toBe(before + 4)

  await page.goto('/#/admin/order/workOrder')
  await bouquet(page, '王芳')
  await cut(page, 'order/create-order', () => submit(page))
  // Leaves the form without clearing it. The notice must wait until the form is opened again.
  await page.goto('/#/admin/home/workbench')
  await pause(page)
  await page.goto('/#/admin/order/workOrder')
  await told('王芳 ¥99')
  await bouquet(page, '李丽')
  await submit(page)
  await expect(page).toHaveURL(/workOrderResult/)
  expect(await orders(backend)).toBe(before + 6)
})

test('the next bill, begun over one that has no answer yet, holds only what was chosen since', async ({
  page,
  backend,
}) => {
  const before = await orders(backend)
  let answer = () => {}
  // `answer` is replaced while the promise is being made, so it is ready to be called as soon as
  // this line is done.
  const late = new Promise<void>((resolve) => (answer = resolve))
  await page.route(
    '**/order/create-order',
    (route) => route.fetch().then((response) => late.then(() => route.fulfill({ response }))),
    {
      times: 1,
    },
  )
  await signIn(page, await counter(backend))
  await chooseFlower(page)
  await choose(page, '线下')
  await submit(page)
  await page.goto('/#/admin/home/privacy')
  await page.goto(`/#${await counter(backend)}`)
  // Another flower than the first one that `chooseFlower` takes, so the two bills can be told
  // apart at the end.
  await top(page).getByRole('button', { name: '增加' }).nth(1).click()
  await pause(page)
  await tap(page, '选好了')
  // The first flower still stands here, as its bill has no answer yet. Once the answer is in, it
  // has to go and leave the new one.
  await expect(top(page).getByRole('button', { name: '改数量' })).toHaveCount(2)
  answer()
  await expect(top(page).getByRole('button', { name: '改数量' })).toHaveCount(1)
  await choose(page, '线下')
  await submit(page)
  await expect(top(page).getByText('开单成功')).toBeVisible()
  // Skips the orders that were there before, which leaves the two bills of this test.
  const [first, second] = (await backend.shop('shops/0/orders')).slice(before)
  expect([first, second].map(({ itemInfoList }) => itemInfoList.length)).toEqual([1, 1])
  expect(first.itemInfoList[0].itemId).not.toBe(second.itemInfoList[0].itemId)
})

test('a bouquet that is tried again is the same, though the shop’s city came late', async ({ page, backend }) => {
  const before = await orders(backend)
  await page.route('**/api/shop/detail*', async (route) => {
    await page.waitForTimeout(3000)
    await route.continue()
  })
  await signIn(page, '/admin/order/workOrder')
  await bouquet(page, '王芳')
  await cut(page, 'order/create-order', () => submit(page))
  // The city arrives between the two tries and changes the form without the florist's doing. The
  // second try must still pass as the same order, so no question is expected and one order is
  // counted.
  await expect(top(page).locator('[name=province]')).toHaveValue('浙江省-杭州市')
  await submit(page)
  await expect(page).toHaveURL(/workOrderResult/)
  expect(await orders(backend)).toBe(before + 1)
})

test('a sale that another window has called off is told as not booked', async ({ page, context }) => {
  await signIn(page, '/admin/tools/calculator')
  await type(page, '20')
  await choose(page, '线下')
  let go = () => {}
  const free = new Promise<void>((resolve) => (go = resolve))
  // Holds the request back before it reaches the backend, unlike the routes that fetch first and
  // delay the answer.
  await page.route('**/api/order/create-order', (route) => free.then(() => route.continue()))
  await submit(page)
  // A page of the same context shares its storage, which makes it a second window of the same
  // florist.
  const other = await context.newPage()
  const calledOff = other.waitForResponse('**/api/call/give-up')
  await other.goto('/#/admin/tools/calculator')
  // The sale has to be called off before the held request is let go. The other way round it could
  // be booked first.
  await calledOff
  go()
  await expect(page.getByText('已经放弃，没有提交')).toBeVisible()
})

test('the florist can leave after an answer that says nothing', async ({ page }) => {
  await signIn(page)
  // Signing in first leaves a page behind this one for `goBack` to return to.
  await page.goto('/#/admin/tools/calculator')
  await type(page, '20')
  await choose(page, '线下')
  // Answered here with an empty message, so nothing reaches the backend and the page has no reason
  // to show.
  await page.route('**/api/order/create-order', (route) => route.fulfill({ json: { code: -10, msg: '', data: {} } }))
  await submit(page)
  await pause(page)
  await page.goBack()
  await expect(page).toHaveURL(/workbench/)
})
