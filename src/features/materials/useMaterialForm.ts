import { computed, shallowRef, watch } from 'vue'
import type { Reply } from '@/api/endpoint'
import { itemClassApi } from '@/api/item-class'
import { productApi } from '@/api/product'
import { unitApi } from '@/api/unit'
import { useSharedForm } from '@/app/useSharedForm'
import { useLoginStore } from '@/stores/login'
import { changedFields } from '@/utils/changedFields'
import { type Form, newForm, priced, sentForm } from './materialForm'

const together = [['stock', 'oldStock', 'typed']]

/**
 * The form of a flower material with the units and classes that it offers. `ask` brings the record that fills it, `read`
 * makes of that what stands in the fields.
 */
export function useMaterialForm(
  ask: (() => Promise<Reply<object>>) | undefined,
  read: (record: object, isWholesale: boolean) => Partial<Form>,
) {
  const login = useLoginStore()
  /** Only there do the three levels of prices count. */
  const isWholesale = computed(() => Number(login.myShopInfo.pfShopId) > 0)

  async function askAll() {
    const [units, classes, item] = await Promise.all([unitApi.getAllUnit(), itemClassApi.getAllItemClass(), ask?.()])
    return { ...units, data: { units: units.data?.list ?? [], classes: classes.data ?? [], item: item?.data } }
  }
  const answer = shallowRef<Awaited<ReturnType<typeof askAll>>['data']>()

  const {
    record: form,
    failed,
    load,
    loaded,
    update,
  } = useSharedForm(
    askAll,
    (data): Form => {
      answer.value = data
      const form = { ...newForm(), ...read(data.item ?? {}, isWholesale.value) }
      return { ...form, oldStock: form.stock }
    },
    { together },
  )

  // A typed stock counts from the one that was there then, however often the flower is loaded again under it.
  watch(
    () => form.value?.stock,
    () => {
      const { oldStock, typed } = loaded()
      Object.assign(form.value!, { oldStock, typed })
    },
    { flush: 'sync' },
  )

  const ready = (form: Form) => priced(form, isWholesale.value)

  return {
    form,
    item: computed(() => answer.value?.item),
    failed,
    load,
    units: computed(() => answer.value?.units ?? []),
    classes: computed(() => answer.value?.classes ?? []),
    isWholesale,
    /** What is sent to add it. Some pages show the three levels in every shop. */
    sent: (appVersion: number, hasLevels = isWholesale.value) => sentForm(priced(form.value!, hasLevels), appVersion),
    /** Saves what is new in the form. */
    update: (appVersion: number) =>
      update((typed, earlier) => {
        const form = ready(typed)
        const changed = changedFields(form, earlier.map(ready), together)
        return productApi.updateProduct({ ...sentForm(form, appVersion), changed }, { loading: true })
      }),
  }
}
