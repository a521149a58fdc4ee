import { computed, reactive, watch } from 'vue'
import type { Reply } from '@/api/endpoint'
import { itemClassApi } from '@/api/item-class'
import { unitApi } from '@/api/unit'
import { useRecord } from '@/app/useRecord'
import { newRequestId } from '@/app/useRequestId'
import { useLoginStore } from '@/stores/login'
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
  let filled: Form = newForm()
  const requestId = newRequestId()

  const { record, failed, load } = useRecord(async () => {
    const [units, classes, item] = await Promise.all([unitApi.getAllUnit(), itemClassApi.getAllItemClass(), ask?.()])
    return { ...units, data: { units: units.data?.list ?? [], classes: classes.data ?? [], item: item?.data } }
  })

  watch(record, (loaded) => {
    if (loaded?.item) fill(read(loaded.item, isWholesale.value))
  })

  const isChanged = (field: keyof Form) => String(form[field]) !== String(filled[field])

  function fill(values: Partial<Form>) {
    // A field that was only emptied by a tap takes the new value, too.
    const fields = (Object.keys(values) as (keyof Form)[]).filter((field) => form[field] === '' || !isChanged(field))
    Object.assign(form, Object.fromEntries(fields.map((field) => [field, values[field]])))
    filled = { ...filled, ...values }
  }

  return {
    form,
    record,
    failed,
    load,
    units: computed(() => record.value?.units ?? []),
    classes: computed(() => record.value?.classes ?? []),
    isWholesale,
    /** What has become of the record as it was loaded. By its name the backend knows what this form has sent before. */
    changes: () => ({
      requestId,
      oldStock: filled.stock,
      changed: ['id', ...(Object.keys(form) as (keyof Form)[]).filter(isChanged)].join(','),
    }),
  }
}
