import { beforeEach, expect, it, vi } from 'vitest'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { useCalcHistory } from './useCalcHistory'
import { useCalculator } from './useCalculator'
import { useDiscountZhe } from './useDiscountZhe'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))
beforeEach(() => {
  localStorage.clear()
  vi.mocked(toast).mockClear()
})

const historyKey = 'hdApp_calculator_calcHistory'

function open() {
  const discount = useDiscountZhe()
  const calculator = useCalculator(() => discount.discountRate)
  const history = useCalcHistory(calculator, discount)
  const type = (keys: string) => keys.split(' ').forEach(calculator.onNumpadTap)
  return { discount, calculator, history, type }
}

it('puts an amount aside with its discount, and takes it up again after a restart', () => {
  const { discount, calculator, history, type } = open()
  discount.addCustomDiscountZhe('8.8')
  discount.pickDiscountZhe(8.8)
  type('1 2 + 3')
  expect(calculator.price).toBe(13.2)
  history.stashCurrent()
  expect(calculator).toMatchObject({ expression: '', price: 0 })
  expect(discount.isDiscountActive).toBe(false)
  expect(storage.getJson(historyKey)).toMatchObject([
    { total: 13.2, detailText: '12+3（原价15 8.8折→13.2）', discountZhe: 8.8, source: 'stash', orderOnly: false },
  ])

  const later = open()
  later.history.applyHistoryRow(later.history.calcHistory[0]!)
  expect(later.calculator).toMatchObject({ expression: '12+3', price: 13.2 })
  later.type('4')
  expect(later.calculator.expression).toBe('12+4')
})

it('keeps the last twenty, and refuses what is worth nothing', () => {
  const { calculator, history, type } = open()
  history.stashCurrent()
  type('5 − 9')
  history.stashCurrent()
  expect(vi.mocked(toast).mock.calls.flat()).toEqual(['没有可暂存的内容', '请先完成有效算式'])
  calculator.clearStack()
  for (let amount = 1; amount <= 21; amount++) {
    type([...String(amount)].join(' '))
    history.stashCurrent()
  }
  expect(history.calcHistory.map(({ total }) => total)).toEqual(Array.from({ length: 20 }, (_, at) => 21 - at))
  expect(storage.getJson(historyKey)).toEqual(history.calcHistory)
})

it('reads older rows: signed amounts, and an amount without an expression', () => {
  storage.setJson(historyKey, [{ addends: [10, -5, 3], source: 'bill' }, { priceSnapshot: 50, cashSnapshot: 60 }, null])
  const { calculator, history, type } = open()
  const [sum, order] = history.calcHistory
  expect(sum).toMatchObject({ id: expect.stringMatching(/^hist-/), source: 'submit', timeLabel: '--:--' })
  history.applyHistoryRow(sum!)
  expect(calculator).toMatchObject({ expression: '10−5+3', price: 8 })

  history.applyHistoryRow(order!)
  expect(calculator).toMatchObject({ expression: '', price: 50, cash: '60', keyboardTarget: 'order' })
  // Whatever the keypad types into next, the amount stays until there is another one.
  calculator.select('calc')
  expect(calculator.price).toBe(50)
  type('7 删除')
  expect(calculator.price).toBe(0)
  history.applyHistoryRow(order!)
  history.stashCurrent()
  expect(history.calcHistory[0]).toMatchObject({ total: 50, detailText: '订单 50', orderOnly: true })
})

it('keeps selling when the phone has no room left', () => {
  const { history, type } = open()
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const refuse = vi.fn(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  vi.stubGlobal('localStorage', { getItem: () => null, removeItem: () => undefined, setItem: refuse })
  type('9')
  history.stashCurrent()
  expect(history.calcHistory).toHaveLength(1)
  expect(refuse).toHaveBeenCalled()
  vi.unstubAllGlobals()
})

it('adds discounts once, and forgets the selected one with its row', () => {
  const { discount } = open()
  const answers = ['8.8', '8.80', '9.999', '0.001', '11', 'abc', ' ', '0.05'].map((text) => {
    discount.addCustomDiscountZhe(text)
    return vi.mocked(toast).mock.lastCall![0]
  })
  const range = '请输入 0.1～10（如 8.8）'
  expect(answers).toEqual(['已添加', '已在列表中', '不打折请选「无折扣」', range, range, range, '请输入折扣', '已添加'])
  discount.pickDiscountZhe(8.8)
  expect(open().discount).toMatchObject({ customDiscountZheList: [0.05, 8.8], discountZhe: 8.8 })
  discount.removeCustomDiscountByIndex(1)
  expect(open().discount).toMatchObject({ customDiscountZheList: [0.05], discountZhe: 10 })
})
