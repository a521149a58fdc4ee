import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/homePageConfig/index', title: '门店首页配置', load: () => import('./pages/HomeModules.vue') },
  { path: '/admin/homePageConfig/banner', title: '首页轮播图', load: () => import('./pages/Banner.vue') },
  { path: '/admin/homePageConfig/navGrid', title: '分类金刚区导航', load: () => import('./pages/NavGrid.vue') },
  { path: '/admin/homePageConfig/navGridEdit', title: '新增', load: () => import('./pages/NavEntry.vue') },
  { path: '/admin/homePageConfig/seckill', title: '秒杀专区', load: () => import('./pages/Offer.vue') },
  { path: '/admin/homePageConfig/seckillGoodsEdit', title: '新增', load: () => import('./pages/OfferGoods.vue') },
  { path: '/admin/homePageConfig/groupBuy', title: '团购专区', load: () => import('./pages/Offer.vue') },
  { path: '/admin/homePageConfig/groupBuyGoodsEdit', title: '新增', load: () => import('./pages/OfferGoods.vue') },
  { path: '/admin/homePageConfig/hot', title: '热门推荐', load: () => import('./pages/GoodsSection.vue') },
  { path: '/admin/homePageConfig/new', title: '今日上新', load: () => import('./pages/GoodsSection.vue') },
  { path: '/admin/homePageConfig/pullGoods', title: '下拉商品', load: () => import('./pages/GoodsSection.vue') },
]
