/*
 * Reads, lists and changes articles, and deletes uploaded files by their paths. Rows of the list
 * carry just `id` and `title`, so the content has to come from the detail call.
 */
import type { Code } from '../records/codes'
import type { Article } from '../records/shopfront'
import { get, type Paged, post } from './endpoint'

/**
 * An update is typed as the article's own fields plus its `id`, not as a partial, so a caller
 * starts from the loaded article.
 */
export const picTextApi = {
  getPicText: get<{ id: Code }, Article>('/pic-text/detail'),
  picTextList: get<{ page?: Code }, Paged<Pick<Article, 'id' | 'title'>>>('/pic-text/list'),
  createPicText: post<Omit<Article, 'id'> & { requestId?: string }, void>('/pic-text/add'),
  updatePicText: post<Omit<Article, 'id'> & { id: Code }, void>('/pic-text/update'),
  picTextDel: post<{ id: Code }, void>('/pic-text/del'),
  UpdateCategoryId: post<{ id: Code; categoryId: Code }, void>('/pic-text/update-category-id'),
  delImage: post<{ filePath: string }, void>('/upload/delete-file'),
  delImages: post<{ filePaths: string[] }, void>('/upload/delete-files'),
  getShopPurchaseGuide: get<{ shopId: Code }, { picText?: { content: string } }>('/pic-text/get-purchase-guide'),
}
