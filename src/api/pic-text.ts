import type { Code } from '../records/codes'
import { get, post } from './endpoint'

export const picTextApi = {
  getPicText: get('/pic-text/detail'),
  picTextList: get('/pic-text/list'),
  createPicText: post('/pic-text/add'),
  updatePicText: post('/pic-text/update'),
  picTextDel: post('/pic-text/del'),
  UpdateCategoryId: post('/pic-text/update-category-id'),
  delImage: post<{ filePath: string }, void>('/upload/delete-file'),
  delImages: post<{ filePaths: string[] }, void>('/upload/delete-files'),
  getShopPurchaseGuide: get<{ shopId: Code }, { picText?: { content: string } }>('/pic-text/get-purchase-guide'),
}
