/*
 * These tests drive useRunner inside a mounted component while a fake client holds back each
 * answer. A request puts a function into replies, in the order of asking, and a test calls that
 * function with prices when it wants the answer to arrive. This lets answers come late, in the
 * wrong order or after the page has closed. Changes to the form, the ride or the remark reach the
 * platforms through watchers, so a test awaits flushPromises before it looks for the next reply,
 * and again before it reads what an answer did.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, reactive } from 'vue'
import { installClient, type Reply } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { emptyBill } from './billForm'
import { emptyRide, useRunner } from './useRunner'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

let replies: ((prices: number[]) => void)[]

// A fresh list for each test, so that replies[0] is the first request of that test.
beforeEach(() => {
  replies = []
  const post = () =>
    new Promise<Reply>((answer) =>
      replies.push((prices) => {
        // A platform is named by its place in the list, so the second price belongs to UU(1) in
        // every answer. That is how a later list can contain the same platform again, or lack it.
        const deliveryList = prices.map((price, at) => ({
          en_name: 'uu',
          name: `UU(${at})`,
          price,
          distance: 4000,
          isAble: true,
        }))
        answer({ code: 1, msg: '', data: { deliveryList } })
      }),
    )
  installClient({ get: post, post })
})

const newBill = () => reactive({ ...emptyBill(), hasPay: 1 as const })

/** Opens the page of a bill, and gives what closes it. */
function open(form = newBill(), chosen = reactive(emptyRide())) {
  const shop = { hcFreeKm: 2, hcMap: [{ num: 5, price: 200, distance: 5 }] }
  const ride = reactive({ openIntraCity: true, shop, place: '', bundles: 6, price: 250 })
  let runner!: ReturnType<typeof useRunner>
  // Stands in for the page's unload hooks, which the test has to run itself; unmounting alone
  // would not call them.
  const hooks = { unload: new Set<() => void>() }
  const page = mount(
    defineComponent(() => {
      // The composable injects and watches, so it has to run within a component's setup.
      runner = useRunner(form, () => ride, chosen)
      return () => null
    }),
    { global: { provide: { [pageKey as symbol]: { hooks } } } },
  )
  // The customer's address comes with their record.
  ride.place = '西湖'
  function close() {
    for (const hook of hooks.unload) hook()
    page.unmount()
  }
  return { form, chosen, ride, runner, close }
}

test('the newest quotes count, under the rule in force', async () => {
  const { form, ride, runner } = open()
  form.sendType = 2
  await flushPromises()
  form.deliveryRemark = '易碎'
  await flushPromises()
  // The second request is answered first. The first one's 7000 then comes too late: its number no
  // longer equals asked, so the list keeps two quotes and the fee stays 1500 / 100 = 15.
  replies[1]!([1500, 900])
  await flushPromises()
  replies[0]!([7000])
  await flushPromises()
  expect([runner.deliveryQuotes.length, runner.fee]).toEqual([2, 15])

  // Enough bundles ride free; one less pays the platform's price again.
  runner.changeReductionRule(1)
  expect(runner.fee).toBe(0)
  ride.bundles = 4
  expect(runner.fee).toBe(15)
  runner.selectDelivery(runner.deliveryQuotes[1]!)
  expect(runner.fee).toBe(9)

  // Called directly, the request is in replies at once, with no flush before it is answered.
  void runner.getDeliveryQuotes()
  replies[2]!([])
  await flushPromises()
  expect(runner.note).toBe('暂无跑腿可用')
  // Without a runner there is no price, whatever the rule says.
  expect(runner.whyNotPriced()).toBe('请填写运费')
  // Leaving the runner calls changeRide, which drops the quote and what was typed.
  form.sendType = 1
  await flushPromises()
  expect(runner.fee).toBe('')
})

test('what was agreed on for a ride outlives the page, until the ride changes', async () => {
  const form = newBill()
  form.sendType = 2
  const first = open(form)
  await flushPromises()
  replies[0]!([1500, 900])
  await flushPromises()
  first.runner.selectDelivery(first.runner.deliveryQuotes[1]!)
  first.runner.changeReductionRule(1)
  first.ride.bundles = 4
  // The second quote was tapped, so this fee is remembered as typed for UU(1).
  first.runner.fee = '12'
  first.close()

  // The second page gets the same form and the same chosen. Its place equals the one kept in
  // chosen, so the first request does not count as another ride and 12 stands even before the
  // answer.
  const { ride, runner } = open(form, first.chosen)
  ride.bundles = 4
  expect(runner.fee).toBe('12')
  await flushPromises()
  // UU(1) is found again by name: its price moves from 9 to 9.5, while the typed fee still wins
  // over it.
  replies[1]!([1500, 950])
  await flushPromises()
  expect([runner.fee, runner.selectedDeliveryData?.priceNumber]).toEqual(['12', 9.5])

  form.deliveryRemark = '易碎'
  await flushPromises()
  replies[2]!([1600, 980])
  await flushPromises()
  expect([runner.fee, runner.selectedDeliveryData?.priceNumber]).toEqual(['12', 9.8])
  // The platform is gone, and another one asks more.
  form.deliveryRemark = '轻放'
  await flushPromises()
  // Only UU(0) answers. It is not the platform for which 12 was typed, so its own price counts,
  // and with 4 bundles the rule does not make it free.
  replies[3]!([1600])
  await flushPromises()
  expect(runner.fee).toBe(16)

  runner.pickupTime = { label: '2999-01-01 09:00', value: '2999-01-01 09:00' }
  await flushPromises()
  replies[4]!([1700])
  await flushPromises()
  expect(runner.fee).toBe(17)
})

test('a fee that is typed while platforms are asked is for the one that comes, and for no other', async () => {
  const form = newBill()
  form.sendType = 2
  const { runner } = open(form)
  await flushPromises()
  // No quotes are listed yet, so the fee is tied to no platform. An empty answer leaves it
  // standing, and the first quote that comes later takes it over.
  runner.fee = '12'
  replies[0]!([])
  await flushPromises()
  expect([runner.fee, runner.whyNotPriced()]).toEqual(['12', ''])

  // "At once" is the same ride a minute later.
  runner.pickupTime = { label: '立即取件', value: '2999-01-01 08:00' }
  await flushPromises()
  replies[1]!([1500, 900])
  await flushPromises()
  runner.selectDelivery(runner.deliveryQuotes[1]!)
  runner.fee = '8'
  form.deliveryRemark = '易碎'
  await flushPromises()
  // Typed while the list is empty, which unties the fee from UU(1) until the answer ties it again.
  runner.fee = '12'
  replies[2]!([1500, 900])
  await flushPromises()
  expect(runner.fee).toBe('12')

  form.deliveryRemark = '轻放'
  await flushPromises()
  // Now the fee is tied to UU(1) and only UU(0) comes, so 12 goes and 9000 / 100 = 90 counts.
  replies[3]!([9000])
  await flushPromises()
  expect(runner.fee).toBe(90)
  form.deliveryRemark = '到了打电话'
  await flushPromises()
  expect(runner.whyNotPriced()).toBe('正在获取运费，请稍后，或直接填写')
  replies[4]!([])
  await flushPromises()
  expect([runner.fee, runner.whyNotPriced()]).toEqual(['', '请填写运费'])
})

test('a fee that was typed for a free ride is paid for one that no longer is', async () => {
  const form = newBill()
  Object.assign(form, { sendType: 2, reductionRule: 1 })
  const { ride, runner } = open(form)
  await flushPromises()
  replies[0]!([1500])
  await flushPromises()
  expect(runner.fee).toBe(0)
  runner.fee = '5'
  // With 6 bundles the rule gave 0. Below the rule's 5 the quote of 15 would count, but a typed
  // fee goes before both.
  ride.bundles = 4
  expect(runner.fee).toBe('5')
})
