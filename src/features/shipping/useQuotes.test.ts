/*
 * Runs useQuotes against a client that answers the address at once but holds each quote request
 * open. The test decides when a quote arrives, and so can let one come late, after the weight has
 * changed. The steps build on each other: the index into asked is the order of the requests so
 * far.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { installClient, type Reply } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { useQuotes } from './useQuotes'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

let place = { name: '客户', address: '文三路', long: '120', lat: '30' }

test('a price on screen is always that of the ride as it stands, to the place as a colleague has corrected it', async () => {
  vi.useFakeTimers()
  const asked: { weight: number; answer: (price?: number) => void }[] = []
  const post = (url: string, { weight }: any = {}) =>
    url === '/delivery/address'
      ? Promise.resolve({ code: 1, msg: '', data: { sender: place, receiver: place } })
      : new Promise<Reply>((done) => {
          const answer = (price?: number) => {
            const deliveryList = price ? ['达达', '闪送'].map((name) => ({ name, price, isAble: true })) : []
            done({ code: 1, msg: '', data: { deliveryList } })
          }
          asked.push({ weight, answer })
        })
  installClient({ get: post, post })
  let quotes!: ReturnType<typeof useQuotes>
  // useQuotes registers an unload hook, so it runs in the setup of a mounted component that is
  // provided with a page.
  mount(
    defineComponent(() => {
      quotes = useQuotes('7')
      return () => null
    }),
    { global: { provide: { [pageKey as symbol]: { hooks: { unload: new Set() } } } } },
  )

  void quotes.load()
  // The address has to resolve first; asked[0] exists only after this flush.
  await flushPromises()
  asked[0]!.answer(1250)
  await flushPromises()
  expect([quotes.selectedDelivery.value, quotes.totalPrice.value]).toEqual(['达达', 1250])

  // The old weight's answer comes when the new one is still being typed.
  quotes.selectedDelivery.value = '闪送'
  void quotes.load()
  await flushPromises()
  quotes.ride.weight = 2
  quotes.ride.weight = 3
  asked[1]!.answer(1250)
  await flushPromises()
  expect([quotes.deliveryList.value, quotes.totalPrice.value]).toEqual([[], 0])
  await vi.advanceTimersByTimeAsync(1000)
  // Two quick weight changes lead to one request, with the last weight, 3, once a second has
  // passed.
  expect(asked.map(({ weight }) => weight)).toEqual([1, 1, 3])
  asked[2]!.answer(1500)
  await flushPromises()
  expect(quotes.totalPrice.value).toBe(1500)

  quotes.selectedDelivery.value = '闪送'
  place = { ...place, address: '文一路' }
  void quotes.load()
  await flushPromises()
  asked[3]!.answer(1500)
  await flushPromises()
  // The ride itself did not change, so the choice of 闪送 outlives the reload instead of falling
  // back to the first row.
  expect([quotes.selectedDelivery.value, quotes.receiverInfo.value.address]).toEqual(['闪送', '文一路'])
  void quotes.load()
  await flushPromises()
  asked[4]!.answer()
  await flushPromises()
  expect(quotes.deliveryList.value).toEqual([])
})
