import { beforeEach, expect, it, vi } from 'vitest'
import { installClient } from '@/api/endpoint'
import { confirmed } from '@/platform/dialogs'
import { bookBill } from './bookBill'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), confirmed: vi.fn() }))

interface Row {
  id: number
  customId: number
  orderPrice: number
  addTime: string
}
let orders: Row[]
let replyIsLost: boolean

beforeEach(() => {
  localStorage.clear()
  vi.mocked(confirmed).mockReset()
  orders = [{ id: 1, customId: 7, orderPrice: 20.1, addTime: '2026-05-01 09:00:00' }]
  replyIsLost = false
  const answer = (data: unknown) => ({ code: 1, msg: '', data }) as never
  installClient({
    get: async () => answer({ list: orders.toReversed() }),
    post: async (_, { customId, modifyPrice }: any = {}) => {
      const id = orders.length + 1
      orders.push({ id, customId, orderPrice: Number(modifyPrice), addTime: '2026-05-01 09:30:00' })
      if (replyIsLost) throw { statusCode: 0 }
      return answer({ id })
    },
  })
})

const bill = (customId: number) => bookBill({ customId, modifyPrice: '20.1' })

it('finds the order whose reply was lost, and makes another one only when asked to', async () => {
  replyIsLost = true
  await expect(bill(7)).rejects.toEqual({ statusCode: 0 })
  replyIsLost = false
  vi.mocked(confirmed).mockResolvedValueOnce(true)
  expect(await bill(7)).toMatchObject({ id: 2, orderId: 2 })
  expect(await bill(7)).toMatchObject({ id: 3 })
  expect(confirmed).toHaveBeenCalledOnce()

  replyIsLost = true
  await expect(bill(7)).rejects.toBeTruthy()
  replyIsLost = false
  vi.mocked(confirmed).mockResolvedValueOnce(false)
  expect(await bill(7)).toMatchObject({ id: 5 })
})

it('lets no other bill wait for a question that was left unanswered', async () => {
  replyIsLost = true
  await expect(bill(7)).rejects.toBeTruthy()
  replyIsLost = false
  vi.mocked(confirmed).mockReturnValueOnce(new Promise(() => undefined))
  void bill(7)
  await vi.waitFor(() => expect(confirmed).toHaveBeenCalledOnce())
  expect(await bill(8)).toMatchObject({ id: 3 })
  vi.mocked(confirmed).mockResolvedValueOnce(true)
  expect(await bill(7)).toMatchObject({ id: 2 })
})
