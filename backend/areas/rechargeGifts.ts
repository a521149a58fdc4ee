/*
 * Keeps what a shop promises its customers for a recharge: the general setting, the tiers of money
 * given on top, and the rules that give red packets. The handlers change the objects that
 * `rechargeSetting`, `rechargeTiers` and `rechargeRules` return, in place, so nothing is handed
 * back to be stored. A rule holds an amount and its list of red packets, and it disappears with
 * the last of them.
 */
import { hbApi } from '../../src/api/hb'
import { rechargeApi } from '../../src/api/recharge'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import { shopApi } from '../../src/api/shop'
import type { RechargeHbRule, RechargeTier } from '../../src/records/redPacketRules'
import { yuan } from '../../src/utils/money'
import { found, paged } from '../lists'
import { total } from '../money/figures'
import { rechargeRules, rechargeSetting, rechargeTiers } from '../money/rechargeGifts'
import { settingsOf } from '../money/redPackets'
import { listOf, moneyOf, on, oneOf, onSuper, refuse, reply } from '../on'
import { once } from '../once'
import { drawCode } from '../phone/payCode'
import { newId } from '../shop'

on(shopApi.getRechargeSetting, (_, { shop }) => rechargeSetting(shop))

onSuper(shopApi.saveRechargeSetting, (form, { shop }) => {
  const isVipMember = oneOf(form.isVipMember, [0, 1])
  const rechargeRule = oneOf(form.rechargeRule, [0, 1, 2])
  const amountMsg = '请输入成为VIP的充值金额'
  const setting = rechargeSetting(shop)
  // All values are checked while this object is built, so a refusal leaves the setting as it was.
  // A VIP amount of 0 is refused too, because 0 is falsy; -1 stands for no VIP by recharge.
  Object.assign(setting, {
    isVipMember,
    vipAmount: isVipMember ? moneyOf(form.vipAmount, amountMsg) || refuse(amountMsg) : -1,
    rechargeRule,
    // Whoever still has red packets from former recharges keeps the right to use them.
    hbPayable: rechargeRule === 2 ? oneOf(form.hbPayable ?? 0, [0, 1]) : setting.hbPayable,
    rechargeRemark: String(form.rechargeRemark ?? '').slice(0, 200),
  })
  return reply({ msg: '保存成功' })
})

on(rechargeSqApi.getRechargeData, (_, { shop }) => ({ recharge: rechargeTiers(shop) }))

onSuper(rechargeSqApi.modifyRecharge, ({ data }, { shop }) => {
  const sent = listOf<RechargeTier>(data)
  // An empty row is no tier.
  const amount = (value: unknown, msg: string) => (value === '' || value === undefined ? '' : moneyOf(value, msg))
  // Goes by the tiers held, not by the rows sent: each tier needs its row, and rows with an
  // unknown id are ignored.
  for (const tier of rechargeTiers(shop)) {
    const row = sent.find(({ id }) => Number(id) === tier.id) ?? refuse('送钱规则不完整，请刷新后重试')
    Object.assign(tier, {
      recharge: amount(row.recharge, '请输入正确的充值金额'),
      give: amount(row.give, '请输入正确的赠送金额'),
    })
  }
  return reply({ msg: '保存成功' })
})

/**
 * Limits new rules only; with 50 rules held, each can still be edited.
 */
const most = 50

on(hbApi.hbRulesList, (query, { shop }) => {
  // `num` counts packets, not entries: 3 packets of 20 and 2 of 10 give a `num` of 5 and 80 in
  // all.
  const rows = rechargeRules(shop).map(({ id, amount, rules }) => ({
    id,
    amount,
    num: rules.reduce((sum, { hbNum }) => sum + Number(hbNum), 0),
    allHbAmount: yuan(total(rules, ({ hbNum, hbAmount }) => Number(hbNum) * Number(hbAmount))),
  }))
  return paged(
    rows.toSorted((a, b) => Number(a.amount) - Number(b.amount)),
    query,
  )
})

on(hbApi.hbRuleDetail, ({ id }, { shop }) => found(rechargeRules(shop), id, '规则已删除'))

onSuper(hbApi.sendHbRule, ({ requestId, id, amount: sent, rules }, caller) => {
  function write() {
    const held = rechargeRules(caller.shop)
    const amount = moneyOf(sent, '请输入充值金额') || refuse('请输入充值金额')
    // The rule being edited is left out of the comparison, or saving it with its amount unchanged
    // would be refused.
    if (held.some((rule) => rule.amount === amount && rule.id !== Number(id))) refuse(`充值满${amount}元的规则已经有了`)
    const rows = listOf<RechargeHbRule['rules'][number]>(rules)
    // Relies on `settingsOf` returning one setting for each row in the same order, since ids are
    // matched by position. An entry keeps the id it came with, which `deleteHbRule` looks for; a
    // new one gets its own.
    const entries = settingsOf(rows).map((setting, at) => ({ ...setting, id: Number(rows[at]!.id) || newId() }))
    if (Number(id)) Object.assign(found(held, id, '规则已删除'), { amount, rules: entries })
    else if (held.length >= most) refuse(`最多创建${most}条规则`)
    else held.push({ id: newId(), amount, rules: entries })
    return reply({ msg: '保存成功' })
  }
  return once(caller, requestId, write, (said) => `充值规则 ${said}`)
})

/** Takes the number of a rule or of one of its red packets. */
on(hbApi.deleteHbRule, ({ id: sent }, { shop }) => {
  const id = Number(sent)
  const held = rechargeRules(shop)
  // One number is looked for among rules and entries alike, so the two must not share ids; both
  // get theirs from `newId`.
  const rule = held.find((one) => one.id === id || one.rules.some((entry) => entry.id === id))
  // Deleting what is already gone passes quietly.
  if (!rule) return
  // The rule's own id empties it, an entry's id removes just that entry. Either way a rule left
  // empty is then dropped from the list.
  rule.rules = rule.id === id ? [] : rule.rules.filter((entry) => entry.id !== id)
  if (!rule.rules.length) held.splice(held.indexOf(rule), 1)
})

on(rechargeApi.getRechargeCode, async (_, { shop, origin }) => {
  // The code leads to the recharge page of this shop, at the origin the request came by. Both
  // fields of the reply get the same picture.
  const imgUrl = origin + (await drawCode(`${origin}/test-recharge/${shop.id}`))
  return { imgUrl, posterUrl: imgUrl }
})
