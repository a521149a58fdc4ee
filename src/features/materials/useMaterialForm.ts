import { computed, reactive, watch } from 'vue'
import type { CallFailure, Reply } from '@/api/endpoint'
import { itemClassApi } from '@/api/item-class'
import { productApi } from '@/api/product'
import { unitApi } from '@/api/unit'
import { useRecord } from '@/app/useRecord'
import { hasArrived } from '@/app/useSharedForm'
import { useLoginStore } from '@/stores/login'
import type { MaterialForm } from '@/records/material'
import { type Form, newForm } from './materialForm'

/**
 * The form of a flower material with the units and classes that it offers. `ask` brings the record that fills it, `read`
 * makes of that what stands in the fields. Loaded again, the form keeps what has been typed meanwhile.
 */
export function useMaterialForm<R extends object>(
  ask: (() => Promise<Reply<R>>) | undefined,
  read: (record: R, isWholesale: boolean) => Partial<Form>,
) {
  const login = useLoginStore()
  /** Only there do the three levels of prices count. */
  const isWholesale = computed(() => Number(login.myShopInfo.pfShopId) > 0)
  const form = reactive(newForm())
  /** The record as it was loaded last, but for the stock over which another one was typed. */
  let filled: Form = newForm()
  let loaded: Pick<Form, 'stock' | 'typed'> = filled
  /** What has been sent since, and got no answer: the record may hold it. */
  let tries: Form[] = []
  /** The last of them, and the name by which the backend knows it. */
  let lost: { name?: string; form: Form } | undefined

  // A typed stock counts from the one that was there then, however often the record is loaded again under it.
  watch(
    () => form.stock,
    () => Object.assign(filled, loaded),
    { flush: 'sync' },
  )

  const { record, failed, load } = useRecord(async () => {
    const [units, classes, item] = await Promise.all([
      unitApi.getAllUnit(),
      itemClassApi.getAllItemClass(),
      ask?.(),
      settle(),
    ])
    return { ...units, data: { units: units.data?.list ?? [], classes: classes.data ?? [], item: item?.data } }
  })

  watch(record, (loaded) => {
    if (loaded?.item) fill(read(loaded.item, isWholesale.value))
  })

  const isChanged = (field: keyof Form) => [filled, ...tries].some((one) => String(form[field]) !== String(one[field]))

  /** What has been changed here counts from a try that arrived. */
  async function settle() {
    const last = lost
    if (!(await hasArrived(last?.name)) || last !== lost) return
    filled = { ...last!.form, typed: filled.typed }
    tries = []
    lost = undefined
  }

  function fill(values: Partial<Form>) {
    const fields = (Object.keys(values) as (keyof Form)[]).filter((field) => !isChanged(field))
    const { stock, typed } = filled
    loaded = { stock: values.stock ?? stock, typed: values.typed ?? 0 }
    filled = { ...filled, ...values, stock, typed }
    tries = []
    Object.assign(form, Object.fromEntries(fields.map((field) => [field, values[field]])))
  }

  return {
    form,
    record,
    failed,
    load,
    units: computed(() => record.value?.units ?? []),
    classes: computed(() => record.value?.classes ?? []),
    isWholesale,
    /** Saves what is new in the form. */
    async update(sent: MaterialForm) {
      await settle()
      const changed = ['id', ...(Object.keys(form) as (keyof Form)[]).filter(isChanged)].join(',')
      const last = { ...form }
      tries.push(last)
      const stock = { oldStock: filled.stock, typed: filled.typed }
      await productApi.updateProduct({ ...sent, ...stock, changed }, { loading: true }).catch((reason: CallFailure) => {
        lost = { name: reason.callId, form: last }
        throw reason
      })
    },
  }
}
