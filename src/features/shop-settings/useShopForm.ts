import { shopApi } from '@/api/shop'
import { useRecord } from '@/app/useRecord'
import type { ShopDetail, ShopForm } from '@/records/shop'
import { shopChanges } from './shopForm'

/** The form of a shop: `read` makes of its record what stands in the fields, `toSend` the record again. */
export function useShopForm<Fields>(
  id: string,
  read: (info: ShopDetail) => Fields,
  toSend: (fields: Fields) => ShopForm,
) {
  const known: ShopForm[] = []
  const { record, failed, load } = useRecord(
    () => shopApi.getDetail({ shopId: id }),
    ({ info }) => {
      const fields = read(info)
      known.push(toSend(fields))
      return fields
    },
  )
  /** Saves what was changed here, and leaves what somebody else has saved meanwhile. */
  const update = () => shopApi.updateShop({ ...shopChanges(toSend(record.value!), known), id }, { loading: true })
  return { form: record, failed, load, update }
}
