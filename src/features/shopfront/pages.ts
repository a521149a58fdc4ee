/*
 * Lists the routes of the shopfront, each with a title and a function that imports its component
 * only when it is called, so a page costs nothing until it is opened. Some components serve
 * several paths: seckill and groupBuy share Offer.vue, their goods editors share OfferGoods.vue,
 * and hot, new and pullGoods share GoodsSection.vue.
 */
import type { PageRow } from '@/app/pages'

/**
 * These paths are also written elsewhere and have to change together. moduleOf in modules.ts
 * builds "/admin/homePageConfig/banner" and its like from the last column of its rows, and
 * offers.ts names both goods editors. offerKind takes a path with "groupBuy" in it for a group
 * buying and any other for a flash sale, so a renamed group page must keep that word.
 */
export const pages: PageRow[] = [
  { path: '/admin/homePageConfig/index', title: '门店首页配置', load: () => import('./pages/HomeModules.vue') },
  { path: '/admin/homePageConfig/topNavSearch', title: '顶部导航与搜索', load: () => import('./pages/TopNav.vue') },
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
  {
    path: '/admin/homePageConfig/preview',
    title: '首页预览',
    bar: { background: '#FFB8C9', text: 'white' },
    load: () => import('./pages/HomePreview.vue'),
  },
  { path: '/admin/ad/add', title: '添加广告', load: () => import('./pages/AdEdit.vue') },
  { path: '/admin/picText/picTextList', title: '图文列表', load: () => import('./pages/Articles.vue') },
  { path: '/admin/picText/picTextAdd', title: '创建图文', load: () => import('./pages/ArticleEdit.vue') },
  { path: '/admin/picText/preview', title: '内容预览', load: () => import('./pages/ArticlePreview.vue') },
  { path: '/admin/shopNotice/list', title: '公告', pullDown: true, load: () => import('./pages/Notices.vue') },
  { path: '/admin/shopNotice/add', title: '编辑公告', load: () => import('./pages/NoticeEdit.vue') },
  { path: '/admin/shopNotice/preview', title: '公告详情', load: () => import('./pages/NoticePreview.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/ad/list', title: '广告列表', load: () => import('./pages/AdList.vue') },
  { path: '/admin/ad/sel-goods', title: '商品选择', load: () => import('./pages/AdGoods.vue') },
]
