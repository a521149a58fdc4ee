import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import { expect, pause, signIn, test, top } from './fixtures'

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

test('the daily pages can be read and used by everybody', async ({ page, backend }) => {
  const { defaultCustomId } = await backend.shop('shops/0/info')
  const orders = await backend.shop('shops/0/orders')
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
