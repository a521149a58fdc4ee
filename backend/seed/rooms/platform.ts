import type { PlatformItem } from '../../../src/records/material'
import { initials } from '../../pinyin'
import { state } from '../../shop'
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

seed(
  'platform',
  () => {
    const taken = state.shops[0]!
    const { weight, stockWarning, inTurn, ratioType } = newMaterial(0)
    const held = taken.materials.map(
      ({ itemId: id, classId, name, py, ratio, bigUnitId, smallUnitId, bigUnit, smallUnit, ...row }): PlatformItem => ({
        ...{ id, name, py, ratio, bigUnitId, smallUnitId, bigUnit, smallUnit, weight, stockWarning, inTurn },
        className: taken.materialClasses.find((one) => one.id === classId)!.name,
        ratioType: row.ratioType,
        auth: id % 3 ? 0 : 1,
        ...pictures(row.cover),
      }),
    )
    const { bigUnitId, smallUnitId, bigUnit, smallUnit } = newMaterial(0)
    const free = Object.entries(others).flatMap(([className, names]) =>
      names.split(' ').map((name) => ({ className, name })),
    )
    platformItems().push(
      ...free.map(({ className, name }, row): PlatformItem => ({
        ...{ bigUnitId, smallUnitId, bigUnit, smallUnit, weight, stockWarning, inTurn, ratioType, className, name },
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

const pictures = (cover: string) => ({
  cover,
  bigCover: cover,
  shortCover: cover.slice(1),
  images: cover.slice(1),
})
