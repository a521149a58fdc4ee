/*
 * Tests how `useMemberFee` treats answers that arrive late or not at all. `open` holds back every
 * fee request, and a test settles each by its place in `calls`, so it decides what stands in the
 * field when an answer comes.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { applyApi2 } from '@/api/apply'
import { CallFailure, type Reply } from '@/api/endpoint'
import type { FeePreview } from '@/records/registration'
import { useMemberFee } from './useMemberFee'

vi.mock('@/app/usePage', () => ({ onUnload: vi.fn() }))
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

/** The fee with a code that takes 50 off, and the calls that wait for their answers. */
function open() {
  // Calling an entry answers that request, or fails it when passed true, and waits until the
  // pending promises have run.
  const calls: ((isLost?: boolean) => Promise<unknown>)[] = []
  vi.spyOn(applyApi2, 'getRegisterFeePreview').mockImplementation(
    (query) =>
      new Promise((answer, fail) =>
        calls.push((isLost) => {
          const payAmount = query?.inviteCode === '861001' ? 349 : 399
          // It has to be a `CallFailure`: `preview` turns that into false but throws anything else
          // on.
          if (isLost) fail(new CallFailure())
          else answer({ code: 1, msg: '', data: { payAmount, inviteValid: 1 } } as Reply<FeePreview>)
          return flushPromises()
        }),
      ),
  )
  let used!: ReturnType<typeof useMemberFee>
  mount(defineComponent(() => ((used = useMemberFee('')), () => null)))
  return { ...used, calls }
}

it('a tap goes on when the code has been asked for once more', async () => {
  const { inviteCode, fee, preview, calls } = open()
  void preview()
  await calls[0]!()
  inviteCode.value = '861001'
  // Two requests now run for the same code. `preview` compares codes rather than counting
  // requests, so the later one doesn't invalidate the first and both give true.
  const tapped = preview()
  const left = preview()
  await calls[1]!()
  await calls[2]!()
  expect([await tapped, await left, fee.value?.payAmount]).toEqual([true, true, 349])
})

it('keeps the fee of the code that stands there when another one got no answer', async () => {
  const { inviteCode, fee, failed, preview, calls } = open()
  inviteCode.value = '861001'
  void preview()
  await calls[0]!()
  inviteCode.value = '8610019'
  void preview()
  inviteCode.value = '861001'
  // The lost request was for '8610019', but '861001' stands in the field again, so the `catch`
  // leaves both `fee` and `failed` alone.
  await calls[1]!(true)
  expect([fee.value?.payAmount, failed.value]).toEqual([349, false])
})
