/*
 * Fills the platform's catalogue of flowers from two sources: what the first shop already stocks,
 * and a fixed list of names that no shop holds. Stocked rows keep their own id, name, ratio and
 * pictures, while the free names get theirs from a blank material. Both go through the same two
 * helpers at the bottom, so that the records have one shape.
 */
import type { PlatformItem } from '../../../src/records/material'
import { initials } from '../../pinyin'
import { state, type HeldMaterial } from '../../shop'
import { newMaterial } from '../../stock/materials'
import { platformItems } from '../../stock/platform'
import { pictureOf } from '../pictures'
import { once, seed } from '../seeds'
import './materials'

/** What no shop has taken over yet, by class. */
const others: Record<string, string> = {
  玫瑰: '黑魔术 蜜桃雪山 曼塔 苏醒 金枝玉叶 假日公主 洛神 卡布奇诺 黄金时代',
  康乃馨: '紫康乃馨 绿康乃馨 大奶油康乃馨',
  主花: '大丽花 蛇鞭菊 帝王花 木绣球 跳舞兰 文心兰 针垫花',
  配花: '翠珠 落新妇 蓝蓟 六出花 石竹梅 千日红 麦秆菊',
  配叶: '喷泉草 雪柳 文竹 常春藤 朱蕉叶',
}

// The callback uses common and pictures, which are constants further down, so it must run after
// this module has finished loading.
seed(
  'platform',
  () => {
    const taken = state.shops[0]!
    // Rows without an itemId are left out. If two rows share one, the later row wins.
    const own = new Map(taken.materials.filter((row) => row.itemId).map((row) => [row.itemId, row]))
    // The platform's id is the row's itemId, not its own id. Ids divisible by 3 get auth 1.
    const held = [...own.values()].map(({ itemId: id, classId, name, py, ratio, ...row }): PlatformItem => ({
      id,
      name,
      py,
      ratio,
      ...common(row),
      className: taken.materialClasses.find((one) => one.id === classId)!.name,
      auth: id % 3 ? 0 : 1,
      ...pictures(row.cover),
    }))
    // A space parts the names, so a name in the list can't contain one.
    const free = Object.entries(others).flatMap(([className, names]) =>
      names.split(' ').map((name) => ({ className, name })),
    )
    // Ids count up from 692001 across the classes, so a name put in the middle shifts the ids
    // after it.
    platformItems().push(
      ...free.map(({ className, name }, row): PlatformItem => ({
        ...common(newMaterial(0)),
        className,
        name,
        id: 692_001 + row,
        py: initials(name),
        ratio: className === '玫瑰' ? 20 : 10,
        auth: row % 2,
        ...pictures(pictureOf(name, className)),
      })),
      ...held,
    )
  },
  once,
)

/** What the platform knows of a flower beside its name and its pictures. */
const common = (flower: Omit<HeldMaterial, 'id' | 'itemId' | 'classId' | 'name' | 'py' | 'ratio'>) => {
  // Picked by name, so that stock, prices and the like don't slip into the catalogue through a
  // spread.
  const { bigUnitId, smallUnitId, bigUnit, smallUnit, weight, stockWarning, inTurn, ratioType } = flower
  return { bigUnitId, smallUnitId, bigUnit, smallUnit, weight, stockWarning, inTurn, ratioType }
}

/**
 * The short forms are the cover without its first character: "/a/b.jpg" becomes "a/b.jpg".
 */
const pictures = (cover: string) => ({
  cover,
  bigCover: cover,
  shortCover: cover.slice(1),
  images: cover.slice(1),
})
