import type { Supplier } from '../../src/records/supplier'
import { yuan } from '../../src/utils/money'
import { findSupplier } from '../people/suppliers'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'

/** Every change of what a shop has at a supplier: above 0 paid in ahead, below 0 owed. */
export interface AccountRow {
  id: number
  ghsId: number
  addTime: string
  event: string
  /** Signed. */
  amount: number
  balance: number
  staffName: string
  remark: string
  /** 65 a settlement bill, 82 a recharge that was handed back; -1 anything else. */
  capitalType: number
  relateId: number
  /** What of a settlement bill it has paid. */
  clearAmount: number
}

/** Words for the user. Money that leaves must not be called "结账…": the phone leaves such rows out. */
export type AccountEntry = Pick<AccountRow, 'event'> & Partial<AccountRow>

export const accountRows = stored('supplierAccount', (): AccountRow[] => [])

export function bookAccount(shop: ShopBooks, ghsId: number, amount: number, entry: AccountEntry) {
  if (!yuan(amount)) return
  const supplier: Supplier = findSupplier(shop, ghsId)
  supplier.balance = yuan(supplier.balance + amount)
  accountRows(shop).push({
    id: newId(),
    ghsId,
    addTime: nowText(),
    staffName: '',
    remark: '',
    capitalType: -1,
    relateId: 0,
    clearAmount: 0,
    ...entry,
    amount: yuan(amount),
    balance: supplier.balance,
  })
}
