import { type Component, computed, type InjectionKey, markRaw, reactive, shallowReactive, shallowRef } from 'vue'
import { createWebHashHistory, type LocationQuery, parseQuery } from 'vue-router'
import { closeDialogs, toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { isTab, type PageRow, pages, rowOf, workbench } from './pages'
import { launchOptions } from './launchOptions'

/**
 * The live pages, one above another. vue-router keeps the address and the browser's history; each page knows the
 * history position at which it was opened: forward adds a page, back drops those above, replace swaps the top.
 */
export interface LivePage {
  key: number
  row: PageRow
  position: number
  url: string
  option: Record<string, any>
  title: string
  component: Component | undefined
  /** Its code, or a part of it, did not come; the frame offers to try again. */
  failed: boolean
  /** Its `show` handlers have run. */
  shown: boolean
  /** It loads nothing before the user has signed in. */
  needsLogin: boolean
  /** Fields that the page lets others read and set. */
  fields: Record<string, any>
  /** Something that adds money, stock or a record is on its way from here: nobody leaves before. */
  isBooking: boolean
  hooks: Record<PageEvent, Set<(...args: any[]) => unknown>>
}

/** What stands in a page finds it by this. */
export const pageKey: InjectionKey<LivePage> = Symbol('page')

export type PageEvent = 'show' | 'hide' | 'unload' | 'pullDownRefresh' | 'reachBottom' | 'scroll'

// The history entry at which the app was first opened in this window; tabs live there.
const baseKey = 'basePosition'
const startsAfresh = window.history.state?.position === undefined
const basePosition = () => Number(sessionStorage.getItem(baseKey) ?? 0)

/** Browsers keep some fifty entries. When the first one is dropped, the lowest that is left takes its place. */
function raiseBase() {
  const lowest = position() - window.history.length + 1
  if (lowest > basePosition()) sessionStorage.setItem(baseKey, String(lowest))
}

const history = createWebHashHistory()

const stack = shallowRef<LivePage[]>([])
/** Tabs that have been shown stay alive below the stack. */
const liveTabs = shallowReactive(new Map<string, LivePage>())

export const topPage = computed(() => stack.value.at(-1))
export const livePages = computed(() => [...new Set([...liveTabs.values(), ...stack.value])])
export const pageStack = computed<readonly LivePage[]>(() => stack.value)
export const tabBar = reactive({ visible: true })

let nextKey = 1
/** Set while the history is wound back to its first entry: the entries passed on the way are not shown. */
let winding = false

const position = () => Number(history.state.position ?? 0)

function createPage(row: PageRow, query: LocationQuery): LivePage {
  const page: LivePage = reactive({
    key: nextKey++,
    row,
    position: position(),
    url: history.location,
    option: launchOptions(query),
    title: row.title ?? 'Petalyst',
    component: undefined,
    failed: false,
    shown: false,
    needsLogin: false,
    fields: {},
    isBooking: false,
    hooks: {
      show: new Set(),
      hide: new Set(),
      unload: new Set(),
      pullDownRefresh: new Set(),
      reachBottom: new Set(),
      scroll: new Set(),
    },
  }) as LivePage
  void loadPage(page)
  return page
}

async function loadPage(page: LivePage) {
  try {
    const { default: component } = await page.row.load()
    page.component = markRaw(component)
  } catch (error) {
    console.error(error)
    page.failed = true
  }
}

/**
 * For a page whose code did not come. Browsers don't ask for it a second time, and a new version of the app no longer
 * has it: the app starts anew at this page, but not before the line is back.
 */
export async function startAgain() {
  const isBack = await fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )
  if (isBack) location.reload()
  else toast('网络异常，请稍后重试')
}

/** Such a page starts again by itself when the line is back, or when the user returns to it. */
function startAgainUnasked() {
  if (topPage.value?.failed && navigator.onLine) void startAgain()
}
// Without the list of pages, nothing that comes with it runs either: nobody would hear of new orders.
addEventListener('online', () => void (pages.size > 1 ? startAgainUnasked() : startAgain()))

function show(pagesNow: LivePage[]) {
  if (pagesNow.at(-1) !== topPage.value) closeDialogs()
  stack.value = pagesNow
  startAgainUnasked()
}

function showTab(row: PageRow, query: LocationQuery) {
  // Only a new page reads what a link hands over.
  const living = Object.keys(query).length ? undefined : liveTabs.get(row.path)
  const tab = living ?? createPage(row, query)
  tab.position = position()
  liveTabs.set(row.path, tab)
  show([tab])
}

/** `isSwap`: the top page gives way, also to another one at the same address. */
function follow(url: string, row: PageRow, isSwap: boolean) {
  const { path } = row
  const query = parseQuery(url.slice(path.length))
  const now = position()
  const open = stack.value
  // Nothing that the program holds belongs to another login.
  if (open.length && query.token && query.token !== storage.get('token')) return location.reload()
  const below = open.filter((page) => page.position < now)
  const known = open.find((page) => page.position === now && page.row.path === path)
  if (known && !isSwap) show([...below, known])
  else if (row.tab) {
    if (now > basePosition()) void atBase(url)
    else showTab(row, query)
  } else if (open.length && now < open[0]!.position) void atBase(workbench)
  else show([...below, createPage(row, query)])
}

const waiting: (() => void)[] = []

/** Shows what stands at the address, after every step through the history. */
async function arrive(isSwap = false) {
  raiseBase()
  const top = topPage.value
  if (top?.isBooking && !winding && !waiting.length && position() < top.position) {
    return history.go(top.position - position())
  }
  // Calls that begin to wait while the page is shown wait for the next one.
  const waited = waiting.splice(0)
  if (!winding) {
    if (history.location === '/') history.replace(workbench)
    const url = history.location
    const row = await rowOf(pathOf(url))
    // A newer navigation has begun; it shows its own page.
    if (history.location === url) {
      if (row) follow(url, row, isSwap)
      else await leave()
    }
  }
  for (const go of waited) go()
}
history.listen(() => void arrive())

/** Back from an address that has no page, to where the user was. */
async function leave() {
  toast('开发中')
  if (topPage.value) return history.go(topPage.value.position - position(), false)
  history.replace(workbench)
  await arrive()
}

/** Opens the page at which the app was started. */
export async function start() {
  if (startsAfresh) sessionStorage.setItem(baseKey, String(position()))
  await arrive()
}

const navigated = () => new Promise<void>((resolve) => waiting.push(resolve))

/** Winds the browser's history back to its first entry, with nothing shown on the way. */
export async function rewind() {
  const steps = position() - basePosition()
  if (steps <= 0) return
  winding = true
  const arrived = navigated()
  history.go(-steps)
  await arrived
  winding = false
}

/** Shows a page at the first entry, alone. */
async function atBase(url: string) {
  await rewind()
  await swap(url)
}

async function swap(url: string) {
  history.replace(url)
  await arrive(true)
}

const pathOf = (url: string) => url.split('?')[0]!

let newest = 0
const known = async (url: string) => {
  const mine = ++newest
  const found = await rowOf(pathOf(url))
  if (!found) toast('开发中')
  // Several taps while the list of pages is still coming open one page.
  return found && mine === newest
}

export const openPage = async (url: string) => {
  if (!(await known(url))) return
  if (isTab(pathOf(url))) await switchTab(url)
  else {
    history.push(url)
    await arrive()
  }
}

export const replacePage = async (url: string) => {
  if (!(await known(url))) return
  if (isTab(pathOf(url))) await switchTab(url)
  else await swap(url)
}

/** Closes every page, the tabs included, and opens this one. */
export const restartAt = async (url: string) => {
  if (!(await known(url))) return
  liveTabs.clear()
  await atBase(url)
}

export async function switchTab(url: string) {
  const path = pathOf(url)
  if (!(await known(path))) return
  if (topPage.value?.row.path !== path) await atBase(path)
}

/** Closes that many pages. Further than the stack goes, it ends at the lowest page, or at the workbench. */
export async function backBy(count = 1) {
  const top = topPage.value
  const target = stack.value[Math.max(0, stack.value.length - 1 - count)]
  if (!top || !target) return
  if (target === top) {
    if (!top.row.tab) await atBase(workbench)
    return
  }
  if (target.position < basePosition()) {
    // The browser has dropped its entry.
    await rewind()
    target.position = position()
    history.replace(target.url)
    return arrive()
  }
  const arrived = navigated()
  history.go(target.position - top.position)
  await arrived
}

/** The florist's own way back. */
export const goBack = () => void (topPage.value?.isBooking || backBy(1))

/**
 * For what follows an answer: it belongs to the page that has asked. Once something else is on top it isn't done, and
 * never settles, for a "no" would count as the florist's.
 */
export const onTopOf = <R>(page: LivePage | undefined, act: () => R | Promise<R>): Promise<R> =>
  !page || topPage.value === page ? Promise.resolve(act()) : new Promise<never>(() => undefined)

const switchTabQuery = 'switchTabQuery'

export function leaveTabQuery(path: string, query: Record<string, unknown>) {
  storage.setJson(switchTabQuery, { path, ...query })
}

/** The query that a tab was opened with; the second call gets nothing. */
export function takeTabQuery(path: string): Record<string, any> | undefined {
  const query = storage.getJson<Record<string, any>>(switchTabQuery)
  if (query?.path !== path) return undefined
  storage.remove(switchTabQuery)
  return query
}
