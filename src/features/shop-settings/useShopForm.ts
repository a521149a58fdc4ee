import { shopApi } from '@/api/shop'
import { keepFresh } from '@/app/keepFresh'
import { useSharedForm } from '@/app/useSharedForm'
import type { ShopDetail, ShopForm } from '@/records/shop'
import { changedFields } from '@/utils/changedFields'

const together = [
  ['province', 'city', 'dist', 'address', 'showAddress', 'floor', 'lat', 'long'],
  ['openType', 'openStartTime', 'openEndTime'],
  ['cutStyle', 'cutAmount'],
]

/** The form of a shop: `read` makes of its record what stands in the fields, `toSend` the record again. */
export function useShopForm<Fields extends object>(
  id: string,
  read: (info: ShopDetail) => Fields,
  toSend: (fields: Fields) => ShopForm,
) {
  const { record, failed, load, save } = useSharedForm(
    () => shopApi.getDetail({ shopId: id }),
    ({ info }) => read(info),
    { together },
  )
  if (id) keepFresh(load, [shopApi.getDetail])

  /** Saves what was changed here, and leaves what somebody else has saved meanwhile. `add` opens a new shop. */
  const saveShop = (add: (shop: ShopForm) => Promise<unknown>, wrong: (fields: Fields) => string) =>
    save((fields, known): Promise<unknown> => {
      const shop = toSend(fields)
      const changed = changedFields(shop, known.map(toSend))
      return id ? shopApi.updateShop({ ...shop, changed, id }, { loading: true }) : add(shop)
    }, wrong)

  return { form: record, failed, load, saveShop }
}
