import { reactive, ref } from 'vue'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { $formatDate } from '@/utils/date'
import { formatMoney, roundCents, type Token, typedOn } from './expression'
import type { Calculator } from './useCalculator'
import { type DiscountZhe, formatDiscountZheLabel } from './useDiscountZhe'

const historyKey = 'hdApp_calculator_calcHistory'
const maxHistory = 20

/** An amount that was stashed or billed, as the phone keeps it. */
export interface HistoryRow {
  id: string
  tokens: Token[] | null
  /** An older form of the expression: signed amounts to be added up. */
  addends: number[] | null
  calcInput: string
  total: number
  timeLabel: string
  detailText: string
  cashSnapshot: number
  priceSnapshot: number
  /** An amount without an expression. */
  orderOnly: boolean
  source: 'stash' | 'submit'
  discountZhe?: number
}

/** What is missing or odd in a stored row is made good. */
function normalizeHistoryRow(stored: any, position: number): HistoryRow {
  const row = stored ?? {}
  const hasZhe = ![undefined, null, ''].includes(row.discountZhe) && Number.isFinite(Number(row.discountZhe))
  return {
    id: String(row.id || `hist-${Date.now()}-${position}`),
    tokens: Array.isArray(row.tokens) ? row.tokens : null,
    addends: Array.isArray(row.addends) ? row.addends : null,
    calcInput: String(row.calcInput ?? ''),
    total: row.total,
    timeLabel: String(row.timeLabel || '--:--'),
    detailText: String(row.detailText ?? ''),
    cashSnapshot: row.cashSnapshot,
    priceSnapshot: row.priceSnapshot,
    orderOnly: !!row.orderOnly,
    source: row.source === 'stash' ? 'stash' : 'submit',
    ...(hasZhe && { discountZhe: roundCents(Number(row.discountZhe)) }),
  }
}

const legacyAddendsToTokens = (addends: number[]): Token[] =>
  addends.flatMap((addend, at): Token[] => {
    const number: Token = { type: 'num', s: String(Math.abs(addend)) }
    return at ? [{ type: 'op', o: addend < 0 ? '−' : '+' }, number] : [number]
  })

/** The last amounts, newest first, to be taken up again. */
export function useCalcHistory(calculator: Calculator, discount: DiscountZhe) {
  const stored = storage.getJson<unknown>(historyKey)
  const calcHistory = ref((Array.isArray(stored) ? stored : []).slice(0, maxHistory).map(normalizeHistoryRow))
  const persistCalcHistoryToStorage = () => storage.setJson(historyKey, calcHistory.value)

  function describe(): string {
    const { expression, stackTotal, price } = calculator
    if (!expression) return `订单 ${formatMoney(price)}`
    if (!discount.isDiscountActive) return expression
    const label = formatDiscountZheLabel(discount.discountZhe)
    return `${expression}（原价${formatMoney(stackTotal)} ${label}→${formatMoney(price)}）`
  }

  function pushHistorySnapshot(source: HistoryRow['source']) {
    const { tokens, calcInput, price, cash, hasExpression } = calculator
    const row: HistoryRow = {
      id: `${Date.now()}-${Math.random().toString(16).slice(2, 10)}`,
      tokens,
      addends: null,
      calcInput,
      total: price,
      timeLabel: $formatDate(new Date(), 'H:mm'),
      detailText: describe(),
      cashSnapshot: Number(cash) || 0,
      priceSnapshot: price,
      orderOnly: !hasExpression,
      source,
      discountZhe: discount.discountZhe,
    }
    calcHistory.value = [row, ...calcHistory.value].slice(0, maxHistory)
    persistCalcHistoryToStorage()
  }

  return reactive({
    calcHistory,
    pushHistorySnapshot,

    stashCurrent() {
      const { hasExpression, price } = calculator
      if (!(price > 0 && Number.isFinite(price))) {
        return toast(hasExpression ? '请先完成有效算式' : '没有可暂存的内容')
      }
      pushHistorySnapshot('stash')
      toast('已暂存')
      calculator.clearStack()
      discount.resetActiveDiscountToNone()
    },

    applyHistoryRow({ tokens, addends, calcInput, total, cashSnapshot, priceSnapshot, discountZhe }: HistoryRow) {
      discount.restore(discountZhe)
      const expression = typedOn(addends?.length ? legacyAddendsToTokens(addends) : (tokens ?? []), calcInput)
      const isExpression = expression.tokens.length > 0 || expression.calcInput !== ''
      const amount = Number(priceSnapshot) > 0 ? priceSnapshot : total
      if (!isExpression && !(Number(amount) > 0)) return
      calculator.clearStack()
      calculator.cash = String(Number(cashSnapshot) || '')
      if (isExpression) return void Object.assign(calculator, expression)
      calculator.orderPrice = String(amount)
      calculator.select('order')
    },

    remove({ id }: HistoryRow) {
      calcHistory.value = calcHistory.value.filter((row) => row.id !== id)
      persistCalcHistoryToStorage()
    },
  })
}

export type CalcHistory = ReturnType<typeof useCalcHistory>
