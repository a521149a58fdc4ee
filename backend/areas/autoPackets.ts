/*
 * Lists and saves the rules for red packets that go out by themselves, at most one rule for each
 * type and shop. Saving checks the whole form first, then sends what is due under the held rule,
 * and only then puts the new one in its place.
 */
import { hbApi } from '../../src/api/hb'
import { isWhole } from '../../src/records/redPacketRules'
import { autoRules, sendDuePackets } from '../money/autoPackets'
import { scopeOf, settingsOf } from '../money/redPackets'
import { listOf, on, oneOf, onSuper, refuse, reply } from '../on'
import { newId } from '../shop'
import { nowText } from '../time'

on(hbApi.getAutoRuleList, (_, { shop }) => autoRules(shop))

on(hbApi.getAutoRuleDetail, ({ type }, { shop }) => autoRules(shop).find((rule) => rule.type === Number(type)))

/** What a kind of rule has to know beside its red packets. */
function occasionOf(type: number, sent = '{}') {
  // The brackets turn the single object into a list, which is what listOf reads; '{}' becomes one
  // empty object.
  const [extra = {}] = listOf(`[${sent}]`)
  if (type === 3) {
    return isWhole(extra.recallDays ?? '', 1)
      ? { recallDays: Number(extra.recallDays) }
      : refuse('未下单时长必须为正整数')
  }
  if (type !== 4) return {}
  const sendDay = Number(extra.sendDay)
  // Day 28 is the last one allowed, because every month has it.
  if (!Number.isInteger(sendDay) || sendDay < 1 || sendDay > 28) refuse('请选择发送日期')
  // Two digits each on a 24-hour clock: 09:30 and 23:59 pass, 9:30 and 24:00 do not.
  if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(extra.sendTime)) refuse('请选择发送时间')
  return { sendDay, sendTime: String(extra.sendTime), targetType: oneOf(extra.targetType ?? 1, [1, 2]) }
}

onSuper(hbApi.saveAutoRule, ({ rules, extra, ...form }, { shop }) => {
  const type = oneOf(form.type, [1, 2, 3, 4])
  const saved = {
    type,
    status: oneOf(form.status, [0, 1]),
    // Without an end, they are good for ever.
    rules: settingsOf(listOf(rules).map((rule) => ({ ...rule, duration: rule.duration || 0 }))),
    ...scopeOf(form),
    extra: occasionOf(type, extra),
    savedAt: nowText(),
  }
  // What is due by now goes out as the rule has been.
  sendDuePackets(shop)
  const held = autoRules(shop).find((rule) => rule.type === type)
  // The held rule keeps its id and sentMonth, as saved contains neither.
  if (held) Object.assign(held, saved)
  else autoRules(shop).push({ id: newId(), sentMonth: '', ...saved })
  return reply({ msg: '保存成功' })
})
