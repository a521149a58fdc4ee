import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import { type Backend, expect, pause, signIn, test, top } from './fixtures'

const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

/** These colours are given: the greens of buttons and of the current tab, the red of amounts, blue buttons. */
const given = new Set<unknown>(['#09c567', '#ff2842', '#3385ff', '#049e2c'])

interface Found {
  id: string
  impact: string
  nodes: { html: string; any: { data?: { fgColor?: string; bgColor?: string } }[] }[]
}

/** What is serious on the page on top, for people who use keys, a screen reader, or their eyes in the sun. */
async function serious(page: Page) {
  await page.evaluate(axe)
  // A page that still slides in is paler than it will be.
  await top(page).evaluate((page) => Promise.all(page.getAnimations().map((slide) => slide.finished)))
  const violations: Found[] = await page.evaluate(async () => {
    const { violations } = await (window as any).axe.run(document.querySelector('#frame'))
    return violations
  })
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes
        .filter(({ any }) => !any.some(({ data }) => given.has(data?.fgColor) || given.has(data?.bgColor)))
        .map(({ html, any }) => `${id}: ${html.slice(0, 160)} ${JSON.stringify(any[0]?.data ?? '').slice(0, 120)}`),
    )
}

/** One order of each state at any hour, two of them waiting for the same customer, one with a debt. */
async function sameOrders(backend: Backend) {
  const orders: any[] = await backend.shop('shops/0/orders')
  const sold = orders.find(({ customName, itemInfoList }) => customName && itemInfoList.length)
  const states = [
    { status: 4 },
    { status: 3, sendType: 2 },
    { status: 1, payStatus: 0 },
    { status: 2, payWay: 3, remainDebtPrice: 20 },
    { status: 2, sendType: 0 },
  ]
  const scene = orders
    .slice(-states.length)
    .map(({ id, orderSn, addTime }, index) => ({ ...sold, id, orderSn, addTime, ...states[index] }))
  await backend.put('shops/0/orders', scene)
  return scene
}

test('the daily pages can be read and used by everybody', async ({ page, backend }) => {
  const { defaultCustomId } = await backend.shop('shops/0/info')
  const orders = await sameOrders(backend)
  await signIn(page)
  await expect(top(page)).toContainText('单待发货')
  for (const [path, shown] of [
    ['/admin/home/workbench', '单待发货'],
    [`/admin/billing/index2?customId=${defaultCustomId}`, '选好了'],
    ['/admin/home/order', '订单'],
    [`/admin/order/detail?id=${orders.at(-1).id}`, orders.at(-1).orderSn],
  ] as const) {
    await page.goto(`/#${path}`)
    await expect(top(page)).toContainText(shown)
    if (path.endsWith('/order')) await expect(top(page)).toContainText('该客户同日有 2 单')
    await page.waitForLoadState('networkidle')
    expect.soft(await serious(page), path).toEqual([])
    if (!path.includes('index2')) continue
    await top(page).getByRole('button', { name: '增加' }).first().click()
    await pause(page)
    await top(page).getByRole('button', { name: '选好了' }).last().click()
    await expect(top(page)).toContainText('收款方式')
    await page.waitForLoadState('networkidle')
    expect.soft(await serious(page), 'the confirmation').toEqual([])
  }
})
