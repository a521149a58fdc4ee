import { computed, reactive, ref } from 'vue'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { roundCents } from './expression'

const listKey = 'hdApp_calculator_customDiscountZhe'
const selectedKey = 'hdApp_calculator_discountZhe'

/** 折 are tenths of the price that are paid: 8.8 pays 88 %, and 10 is no discount. */
export const noDiscount = 10

const isDiscount = (zhe: number) => zhe > 0 && zhe < 9.999999

export const formatDiscountZheLabel = (zhe: number): string => (isDiscount(zhe) ? `${roundCents(zhe)}折` : '')

/** The florist's own discounts, kept on the phone, and the one that is taken off the amount at hand. */
export function useDiscountZhe() {
  const stored = storage.getJson<unknown>(listKey)
  const customDiscountZheList = ref(
    (Array.isArray(stored) ? stored : []).map((zhe) => roundCents(Number(zhe))).filter(isDiscount),
  )
  const discountZhe = ref(noDiscount)

  const persistCustomDiscountList = () => storage.setJson(listKey, customDiscountZheList.value)
  const persistDiscountSelected = () => storage.setJson(selectedKey, discountZhe.value)

  /** Only what is in the list can be selected. */
  function restore(zhe: unknown) {
    const wanted = roundCents(Number(zhe))
    discountZhe.value = customDiscountZheList.value.includes(wanted) ? wanted : noDiscount
  }

  function pickDiscountZhe(zhe: number) {
    discountZhe.value = zhe
    persistDiscountSelected()
  }

  function refusal(text: string): string {
    if (!text) return '请输入折扣'
    const zhe = roundCents(parseFloat(text))
    if (!(zhe > 0 && parseFloat(text) <= 10)) return '请输入 0.1～10（如 8.8）'
    if (!isDiscount(zhe)) return '不打折请选「无折扣」'
    return customDiscountZheList.value.includes(zhe) ? '已在列表中' : ''
  }

  restore(storage.get(selectedKey))
  persistDiscountSelected()

  return reactive({
    customDiscountZheList,
    discountZhe,
    isDiscountActive: computed(() => isDiscount(discountZhe.value)),
    discountRate: computed(() => discountZhe.value / 10),
    restore,
    pickDiscountZhe,
    resetActiveDiscountToNone: () => pickDiscountZhe(noDiscount),

    /** False when the text is no new discount; the user has been told why. */
    addCustomDiscountZhe(text: string): boolean {
      const wrong = refusal(text.trim())
      toast(wrong || '已添加')
      if (wrong) return false
      customDiscountZheList.value.unshift(roundCents(parseFloat(text)))
      persistCustomDiscountList()
      return true
    },
    removeCustomDiscountByIndex(index: number) {
      const [removed] = customDiscountZheList.value.splice(index, 1)
      persistCustomDiscountList()
      if (removed === discountZhe.value) pickDiscountZhe(noDiscount)
    },
  })
}

export type DiscountZhe = ReturnType<typeof useDiscountZhe>
