import type { Code } from '../records/codes'
import type { Colour } from '../records/material'
import type { ShopExtension, ShownExtension } from '../records/shop'
import { changeByGet, get, post } from './endpoint'

export const shopExtApi = {
  /** The shop's own colours without `ghsId`. */
  getGhsXj: get<{ ghsId?: Code; ptItemId?: Code }, { list: Colour[]; itemInfo?: { name: string } }>(
    '/shop-ext/get-ghs-xj',
  ),
  updateMtAlone: changeByGet<{ alone: Code }, void>('/shop-ext/update-mt-alone'),
  modifyGatherRepeat: changeByGet('/shop-ext/modify-gather-repeat'),
  getExtInfo: get('/shop-ext/info'),
  setItem: post<Pick<ShopExtension, 'losingItem' | 'zjGatheringItem'>, void>('/shop-ext/set-item'),
  getMyExtInfo: get<void, ShownExtension>('/shop-ext/my-info'),
  /** Only what is sent changes. `flowerMaterials` are the rules of `hcMap` once more, as a list. */
  modifyExt: post<Partial<ShownExtension> & { flowerMaterials?: object[] }, void>('/shop-ext/modify-ext'),
}
