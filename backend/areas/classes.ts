/*
 * Answers the item-class calls by handing each to the shared class helpers, on the shop taken from
 * the caller. Adding runs inside once under the request id, while update and delete look the class
 * up by id within that shop first.
 */
import { itemClassApi } from '../../src/api/item-class'
import { paged } from '../lists'
import { on } from '../on'
import { once } from '../once'
import { emptyClass, findClass, removeClass, showClasses, writeClass } from '../stock/classes'

on(itemClassApi.getMenu, (_, { shop }) => {
  const classes = showClasses(shop)
  // With no class marked as default, defaultClassId is 0.
  return {
    class: classes,
    classIndex: Object.fromEntries(classes.map((row) => [row.id, row])),
    defaultClassId: classes.find(({ isDefault }) => isDefault)?.id ?? 0,
  }
})

on(itemClassApi.getAllItemClass, (_, { shop }) => showClasses(shop))

on(itemClassApi.getList, ({ page = '1' }, { shop }) => paged(showClasses(shop), { page }))

on(itemClassApi.addClass, ({ requestId, ...sent }, caller) =>
  once(caller, requestId, () => {
    // The row is filled before it is pushed, so input that makes writeClass throw leaves no blank
    // class behind.
    const row = emptyClass()
    writeClass(row, sent)
    caller.shop.materialClasses.push(row)
  }),
)

on(itemClassApi.updateClass, ({ id, ...sent }, { shop }) => writeClass(findClass(shop, id), sent))

on(itemClassApi.delClass, ({ id }, { shop }) => removeClass(shop, findClass(shop, id)))
