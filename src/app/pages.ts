import type { Component } from 'vue'

/** A route row. Each room lists its own in `features/<room>/pages.ts`. */
export interface PageRow {
  path: string
  /** Shown first; a page may change it. Missing: the app's name. */
  title?: string
  load: () => Promise<{ default: Component }>
  tab?: boolean
  pullDown?: boolean
  /** The page draws its own navigation bar. */
  ownBar?: boolean
  bar?: { background: string; text: 'black' | 'white' }
}

/** By their paths; the app fills this before it opens the first one. */
export const pages = new Map<string, PageRow>()

let read: () => Promise<unknown>
let reading: Promise<unknown> | undefined

/** Sets the source of the list of all pages. It is fetched when the first page stands, or when another one is opened. */
export function readPages(from: () => Promise<unknown>) {
  read = from
}

/** The row of a page. Where the list got lost on the way, it stands for a page whose code got lost. */
export async function rowOf(path: string): Promise<PageRow | undefined> {
  try {
    if (!pages.has(path)) await (reading ??= read())
    return pages.get(path)
  } catch {
    return { path, tab: isTab(path), load: () => reading as Promise<never> }
  }
}

/** The entry page, and where the way back ends. */
export const workbench = '/admin/home/workbench'

export const tabs = [
  { path: workbench, text: '店铺', icon: 'shop-outline', selected: 'shop-filled' },
  { path: '/admin/home/order', text: '订单', icon: 'order-outline', selected: 'order-filled' },
  { path: '/admin/home/member', text: '客户', icon: 'customer-outline', selected: 'customer-filled' },
  { path: '/admin/home/apply', text: '应用', icon: 'apply-off', selected: 'apply-on' },
  { path: '/admin/home/me', text: '我的', icon: 'my-outline', selected: 'my-filled' },
]

export const isTab = (path: string) => tabs.some((tab) => tab.path === path)
