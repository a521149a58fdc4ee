/*
 * Reads and saves the parts of a shop's home page, and fetches the page as a whole for a preview.
 * A part is read and saved on matching paths, but the two shapes can differ: the banner, the icon
 * grid and the two offers are saved in the `Sent` form. The caller must build that form, with the
 * lists already turned into text.
 */
import type { Code } from '../records/codes'
import type {
  Banner,
  Edited,
  GoodsSection,
  HomeModule,
  HomePage,
  NavGrid,
  Offer,
  OfferRecord,
  PresetGroup,
  TopNav,
} from '../records/shopfront'
import { get, post } from './endpoint'

/** Lists travel as their JSON text. */
type Sent<Record> = { [Field in keyof Record]: Record[Field] extends unknown[] ? string : Code }

/**
 * `Sent` works field by field: a list such as [3, 5] has to go out as '[3,5]', and a field that is
 * no list as a `Code`. `saveModules` and the goods sections do not use it, so their lists stay
 * arrays and must not be turned into text first.
 */
export const homePageConfigApi = {
  getModules: get<void, { list: HomeModule[] }>('/home-page-config/get-modules'),
  saveModules: post<{ items: HomeModule[] }, void>('/home-page-config/save-modules'),
  getTopNav: get<void, TopNav & { merchantName: string }>('/home-page-config/get-top-nav'),
  saveTopNav: post<TopNav, void>('/home-page-config/save-top-nav'),
  getBanner: get<void, Edited<Banner>>('/home-page-config/get-banner'),
  saveBanner: post<Sent<Banner>, void>('/home-page-config/save-banner'),
  deleteBannerImg: post<{ filePath: string }, void>('/home-page-config/delete-banner-img'),
  getNavGrid: get<void, Edited<NavGrid>>('/home-page-config/get-nav-grid'),
  getNavGridPresetIcons: get<void, { groups: PresetGroup[] }>('/home-page-config/get-nav-grid-preset-icons'),
  saveNavGrid: post<Sent<NavGrid>, void>('/home-page-config/save-nav-grid'),
  getSeckill: get<void, OfferRecord>('/home-page-config/get-seckill'),
  saveSeckill: post<Sent<Offer>, void>('/home-page-config/save-seckill'),
  getGroupBuy: get<void, OfferRecord>('/home-page-config/get-group-buy'),
  saveGroupBuy: post<Sent<Offer>, void>('/home-page-config/save-group-buy'),
  getHot: get<void, GoodsSection>('/home-page-config/get-hot'),
  saveHot: post<GoodsSection, void>('/home-page-config/save-hot'),
  getNew: get<void, GoodsSection>('/home-page-config/get-new'),
  saveNew: post<GoodsSection, void>('/home-page-config/save-new'),
  getPullGoods: get<void, GoodsSection>('/home-page-config/get-pull-goods'),
  savePullGoods: post<GoodsSection, void>('/home-page-config/save-pull-goods'),
  getHomePreview: get<void, HomePage>('/home-page-config/get-home', { shows: ['stock', 'articles'] }),
}
