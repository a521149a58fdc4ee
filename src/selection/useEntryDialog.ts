import { reactive, toRaw, watch } from 'vue'
import { toast } from '@/platform/dialogs'
import { noStockRemind } from '@/platform/sound'
import { plainNumber } from '@/utils/money'
import type { ItemIndex } from './catalogue'
import { check, hasCount, open, switchUnit, takeOver, type UnitType } from './entry'
import type { Item, Row } from './types'
import type { Selection } from './useSelection'

const typed = ['bigCount', 'smallCount', 'userPrice', 'itemPrice'] as const

export type EntryDialog = ReturnType<typeof useEntryDialog>

/** The dialog in which counts, a price and a remark are typed for one item. `EntryDialog` shows it. */
export function useEntryDialog(selection: Selection) {
  const { profile } = selection

  const dialog = reactive({
    rules: profile.entry,
    isAddModel: false,
    customData: {} as Row,
    /** 0: `bigCount` is being typed. 1: `smallCount` is. */
    globalUnitType: 0 as UnitType,

    /** Opens for an item or a row, with what is chosen of it. */
    open(item: Item) {
      if (profile.stock === 'refuse' && !profile.entry.overStock && !(item.bigNum > 0 || item.smallNum > 0)) {
        noStockRemind()
        toast('库存不足哦..')
        return
      }
      show(open(selection.info(item), profile))
      dialog.isAddModel = true
    },

    /** What colleagues have sold or changed while the dialog is open. */
    refresh(items: ItemIndex) {
      const item = dialog.isAddModel && items.get(String(dialog.customData.id))
      if (item) dialog.customData = takeOver(item, toRaw(dialog.customData), dialog.globalUnitType, profile)
    },

    switchUnit: () => show(switchUnit(dialog.customData, dialog.globalUnitType, profile)),

    /** The dialog's buttons: 0 closes, 1 takes the values over and closes, unless something is wrong with them. */
    confirm(button = 1) {
      if (!button) return dialog.close()
      const row = { ...toRaw(dialog.customData) }
      for (const field of typed) if (typeof row[field] === 'string') row[field] = plainNumber(row[field])
      const wrong = check(row, profile)
      if (wrong) {
        toast(wrong)
        if (profile.entry.overStock === 'fill')
          show({ row: { ...row, ...stockOf(row) }, unitType: dialog.globalUnitType })
        return
      }
      if (hasCount(row)) selection.put(row)
      else selection.remove(row)
      dialog.close()
    },

    /** The dialog fades away with what it shows. */
    close() {
      dialog.isAddModel = false
    },
  })

  watch(
    () => selection.catalogue,
    (items) => items && dialog.refresh(items),
  )

  function show({ row, unitType }: { row: Row; unitType: UnitType }) {
    dialog.customData = row
    dialog.globalUnitType = unitType
  }

  return dialog
}

const stockOf = ({ bigNum, smallNum }: Item) => ({ bigCount: bigNum, smallCount: smallNum })
