/*
 * Keeps reports of people who failed to pay and groups them into persons by the numbers they
 * share. Persons are looked up without regard to a shop, while a report can be read or extended
 * only through the shop that filed it. A new report is checked completely, then passed to
 * `fileUnder` and stored; a number added later goes through `fileUnder` again, which can bring
 * reports together.
 */
import { llEventApi } from '../../src/api/ll-event'
import { checkMobile } from '../../src/utils/check'
import { day } from '../../src/utils/date'
import { found, paged } from '../lists'
import { listOf, moneyOf, on, onOpen, refuse } from '../on'
import { once } from '../once'
import { defaulters, defaults, fileUnder, kinds, plainNumber, showDefault, showDefaulter } from '../people/defaulters'
import { newId, type ShopBooks } from '../shop'
import { now } from '../time'

/**
 * In the order of `kinds`, as one index, the `searchType`, picks from both.
 */
const lists = ['mobileList', 'wxList', 'noList'] as const

onOpen(llEventApi.getUserList, ({ search = '', searchType, ...query }) => {
  // A missing or unknown type falls back to 0, the mobile numbers.
  const at = lists[Number(searchType)] ? Number(searchType) : 0
  const plain = (number: string) => plainNumber(kinds[at]!, number)
  const wanted = plain(search)
  // Every string includes the empty one, so without the first check a search that `plain` reduces
  // to nothing would match everybody. A blank search, in contrast, lists all on purpose.
  const has = (number: string) => wanted !== '' && plain(number).includes(wanted)
  const rows = defaulters().filter((person) => !search.trim() || person[lists[at]!].some(has))
  const page = paged(rows, { page: '1', ...query })
  return { ...page, list: page.list.map(showDefaulter), totalUserNum: rows.length }
})

onOpen(llEventApi.getUserDetail, ({ id }) => ({ user: found(defaulters(), id, '没有这个失信人员') }))

/**
 * Filters by shop before looking for the id, so another shop's report gets the same answer as one
 * that does not exist.
 */
const findOwn = (shop: ShopBooks, id: unknown) =>
  found(
    defaults().filter(({ shopId }) => shopId === shop.id),
    id,
    '没有这条失信记录',
  )

on(llEventApi.getEventList, (query, { shop }) => {
  // Reports are appended, so reversing a copy puts the latest on top.
  const own = defaults().filter(({ shopId }) => shopId === shop.id)
  const page = paged(own.toReversed(), { page: '1', ...query })
  return { ...page, list: page.list.map(showDefault) }
})

on(llEventApi.getEventDetail, ({ id }, { shop }) => ({ event: showDefault(findOwn(shop, id)) }))

const short = (text: unknown) =>
  String(text ?? '')
    .trim()
    .slice(0, 50)

/** A day of the calendar that has come. */
function pastDay(text = ''): string {
  // An impossible day such as 2026-02-30 either fails to parse or rolls over into March; then it
  // no longer equals the text.
  const time = new Date(`${text}T00:00`)
  if (Number.isNaN(time.getTime()) || day(time) !== text) refuse('请填写日期')
  // Dates written year first compare correctly as text. Today is allowed.
  return text <= day(now()) ? text : refuse('欠款日期不能晚于今天')
}

on(llEventApi.addEvent, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => {
    const [mobile, wx, no] = [short(form.mobile), short(form.wx), short(form.no)]
    if (!mobile && !wx && !no) refuse('手机号、微信号或身份证号必填一项')
    if (mobile && !checkMobile(mobile)) refuse('请填写正确手机号')
    // The report first stands for a person of its own, under its own id.
    const id = newId()
    // Name, date and amount are checked in this order while the object is built. An amount of 0
    // counts as missing.
    const event = {
      id,
      userId: id,
      shopId: caller.shop.id,
      name: short(form.name) || refuse('请填写店名或姓名'),
      numbers: { mobile: [mobile].filter(Boolean), wx: [wx].filter(Boolean), no: [no].filter(Boolean) },
      date: pastDay(form.date),
      amount: moneyOf(form.amount) || refuse('请填写金额'),
      prove: listOf(form.prove).map(String).slice(0, 5),
      intro: String(form.intro ?? '').slice(0, 500),
    }
    if (!event.prove.length) refuse('请上传证据，最少一张')
    // All refusals lie above, so a refused report leaves nothing behind.
    fileUnder(event)
    defaults().push(event)
  }),
)

/** A further number leads to others who have it, too. */
for (const [place, kind] of kinds.entries()) {
  // Matched by position, so these have to stay in the order of `kinds`.
  const add = [llEventApi.addMobile, llEventApi.addWx, llEventApi.addNo][place]!
  on(add as typeof llEventApi.addMobile, ({ id, requestId, ...sent }, caller) => {
    const number = short((sent as Record<string, string>)[kind]) || refuse('请填写号码')
    function file() {
      const event = findOwn(caller.shop, id)
      // A number the report already has is not stored twice.
      if (!event.numbers[kind].includes(number)) event.numbers[kind].push(number)
      fileUnder(event)
    }
    once(caller, requestId, file, () => `添加 ${number}`)
  })
}
