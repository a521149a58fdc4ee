/*
 * Ties the paths of the shop settings to their titles and page components. Several paths open the
 * same component, so their rows share one loader constant; the others import theirs in place.
 * Either way the import runs when load is called, not when the table is read.
 */
import type { PageRow } from '@/app/pages'

/**
 * Shared by the three receipt printer rows; a change to this page shows under all of their paths.
 */
const printers = () => import('./pages/PrinterBinding.vue')
const speakers = () => import('./pages/SpeakerBinding.vue')
/**
 * Adding and updating an address open the same component, and only the path and the title differ.
 */
const address = () => import('./pages/AddressForm.vue')

/**
 * The path identifies a row: 设置 is the title of two of them, and the row for /admin/shop/add has
 * no title at all.
 */
export const pages: PageRow[] = [
  { path: '/admin/shop/list', title: '门店', load: () => import('./pages/ShopList.vue') },
  { path: '/admin/shop/add', load: () => import('./pages/ShopForm.vue') },
  { path: '/admin/shop/downloadCode', title: '收款码', load: () => import('./pages/PayCodePicture.vue') },
  { path: '/admin/shop/myShop', title: '我的门店', load: () => import('./pages/MyShops.vue') },
  { path: '/admin/shop/sk', title: '设置', load: () => import('./pages/ShopRules.vue') },
  { path: '/admin/shop/wl', title: '物流选项', load: () => import('./pages/LogisticsNames.vue') },
  { path: '/admin/shop/password', title: '修改密码', load: () => import('./pages/PasswordForm.vue') },
  { path: '/admin/shop/addressAdd', title: '添加地址', load: address },
  { path: '/admin/shop/addressUpdate', title: '修改地址', load: address },
  { path: '/admin/shop/print', title: '前台小票机', load: printers },
  { path: '/admin/shop/makePrint', title: '操作台小票机', load: printers },
  { path: '/admin/shop/mtPrint', title: '美团小票机', load: printers },
  { path: '/admin/shop/trumpet', title: '前台云音箱', load: speakers },
  { path: '/admin/shop/makeTrumpet', title: '操作台云音箱', load: speakers },
  { path: '/admin/shop/mtTrumpet', title: '美团云音箱', load: speakers },
  { path: '/admin/setting/wx-menu', title: '公众号菜单设置', load: () => import('./pages/WxMenu.vue') },
  { path: '/pagesStorehouse/shop/update', title: '门店编辑', load: () => import('./pages/BranchForm.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/shop/addressList', title: '请选择地址', load: () => import('./pages/AddressList.vue') },
  { path: '/admin/setting/list', title: '设置', load: () => import('./pages/SettingsMenu.vue') },
  {
    path: '/pagesStorehouse/shop/list',
    title: '门店管理',
    pullDown: true,
    load: () => import('./pages/BranchList.vue'),
  },
]
