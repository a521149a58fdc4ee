import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, reactive } from 'vue'
import { installClient, type Reply } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { emptyBill } from './billForm'
import { useRunner } from './useRunner'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

test('the newest quotes count, under the rule in force', async () => {
  const replies: ((prices: number[]) => void)[] = []
  const post = () =>
    new Promise<Reply>((answer) =>
      replies.push((prices) => {
        const deliveryList = prices.map((price) => ({ en_name: 'uu', name: 'UU', price, distance: 4000, isAble: true }))
        answer({ code: 1, msg: '', data: { deliveryList } })
      }),
    )
  installClient({ get: post, post })

  const form = reactive({ ...emptyBill(), hasPay: 1 as const })
  const shop = { hcFreeKm: 2, hcMap: [{ num: 5, price: 200, distance: 5 }] }
  const ride = reactive({ openIntraCity: true, shop, hasAddress: true, bundles: 6, price: 250 })
  let runner!: ReturnType<typeof useRunner>
  const hooks = { unload: new Set() }
  mount(
    defineComponent(() => {
      runner = useRunner(form, () => ride)
      return () => null
    }),
    { global: { provide: { [pageKey as symbol]: { hooks } } } },
  )

  form.sendType = 2
  await flushPromises()
  form.deliveryRemark = '易碎'
  await flushPromises()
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

  void runner.getDeliveryQuotes()
  replies[2]!([])
  await flushPromises()
  expect(runner.note).toBe('暂无跑腿可用')
  form.sendType = 1
  await flushPromises()
  expect(form.sendCost).toBe('')
})
