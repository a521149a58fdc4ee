import { beforeEach, expect, it, vi } from 'vitest'
import { installClient } from '@/api/endpoint'
import { chooseAction } from '@/platform/dialogs'
import { bookBill } from './bookBill'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), chooseAction: vi.fn() }))

interface Order {
  id: number
  requestId: string
  customName: string
  orderPrice: number
  actPrice: number
  addTime: string
  status: number
}
let orders: Order[]
let replyIsLost: boolean

beforeEach(() => {
  localStorage.clear()
  vi.mocked(chooseAction).mockReset()
  vi.useRealTimers()
  orders = []
  replyIsLost = false
  installClient({
    get: vi.fn(),
    post: async (_, { requestId, modifyPrice }: any = {}) => {
      const before = orders.find((order) => order.requestId === requestId)
      const id = orders.length + 1
      const amounts = { orderPrice: modifyPrice, actPrice: modifyPrice }
      const order = before ?? {
        id,
        requestId,
        customName: '散客',
        ...amounts,
        addTime: '2026-05-01 09:30:00',
        status: 4,
      }
      if (!before) orders.push(order)
      if (replyIsLost) throw { statusCode: 0 }
      const known = before && { ...before, isSame: before.orderPrice === modifyPrice }
      return { code: 1, msg: '', data: { ...order, known } as never }
    },
  })
})

const book = (modifyPrice: number, cart = 'bill_7') => bookBill(cart, { customId: 7, modifyPrice })

async function lose(modifyPrice: number) {
  replyIsLost = true
  await expect(book(modifyPrice)).rejects.toEqual({ statusCode: 0 })
  replyIsLost = false
}

it('takes up the order whose reply was lost; the same sale again makes another one', async () => {
  await lose(60)
  expect(await book(60, 'bill_8')).toMatchObject({ id: 2 })
  expect(await book(60)).toMatchObject({ id: 1 })
  expect(await book(60)).toMatchObject({ id: 3 })
  expect(chooseAction).not.toHaveBeenCalled()
})

it('leaves it to the florist when the bill was changed meanwhile, and keeps its name until then', async () => {
  await lose(60)
  vi.mocked(chooseAction).mockResolvedValueOnce(-1)
  expect(await book(90)).toBeUndefined()
  expect(vi.mocked(chooseAction).mock.lastCall!.flat().join()).toMatch(/¥60.*¥90/)
  vi.mocked(chooseAction).mockResolvedValueOnce(1)
  expect(await book(90)).toMatchObject({ id: 2, orderPrice: 90 })

  await lose(60)
  vi.mocked(chooseAction).mockResolvedValueOnce(0)
  expect(await book(90)).toMatchObject({ id: 3, orderPrice: 60 })
  expect(await book(90)).toMatchObject({ id: 4 })
})

it('asks also about the same sale when time has passed', async () => {
  await lose(60)
  vi.useFakeTimers({ now: Date.now() + 3600_000 })
  vi.mocked(chooseAction).mockResolvedValueOnce(1)
  expect(await book(60)).toMatchObject({ id: 2 })
})

it('books anew what has been cancelled', async () => {
  await lose(60)
  orders[0]!.status = 5
  expect(await book(60)).toMatchObject({ id: 2 })
  expect(chooseAction).not.toHaveBeenCalled()
})
