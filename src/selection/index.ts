/**
 * Choosing goods: on a bill, a purchase, a stock count, a write-off, a transfer.
 *
 * ```vue
 * <script setup lang="ts">
 * const page = usePage<{ customId: string; book?: string }>()
 * const cart = useSelection(Number(page.option.book) ? { ...lists.bill, stock: 'off' } : lists.bill, page.option.customId)
 * const entry = useEntryDialog(cart)
 * </script>
 *
 * <template>
 *   <picked-item v-for="item in items" :key="item.id" :selection="cart" :item="item" v-slot="{ info }">
 *     <commodity :info @add="cart.step(item, 'add')" @sub="cart.step(item, 'sub')" @open="entry.open(item)" />
 *   </picked-item>
 *   <footer-cart :price="cart.allPrice" :count="cart.allCount" />
 *   <van-dialog v-model:show="entry.isAddModel" …> <van-field v-model="entry.customData.bigCount" /> … </van-dialog>
 * </template>
 * ```
 *
 * Sounds, refusals ("库存不足哦") and storage are taken care of. A new list is a new entry in `lists`.
 *
 * | Known as | Here |
 * | --- | --- |
 * | `replaceItemFn` (mode 0), `addEvent`, `delEvent` | `cart.step(item, 'add' or 'sub')` |
 * | `replaceItemFn` (mode 1), `addItemEvent`, `updateItemEvent` | `cart.put(item)` |
 * | `delAllEvent` | `cart.remove(item)` |
 * | `getSelectItemById`, `getSelectClassById` | `cart.find(item)` or `cart.info(item)`, `cart.classCount(classId)` |
 * | `removeFromSaveDirect`, `removeMemory` | `cart.clear()`; `cart.removeFromSave()` asks first |
 * | `pushToSave`, `rememberProduct` | `cart.save(rows)`, for a list that comes whole, as from a draft |
 * | `showAddModelFn`, `customNum` | `entry.open(item)` |
 * | `confirmAddItemModel`, `addItemModelHidden`, `switchGlobalUnitType` | `entry.confirm()`, `.close()`, `.switchUnit()` |
 */
export { default as PickedItem } from './PickedItem'
export { lists } from './profiles'
export type { Item, Profile, Row } from './types'
export { useEntryDialog } from './useEntryDialog'
export { type Selection, useSelection } from './useSelection'
