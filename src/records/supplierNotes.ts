/** A part of the notes that the app has for a supplier. A heading or a paragraph may end with a number to call. */
export type Note =
  | { kind: 'heading' | 'paragraph'; text: string; phone?: string }
  | { kind: 'subheading' | 'picture'; text: string; phone?: undefined }

/** By the ids of the suppliers' shops: one text may serve several of them. */
const notes: { shopIds: number[]; notes: Note[] }[] = [
  {
    shopIds: [501, 505],
    notes: [
      { kind: 'heading', text: '送货时间' },
      { kind: 'subheading', text: '同城' },
      { kind: 'paragraph', text: '早上六点前下单，八点前送到；六点后下单，第二天送到。' },
      { kind: 'subheading', text: '自提' },
      { kind: 'paragraph', text: '到店后请先打电话，店员把花送到停车场。', phone: '13900000501' },
      { kind: 'picture', text: 'static/goods/rose.webp' },
    ],
  },
  {
    shopIds: [502],
    notes: [
      { kind: 'heading', text: '昆明发货，客服电话', phone: '13900000502' },
      { kind: 'paragraph', text: '空运当天下午四点截单，第二天中午前到机场；冷链两到三天。' },
      { kind: 'subheading', text: '坏花怎么算' },
      { kind: 'paragraph', text: '收货后两小时内拍照申请售后，超过时间不再处理。' },
      { kind: 'picture', text: 'ghs/b_hr_after2.jpg' },
    ],
  },
]

export const buyingNotes = (shopId: unknown): Note[] =>
  notes.find(({ shopIds }) => shopIds.includes(Number(shopId)))?.notes ?? []
