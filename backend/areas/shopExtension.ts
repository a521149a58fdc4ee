import { shopExtApi } from '../../src/api/shop-ext'
import { on } from '../on'
import { extension } from '../orders/extension'

on(shopExtApi.getMyExtInfo, (_, { shop }) => {
  const { hcFreeKm, hsFreeKm, hsAddFee, hcMap } = shop.info
  const held = extension(shop)
  const nameOf = (id: number) => shop.materials.find((material) => material.id === id)?.name ?? ''
  return {
    ...held,
    losingItemName: nameOf(held.losingItem),
    zjGatheringItemName: nameOf(held.zjGatheringItem),
    hcFreeKm,
    hsFreeKm,
    hsAddFee,
    hcMap: JSON.stringify(hcMap),
  }
})
