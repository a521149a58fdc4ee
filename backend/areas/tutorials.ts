/*
 * Holds the app's tutorials as constants and serves them as a grouped list and one by one. A
 * tutorial's id is its place in `tutorials` plus one: the list hands it out, and the detail call
 * turns it back into a place.
 */
import { bookItemCustomApi } from '../../src/api/book-item-custom'
import type { TutorialBlock, TutorialGroup } from '../../src/records/tutorial'
import { onOpen, refuse } from '../on'

interface Tutorial {
  title: string
  red?: boolean
  /** Films are named by their file. */
  blocks: TutorialBlock[]
}

const billing: Tutorial = {
  title: '三步开单收款',
  red: true,
  blocks: [
    { style: 'info', value: '选花、选客户、收款：顾客还在柜台前，单子已经开好。' },
    { style: 'video', value: 'kd.mp4' },
    { style: 'blankLine', value: '' },
    { style: 'smallTitle', value: '看完就试一单' },
    { style: 'info', value: '打开“开单”，点花材输入数量，确认后让顾客出示付款码。' },
    { style: 'button', value: '去开单', page: '/admin/billing/index' },
  ],
}

const workroom: Tutorial = {
  title: '花束怎么交给制作间',
  blocks: [
    { style: 'info', value: '订单付款后点“通知制作”，制作间马上看到图片、数量和备注。' },
    { style: 'image', value: '/static/goods/bouquet-mixed.webp' },
    { style: 'smallTitle', value: '做好之后' },
    { style: 'miniTitle', value: '发货就算完成' },
    { style: 'info', value: '订单离店后，任务自动变成“已完成”，并记下是谁发的货。' },
    { style: 'button', value: '看任务', page: '/admin/work/list' },
  ],
}

const buying: Tutorial = {
  title: '向批发商采购花材',
  blocks: [
    { style: 'info', value: '选供应商，加入购物车，付款后等货到店，收货时一键入库。' },
    { style: 'video', value: 'cg.mp4' },
    { style: 'button', value: '去买花', page: '/pagesPurchase/order' },
  ],
}

const stock: Tutorial = {
  title: '花材快没了，提前知道',
  blocks: [
    { style: 'info', value: '给花材设好预警数量，低于它时首页会提醒补货。' },
    { style: 'video', value: 'warning.mp4' },
    { style: 'button', value: '看库存预警', page: '/pagesStorehouse/stockWarn/manage' },
  ],
}

/**
 * The order decides the ids: `billing` is 1, `stock` is 4. A new tutorial belongs at the end, or
 * the ids of those after it shift.
 */
const tutorials = [billing, workroom, buying, stock]

/**
 * Each tutorial given here must also be in `tutorials`. For another one `indexOf` gives -1, so its
 * id would be 0, which the detail call refuses.
 */
const group = (name: string, icon: string, ...ones: Tutorial[]): TutorialGroup => ({
  class: name,
  icon,
  list: ones.map((one) => ({ id: tutorials.indexOf(one) + 1, title: one.title, style: one.red ? 'red' : '' })),
})

onOpen(bookItemCustomApi.getBookList, () => ({
  list: [group('开单与制作', '/book/sell.png', billing, workroom), group('采购与库存', '/book/buy.png', buying, stock)],
}))

onOpen(bookItemCustomApi.getBookDetail, ({ id }, { origin }) => {
  // An id that is no number, or lies outside the list, finds nothing and is refused.
  const { title, blocks } = tutorials[Number(id) - 1] ?? refuse('教程不存在')
  // A film's address begins with the origin of the request. The block is copied for it, because
  // the constants serve every request and would otherwise gather one prefix after another.
  const shown = blocks.map((block) =>
    block.style === 'video' ? { ...block, value: `${origin}/jc/${block.value}` } : block,
  )
  return { list: [{ style: 'title', value: title }, ...shown] }
})
