import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { chromium, type Page } from '@playwright/test'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { build } from 'vite'
import { app } from '../backend/app'
import { openings } from '../backend/seed/seeds'
import { state } from '../backend/shop'
import { openShops } from '../backend/testing'
import type { Measure } from '../src/selection/bench'
import { findChromium } from './chromium'

/**
 * How fast the workbench and the goods lists are, beside the least that the same framework can do, and how long the pages
 * of a florist's day take on a middling phone.
 */

const folder = join(import.meta.dirname, 'bench')
const built = mkdtempSync(join(tmpdir(), 'petalyst-bench-'))
for (const name of ['bare.html', 'selection.html'])
  await build({
    root: folder,
    configFile: join(import.meta.dirname, '../vite.config.ts'),
    publicDir: false,
    logLevel: 'warn',
    build: {
      outDir: built,
      emptyOutDir: name === 'bare.html',
      rollupOptions: { input: join(folder, name) },
    },
  })

const listen = (fetch: Hono['fetch']) =>
  new Promise<string>((resolve) => {
    serve({ fetch, port: 0 }, ({ port }) => resolve(`http://localhost:${port}`))
  })

await openShops()
const shop = await listen(app.fetch)
const bench = await listen(new Hono().use(compress()).use('*', serveStatic({ root: built })).fetch)

const browser = await chromium.launch({ executablePath: findChromium() })

/** Runs in the page: whether a tap on "开单" would reach it. */
function canBill() {
  const button = [...document.querySelectorAll('button')].find(({ innerText }) => innerText.trim() === '开单')
  if (!button) return false
  const { x, y, width, height } = button.getBoundingClientRect()
  return button.contains(document.elementFromPoint(x + width / 2, y + height / 2))
}

/** What a florist opens every day. */
const daily = [
  '/admin/home/order',
  '/admin/home/member',
  '/admin/home/apply',
  '/admin/home/me',
  '/admin/billing/index2',
  '/admin/billing/affirm',
  '/admin/order/detail',
  '/admin/member/detail',
  '/admin/goods/manage',
  '/admin/goods/detail',
  '/admin/item/list2',
  '/admin/item/detail',
]

/** Milliseconds until nothing on the page changes any more, pictures aside. */
const open = (page: Page, path: string) =>
  page.evaluate(async (path) => {
    const start = performance.now()
    let last = start
    const watcher = new MutationObserver(() => (last = performance.now()))
    watcher.observe(document.body, { subtree: true, childList: true, characterData: true })
    location.hash = `#${path}`
    while (performance.now() - last < 1500) await new Promise((next) => setTimeout(next, 50))
    watcher.disconnect()
    return Math.round(last - start)
  }, path)

/** Each page for the first time, and once more. Tabs stay alive: they need no second time. */
async function dailyRound(page: Page) {
  const times: Record<string, { first: number; again: number }> = {}
  for (const path of daily) {
    const url = path + (openings(state.shops[0]!)[path] ?? '')
    const first = await open(page, url)
    await open(page, '/admin/home/workbench')
    times[path] = { first, again: await open(page, url) }
    await open(page, '/admin/home/workbench')
  }
  return times
}

/** A middling phone on a slow 4G line, from the first byte until a sale can begin. */
async function firstLoad(url: string, prepare?: (page: Page) => Promise<void>, then?: (page: Page) => Promise<void>) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true })
  const page = await context.newPage()
  await prepare?.(page)
  const devtools = await context.newCDPSession(page)
  let bytes = 0
  const wanted = new Set<string>()
  devtools.on('Network.responseReceived', ({ requestId, type }) => {
    if (type === 'Script' || type === 'Stylesheet') wanted.add(requestId)
  })
  devtools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (wanted.has(requestId)) bytes += encodedDataLength
  })
  await devtools.send('Network.enable')
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: (1.6 * 1024 * 1024) / 8,
    uploadThroughput: (750 * 1024) / 8,
  })
  const start = performance.now()
  await page.goto(url, { waitUntil: 'commit' })
  await page.waitForFunction(canBill, undefined, { polling: 'raf' })
  const seconds = (performance.now() - start) / 1000
  const kilobytes = bytes / 1024
  await then?.(page)
  await context.close()
  return { kilobytes, seconds }
}

const signIn = async (page: Page) => {
  const form = { mobile: '13800000001', password: 'petalyst' }
  const { data } = await (await page.request.post(`${shop}/api/auth/app-login`, { form })).json()
  await page.addInitScript((token) => localStorage.setItem('token', token), data.token)
}

/** The middle one of three loads: others are at work on this machine, too. */
async function typical(...args: Parameters<typeof firstLoad>) {
  const loads = [await firstLoad(...args), await firstLoad(...args), await firstLoad(...args)]
  return loads.sort((a, b) => a.seconds - b.seconds)[1]!
}

const workbench = await typical(shop, signIn)
const bare = await typical(`${bench}/bare.html`)

const page = await browser.newPage()
await page.goto(`${bench}/selection.html`)
const lists: Measure[] = await page.evaluate(() => (window as any).measure())

const row = (name: string, ours: number, least: number, unit: string) => ({
  '': name,
  ours: `${ours.toFixed(2)} ${unit}`,
  bare: `${least.toFixed(2)} ${unit}`,
  ratio: Number((ours / least).toFixed(2)),
})
console.table([
  row('workbench, script and style', workbench.kilobytes, bare.kilobytes, 'KB'),
  row('workbench, until it can be used', workbench.seconds, bare.seconds, 's'),
  ...lists.map((list) => row(list.name, list.ms, list.bare, 'ms')),
])

await firstLoad(shop, signIn, async (page) => {
  // What is opened every day has come meanwhile.
  await page.waitForTimeout(4000)
  console.table(await dailyRound(page))
})

rmSync(built, { recursive: true })
process.exit()
