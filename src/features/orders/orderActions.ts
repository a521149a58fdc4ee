import type { CallFailure } from '@/api/endpoint'
import { hbApi } from '@/api/hb'
import { orderApi } from '@/api/order'
import type { Settled } from '@/api/settle'
import { workApi } from '@/api/work'
import type { Page } from '@/app/usePage'
import { chooseAction, confirmed, showLoading, toast } from '@/platform/dialogs'
import type { Code } from '@/records/codes'
import { isFulfillable, isFullyRefunded, type Order, OrderStatus, SendType, shopPayWays } from '@/records/order'
import { isEmpty } from '@/utils/check'
import { moneyText, yuan } from '@/utils/money'

/*
 * The steps that a florist takes with an order, from whichever page shows it. A step that binds asks first. Each
 * resolves with whether it was taken; a refusal has been shown and rejects. Lists that show orders notice by themselves.
 */

type State = Parameters<typeof isFulfillable>[0] & { status: Code }

/** The order may leave the shop now. */
export const canDeliver = (order: State): boolean =>
  isFulfillable(order) && Number(order.status) === OrderStatus.waitSend

export const deliveryActionText = ({ sendType }: { sendType: Code }): string =>
  Number(sendType) === SendType.pickUp ? '已取货' : '自配送'

/** Hands the order to its customer, or takes it on the shop's own way. From a list, the question names the order. */
export async function deliver({ id, sendType }: { id: Code; sendType: Code }, title?: string): Promise<boolean> {
  const pickUp = Number(sendType) === SendType.pickUp
  if (!(await confirmed({ title, content: pickUp ? '确认取货？' : '确认自配送？' }))) return false
  await (pickUp ? orderApi.fetchOrder({ id }) : orderApi.sendOrder({ id }))
  toast('操作成功')
  return true
}

export async function confirmReach(id: Code): Promise<boolean> {
  if (!(await confirmed('确认送达？'))) return false
  await orderApi.sendReach({ id })
  toast('操作成功')
  return true
}

/** Has the workroom make the order. */
export async function requestWork(order: { id: Code; hasWork: Code }): Promise<boolean> {
  if (!(await confirmed('确认通知制作？'))) return false
  const { msg } = await workApi.needWork({ id: order.id })
  order.hasWork = 1
  toast(msg)
  return true
}

/** Prints on the shop's cloud printer; a shop without one is led to its settings. */
export async function printOrder(id: Code, page: Page): Promise<boolean> {
  const { data } = await orderApi.onlinePrintOrder({ id }).finally(showLoading('打印中...'))
  if (Number(data?.hasNoPrint) !== 1) return true
  if (await page.ask('请先设置打印机')) void page.open('/admin/shop/print')
  return false
}

/** Cancels an order, and says what of its money the customer gets back over the counter. */
export async function giveUp(id: Code) {
  const { data, msg } = await orderApi.cancelOrder({ id }, { loading: true })
  const cash = yuan(data?.cash)
  if (!cash) return toast(msg || '取消成功')
  await confirmed({ title: '取消成功', content: `请退还顾客现金 ¥${cash}`, okText: '已退还', singer: true })
}

/** Gives up an order that nobody has paid. */
export async function cancelOrder(id: Code): Promise<boolean> {
  if (!(await confirmed('确认取消？'))) return false
  await giveUp(id)
  return true
}

type Debt = Pick<Order, 'id' | 'customId' | 'customName' | 'remainDebtPrice'>

/**
 * The customer pays what is still owed for the order, as it stood there: a colleague may have refunded a part since.
 * `confirmSettle` is the page's own booking.
 */
export async function settleDebt(
  { id, customId, customName, remainDebtPrice }: Debt,
  page: Page,
  confirmSettle: (paid: Settled) => Promise<unknown>,
): Promise<boolean> {
  if (!(await confirmed('确认结账？'))) return false
  const line = await chooseAction(['请选择收款方式：', ...shopPayWays.map(({ name }) => name)])
  if (line === 0) toast('请选择收款方式')
  const way = shopPayWays[line - 1]
  if (!way) return false
  const modifyPrice = moneyText(remainDebtPrice)
  const paid = { id: JSON.stringify([{ id }]), payWay: way.id, customId, modifyPrice }
  await confirmSettle(paid)
  page.tell('操作成功', `${customName} ¥${remainDebtPrice} 结账`)
  return true
}

/** Puts what has failed before the reason that the backend gave. A lost line has been named already. */
export const sayFailed =
  (text: string) =>
  (reason: CallFailure): never => {
    if (reason.code !== undefined) toast([text, reason.msg].filter(Boolean).join('：'))
    throw reason
  }

type Packet = { hbId?: Code | null; actPrice?: Code | null }

/** Why the order's red packet can't go back to its customer; an empty text when it can. */
export function whyPacketStays({ hbId, actPrice }: Packet): string {
  if (isEmpty(hbId) || String(hbId) === '0') return '当前订单无红包可退回'
  if (!Number(hbId)) return '红包ID异常，无法退回'
  return isFullyRefunded({ actPrice }) ? '' : '订单全部退款才能退回'
}

/** The customer may use the order's red packet again. */
export async function returnPacket(order: Packet & { id: Code; hbAmount: Code }): Promise<boolean> {
  const reason = whyPacketStays(order)
  if (reason) toast(reason)
  const amount = yuan(order.hbAmount)
  if (reason || !(await confirmed(amount > 0 ? `确认退回红包 ￥${amount} ？` : '确认退回红包？'))) return false
  showLoading('处理中...')
  const { msg } = await hbApi
    .backHb({ id: Number(order.hbId), status: 0, orderId: order.id })
    .catch(sayFailed('操作失败'))
  toast(msg || '操作成功')
  return true
}
