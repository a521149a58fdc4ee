/*
 * Mounts the shipping step component with one step record per row, and checks which buttons it
 * offers and which text it shows.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { SendStep } from '@/records/shipping'
import StepShip from './components/StepShip.vue'

vi.mock('@/platform/dialogs', () => ({}))

const sendInfo = { sideName: '达达', expressName: '达达', distance: 3, cost: 9, tip: 0, status: 4 }
/**
 * A step still to be shipped; each row overrides just the fields that make its case, so a changed
 * default here shifts several rows at once.
 */
const step = (own: Partial<SendStep>): SendStep => ({
  actionSign: 'deliver',
  actionName: '发货',
  addTime: 1,
  finishTime: 0,
  status: 0,
  option: 0,
  receive: '',
  sendInfo: '',
  classify: '',
  ...own,
})

test.each([
  ['an order to be shipped', step({}), ['本店送', '发快递'], '发货'],
  ['own delivery under way', step({ option: 1 }), ['确定送达'], '本店送'],
  ['own delivery that has arrived', step({ option: 1, status: 1 }), [], '本店送'],
  ['a carrier under way', step({ option: 2, sendInfo }), ['确定送达'], '状态：已取消'],
  ['a way that nobody chose', step({ status: 1 }), [], '发货'],
  ['an open arrival', step({ actionSign: 'reach' }), ['确认送达'], ''],
  ['a sheet to be written', step({ actionSign: 'printOrder' }), ['去制作配送单'], ''],
])('%s offers what can be done next', (_, shown, buttons, text) => {
  const list = mount(StepShip, { props: { orderComData: [shown] } })
  // The whole list is compared in order, so an empty list proves that the step offers no button.
  expect(list.findAll('button').map((button) => button.text())).toEqual(buttons)
  expect(list.text()).toContain(text)
})
