import { SendType } from './order'

export type NoticeTone = 'blue' | 'red' | 'green' | 'black'

/** A line that a buyer reads before ordering. */
export interface Notice {
  text: string
  tone: NoticeTone
  isBold?: boolean
}

/** A part of what is read before buying. A heading or a paragraph may end with a number to call. */
export type BuyingNote =
  | { kind: 'heading' | 'paragraph'; text: string; phone?: string }
  | { kind: 'subheading' | 'picture'; text: string; phone?: undefined }

/** What single wholesalers handle in their own way, by their shop's number. Pages ask here and hold no such number. */
export interface SupplierRule {
  /** Flowers that are claimed are looked at by the wholesaler's driver, who also takes them back. */
  driverChecksClaims?: boolean
  /** Its members see their own price alone, not what others pay beside it. */
  hidesOrdinaryPrice?: boolean
  /** Stands below the wholesaler's own guide. */
  buyingNotes?: BuyingNote[]

  /** How its flowers can travel, in place of `sendTypes` and `carriers`; the first one is chosen. */
  sendTypes?: number[]
  carriers?: number[]
  /** Flowers that are ordered ahead are not brought to the door either. */
  fetchedAhead?: boolean
  /** The buyer's address counts even when it is incomplete. */
  takesAnyAddress?: boolean

  /** All that it says about bringing flowers to the door, in place of what the others say. */
  deliveryNotices?: Notice[]
  /** Its car leaves at night, and from an amount on. */
  drivesAtNight?: boolean
  /** When it drives, and what can be claimed. */
  deliveryTerms?: Notice[]
  /** Of a bundle of coloured roses, three may be lost. */
  losesRoses?: boolean
  moreNotices?: Notice[]
  /** What it says about the freight of a carrier. */
  freightNotice?: Notice
  /** It settles all freight by a messaging account; empty for its phone number. */
  freightAccount?: string
}

export const sendTypes: number[] = [
  SendType.own,
  SendType.pickUp,
  SendType.runner,
  SendType.express,
  SendType.logistics,
]
export const carriers = [4, 0, 1, 2, 3, 5]

const doorOrShop = { sendTypes: [0, 1] }
const notice = (text: string, tone: NoticeTone = 'blue', isBold = tone !== 'blue'): Notice => ({ text, tone, isBold })

const cityNotes = (phone: string): BuyingNote[] => [
  { kind: 'heading', text: '送货时间' },
  { kind: 'subheading', text: '同城' },
  { kind: 'paragraph', text: '早上六点前下单，八点前送到；六点后下单，第二天送到。' },
  { kind: 'subheading', text: '自提' },
  { kind: 'paragraph', text: '到店后请先打电话，店员把花送到停车场。', phone },
  { kind: 'picture', text: 'static/goods/rose.webp' },
]

const airNotes: BuyingNote[] = [
  { kind: 'heading', text: '昆明发货，客服电话', phone: '13900000502' },
  { kind: 'paragraph', text: '空运当天下午四点截单，第二天中午前到机场；冷链两到三天。' },
  { kind: 'subheading', text: '坏花怎么算' },
  { kind: 'paragraph', text: '收货后两小时内拍照申请售后，超过时间不再处理。' },
  { kind: 'picture', text: 'ghs/b_hr_after2.jpg' },
]

const rules: Record<number, SupplierRule> = {
  501: { buyingNotes: cityNotes('13900000501') },
  502: { buyingNotes: airNotes },
  505: { buyingNotes: cityNotes('13900000505') },

  26094: { driverChecksClaims: true },
  25159: { driverChecksClaims: true },
  38322: { hidesOrdinaryPrice: true },

  82200: { ...doorOrShop, deliveryNotices: [notice('满100元并且满15扎包邮')] },
  87989: doorOrShop,
  100382: doorOrShop,
  92086: doorOrShop,
  91115: { sendTypes: [0, 1, 2, 3] },
  91053: { sendTypes: [1, 0, 2, 3] },
  36919: { sendTypes: [1, 0, 2, 3] },
  90985: { sendTypes: [1, 2, 4, 3] },
  4608: {
    sendTypes: [1, 2, 4, 3],
    fetchedAhead: true,
    deliveryNotices: [
      notice('满500元，10公里内免费配送', 'red'),
      notice('满1000元，20公里内免费配送', 'red'),
      notice('请自行查询距离是否符合要求，符合要求再下单哦！', 'blue', true),
    ],
  },
  14248: {
    ...doorOrShop,
    deliveryTerms: [
      notice(
        '每天配送两班：8:00左右发车，7:30截单；13:00左右发车，12:30截单，过时顺延下一班。' +
          '市区满100元、郊区满200元起送，不满不送。其它时间不免费配送，请勿催单，急单请自费叫车。',
      ),
      notice('1、鲜花送达后，没有质量问题不退不换。', 'green'),
      notice('2、收货时请当面验质验量，有问题请在12小时内联系客服。', 'green'),
      notice('3、每种花材损耗10%以内属正常，不售后（基地玫瑰除外）；不影响使用的小瑕疵不售后。', 'green'),
      notice('4、基地玫瑰损耗20%以内属正常，夹杆、畸形、断头4支以内属正常。', 'green'),
    ],
  },

  14636: { carriers: [2, 3, 0, 1, 4, 5] },
  3: { carriers: [2, 3, 0, 1, 4, 5] },
  29136: { carriers: [0, 1, 2, 3, 4, 5], freightNotice: notice('运费、打包费请联系客服', 'red') },
  86726: { carriers: [4, 5] },
  21319: { freightAccount: '' },
  13398: {
    freightNotice: notice('本店昆明直发包邮到店，购买数量需要15扎以上，低于15扎请联系当地店长！', 'red'),
  },
  10649: { takesAnyAddress: true },
  33668: { takesAnyAddress: true },

  40312: { deliveryNotices: [notice('市区如需配送请拍运费，（左下角运费服务专栏）县城寄货运费可到付', 'red')] },
  520: { drivesAtNight: true },
  1489: { drivesAtNight: true },
  11094: { losesRoses: true },
  11318: { losesRoses: true },
  21486: {
    moreNotices: [
      notice('收到货品后，3个小时之内可以申请售后，要求有图片！鲜花是生鲜产品，3个小时后不提供售后'),
      notice('寻菊花，玫瑰等单品，常年用量大且稳定的客户合作！有意向的联系客服', 'black'),
    ],
  },
  23281: { moreNotices: [notice('0:00-7:30下单当日配送，7:30-23:59下单次日配送', 'blue', true)] },
}

export const supplierRule = (shopId: number | string | undefined): SupplierRule => rules[Number(shopId)] ?? {}
