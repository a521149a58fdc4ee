import type { PictureForm, StoredPicture } from '../records/picture'
import { get, post } from './endpoint'

export const picApi = {
  getListB: get('/pic/list'),
  getDetB: get('/pic/detail'),
  picAdd: post<PictureForm, StoredPicture & { id: number }>('/pic/add'),
  picRemark: post('/pic/remark'),
  picDel: post('/pic/delete'),
  picTop: post('/pic/top'),
  picToWx: post('/pic/send-to-wx'),
}
