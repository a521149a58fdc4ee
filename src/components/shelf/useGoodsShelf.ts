import { computed, reactive, ref, shallowRef, toRaw, watchEffect } from 'vue'
import { goodsApi } from '@/api/goods'
import { usePagedList } from '@/app/usePagedList'
import type { Category, Goods } from '@/records/goods'
import type { Item, Section } from '@/selection'
import { matches } from '@/selection/catalogue'

/** The storefront's goods, one category at a time, as the columns of a selection page show them. */
export function useGoodsShelf() {
  const tabbar = shallowRef<Category[]>([])
  const currentTab = ref(0)
  /** Only goods with so many stems; 0 for all. */
  const flowerNum = ref(0)
  /** Looks through the names and initials of the category's goods. */
  const py = ref('')
  const round = ref(0)
  const opening = ref(false)
  const closed = ref(false)

  const list = usePagedList<Goods>(
    (page) =>
      goodsApi.getCategoryToGoods({
        status: 1,
        page,
        catId: tabbar.value[currentTab.value]!.id,
        flowerNum: flowerNum.value,
      }),
    { followPage: false },
  )

  async function reload() {
    if (tabbar.value.length) return list.reload()
    opening.value = true
    closed.value = false
    try {
      tabbar.value = (await goodsApi.categoryListInfo()).data ?? []
    } catch (reason) {
      closed.value = true
      if (reason instanceof Error) throw reason
    } finally {
      opening.value = false
    }
    if (tabbar.value.length) await list.reload()
  }

  function restart() {
    round.value++
    return list.restart()
  }

  function swichTab(index: number) {
    if (index === currentTab.value) return
    currentTab.value = index
    return restart()
  }

  function selectFlowerNum(number: number) {
    flowerNum.value = number
    return restart()
  }

  // What is looked for may stand on a page that has not come yet.
  watchEffect(() => {
    if (py.value && !list.loading && !list.failed) void list.more()
  })

  return reactive({
    py,
    flowerNum,
    selectFlowerNum,

    classes: tabbar,
    classIndex: currentTab,
    sections: computed<Section[]>(() => {
      const goods = toRaw(list.data) as unknown as Item[]
      const child = py.value ? goods.filter((one) => matches(one, py.value)) : goods
      return child.length ? [{ classId: 0, className: '', child }] : []
    }),
    round,
    loading: computed(() => opening.value || list.loading),
    failed: computed(() => closed.value || list.failed),
    reload,
    pick: swichTab,
    more: list.more,
  })
}
