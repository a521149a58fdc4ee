import { computed, ref } from 'vue'
import { applyApi2 } from '@/api/apply'
import { onUnload } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { toast } from '@/platform/dialogs'
import type { FeePreview, InviteContext } from '@/records/registration'

/** What a year costs with the invite code that stands in the field. */
export function useMemberFee(linkCode: string) {
  const inviteCode = ref(linkCode)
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

  const {
    record: fee,
    failed,
    load,
  } = useRecord(async () => {
    const code = asked()
    const { data } = await applyApi2.getRegisterFeePreview({ inviteCode: code })
    return { data: { ...data, code } }
  }, read)

  function read(data: FeePreview & { code?: string }): typeof data | undefined {
    // Another code stands there by now, and is still to be asked for.
    if (data.code !== asked()) return fee.value
    syncBenefit(data)
    if (data.inviteSelf) {
      inviteCode.value = ''
      Object.assign(data, { inviteValid: 0, showInviteDiscount: 0, hdDiscountAmount: 0, payAmount: data.price })
    }
    return { ...data, code: asked() }
  }

  /** Asks what the code in the field gives; true when the answer belongs to what stands there by then. */
  async function preview(says = false): Promise<boolean> {
    clearTimeout(pause)
    const before = fee.value
    await load()
    // No amount is better than that of another code.
    if (failed.value) fee.value = undefined
    // Nothing new has come, or it is of another code.
    if (fee.value === before || fee.value?.code !== asked()) return false
    if (says && fee.value.inviteSelf) toast('不能使用自己的邀请码')
    else if (says && fee.value.inviteNotFound) toast('邀请人不存在')
    return true
  }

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
