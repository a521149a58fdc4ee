import { orderApi } from '@/api/order'
import { partApi } from '@/api/part'
import { wastageApi } from '@/api/wastage'
import type { Page } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { lists, type Row } from '@/selection'

/** Writing flowers off and taking bundles apart go the same way, over pages of their own. */
const flows = {
  breakage: {
    base: '/admin/breakage',
    work: '报损',
    add: '新增损耗',
    list: lists.wastage,
    requestType: 'break',
    send: orderApi.wastage,
    records: wastageApi.wastageList,
    record: wastageApi.wastageDetail,
    prints: false,
  },
  part: {
    base: '/admin/part',
    work: '拆散',
    add: '新增拆散',
    list: lists.part,
    requestType: 'part',
    send: partApi.partItem,
    records: partApi.partList,
    record: partApi.getPartFullInfo,
    prints: true,
  },
}

/** The flow that a page belongs to. */
export const flowOf = (path: string) => (path.startsWith(`${flows.part.base}/`) ? flows.part : flows.breakage)

/** What the backend is told. A count stays as it was typed, and null where the other unit was. */
export const stockLines = (rows: readonly Row[]) =>
  rows.map(({ id, bigCount, smallCount, classId, itemId, ratio }) => {
    return { productId: id, bigNum: bigCount, smallNum: smallCount, classId, itemId, ratio }
  })

/** Prints a split on the shop's receipt printer; a shop without one is led to its settings. */
export async function printPart(orderSn: string, page: Page) {
  const { data } = await partApi.printPartOrder({ orderSn }, { loading: true })
  if (Number(data?.hasNoPrint) !== 1) toast('打印成功')
  else if (await page.ask('请先设置打印机')) void page.open('/admin/shop/print')
}
