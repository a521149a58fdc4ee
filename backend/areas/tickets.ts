/*
 * Sells tickets to a shop: an application is checked and stored as an unpaid ticket, the cashier
 * is asked for its price, and the onPaid handler marks it as paid. Tickets are kept per shop and
 * looked up only within the caller's, by id or by orderSn.
 */
import { ticketApi } from '../../src/api/ticket'
import { checkMobile } from '../../src/utils/check'
import { moneyText } from '../../src/utils/money'
import { on, refuse } from '../on'
import { once, short } from '../once'
import { applying, takeSmsCode } from '../people/smsCodes'
import { findTicket, type Ticket, ticketPrice, tickets } from '../people/tickets'
import { isOwnFile } from '../phone/uploads'
import { newId } from '../shop'
import { newSn } from '../stock/stock'
import { nowText } from '../time'
import { askPayment, onPaid } from './cashier'

/**
 * Replies carry just these four fields, with the price as text such as "770.00"; the personal
 * details of the form are not sent back.
 */
const shown = ({ id, orderSn, realPrice, paid }: Ticket) => ({ id, orderSn, realPrice: moneyText(realPrice), paid })

on(ticketApi.applyLjh, (form, caller) => {
  function apply() {
    const { name = '', adminName = '', mobile = '', city = '', address = '', authCode = '', cover = '' } = form
    if (!name.trim()) refuse('请填写花店名称')
    if (!city) refuse('请选择城市')
    if (!address) refuse('请填写地址')
    if (!adminName.trim()) refuse('请填写姓名')
    if (!checkMobile(mobile)) refuse('请输入正确手机号')
    if (!isOwnFile(caller.shop, cover)) refuse('请上传本人正面照')
    // The code is taken after all other checks, so a mistake elsewhere in the form is refused
    // before the code is touched.
    takeSmsCode(mobile, applying, authCode)
    const { province = '', dist = '', floor = '', showAddress = '', longitude = '', latitude = '' } = form
    const ticket = {
      id: newId(),
      orderSn: newSn('MP'),
      realPrice: ticketPrice,
      paid: false,
      addTime: nowText(),
      name,
      adminName,
      mobile,
      province,
      city,
      dist,
      address,
      floor,
      showAddress,
      longitude,
      latitude,
      cover,
    }
    tickets(caller.shop).push(ticket)
    return shown(ticket)
  }
  // A repeated requestId gets the first ticket again instead of ordering another.
  return once(caller, form.requestId, apply, () => `门票 ${short(form.adminName)}`)
})

on(ticketApi.getDetail, ({ id }, { shop }) => shown(findTicket(shop, (ticket) => ticket.id === Number(id))))

on(ticketApi.applyWxPay, ({ orderSn }, caller) => {
  const { id: recordId, realPrice: amount, paid } = findTicket(caller.shop, (ticket) => ticket.orderSn === orderSn)
  if (paid) refuse('门票已付款，请勿重复支付')
  return askPayment(caller, { kind: 'ticket', recordId, title: '大会门票', amount })
})

onPaid('ticket', (shop, { recordId }) => {
  const ticket = findTicket(shop, ({ id }) => id === recordId)
  // Checked again because two payments may be asked for before either is paid; the second to
  // arrive is refused.
  if (ticket.paid) refuse('门票已付款，请勿重复支付')
  ticket.paid = true
})
