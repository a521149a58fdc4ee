/**
 * Choosing goods: on a bill, a purchase, a stock count, a write-off, a transfer.
 *
 * ```vue
 * <script setup lang="ts">
 * const { option } = usePage<{ customId: string; book?: string }>()
 * const cart = useSelection(Number(option.book) ? { ...lists.bill, stock: 'off' } : lists.bill, option.customId)
 * const entry = useEntryDialog(cart)
 * const items = usePagedItems({
 *   menu: itemClassApi.getMenu,
 *   items: (query) => itemApi.getItemList({ ...query, requestType: 'kd', customId: option.customId }),
 * })
 * keepFresh(items.refresh, [itemClassApi.getMenu, itemApi.getItemList])
 * </script>
 *
 * <template>
 *   <div class="columns-page">
 *     <ShelfTools v-model="items.py" @search="items.search()" />
 *     <ClassColumns v-slot="{ info, step }" :list="items" :selection="cart">
 *       <Commodity :info="info" @replace-item-fn="step" @show-add-model-fn="entry.open" />
 *     </ClassColumns>
 *     <FooterCart :price="cart.allPrice" :count="cart.allCount" @confirm="confirm" />
 *     <EntryDialog :entry="entry" remark />
 *   </div>
 * </template>
 * ```
 *
 * Sounds, refusals ("库存不足哦") and storage are taken care of. A page with the whole catalogue in memory has
 * `useCatalogue(() => productApi.getProductDataApi({ customId }), cart)` in place of `usePagedItems`. A new list of
 * chosen goods is a new entry in `lists`.
 *
 * | To | Call |
 * | --- | --- |
 * | add or take off one unit | `cart.step(item, 'add')`, `cart.step(item, 'sub')` |
 * | add a scanned item | `cart.scan(item)`, found with `indexBy(items, 'itemId').get(code)` |
 * | set counts, price and remark | `cart.put({ ...item, bigCount: 3 })` |
 * | take an item off the list | `cart.remove(item)` |
 * | know what is chosen of an item, of a class | `cart.info(item)`, `cart.classCount(classId)` |
 * | know what a row costs | `cart.lineTotal(row)`; under a supplier's offers `priceParts`, `limitTip`, `unitPrice` |
 * | take over a whole list, as from a draft | `cart.save(rows)` |
 * | let go what has been deleted since | `await send(form).catch(cart.dropGone)` |
 * | empty the list after an order | `const taken = cart.sending()` before the call, `taken()` after it: what was chosen since stays |
 * | empty it at once, or when asked to | `cart.clear()`, `cart.removeFromSave()` |
 */
export { indexBy, type Section } from './catalogue'
export { default as ClassBadge } from './ClassBadge.vue'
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
