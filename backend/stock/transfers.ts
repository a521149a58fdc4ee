/*
 * Moves flowers between two shops of one florist. The slip stays in the sender's books, and the
 * receiver reads it there through arrivals, so both sides share one state. addTransfer writes it
 * as waiting, sendTransfer takes the stems out of the sender's stock, and receiveTransfer adds
 * them to the receiver's, copying a flower that it lacks; cancelTransfer gives back what was
 * taken. These last three check the state before they touch stock and finish in enter. show then
 * words the slip for one of the two sides.
 */
import { stockOutApi } from '../../src/api/stock-out'
import { StockRecord } from '../../src/records/stock'
import {
  type TransferDetail,
  type TransferForm,
  type TransferLine,
  type TransferRow,
  TransferStatus,
} from '../../src/records/transfer'
import { total } from '../money/figures'
import { listOf, refuse } from '../on'
import { branches } from '../people/shops'
import { notify } from '../phone/sockets'
import { newId, stored, type HeldMaterial, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { emptyClass } from './classes'
import { partsOf } from './losses'
import { newMaterial } from './materials'
import { findMaterial, moveStems, mustHave, newSn, showMaterial, type Cause } from './stock'

/**
 * productId is the flower's id in the sender's books. Stock moves by stems alone; bigNum and
 * smallNum say how that count was split into bundles and loose stems.
 */
interface HeldLine {
  productId: number
  bigNum: number
  smallNum: number
  stems: number
}

/** Flowers on their way from one shop of a florist to another. It is kept once, by the sender. */
export interface Transfer {
  orderSn: string
  /**
   * Goes from waiting to sent to received; cancelled can follow waiting or sent, but not received.
   */
  state: 'waiting' | 'sent' | 'received' | 'cancelled'
  /** It has left the shop, so the receiver knows of it. */
  left: boolean
  inShopId: number
  date: string
  remark: string
  adminName: string
  updateTime: string
  lines: HeldLine[]
}

export const transfers = stored('transfers', (): Transfer[] => [])

const { open, done, cancelled } = TransferStatus
const senderReads = {
  waiting: [open, '待出库'],
  sent: [done, '已出库'],
  received: [done, '已出库'],
  cancelled: [cancelled, '已取消'],
} as const
/**
 * The same state reads differently here: what is finished for the sender once sent is still open
 * for the receiver until it is booked in.
 */
const receiverReads = { ...senderReads, sent: [open, '配送中'], received: [done, '已入库'] } as const

export const findSent = (shop: ShopBooks, orderSn: unknown): Transfer =>
  transfers(shop).find((row) => row.orderSn === orderSn) ?? refuse('调拨单不存在')

/** What other shops have sent here, each with its sender. */
export const arrivals = (shop: ShopBooks): [Transfer, ShopBooks][] =>
  branches(shop)
    .flatMap((sender) => transfers(sender).map((row): [Transfer, ShopBooks] => [row, sender]))
    .filter(([{ inShopId, left }]) => inShopId === shop.id && left)

/**
 * Hands back the sender as well, because receiveTransfer and showArrival look the flowers up in
 * the sender's books.
 */
export const findArrival = (shop: ShopBooks, orderSn: unknown): [Transfer, ShopBooks] =>
  arrivals(shop).find(([row]) => row.orderSn === orderSn) ?? refuse('调拨单不存在')

/**
 * The id may come from a form as text, hence Number; a missing one becomes NaN, which equals no
 * shop's id, and is refused.
 */
const receiverOf = (shop: ShopBooks, id: unknown): ShopBooks =>
  branches(shop).find((one) => one.id === Number(id)) ?? refuse('请选择门店')

/**
 * The shop passed in is the other side: the receiver for the sender's stock record, the sender for
 * the receiver's.
 */
const causeOf = ({ orderSn }: Transfer, event: string, { info }: ShopBooks, staffName: string): Cause => ({
  event,
  recordType: StockRecord.other,
  orderSn,
  relateName: info.shopName,
  staffName,
})

/**
 * Values as they were sent, so none has a known type until addTransfer has tested or converted it.
 */
type Sent = { [Field in keyof TransferForm]?: unknown }

export function addTransfer(shop: ShopBooks, staffName: string, { date, remark, inShopId, itemInfo, action }: Sent) {
  // A missing date becomes the text "undefined", which fails the pattern too.
  if (!/^\d{4}-\d\d-\d\d$/.test(String(date))) refuse('请选择日期')
  const receiver = receiverOf(shop, inShopId)
  if (receiver === shop) refuse('不能出库到本店')
  mustHave(shop.materials, listOf(itemInfo))
  const transfer: Transfer = {
    orderSn: newSn('DB'),
    state: 'waiting',
    left: false,
    inShopId: receiver.id,
    date: String(date),
    remark: String(remark ?? '').slice(0, 50),
    adminName: staffName,
    updateTime: nowText(),
    lines: partsOf(shop, itemInfo).map(({ material, ...line }) => ({ productId: material.id, ...line })),
  }
  // The checks and partsOf have run by now, so a form they refuse leaves no slip. Until it is
  // sent, the slip takes nothing out of stock.
  transfers(shop).push(transfer)
  if (action === 'confirm') sendTransfer(shop, transfer, staffName)
  return transfer
}

/**
 * Does not ask whether the step is allowed; callers check the old state first. The new updateTime
 * also moves the slip up in rowsOf.
 */
function enter(transfer: Transfer, state: Transfer['state']) {
  Object.assign(transfer, { state, updateTime: nowText() })
  // Nothing has changed in the receiver's own books.
  notify(transfer.inShopId, { type: 'change', path: stockOutApi.getStockInListApi.path })
}

export function sendTransfer(shop: ShopBooks, transfer: Transfer, staffName: string) {
  // Only a waiting slip passes, so pressing twice cannot take the stems out twice.
  if (transfer.state !== 'waiting') refuse(transfer.state === 'cancelled' ? '这单已经取消了' : '这单已经出库了')
  const cause = causeOf(transfer, '调拨出库', receiverOf(shop, transfer.inShopId), staffName)
  // Since it was written down the shop may have sold some, or changed what a bundle holds.
  transfer.lines = partsOf(shop, transfer.lines).map(({ material, ...line }) => {
    moveStems(shop, material, -line.stems, cause)
    return { productId: material.id, ...line }
  })
  // Stays true from here on, so a slip cancelled on its way still shows at the receiver, while one
  // cancelled before leaving never does.
  transfer.left = true
  enter(transfer, 'sent')
}

export function cancelTransfer(shop: ShopBooks, transfer: Transfer, staffName: string) {
  if (transfer.state === 'received') refuse('对方已经入库，不能取消')
  if (transfer.state === 'cancelled') refuse('这单已经取消了')
  // A waiting slip has moved no stock, so only a sent one gives stems back. They are the counts
  // stored at sending, whatever a bundle holds by now.
  if (transfer.state === 'sent') {
    const cause = causeOf(transfer, '取消调拨', receiverOf(shop, transfer.inShopId), staffName)
    for (const { productId, stems } of transfer.lines) moveStems(shop, findMaterial(shop, productId), stems, cause)
  }
  enter(transfer, 'cancelled')
}

export function receiveTransfer(shop: ShopBooks, [transfer, sender]: [Transfer, ShopBooks], staffName: string) {
  if (transfer.state !== 'sent') refuse(transfer.state === 'cancelled' ? '对方已经取消这单' : '这单已经入库了')
  const cause = causeOf(transfer, '调拨入库', sender, staffName)
  for (const { productId, stems } of transfer.lines) {
    // productId means nothing in the receiver's books, so the flower is found at the sender first
    // and then matched.
    const theirs = findMaterial(sender, productId)
    const own = sameFlower(shop, theirs) ?? copyFlower(shop, sender, theirs)
    // sameFlower may return a row whose delStatus is not 0, and a copy brings along the sender's
    // value.
    own.delStatus = 0
    moveStems(shop, own, stems, cause)
  }
  enter(transfer, 'received')
}

/** The shop's own flower for one of another branch: by the platform's number, else by name. */
function sameFlower({ materials }: ShopBooks, { itemId, name }: HeldMaterial): HeldMaterial | undefined {
  // toSorted leaves the shop's own order alone. Rows with delStatus 0 come first, so they win over
  // others that match equally well.
  const rows = materials.toSorted((a, b) => a.delStatus - b.delStatus)
  // Without the test for itemId, flowers that both have an empty number would count as the same.
  const numbered = rows.filter((row) => itemId && row.itemId === itemId)
  // Several rows can share a number, so the one with the same name goes first, then any with the
  // number, then the name alone.
  return numbered.find((row) => row.name === name) ?? numbered[0] ?? rows.find((row) => row.name === name)
}

/** Takes a flower over from another branch with its prices and its class, but none of what it has been through there. */
function copyFlower(shop: ShopBooks, sender: ShopBooks, theirs: HeldMaterial): HeldMaterial {
  const { name = '', cover = '' } = sender.materialClasses.find(({ id }) => id === theirs.classId) ?? {}
  // Classes are matched by name, since the ids belong to each shop. A new one is pushed at once,
  // so the next flower of that class finds it.
  let own = shop.materialClasses.find((row) => row.name === name)
  if (!own) shop.materialClasses.push((own = emptyClass({ name, cover })))
  const { stems, onStock, actualSold, partAcceptItem, cgStaffId, itemRemark, cpInfo } = newMaterial(0)
  const untouched = { stems, onStock, actualSold, partAcceptItem, cgStaffId, itemRemark, cpInfo }
  // The order of the spreads matters: untouched replaces the sender's stock and history, and the
  // new id and classId come last. images gets its own array, so that a change in one shop does not
  // reach the other.
  const copy = { ...theirs, ...untouched, images: [...theirs.images], id: newId(), classId: own.id }
  shop.materials.push(copy)
  return copy
}

/** A transfer as one of its two shops sees it, with its own stock. Bundles are the sender's until they have arrived. */
function show(transfer: Transfer, sender: ShopBooks, viewer: ShopBooks): TransferDetail {
  const { orderSn, state, adminName, updateTime, remark } = transfer
  const isSender = viewer === sender
  const [status, statusName] = (isSender ? senderReads : receiverReads)[state]
  const itemInfo = transfer.lines.map(({ productId, bigNum, smallNum, stems }): TransferLine => {
    const theirs = findMaterial(sender, productId)
    const own = isSender ? theirs : sameFlower(viewer, theirs)
    const held = own && showMaterial(viewer, own)
    // Stems are split anew when the viewer's bundle has another size: 45 stems sent as 2 bundles
    // of 20 and 5 loose read as 4 and 5 where a bundle holds 10. A receiver without this flower
    // sees the sender's split and a stock of 0.
    const otherwise = own && own.ratio !== theirs.ratio
    return {
      id: productId,
      itemCover: theirs.cover,
      itemName: theirs.name,
      bigNumStock: held?.bigNum ?? 0,
      smallNumStock: held?.smallNum ?? 0,
      bigNum: otherwise ? Math.trunc(stems / own.ratio) : bigNum,
      smallNum: otherwise ? stems % own.ratio : smallNum,
    }
  })
  return {
    orderSn,
    shopName: (isSender ? receiverOf(sender, transfer.inShopId) : sender).info.shopName,
    adminName,
    updateTime,
    remark,
    status,
    statusName,
    bigNum: total(itemInfo, (line) => line.bigNum),
    smallNum: total(itemInfo, (line) => line.smallNum),
    itemInfo,
  }
}

export const showSent = (shop: ShopBooks, transfer: Transfer) => show(transfer, shop, shop)
export const showArrival = (shop: ShopBooks, [transfer, sender]: [Transfer, ShopBooks]) => show(transfer, sender, shop)

/** The rows of a list in one status, or all, the newest first. */
export const rowsOf = (details: TransferDetail[], status?: string): TransferRow[] =>
  details.filter((row) => !status || row.status === status).sort((a, b) => b.updateTime.localeCompare(a.updateTime))
