/*
 * Gives red packets by hand, withdraws them, returns them after a refund, and lists and counts
 * them. Whether a packet is unused (0), used (1) or gone (-1) is asked of `stateOf` and not read
 * from its `status`, because running out is never written down. `wantedPackets` picks by day, kind
 * and customer for both the list and the statistics; the coupon list at the end makes its own
 * choice but shares the counting and sorting.
 */
import { hbApi } from '../../src/api/hb'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { isFullyRefunded } from '../../src/records/order'
import { GetType, type RedPacket } from '../../src/records/redPacket'
import { getTypeText, type HbCounts } from '../../src/records/redPacketRules'
import { yuan } from '../../src/utils/money'
import { found, paged, period } from '../lists'
import { total } from '../money/figures'
import { findCustomer } from '../money/ledger'
import { isForBalance } from '../money/rechargeGifts'
import { giveRedPacket, isUsable, scopeOf, settingsOf, stateOf } from '../money/redPackets'
import { listOf, on, oneOf, refuse, reply } from '../on'
import { firstOf, once } from '../once'
import { findOrder, returnPacket } from '../orders/orders'
import { newId, type ShopBooks } from '../shop'

on(hbApi.getAvailableHb, ({ customId }, { shop }) =>
  shop.redPackets
    .filter((packet) => isUsable(packet, Number(customId)))
    .map((packet) => ({ ...packet, balanceOnly: isForBalance(shop, packet) })),
)

on(hbApi.createHb, ({ requestId, customs, rules, remark, ...scope }, caller) => {
  const { shop } = caller
  // A customer picked twice gets the packets once.
  const ids = new Set(listOf(customs).map(({ customId }) => Number(customId)))
  function send() {
    // Every customer and setting is checked before the first packet is given, so a refusal leaves
    // nobody with a part of the batch.
    const customers = [...ids].map((id) => findCustomer(shop, id))
    if (!customers.length) refuse('请选择客户')
    const walkIn = customers.find(({ id }) => id === shop.info.defaultCustomId)
    if (walkIn) refuse(`“${walkIn.name}”不是具体的客户，不能发红包`)
    // Shared by all packets of this request and returned as its id.
    const batchId = newId()
    const given = { getType: GetType.given, batchId, remark: String(remark ?? '').slice(0, 100), ...scopeOf(scope) }
    const settings = settingsOf(rules)
    // Each customer gets every setting, and a setting stands for `hbNum` packets: two customers
    // and one setting with `hbNum` 2 make 4.
    for (const customer of customers) for (const setting of settings) giveRedPacket(shop, customer, setting, given)
    return { id: batchId }
  }
  const receivers = () =>
    firstOf(
      [...ids].map((id) => findCustomer(shop, id).name),
      '人',
    )
  const amounts = listOf(rules).map(({ hbAmount }) => `¥${hbAmount}`)
  return once(caller, requestId, send, () => `发红包 ${receivers()}，${amounts.join('、')}`)
})

function withdraw(shop: ShopBooks, id: unknown) {
  const packet = found(shop.redPackets, id, '红包不存在')
  // Any state but 0 refuses. Withdrawn packets have the same state as those that ran out, so
  // withdrawing twice is refused as well.
  const state = stateOf(packet)
  if (state) refuse(state === 1 ? '红包已使用，不能作废' : '红包已失效')
  packet.status = -1
}

/** Gives a red packet back once its order is wholly refunded. */
function giveBack(shop: ShopBooks, id: unknown, orderId: unknown) {
  const order = findOrder(shop, orderId)
  // `returnPacket` is told only the order, so the packet asked for must be the one that paid for
  // it.
  if (order.hbId !== Number(id)) refuse('当前订单无红包可退回')
  if (!isFullyRefunded(order)) refuse('订单全部退款才能退回')
  returnPacket(shop, order)
}

// `unAvailableHb` calls the same.
on(hbApi.backHb, ({ id, status, orderId }, { shop }) => {
  // -1 withdraws an unused packet; 0 returns a used one and needs `orderId`.
  if (oneOf(status, [0, -1]) === -1) {
    withdraw(shop, id)
    return reply({ msg: '操作成功' })
  }
  giveBack(shop, id, orderId)
  return reply({ msg: '红包已退回' })
})

const inState = (packets: RedPacket[], wanted: number) => packets.filter((packet) => stateOf(packet) === wanted)

const countsOf = (packets: RedPacket[]): HbCounts => ({
  all: packets.length,
  unUse: inState(packets, 0).length,
  used: inState(packets, 1).length,
  expired: inState(packets, -1).length,
})

/**
 * The filters as they come in the query, as text; leaving out `getType` or `customId` takes every
 * kind or customer.
 */
interface Wanted {
  beginDate?: string
  endDate?: string
  getType?: string
  customId?: string
}

/** Those that were given on these days. */
function wantedPackets({ redPackets }: ShopBooks, { beginDate, endDate, getType = '', customId }: Wanted): RedPacket[] {
  const days = period({ searchTime: 'custom', startTime: beginDate, endTime: endDate })
  // `getType` is compared with the empty text because 0 is a kind of its own; for `customId`, 0
  // means everyone.
  return redPackets.filter(
    (packet) =>
      days.has(packet.createdAt) &&
      (getType === '' || packet.getType === Number(getType)) &&
      (!Number(customId) || packet.customId === Number(customId)),
  )
}

/**
 * Packets given together can bear the same time, so the higher id decides. The list in the books
 * keeps its order.
 */
const newest = (packets: RedPacket[]) =>
  packets.toSorted((a, b) => b.createdAt.localeCompare(a.createdAt) || b.id - a.id)

on(hbApi.hbList, (query, { shop }) => {
  const packets = wantedPackets(shop, query)
  // As text, `0` is truthy and picks the unused ones; only an empty or missing status takes all.
  const rows = query.status ? inState(packets, Number(query.status)) : packets
  const page = paged(newest(rows), { page: '1', ...query })
  const nameOf = (wanted: number) => shop.customers.find(({ id }) => id === wanted)?.name ?? ''
  const list = page.list.map((packet) => ({
    ...packet,
    status: stateOf(packet),
    customName: nameOf(packet.customId),
    getTypeName: getTypeText(packet.getType),
  }))
  // Counted on `packets`, before the status filter, so the figures of the other states stay
  // visible.
  return { ...page, ...countsOf(packets), list }
})

on(hbApi.hbStat, ({ dateType, getType, ...days }, { shop }) => {
  const presets: Record<string, string> = { today: 'today', '7': 'last7Days', '30': 'last30Days' }
  // Any other `dateType` falls back to the dates sent.
  const preset = presets[dateType ?? '']
  // The period is worked out here first, because the reply also tells its first and last day; the
  // same days then go to `wantedPackets`.
  const { start, end } = period({ searchTime: preset ?? 'custom', startTime: days.beginDate, endTime: days.endDate })
  const packets = wantedPackets(shop, { beginDate: start, endDate: end, getType })
  const counts = (some: RedPacket[]) => {
    const { all, unUse, used, expired } = countsOf(some)
    return { issueCount: all, usedCount: used, unusedCount: unUse, expiredCount: expired }
  }
  const sum = (some: RedPacket[]) => yuan(total(some, ({ amount }) => amount))
  // The kinds in `typeStats` are limited to those with at least one packet in the period.
  return {
    beginDate: start,
    endDate: end,
    issueSummary: counts(packets),
    amountSummary: {
      issueAmount: sum(packets),
      usedAmount: sum(inState(packets, 1)),
      unusedAmount: sum(inState(packets, 0)),
      expiredAmount: sum(inState(packets, -1)),
    },
    typeStats: Object.values(GetType)
      .map((kind) => ({ getType: kind, some: packets.filter((packet) => packet.getType === kind) }))
      .filter(({ some }) => some.length)
      .map(({ getType: kind, some }) => ({ getType: kind, getTypeName: getTypeText(kind), ...counts(some) })),
  }
})

/** What the offer for new customers has given, by the codes of coupons: 2 is what has run out or was withdrawn. */
on(shopCouponApi.getListB, ({ status, ...query }, { shop }) => {
  // Packets with a `ruleId` are left out, even if they are of the same kind.
  const coupons = shop.redPackets.filter(({ getType, ruleId }) => getType === GetType.newCustomer && !ruleId)
  const wanted = Number(status ?? -1)
  // Coupon code 2 becomes state -1, while 0 and 1 mean the same in both. A missing status becomes
  // -1 above and takes all coupons.
  const rows = wanted < 0 ? coupons : inState(coupons, wanted === 2 ? -1 : wanted)
  const page = paged(newest(rows), { page: '1', ...query })
  const { all, unUse, used, expired } = countsOf(coupons)
  const list = page.list.map((packet) => {
    const customer = shop.customers.find(({ id }) => id === packet.customId)
    // The way back for the reply: -1 is shown as 2.
    const state = stateOf(packet)
    return {
      id: packet.id,
      userId: packet.customId,
      userName: customer?.name ?? '',
      userAvatar: customer?.smallAvatar ?? '',
      mobile: customer?.mobile ?? '',
      amount: packet.amount,
      miniCost: packet.minConsume,
      status: state < 0 ? 2 : state,
    }
  })
  return { ...page, list, asset: { totalNum: all, unUseNum: unUse, useNum: used, invalidNum: expired } }
})
