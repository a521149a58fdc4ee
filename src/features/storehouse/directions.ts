import { stockOutApi } from '@/api/stock-out'

/** A transfer seen from the shop that sends it and from the one that gets it, over pages of their own. */
const directions = {
  out: {
    list: stockOutApi.getStockOutListApi,
    detail: stockOutApi.getStockOutDetailApi,
    opens: '/pagesStorehouse/allot/exDetails',
    tabs: ['全部', '待出库', '已出库', '已取消'],
    other: '收货',
    num: '出库数量',
  },
  in: {
    list: stockOutApi.getStockInListApi,
    detail: stockOutApi.getStockInDetailApi,
    opens: '/pagesStorehouse/allot/putDetails',
    tabs: ['全部', '配送中', '已入库', '已取消'],
    other: '发货',
    num: '入库数量',
  },
}

const incoming = ['/pagesStorehouse/allot/allotPut', '/pagesStorehouse/allot/putDetails']

/** The direction that a page belongs to. */
export const directionOf = (path: string) => (incoming.includes(path) ? directions.in : directions.out)
export const isIncoming = (path: string) => incoming.includes(path)
