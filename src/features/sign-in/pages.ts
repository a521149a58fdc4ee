/*
 * Ties the paths for signing in, the account and its change lists to titles and components. A
 * `load` is a function around an import, so a component's module is requested when that function
 * is called, not when this list is read. Flags such as `tab`, `ownBar` and `pullDown` are plain
 * data here.
 */
import type { PageRow } from '@/app/pages'

/**
 * Two rows share this component, appLoginRemind and loginRemind, so a change to it shows under
 * both titles.
 */
const loginHelp = () => import('./pages/LoginHelp.vue')
/**
 * The register and privacy rows differ in path and title alone, as both load this one component.
 */
const agreement = () => import('./pages/Agreement.vue')

export const pages: PageRow[] = [
  {
    path: '/admin/home/login',
    title: '',
    bar: { background: '#d9f5e6', text: 'black' },
    load: () => import('./pages/Login.vue'),
  },
  { path: '/admin/home/appLoginRemind', title: '无法登录怎么办', load: loginHelp },
  { path: '/admin/home/register', title: '服务协议', load: agreement },
  { path: '/admin/home/privacy', title: '隐私政策', load: agreement },
  { path: '/admin/home/close', title: '申请注销账号', load: () => import('./pages/CloseAccount.vue') },
  { path: '/admin/home/edit', title: '花店名称修改', load: () => import('./pages/ShopRename.vue') },
  {
    path: '/admin/home/me',
    title: '我的',
    tab: true,
    pullDown: true,
    ownBar: true,
    load: () => import('./pages/Me.vue'),
  },
  {
    path: '/admin/home/moneyChangeList',
    title: '变动明细',
    pullDown: true,
    load: () => import('./pages/MoneyChangeList.vue'),
  },
  {
    path: '/admin/home/wxFreezeChangeList',
    title: '冻结明细',
    pullDown: true,
    load: () => import('./pages/WxFreezeChangeList.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/home/loginRemind', title: '登录提示', load: loginHelp },
  { path: '/admin/shopAdmin/bind', title: '管理员绑定', load: () => import('./pages/AdminBind.vue') },
  {
    path: '/admin/home/walletChangeList',
    title: '变动明细',
    pullDown: true,
    load: () => import('./pages/WalletChangeList.vue'),
  },
  { path: '/admin/home/walletRecharge', title: '充值', load: () => import('./pages/WalletRecharge.vue') },
]
