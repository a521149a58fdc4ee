/*
 * Provides three lists of tiles and a set of zeroed totals, all plain data. Except for 计算器, each
 * tile leads to a target that applyMenuList in applyMenu.ts offers too, so a changed path has to
 * be changed there as well.
 */
import { goItemKd, goItemKjKd, type Tile } from './tiles'

/**
 * The first two tiles run a function and have no url; the other two only have a url.
 */
export const quickMenuList: Tile[] = [
  { name: '开单', icon: 'plant-billing', action: goItemKd },
  { name: '快捷开单', icon: 'plant-quick-billing', action: goItemKjKd },
  { name: '买花记录', icon: 'purchase-record', url: '/pagesPurchase/shopping' },
  { name: '买花', icon: 'buy-item', url: '/pagesPurchase/order' },
]

/**
 * Every tile here has a url and none an action. Icons repeat, as with the two refund tiles, so
 * they cannot serve as keys.
 */
export const bizMenuList: Tile[] = [
  { name: '商城码', icon: 'mall-filled', url: '/admin/cg/item' },
  { name: '商品', icon: 'bouquet', url: '/admin/goods/manage' },
  { name: '新增商品', icon: 'add-bouquet', url: '/admin/goods/add' },
  { name: '分类', icon: 'category-filled', url: '/admin/goods/categoryV2?tab=0' },
  { name: '红包管理', icon: 'red-packet', url: '/admin/hb/list' },
  { name: '排序', icon: 'sort-filled', url: '/admin/goods/categorySort' },
  { name: '涨价管理', icon: 'price-increase', url: '/admin/goods/price-increase' },
  { name: '首页配置', icon: 'settings-filled', url: '/admin/homePageConfig/index' },
  { name: '退款', icon: 'order-filled', url: '/admin/custom/selectCustom?style=1&refund=1' },
  { name: '退款记录', icon: 'order-filled', url: '/admin/billing/freeRefundList' },
  { name: '拆散', icon: 'disassemble', url: '/admin/part/list' },
  { name: '计算器', icon: 'calculator-filled', url: '/admin/tools/calculator' },
  { name: '收款码', icon: 'pay-code', url: '/admin/cg/code' },
  { name: '改价', icon: 'change-price-filled', url: '/admin/changePrice/list2' },
  { name: '报损', icon: 'breakage', url: '/admin/breakage/list' },
  { name: '任务', icon: 'task-filled', url: '/admin/work/list' },
]

/**
 * Labels may differ from those in applyMenuList for the same page: 收款码流水 here is 收款流水 there.
 */
export const moreMenuList: Tile[] = [
  { name: '员工', icon: 'staff', url: '/admin/staff/list' },
  { name: '利润表', icon: 'profit-filled', url: '/admin/stat/profit' },
  { name: '图文', icon: 'pic-text', url: '/admin/picText/picTextList' },
  { name: '收款码流水', icon: 'pay-code-flow', url: '/admin/order/scanPay' },
  { name: '充值设置', icon: 'recharge', url: '/admin/recharge/rechargeSetting' },
  { name: '公告', icon: 'notice', url: '/admin/shopNotice/list' },
]

/** Stands in for the shop's totals until they arrive. */
export const overviewFallback = [
  { name: '花材数', value: 0, url: '/admin/item/list2' },
  { name: '花材值(元)', value: 0, url: '/admin/stat/kind' },
  { name: '花束', value: 0, url: '/admin/goods/manage' },
  { name: '客户总数', value: 0, url: '/admin/home/member', type: 4 },
  { name: '总订单', value: 0, url: '/admin/home/order', type: 4 },
  { name: '总挂账(元)', value: 0, url: '/admin/custom/showTotalBalance' },
]
