import { computed, reactive, toRefs } from 'vue'
import { toast } from '@/platform/dialogs'
import {
  buildEvalState,
  evalExpr,
  type Expression,
  getExprDisplayString,
  isOperator,
  type Operator,
  roundCents,
  typedOn,
} from './expression'

/** What the keypad types into: the expression, an amount that was stashed without one, or the cash received. */
type KeyboardTarget = 'calc' | 'order' | 'cash'

const fields = { calc: 'calcInput', order: 'orderPrice', cash: 'cash' } as const

const empty = () => ({
  tokens: [] as Expression['tokens'],
  calcInput: '',
  orderPrice: '',
  keyboardTarget: 'calc' as KeyboardTarget,
  /** Just selected: the next digit replaces what the field holds. */
  fresh: true,
})

/** The keypad with its fields, and the amount that comes of them. */
export function useCalculator(discountRate: () => number) {
  const state = reactive({ ...empty(), cash: '' })

  const hasExpression = computed(() => state.tokens.length > 0 || state.calcInput !== '')
  const stackTotal = computed(() => evalExpr(buildEvalState(state)) || 0)
  const stackDiscountedAmount = computed(() =>
    stackTotal.value > 0 ? roundCents(stackTotal.value * discountRate()) : 0,
  )
  /** The amount due: shown, billed and stashed. */
  const price = computed(() =>
    hasExpression.value ? stackDiscountedAmount.value : roundCents(Number(state.orderPrice) || 0),
  )

  function select(target: KeyboardTarget) {
    state.keyboardTarget = target
    state.fresh = true
  }

  function typing(text: string) {
    const field = fields[state.keyboardTarget]
    const typed = state.fresh ? '' : state[field]
    if (text === '.' && typed.includes('.')) return
    state[field] = typed + text
    state.fresh = false
    if (field === 'calcInput') state.orderPrice = ''
  }

  function backspace() {
    const field = fields[state.keyboardTarget]
    if (field === 'calcInput' && !state.calcInput) Object.assign(state, typedOn(state.tokens.slice(0, -1)))
    else state[field] = state.fresh && field !== 'calcInput' ? '' : state[field].slice(0, -1)
    state.fresh = false
  }

  function pressCalcOp(o: Operator) {
    const { tokens, calcInput } = state
    if (state.keyboardTarget !== 'calc') return toast('请先点击上方计算器区域')
    if (calcInput && calcInput !== '.') {
      const value = parseFloat(calcInput)
      if (!(value > 0)) return toast('请输入有效金额')
      state.tokens = [...tokens, { type: 'num', s: String(roundCents(value)) }, { type: 'op', o }]
      state.calcInput = ''
    } else if (tokens.length) state.tokens = [...tokens.slice(0, -1), { type: 'op', o }]
    else toast('请先输入数字')
  }

  /** Ready for the next amount. The cash received stays. */
  const clearStack = () => void Object.assign(state, empty())

  return reactive({
    ...toRefs(state),
    hasExpression,
    stackTotal,
    stackDiscountedAmount,
    price,
    expression: computed(() => getExprDisplayString(state)),
    /** The field whose text the next digit replaces. */
    selected: computed(() => state.fresh && state.keyboardTarget),
    select,
    clearStack,
    onNumpadTap(key: string) {
      if (isOperator(key)) pressCalcOp(key)
      else if (key === '删除') backspace()
      else typing(key)
    },
  })
}

export type Calculator = ReturnType<typeof useCalculator>
