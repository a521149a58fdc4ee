import type { Article } from '../../src/records/shopfront'
import { type ShopBooks, stored } from '../shop'

/** Texts with pictures, to which categories, ads and the banner lead. */
export const articles = stored('articles', (): Article[] => [])

export function removeArticle(shop: ShopBooks, article: Article) {
  const rows = articles(shop)
  rows.splice(rows.indexOf(article), 1)
  for (const category of shop.categories) if (category.picTextId === article.id) category.picTextId = 0
}
