/*
 * Builds, lists, edits and removes the classes that a shop's flowers are sorted into. Flowers
 * point to their class by `classId`, so a removal hands them to the default class before the row
 * goes. `emptyClass` only builds a row; putting it into the shop's list is left to its caller.
 */
import type { ClassRow, MaterialClass } from '../../src/records/material'
import { byPlace, found, placeOf } from '../lists'
import { oneOf, refuse } from '../on'
import { pictureKey } from '../phone/uploads'
import { newId, type ShopBooks } from '../shop'

export const emptyClass = (given: Partial<MaterialClass> = {}): MaterialClass => ({
  id: newId(),
  name: '',
  cover: '',
  inTurn: 0,
  print: 1,
  status: 1,
  isDefault: 0,
  ...given,
})

export const findClass = ({ materialClasses }: ShopBooks, id: unknown) => found(materialClasses, id, '分类不存在')

/** All classes in their order, with how many flowers each has. */
export function showClasses({ materials, materialClasses }: ShopBooks): ClassRow[] {
  const counts = new Map<number, number>()
  // Deleted flowers keep their `classId` but don't count here.
  for (const { classId, delStatus } of materials) if (!delStatus) counts.set(classId, (counts.get(classId) ?? 0) + 1)
  return byPlace(materialClasses).map((row) => ({
    ...row,
    shortCover: pictureKey(row.cover),
    bigCover: row.cover,
    smallCover: row.cover,
    goodsNum: counts.get(row.id) ?? 0,
  }))
}

/** Takes over what was sent, and nothing else. */
export function writeClass(row: MaterialClass, sent: Partial<Record<keyof MaterialClass, string>>) {
  const cover = pictureKey(sent.cover ?? row.cover)
  // The values are worked out before any is assigned, so a refused name leaves the row as it was.
  Object.assign(row, {
    name: (sent.name ?? row.name).trim() || refuse('请填写分类名称'),
    cover: cover && `/${cover}`,
    inTurn: placeOf(sent.inTurn, row.inTurn),
    print: oneOf(sent.print || row.print, [0, 1]),
  })
}

/** Its flowers move to the default class, those too that were deleted and may come back. */
export function removeClass(shop: ShopBooks, row: MaterialClass) {
  const heir = shop.materialClasses.find(({ isDefault }) => isDefault)!
  if (row === heir) refuse('默认分类不能删除')
  for (const material of shop.materials) if (material.classId === row.id) material.classId = heir.id
  // `indexOf` goes by identity: `row` must be the object from the shop's own list, not a copy.
  shop.materialClasses.splice(shop.materialClasses.indexOf(row), 1)
}
