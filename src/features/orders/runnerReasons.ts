import type { CancelReason } from '@/records/order'

const reasons = (texts: Record<number, string>): CancelReason[] =>
  Object.entries(texts).map(([code, text]) => ({ order_cancel_code: Number(code), order_cancel_desc: text }))

const shunfeng = reasons({
  300: '计划有变，暂时不需要寄件了',
  302: '填错订单信息，取消后重新提交',
  303: '骑士要求取消',
  304: '暂时无法提供待配送物品',
  306: '重复下单，取消此单',
  309: '骑士上门时间太长',
  310: '超出配送范围',
  311: '用户（收方）要求取消',
  312: '无人接单，换用其他平台寄件',
  313: '其他，请注明原因',
})

const dada = reasons({
  1: '没有配送员接单',
  2: '配送员没来取货',
  3: '配送员态度太差',
  4: '顾客取消订单',
  5: '订单填写错误',
  34: '配送员让我取消此单',
  35: '配送员不愿上门取货',
  36: '我不需要配送了',
  37: '配送员以各种理由表示无法完成订单',
  10000: '其他',
})

/** Platforms that take none but their own reasons, and never change them. */
export const fixedReasons: Record<string, CancelReason[]> = { shunfeng, sftc: shunfeng, dada }

/** These stand for any other reason, which has to be typed. */
export const needsText = (code: number | undefined): boolean => code === 0 || code === 313
