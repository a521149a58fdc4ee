import { computed, reactive, ref, watch } from 'vue'
import { pickWholeOrderDiscount, type ShopOffer } from '@/records/order'
import { fitsBill, priceWith, type SoldLine, type UsablePacket } from '@/records/redPacket'
import { yuan } from '@/utils/money'

interface Basis {
  /** What the goods cost. */
  goods: number
  bundles: number
  lines: SoldLine[]
  /** What the ride adds; empty while that isn't known. */
  freight: number | string
  /** The freight is being typed: what stands there is only a part of it. */
  isTyping?: boolean
  /** What the customer pays of the price as a member. */
  discount: number | string | undefined
  offer: ShopOffer
  book: number | string | undefined
}

/** What the florist agrees on beside what the bill comes to by itself. The page keeps it with the rest of the bill. */
export interface Agreed {
  discountValue?: number
  selectedHbId?: UsablePacket['id'] | string
  amount?: number | string
  /** What the goods cost when the amount was typed: it is for no others. */
  goods?: number
  /** The ride had no price then: the amount is for the goods alone. */
  isUnpriced?: boolean
}

/**
 * From the goods to the amount that is collected: the freight on top, a red packet off, then the better of the
 * member's and the shop's discount, or a rate chosen by hand. Whenever that comes out anew, it replaces what was typed.
 */
export function useBillPrice(basis: () => Basis, agreed = ref<Agreed>({})) {
  // An emptied field agrees on nothing.
  if (agreed.value.amount === '' || agreed.value.goods !== basis().goods) agreed.value.amount = undefined
  /** What was agreed on an earlier visit counts once all has come that the price follows from. */
  const counts = ref(false)
  const chosen = computed(() => (counts.value ? agreed.value : {}))
  function agree(choice: Agreed) {
    agreed.value = { ...chosen.value, ...choice }
    counts.value = true
  }

  const hbData = ref<UsablePacket[]>([])
  const selectedHbId = computed({ get: () => chosen.value.selectedHbId, set: (id) => agree({ selectedHbId: id }) })
  const discountValue = computed(() => chosen.value.discountValue ?? 0)

  const preDiscountPrice = computed(() => yuan(yuan(basis().goods) + yuan(basis().freight)))
  const usable = computed(() =>
    hbData.value.filter((packet) => fitsBill(packet, preDiscountPrice.value, basis().lines)),
  )
  const selectedHb = computed(() => usable.value.find(({ id }) => String(id) === String(selectedHbId.value)))
  const systemPrice = computed(() => priceWith(preDiscountPrice.value, selectedHb.value?.amount))

  const pick = computed(() => pickWholeOrderDiscount(systemPrice.value, basis().bundles, basis()))
  const due = computed(() =>
    discountValue.value > 0
      ? yuan(systemPrice.value * discountValue.value)
      : yuan(Math.max(0, systemPrice.value - pick.value.save)),
  )
  const modifyPrice = computed({
    get: () => chosen.value.amount ?? due.value,
    set: (amount) => agree({ amount, goods: basis().goods, isUnpriced: basis().freight === '' }),
  })
  watch(due, () => (agreed.value.amount = undefined), { flush: 'sync' })

  // A packet that fell out of reach is not taken up again by itself, once the freight stands.
  watch(
    () => !selectedHb.value && basis().freight !== '' && !basis().isTyping,
    (isOut) => isOut && selectedHbId.value && (selectedHbId.value = undefined),
    { flush: 'sync' },
  )

  /** What makes the amount differ from the price of the goods. */
  const hint = computed(() => {
    const amount = Number(modifyPrice.value) || 0
    const difference = yuan(Math.abs(amount - systemPrice.value))
    if (amount > systemPrice.value) return { type: 'more', text: `人工包装费 ¥${difference}` }
    const { type, save } = pick.value
    if (!discountValue.value && save > 0) {
      return { type: 'less', text: `${type === 'member' ? '会员折扣' : '门店满减优惠'} -¥${save}` }
    }
    return amount > 0 && difference ? { type: 'less', text: `优惠 ¥${difference}` } : undefined
  })

  /**
   * Takes over what has changed elsewhere. An amount that was typed stays, but for one that was typed for the goods alone.
   * True if the bill now shows another one.
   */
  function follow(change: () => void) {
    const [{ amount, isUnpriced }, before] = [agreed.value, modifyPrice.value]
    change()
    if (!isUnpriced || basis().freight === '') agreed.value.amount = amount
    return modifyPrice.value !== before
  }

  return reactive({
    hbData,
    selectedHbId,
    selectedHb,
    /** The red packets that this bill can be paid with. */
    usable,
    preDiscountPrice,
    systemPrice,
    /** What the bill comes to by itself. */
    due,
    discountValue,
    modifyPrice,
    hint,
    follow,
    /** What was typed no longer holds. */
    forget: () => (agreed.value.amount = undefined),
    /** All has come that the price follows from. */
    agreeAgain: () => follow(() => (counts.value = true)),
    /** 1 means no discount at all, the member's and the shop's included. */
    setDiscount: (rate: number) => agree({ discountValue: rate > 0 ? rate : 1, amount: undefined }),
  })
}
