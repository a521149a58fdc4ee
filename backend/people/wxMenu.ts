import type { CommonUrl, MenuEntry } from '../../src/records/settings'
import { listOf, oneOf, refuse } from '../on'
import { stored, type ShopBooks } from '../shop'

/** The pages of the storefront that every shop has. */
export const commonUrls: CommonUrl[] = ['花店首页', '鲜花分类', '我的订单', '会员中心', '门店位置和电话'].map(
  (name, at) => ({ id: at + 1, name }),
)

const entry = (name: string, targetId: number): MenuEntry => ({ name, menuOption: 1, replyUrl: '', targetId })

/** No page adds main entries, so every shop begins with all three. */
export const wxMenu = stored('wxMenu', (): MenuEntry[] =>
  [entry('花店', 1), entry('会员', 4), entry('联系我们', 5)].map((main) => ({ ...main, children: [] })),
)

function read(sent: Partial<MenuEntry>, opensOthers = false): MenuEntry {
  const name = String(sent.name ?? '').trim() || refuse('请填写菜单名称')
  const menuOption = oneOf(sent.menuOption, [0, 1])
  const replyUrl = menuOption ? '' : String(sent.replyUrl ?? '').trim()
  const targetId = menuOption ? Number(sent.targetId) : ''
  // The platform opens the entries below it, and never the address of its own.
  const isFree = opensOthers && !replyUrl && !Number(targetId)
  if (!isFree && menuOption === 0 && !/^https?:\/\/[^\s/]/i.test(replyUrl)) refuse(`“${name}”请填写以http开头的网址`)
  if (!isFree && menuOption === 1 && !commonUrls.some(({ id }) => id === targetId)) refuse(`“${name}”请选择常用网址`)
  return { name, menuOption, replyUrl, targetId }
}

/** Takes over the whole menu. A main entry without `children` has none. */
export function saveMenu(shop: ShopBooks, sent: Partial<MenuEntry>[]) {
  const menu = wxMenu(shop)
  if (sent.length !== menu.length) refuse('菜单不完整，请刷新后重试')
  const entries = sent.map(({ children: below, ...main }) => {
    const children = listOf<MenuEntry>(below)
    if (children.length > 5) refuse('子菜单不能超过五个!')
    return { ...read(main, children.length > 0), children: children.map((child) => read(child)) }
  })
  menu.splice(0, menu.length, ...entries)
}
