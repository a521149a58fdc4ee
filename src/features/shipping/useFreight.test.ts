/*
 * Drives useFreight with a client whose requests stay open until the test answers them, and with
 * fake timers for the typing pause. That lets an answer arrive after the form has moved on.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { CallFailure, installClient, type Reply } from '@/api/endpoint'
import { useFreight } from './useFreight'

const asked: { expressId: number; answer: (sedCost?: number) => void }[] = []

beforeEach(() => {
  asked.length = 0
  vi.useFakeTimers()
  const get = (_: string, { expressId }: any = {}) =>
    new Promise<Reply>((done, fail) =>
      asked.push({
        expressId,
        // Called without a cost, this rejects the request as a failed call; a cost of 0 is still a
        // real answer.
        answer: (sedCost) =>
          sedCost === undefined ? fail(new CallFailure({ code: 0 })) : done({ code: 1, msg: '', data: { sedCost } }),
      }),
    )
  installClient({ get, post: get })
})

test('only the freight of the parcel as it stands counts', async () => {
  const form = reactive({
    receiveProvince: '浙江省',
    receiveCity: '杭州市',
    receiveAddress: '文三路',
    receiveFloor: '',
    receiveLong: '',
    receiveLat: '',
    sendSide: 1 as number | '',
    sendTime: '',
  })
  // The scope owns the watcher and the dispose hook, which have no component here.
  const { sendCost, askFreight } = effectScope().run(() => useFreight('7', form))!
  void askFreight()
  form.sendSide = 2
  // This 18 was asked for carrier 1; the switch to 2 has already raised the count, so it is
  // dropped.
  asked[0]!.answer(18)
  await flushPromises()
  expect(sendCost.value).toBeUndefined()

  // A house number is asked for once, when it has been typed.
  for (const floor of ['1', '17', '170']) form.receiveFloor = floor
  vi.advanceTimersByTime(300)
  expect(asked.map(({ expressId }) => expressId)).toEqual([1, 2])
  asked[1]!.answer(0)
  await flushPromises()
  expect(sendCost.value).toBe(0)

  form.sendTime = '15:00'
  vi.advanceTimersByTime(300)
  asked[2]!.answer()
  await flushPromises()
  expect(sendCost.value).toBeUndefined()
})
