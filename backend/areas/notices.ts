/*
 * Keeps a shop's notices: staff list, write, publish, withdraw and delete them, and a display list
 * gives those published for one place. What a form sends goes through read, which refuses
 * incomplete input before anything is stored. Rows are changed in the shop's own list, and show
 * adds the names of the places only to what is sent out.
 */
import { type NoticeForm, shopNoticeApi as api } from '../../src/api/shop-notice'
import { noticePlaces } from '../../src/records/shopfront'
import { found, paged, placeOf } from '../lists'
import { listOf, on, oneOf, refuse } from '../on'
import { once } from '../once'
import { newId, type ShopBooks } from '../shop'
import { notices } from '../shopfront/notices'
import { nowText } from '../time'

const find = (shop: ShopBooks, id: unknown) => found(notices(shop), id, '公告不存在')

/**
 * The labels follow the order of noticePlaces, not the order in which the places were chosen.
 */
const show = (notice: ReturnType<typeof find>) => ({
  ...notice,
  positionLabels: noticePlaces.filter(({ id }) => notice.positions.includes(id)).map(({ name }) => name),
})

/** The larger `sort` comes first; of the same, the newer. */
const inOrder = (shop: ShopBooks) => notices(shop).toSorted((a, b) => b.sort - a.sort || b.id - a.id)

const short = (text: string | undefined, most: number, name: string) => {
  // Text of nothing but spaces counts as missing.
  if (!text?.trim()) return refuse(`请输入${name}`)
  // The length is measured without the outer spaces, but the text is returned with them. The limit
  // itself is allowed: a title of 20 characters passes, one of 21 is refused.
  return text.trim().length > most ? refuse(`${name}不能超过${most}个字`) : text
}

function read({ title, summary, position = '', sort, status, content }: Partial<Record<keyof NoticeForm, string>>) {
  // Splitting an empty text gives one empty part, so the filter is what makes "no place chosen" an
  // empty list. "1,,4" leaves two places.
  const positions = position.split(',').filter(Boolean)
  return {
    title: short(title, 20, '标题'),
    summary: short(summary, 200, '公告简介'),
    positions: positions.length ? positions.map((one) => oneOf(one, [1, 2, 4, 8])) : refuse('请选择展示位置'),
    sort: placeOf(sort, 0),
    status: oneOf(status, [0, 1]),
    content: listOf(content).length ? String(content) : refuse('请添加至少一项公告内容'),
  }
}

on(api.shopNoticeList, ({ title = '', ...query }, { shop }) => {
  const page = paged(
    inOrder(shop).filter((notice) => notice.title.includes(title.trim())),
    query,
  )
  return { ...page, list: page.list.map(show) }
})

// Only notices with status 1 are shown. The sent position is turned into a number because the
// stored ones are compared strictly.
on(api.shopNoticeShowList, ({ position }, { shop }) =>
  paged(
    inOrder(shop)
      .filter(({ status, positions }) => status === 1 && positions.includes(Number(position)))
      .map(show),
  ),
)

on(api.getShopNotice, ({ id }, { shop }) => show(find(shop, id)))
// void drops the new length that push returns, so it doesn't become the answer.
on(api.createShopNotice, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => void notices(caller.shop).push({ id: newId(), createTime: nowText(), ...read(form) })),
)
// Whoever changes its words doesn't publish again what a colleague has withdrawn meanwhile.
on(api.updateShopNotice, ({ id, ...form }, { shop }) => {
  const notice = find(shop, id)
  // The status sent is still checked by read, but then replaced by the stored one.
  Object.assign(notice, read(form), { status: notice.status })
})
on(api.updateShopNoticeStatus, ({ id, status }, { shop }) => {
  find(shop, id).status = oneOf(status, [0, 1])
})
on(api.shopNoticeDelete, ({ id }, { shop }) => {
  const rows = notices(shop)
  // find refuses an unknown id first. Without that, indexOf would give -1 and splice would remove
  // the last notice.
  rows.splice(rows.indexOf(find(shop, id)), 1)
})
