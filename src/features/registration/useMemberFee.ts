import { computed, ref } from 'vue'
import { applyApi2 } from '@/api/apply'
import { CallFailure } from '@/api/endpoint'
import { onUnload } from '@/app/usePage'
import { type Failed, failureOf } from '@/app/useRecord'
import { useRetry } from '@/app/useRetry'
import { toast } from '@/platform/dialogs'
import type { FeePreview, InviteContext } from '@/records/registration'

/** What a year costs with the invite code that stands in the field. */
export function useMemberFee(linkCode: string) {
  const inviteCode = ref(linkCode)
  const fee = ref<FeePreview>()
  const failed = ref<Failed>(false)
  /** Whoever has paid before gets nothing off by a code, and is asked for none. */
  const isRenewal = ref(false)
  let pause: ReturnType<typeof setTimeout> | undefined

  const asked = () => (isRenewal.value ? '' : inviteCode.value.trim())

  function syncBenefit({ hasPaidRegisterRenew, inviteBenefitAvailable }: Partial<FeePreview & InviteContext>) {
    const available = inviteBenefitAvailable === undefined ? undefined : Number(inviteBenefitAvailable)
    if (Number(hasPaidRegisterRenew) === 1 || available === 0) {
      isRenewal.value = true
      inviteCode.value = ''
    } else if (available === 1) isRenewal.value = false
  }

  function take(data: FeePreview, code: string, says: boolean) {
    syncBenefit(data)
    fee.value = data
    if (!code) return
    if (data.inviteSelf) {
      inviteCode.value = ''
      fee.value = { ...data, inviteValid: 0, showInviteDiscount: 0, hdDiscountAmount: 0, payAmount: data.price }
      if (says) toast('不能使用自己的邀请码')
    } else if (data.inviteNotFound && says) toast('邀请人不存在')
  }

  /**
   * Asks what the code in the field gives; true when the answer belongs to what stands there by then. Unlike a record, it
   * may come before a later one: a tap on the button doesn't get lost when the field is left meanwhile.
   */
  async function preview(says = false): Promise<boolean> {
    clearTimeout(pause)
    retry.asked()
    const code = asked()
    failed.value = false
    try {
      const { data } = await applyApi2.getRegisterFeePreview({ inviteCode: code })
      if (code !== asked()) return false
      take(data, code, says)
      retry.answered()
      return true
    } catch (reason) {
      // No amount is better than that of another code.
      if (code === asked()) {
        fee.value = undefined
        failed.value = failureOf(reason)
        retry.failed(reason)
      }
      if (!(reason instanceof CallFailure)) throw reason
      return false
    }
  }

  const retry = useRetry(() => preview())

  function typed() {
    clearTimeout(pause)
    pause = setTimeout(() => preview(true), 1500)
  }
  onUnload(() => clearTimeout(pause))

  const tip = computed(() => {
    if (!asked()) return ''
    return fee.value?.inviteInvalid ? '邀请码无效' : fee.value?.inviteNotFound ? '邀请人不存在' : ''
  })
  /** The code as far as it counts: one that gives nothing is left out. */
  const validCode = () => (fee.value?.inviteValid ? asked() : '')

  return { inviteCode, fee, failed, isRenewal, tip, preview, typed, syncBenefit, validCode }
}
