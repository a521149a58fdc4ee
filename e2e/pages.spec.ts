import { readdirSync } from 'node:fs'
import type { Page, Request } from '@playwright/test'
import type { PageRow } from '../src/app/pages'
import { expect, signIn, test, top } from './fixtures'

/** Those for developers are not built. */
const rooms = readdirSync('src/features').filter((room) => room !== 'dev')

/** Notes what goes wrong, and knows when a page has its code and its answers. */
function watch(page: Page) {
  const faults: string[] = []
  const waiting = new Set<Request>()
  page.on('pageerror', (error) => faults.push(String(error)))
  page.on('console', (line) => line.text().startsWith('错误捕获') && faults.push(line.text()))
  page.on('request', (request) => /script|stylesheet|fetch/.test(request.resourceType()) && waiting.add(request))
  page.on('requestfailed', (request) => waiting.delete(request))
  page.on('requestfinished', async (request) => {
    if (request.resourceType() === 'fetch') {
      const reply = await (await request.response())?.json().catch(() => undefined)
      if (reply && reply.code !== 1) faults.push(`${request.url()} was refused: ${reply.msg}`)
    }
    waiting.delete(request)
  })
  return {
    faults,
    /** The page's own clock counts: on a busy machine it has to get its turn. */
    async settled() {
      for (let quiet = 0; quiet < 4; quiet = waiting.size ? 0 : quiet + 1)
        await page.evaluate(() => new Promise((next) => setTimeout(() => requestAnimationFrame(next), 20)))
    },
  }
}

/** All that can be read in the page on top, typed values and addresses of pictures included. */
const contents = (page: Page) =>
  top(page).evaluate((element) => {
    const fields = [...element.querySelectorAll<HTMLInputElement>('input, textarea')].map(({ value }) => value)
    const files = [...element.querySelectorAll('[src]:not([src^="data:"])')].map((picture) =>
      picture.getAttribute('src'),
    )
    return [element.querySelector('.content')!.textContent, ...fields, ...files].join(' ').trim()
  })

for (const room of rooms) {
  const { pages }: { pages: PageRow[] } = await import(`../src/features/${room}/pages.ts`)
  test(`every page of ${room} opens`, async ({ page, backend }) => {
    test.setTimeout(30_000 + pages.length * 10_000)
    const openings: Record<string, string> = await backend.shop('openings')
    const { faults, settled } = watch(page)
    const found: string[] = []
    await signIn(page)
    await settled()
    for (const { path } of pages) {
      await page.goto(`/#${path}${openings[path] ?? ''}`)
      await settled()
      const text = await contents(page)
      const slip = /.{0,20}(undefined|NaN|\[object).{0,20}/.exec(text)
      if (!text) faults.push('it is blank')
      if (slip) faults.push(`it says "${slip[0]}"`)
      found.push(...faults.splice(0).map((fault) => `${path}: ${fault}`))
      // The tab closes what stands above it.
      await page.goto('/#/admin/home/workbench')
      await expect(page.locator('.page.opened')).toHaveCount(0)
    }
    expect(found).toEqual([])
  })
}
