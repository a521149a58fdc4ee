/** The parts of the home page, with the page that sets each of them up. */
const rows = [
  ['topNav', '顶部导航与搜索', '包含门店名称、搜索框、客服入口', 'topNavSearch'],
  ['banner', '首页轮播图', '轮播图展示、跳转配置', 'banner'],
  ['navGrid', '分类金刚区导航', '快速入口分类导航', 'navGrid'],
  ['seckill', '秒杀专区', '秒杀活动管理配置', 'seckill'],
  ['groupBuy', '团购专区', '团购活动管理配置', 'groupBuy'],
  ['hot', '热门推荐', '热门商品管理配置', 'hot'],
  ['new', '今日上新', '每日上新商品管理配置', 'new'],
  ['pullGoods', '下拉商品', '下拉商品展示管理配置', 'pullGoods'],
] as const

/** One that this app doesn't know yet is listed by its key, and keeps its place. */
export function moduleOf(key: string) {
  const [, name = key, desc = '', page = ''] = rows.find(([known]) => known === key) ?? []
  return { name, desc, path: page && `/admin/homePageConfig/${page}` }
}
