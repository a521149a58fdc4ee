/**
 * Choosing goods: on a bill, a purchase, a stock count, a write-off, a transfer.
 *
 * ```vue
 * <script setup lang="ts">
 * const { option } = usePage<{ customId: string; book?: string }>()
 * const cart = useSelection(Number(option.book) ? { ...lists.bill, stock: 'off' } : lists.bill, option.customId)
 * const entry = useEntryDialog(cart)
 * const items = usePagedItems({
 *   menu: () => itemClassApi.getMenu(),
 *   items: (query) => itemApi.getItemList({ ...query, requestType: 'kd', customId: option.customId }),
 * })
 * void items.reload()
 * </script>
 *
 * <template>
 *   <app-search-module v-model="items.py" @input="items.search()" />
 *   <class-columns v-slot="{ info, item }" :list="items" :selection="cart">
 *     <commodity :info @replace-item-fn="(_, __, move) => cart.step(item, move)" @show-add-model-fn="entry.open" />
 *   </class-columns>
 *   <footer-cart :price="cart.allPrice" :count="cart.allCount" />
 *   <entry-dialog :entry remark />
 * </template>
 * ```
 *
 * Sounds, refusals ("库存不足哦") and storage are taken care of. A page with the whole catalogue in memory has
 * `useCatalogue(() => productApi.getProductDataApi({ customId }), cart)` in place of `usePagedItems`. A new list of
 * chosen goods is a new entry in `lists`.
 *
 * | Known as | Here |
 * | --- | --- |
 * | `replaceItemFn` with mode 0, `addEvent`, `delEvent` | `cart.step(item, 'add')`, `cart.step(item, 'sub')` |
 * | `replaceItemFn` with mode 1, `addItemEvent`, `updateItemEvent` | `cart.put(item)` |
 * | `delAllEvent` | `cart.remove(item)` |
 * | `getSelectItemById`, `getSelectClassById`, `getSelectItemPrice` | `cart.info(item)`, `.classCount(classId)`, `.lineTotal(row)` |
 * | `removeFromSaveDirect`, `removeMemory` | `cart.clear()`; `cart.removeFromSave()` asks first |
 * | `pushToSave`, `rememberProduct` | `cart.save(rows)`, for a list that comes whole, as from a draft |
 * | `showAddModelFn`, `customNum` | `entry.open(item)` |
 * | `confirmAddItemModel`, `addItemModelHidden`, `switchGlobalUnitType` | `entry.confirm(button)`, `.close()`, `.switchUnit()` |
 * | `getLimitBuyPriceDisplayParts`, `getLimitBuyPriceTip`, `getCartItemUnitPrice` | `priceParts`, `limitTip`, `unitPrice` |
 * | `globalSwitchClass`, `swichClass` | a tap on a tab of `ClassColumns` |
 */
export { indexBy, type Section } from './catalogue'
export { default as ClassColumns } from './ClassColumns.vue'
export { hasCount } from './entry'
export { default as EntryDialog } from './EntryDialog.vue'
export { type LimitBuy, limitTip, priceParts, unitPrice } from './money'
export { default as PickedItem } from './PickedItem.vue'
export { lists } from './profiles'
export type { Item, Profile, Row } from './types'
export { useCatalogue } from './useCatalogue'
export { useEntryDialog } from './useEntryDialog'
export { usePagedItems } from './usePagedItems'
export { usePagedRows } from './usePagedRows'
export { type Selection, useSelection } from './useSelection'
