/*
 * Runs the cashier's customer choice against a fake client whose replies are held back until the
 * test releases them. That lets the test decide the order in which balances arrive, and so check
 * that a late one changes nothing.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { installClient } from '@/api/endpoint'
import { useLoginStore } from '@/stores/login'
import { useCashierCustomer } from './useCashierCustomer'

/** Replies by customer, given when the test says so. */
const answers = new Map<number, (custom: unknown) => void>()

async function answer(id: number, name: string, balance: number) {
  answers.get(id)!({ code: 1, data: { custom: { id, name, balance } } })
  // A timer fires after the pending promise callbacks, so the balance is in place when the caller
  // goes on.
  await new Promise((resolve) => setTimeout(resolve))
}

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  const call = (_: string, { id }: any) => new Promise((resolve) => answers.set(id, resolve))
  installClient({ get: call as never, post: call as never })
})

it('shows and counts the money of the chosen customer only', async () => {
  const whenKnown = vi.fn()
  const customer = useCashierCustomer({}, whenKnown)
  customer.show()
  expect(customer.customerDisplayName).toBe('未选择')

  // The shop's record comes after the page.
  useLoginStore().setMyShopInfo({ defaultCustomId: 3 })
  // The watcher on the shop's default runs in Vue's next flush; before that `customId` is still 0.
  await nextTick()
  expect(customer).toMatchObject({ customId: 3, customerDisplayName: '快捷开单' })
  await answer(3, '散客', 20)
  expect(customer).toMatchObject({ customerDisplayName: '散客', balance: 20 })

  customer.take({ id: 7, name: '林浩然' })
  expect(customer).toMatchObject({ customId: 7, customerDisplayName: '林浩然', balance: 0 })
  customer.take({ id: 8, name: '孙静怡' })
  await answer(8, '孙静怡', 5)
  // Customer 7's reply comes after 8 was asked for, so its request number is outdated and the 900
  // is dropped.
  await answer(7, '林浩然', 900)
  expect(customer).toMatchObject({ customId: 8, customerDisplayName: '孙静怡', balance: 5 })
  // Once for customer 3 and once for 8.
  expect(whenKnown).toHaveBeenCalledTimes(2)
})
