import type { Selection } from '@/selection'

/** A question about flowers that nobody has named a price for: they may have been a gift, or it was forgotten. */
export function forNothing({ selectList, lineTotal }: Selection): string {
  const names = selectList.filter((row) => !lineTotal(row)).map(({ itemName, name }) => itemName || name)
  return names.length ? `${names.join('、')}没有价格，按¥0入库？` : ''
}
