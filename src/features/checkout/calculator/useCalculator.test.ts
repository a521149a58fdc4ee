import { beforeEach, expect, it, vi } from 'vitest'
import { toast } from '@/platform/dialogs'
import { useCalculator } from './useCalculator'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))
beforeEach(() => vi.mocked(toast).mockClear())

const type = (keys: string, calculator = useCalculator(() => 1)) => {
  for (const key of keys.split(' ')) calculator.onNumpadTap(key)
  return calculator
}

it.each([
  // keys, what is shown, the amount due
  ['2 + 3 × 4', '2+3×4', 14],
  ['1 0 ÷ 4', '10÷4', 2.5],
  ['1 ÷ 3 × 3', '1÷3×3', 1],
  ['2 0 − 6 ÷ 2 × 3 + 1', '20−6÷2×3+1', 12],
  ['0 . 1 + 0 . 2', '0.1+0.2', 0.3],
  ['1 9 . 9 9 × 3', '19.99×3', 59.97],
  ['5 − 1 0', '5−10', 0],
  ['. 5 .', '.5', 0.5],
  ['1 . 0 0 5 +', '1+', 1],
  ['1 . 2 3 9 +', '1.24+', 1.24],
  ['0 5 +', '5+', 5],
  ['1 2 + + ×', '12×', 12],
  // A 0 has only begun, but nothing can be divided by it.
  ['1 2 + 0', '12+0', 12],
  ['5 × 0', '5×0', 5],
  ['7 ÷ 0', '7÷0', 0],
  ['7 ÷ 0 . 5', '7÷0.5', 14],
  ['7 ÷ .', '7÷.', 7],
  // What follows a number without an operator belongs to it.
  ['1 2 + 删除 3', '123', 123],
  ['8 + 1 2 + 删除 删除 5', '8+15', 23],
  ['8 + 1 2 + 删除 删除 删除', '8+', 8],
  ['1 . 5 + 删除 . 2', '1.52', 1.52],
])('%s', (keys, shown, due) => {
  expect(type(keys)).toMatchObject({ expression: shown, price: due })
  expect(toast).not.toHaveBeenCalled()
})

it('takes an operator only behind an amount, and only for the expression', () => {
  const calculator = type('+ 0 0 ×')
  calculator.select('cash')
  type('− 5', calculator)
  expect(calculator).toMatchObject({ expression: '00', cash: '5' })
  expect(vi.mocked(toast).mock.calls.flat()).toEqual(['请先输入数字', '请输入有效金额', '请先点击上方计算器区域'])
})

it('replaces the number at hand after a tap on the card', () => {
  const calculator = type('5 + 1 2')
  calculator.select('calc')
  expect(type('3', calculator)).toMatchObject({ expression: '5+3', price: 8 })
})
