import { expect, it } from 'vitest'
import { installClient, post } from '@/api/endpoint'
import { useRequestId } from './useRequestId'

it('keeps the name of a request until it is done', async () => {
  const sent: string[] = []
  let lost = true
  const answer = async (_: string, params?: { requestId?: string }) => {
    sent.push(params!.requestId!)
    if (lost) throw { statusCode: 0 }
    return { code: 1, msg: '', data: {} }
  }
  installClient({ get: answer, post: answer })

  const recharge = useRequestId(post<{ amount: number; requestId: string }, void>('/recharge/add'))
  const add = (amount: number) => recharge({ amount }).catch(() => undefined)
  await add(100)
  await add(200)
  lost = false
  await add(100)
  await add(100)
  const [first, other, again, onPurpose] = sent
  expect(again).toBe(first)
  expect(new Set([first, other, onPurpose]).size).toBe(3)
})
