/*
 * Lists the shop's functions as titled groups of tiles, as plain data without logic of its own.
 * Nearly all tiles carry the url of a page; the two billing tiles carry a function from the tiles
 * module instead, so code that handles a tile has to cope with either. Many targets appear again
 * in the lists of homeMenus.ts, sometimes under another label, so a path that changes has to
 * change in both places.
 */
import { goItemKd, goItemKjKd, type Tile } from './tiles'

/**
 * Typing the literal below with this interface makes the compiler reject a misspelt or missing key
 * in a group.
 */
interface TileGroup {
  title: string
  /**
   * Any string is accepted here, so the compiler does not notice an icon name that does not exist.
   * It is no key either: two groups share 'bouquet'.
   */
  titleIcon: string
  /**
   * Holds the tiles in the order in which they are written; nothing here sorts them.
   */
  list: Tile[]
}

/**
 * Neither icon nor bare path identifies a tile: 'order-filled' stands twice in one group, and the
 * two categoryV2 tiles differ only in their tab query, so the query has to be kept when urls are
 * compared or copied. The whole url is unique within this list. 开单 and 快捷开单 have an action and no
 * url. The two 调拨 tiles alone also carry pf: 0, which must go with them when they are moved or
 * copied. The same page can have another label elsewhere: /admin/work/list is 工作单列表 here and 任务 in
 * bizMenuList, and /admin/order/scanPay is 收款流水 here and 收款码流水 in moreMenuList.
 */
export const applyMenuList: TileGroup[] = [
  {
    title: '商品商城',
    titleIcon: 'bouquet',
    list: [
      { name: '商城码', icon: 'mall-filled', url: '/admin/cg/item' },
      { name: '商品', icon: 'bouquet', url: '/admin/goods/manage' },
      { name: '新增商品', icon: 'add-bouquet', url: '/admin/goods/add' },
      { name: '分类', icon: 'category-filled', url: '/admin/goods/categoryV2?tab=0' },
      { name: '分类广告', icon: 'pic-text', url: '/admin/goods/categoryV2?tab=2' },
      { name: '排序', icon: 'sort-filled', url: '/admin/goods/categorySort' },
      { name: '场景管理', icon: 'category-filled', url: '/admin/useCase/list' },
      { name: '涨价管理', icon: 'price-increase', url: '/admin/goods/price-increase' },
    ],
  },
  {
    title: '花材库存',
    titleIcon: 'inventory',
    list: [
      { name: '改价', icon: 'change-price-filled', url: '/admin/changePrice/list2' },
      { name: '报损', icon: 'breakage', url: '/admin/breakage/list' },
      { name: '拆散', icon: 'disassemble', url: '/admin/part/list' },
      { name: '盘点', icon: 'inventory', url: '/pagesStorehouse/inventory/list' },
      { name: '库存预警', icon: 'stock-warning', url: '/pagesStorehouse/stockWarn/manage' },
      { name: '调拨出库', icon: 'allot-out', url: '/pagesStorehouse/allot/allotEx', pf: 0 },
      { name: '调拨入库', icon: 'allot-in', url: '/pagesStorehouse/allot/allotPut', pf: 0 },
    ],
  },
  {
    title: '开单售后',
    titleIcon: 'plant-billing',
    list: [
      { name: '开单', icon: 'plant-billing', action: goItemKd },
      { name: '快捷开单', icon: 'plant-quick-billing', action: goItemKjKd },
      { name: '退款', icon: 'order-filled', url: '/admin/custom/selectCustom?style=1&refund=1' },
      { name: '退款记录', icon: 'order-filled', url: '/admin/billing/freeRefundList' },
    ],
  },
  {
    title: '采购',
    titleIcon: 'buy-item',
    list: [
      { name: '买花', icon: 'buy-item', url: '/pagesPurchase/order' },
      { name: '买花记录', icon: 'purchase-record', url: '/pagesPurchase/shopping' },
      { name: '手工采购', icon: 'stock-in-filled', url: '/pagesPurchase/add' },
    ],
  },
  {
    title: '门店组织',
    titleIcon: 'shop-filled',
    list: [
      { name: '门店', icon: 'shop-filled', url: '/admin/shop/list' },
      { name: '首页配置', icon: 'settings-filled', url: '/admin/homePageConfig/index' },
      { name: '员工', icon: 'staff', url: '/admin/staff/list' },
      { name: '员工业绩', icon: 'staff-performance', url: '/admin/staff/achieve' },
      { name: '公告', icon: 'notice', url: '/admin/shopNotice/list' },
      { name: '失信人员', icon: 'dishonest-person', url: '/admin/ll/list' },
      { name: '已删商家', icon: 'store-delete', url: '/pagesPurchase/pb' },
    ],
  },
  {
    title: '会员营销',
    titleIcon: 'member-level',
    list: [
      { name: '会员等级', icon: 'member-level', url: '/admin/member/level' },
      { name: '红包管理', icon: 'red-packet', url: '/admin/hb/list' },
      { name: '充值设置', icon: 'recharge', url: '/admin/recharge/rechargeSetting' },
      { name: '分销规则', icon: 'settings-filled', url: '/admin/home/distributionRule' },
      { name: '分销报表', icon: 'stats-pie-filled', url: '/admin/home/distributionReport' },
    ],
  },
  {
    title: '收款配送',
    titleIcon: 'pay-code',
    list: [
      { name: '收款码', icon: 'pay-code', url: '/admin/cg/code' },
      { name: '收款流水', icon: 'pay-code-flow', url: '/admin/order/scanPay' },
      { name: '绑定跑腿', icon: 'delivery', url: '/admin/delivery/deliveryManage' },
      { name: '配送方式', icon: 'delivery-outline', url: '/admin/home/psMethod' },
      { name: '配置范围', icon: 'address', url: '/admin/shop/sk' },
    ],
  },
  {
    title: '数据统计',
    titleIcon: 'stats-pie-filled',
    list: [
      { name: '利润表', icon: 'profit-filled', url: '/admin/stat/profit' },
      { name: '收入统计', icon: 'stats-2', url: '/admin/stat/kdIncome' },
      { name: '花材销量', icon: 'order-volume', url: '/admin/stat/productSale' },
      { name: '客户单量', icon: 'order-volume-2', url: '/admin/stat/customSale' },
      { name: '采购统计', icon: 'stock-in-filled', url: '/admin/stat/cgStat' },
      { name: '采购花材', icon: 'procurement', url: '/admin/stat/cgItem' },
      { name: '绿植统计', icon: 'plant', url: '/admin/stat/kindLz' },
      { name: '损耗总览', icon: 'breakage', url: '/admin/stat/waste' },
      { name: '挂账汇总', icon: 'pay-code', url: '/admin/custom/showTotalBalance' },
      { name: '充值统计', icon: 'stats-2', url: '/admin/stat/rechargeStat' },
      { name: '红包统计', icon: 'red-packet', url: '/admin/hb/stat' },
    ],
  },
  {
    title: '硬件设置',
    titleIcon: 'settings-filled',
    list: [
      { name: '打印设置', icon: 'print-settings', url: '/admin/shop/print' },
      { name: '音响设置', icon: 'sound-filled', url: '/admin/shop/trumpet' },
      { name: '操作台打印', icon: 'print-settings', url: '/admin/shop/makePrint' },
      { name: '操作台音响', icon: 'sound-filled', url: '/admin/shop/makeTrumpet' },
    ],
  },
  {
    title: '生产',
    titleIcon: 'bouquet',
    list: [
      { name: '工作单列表', icon: 'list-3', url: '/admin/work/list' },
      { name: '图文', icon: 'pic-text', url: '/admin/picText/picTextList' },
      { name: '花材统计', icon: 'stats-bar-filled', url: '/admin/stat/kind' },
      { name: '员工统计', icon: 'staff', url: '/admin/stat/makeStat' },
    ],
  },
]
