/*
 * Keeps a shop's articles of pictures and text, and links them to categories. Creating and
 * updating share the checks in read; a new article goes to the front of the list.
 */
import { picTextApi } from '../../src/api/pic-text'
import { found, paged } from '../lists'
import { listOf, on, refuse } from '../on'
import { once } from '../once'
import { newId } from '../shop'
import { articles, removeArticle } from '../shopfront/articles'
import { findCategory } from '../stock/categories'

/**
 * The title is trimmed only for the check and stored as sent. The content must hold at least one
 * entry, but is kept as text and not as the parsed list.
 */
const read = ({ title = '', content }: { title?: string; content?: string }) => ({
  title: title.trim() ? title : refuse('请输入标题'),
  content: listOf(content).length ? String(content) : refuse('请添加至少一项图文内容'),
})

// Only id and title go out here; the content comes with getPicText.
on(picTextApi.picTextList, (query, { shop }) =>
  paged(
    articles(shop).map(({ id, title }) => ({ id, title })),
    query,
  ),
)
on(picTextApi.getPicText, ({ id }, { shop }) => found(articles(shop), id, '图文不存在'))
on(picTextApi.createPicText, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => void articles(caller.shop).unshift({ id: newId(), ...read(form) })),
)
on(picTextApi.updatePicText, ({ id, ...form }, { shop }) => {
  Object.assign(found(articles(shop), id, '图文不存在'), read(form))
})
on(picTextApi.picTextDel, ({ id }, { shop }) => removeArticle(shop, found(articles(shop), id, '图文不存在')))
on(picTextApi.UpdateCategoryId, ({ id, categoryId }, { shop }) => {
  // Takes the id from the article found, so an unknown one is refused and never linked.
  findCategory(shop, categoryId).picTextId = found(articles(shop), id, '图文不存在').id
})
