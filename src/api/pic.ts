/*
 * Endpoints for the shop's pictures. `picAdd` answers with a numeric `id`, and `picRemark` takes a
 * list of such ids, so pictures are stored first and one remark can then cover several of them.
 */
import type { Code } from '../records/codes'
import type { PictureForm, ShopPicture, StoredPicture } from '../records/picture'
import { get, type Paged, post } from './endpoint'

/** What is said of pictures in the shop's store. */
interface Remark {
  picIdList: number[]
  price: Code
  name: string
  categoryIdList: number[]
}

/**
 * `getDetB` answers with a `Partial`: callers have to cope with missing fields.
 */
export const picApi = {
  getListB: get<{ categoryId?: Code; page?: Code }, Paged<ShopPicture>>('/pic/list'),
  getDetB: get<{ id: Code }, Partial<ShopPicture>>('/pic/detail'),
  picAdd: post<PictureForm, StoredPicture & { id: number }>('/pic/add'),
  picRemark: post<Remark, void>('/pic/remark'),
  picDel: post<{ id: Code }, void>('/pic/delete'),
  picTop: post<{ id: Code }, void>('/pic/top'),
  picToWx: post('/pic/send-to-wx'),
}
