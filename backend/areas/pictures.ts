/*
 * Keeps the pictures of a shop: lists them by category, takes in new ones, describes them, moves
 * them up and deletes them. The handlers share the one array that shopPictures gives for the shop
 * and change it in place. Its order is the order of the list, so new pictures and those moved up
 * go to its start.
 */
import { picApi } from '../../src/api/pic'
import { found, paged } from '../lists'
import { listOf, moneyOf, on, onPicture, refuse } from '../on'
import { keepPicture, removeFiles, isOwnFile } from '../phone/uploads'
import { newId, type ShopBooks } from '../shop'
import { shopPictures } from '../stock/pictures'

const findPicture = (shop: ShopBooks, id: unknown) => found(shopPictures(shop), id, '图片不存在')

on(picApi.getListB, ({ categoryId, ...query }, { shop }) => {
  // A missing category counts as -1, which lets every picture through.
  const category = Number(categoryId ?? -1)
  return paged(
    shopPictures(shop).filter(({ categoryIdList }) => category === -1 || categoryIdList.includes(category)),
    query,
  )
})

on(picApi.getDetB, ({ id }, { shop }) => shopPictures(shop).find((row) => row.id === Number(id)))

onPicture(picApi.picAdd, ({ content }, { shop }) => {
  const picture = keepPicture(shop, content || refuse('请选择图片'))
  const id = newId()
  shopPictures(shop).unshift({ id, imgUrl: picture.url, name: '', price: 0, categoryIdList: [] })
  return { ...picture, id }
})

on(picApi.picRemark, ({ picIdList, price, name = '', categoryIdList }, { shop }) => {
  // Worked out before the loop, so that a wrong price is refused before a picture has changed. An
  // empty price becomes 0, and ids that are no category of this shop are dropped.
  const remark = {
    price: moneyOf(price || 0, '请填写正确的价格'),
    name: name.trim(),
    categoryIdList: listOf(categoryIdList)
      .map(Number)
      .filter((id) => shop.categories.some((category) => category.id === id)),
  }
  for (const id of listOf(picIdList)) Object.assign(findPicture(shop, id), remark)
})

on(picApi.picTop, ({ id }, { shop }) => {
  const pictures = shopPictures(shop)
  // Looked up before the splice: for a picture that isn't there, indexOf would give -1 and the
  // splice would take out the last one.
  const picture = findPicture(shop, id)
  pictures.splice(pictures.indexOf(picture), 1)
  pictures.unshift(picture)
})

on(picApi.picDel, ({ id }, { shop }) => {
  const pictures = shopPictures(shop)
  const picture = findPicture(shop, id)
  pictures.splice(pictures.indexOf(picture), 1)
  // The file goes only if it is the shop's own; for other addresses just the entry disappears.
  if (isOwnFile(shop, picture.imgUrl)) removeFiles([picture.imgUrl])
})
