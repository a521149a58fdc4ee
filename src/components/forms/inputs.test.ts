/*
 * Puts the form controls into small pages, sends them DOM events and compares the text in the box
 * with the value bound to it. Each `open` helper hands back that ref together with the box, so a
 * test can also write the value while somebody is typing. The order of events carries the meaning:
 * focus begins a visit, input and key events happen within it, and blur settles the value.
 * `setValue` sends no key events and no `data`, so tests that depend on these trigger them by
 * hand.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, it } from 'vitest'
import { nextTick, type Ref, ref } from 'vue'
import DeliveryInput from '../places/DeliveryInput.vue'
import FreshField from './FreshField.vue'
import FreshInput from './FreshInput.vue'
import WeightInput from './WeightInput.vue'

describe('WeightInput', () => {
  function open(weight: number | string = 1) {
    const value = ref(weight)
    const page = mount({
      components: { WeightInput },
      setup: () => ({ value }),
      template: '<WeightInput v-model="value" />',
    })
    const box = page.get('input')
    // `shown` is a function because the box has to be read again after each step.
    return { value, box, buttons: page.findAll('button'), shown: () => box.element.value }
  }

  it.each([
    // typed, the weight and the box meanwhile, and after leaving the box
    ['12', 12, '12', 12],
    ['', '', '', 1],
    ['abc', 1, '1', 1],
    ['-', 1, '1', 1],
    ['0', 0, '0', 1],
    ['2.', 2, '2.', 2],
    ['2.7', 2.7, '2.7', 2],
  ])('"%s" is %j', async (typed, weight, shown, left) => {
    // Starting from 5 shows that the 1 in the table is a fallback and not the value that stood
    // there before.
    const { value, box, shown: inBox } = open(5)
    await box.setValue(typed)
    expect([value.value, inBox()]).toEqual([weight, shown])
    // Only leaving the box settles unfinished entries: "0" stands while it is typed and becomes 1
    // here, and 2.7 loses its decimals.
    await box.trigger('blur')
    expect([value.value, inBox()]).toEqual([left, String(left)])
  })

  it('steps by one and stops at 1', async () => {
    // The weight begins as a text. The first button at the lower end leaves even its type alone,
    // and the second must count to 2 and not append to "11".
    const { value, buttons } = open('1')
    await buttons[0]!.trigger('click')
    expect(value.value).toBe('1')
    await buttons[1]!.trigger('click')
    expect(value.value).toBe(2)
    await buttons[0]!.trigger('click')
    expect(value.value).toBe(1)
  })
})

describe('a field whose value is typed anew', () => {
  function open(field: string, value: Ref<number | string> = ref(5)) {
    const components = { FreshField, FreshInput }
    // The page hangs in the document because `leave` compares the box with
    // `document.activeElement`, and a detached box can't have the focus.
    const page = mount({ components, setup: () => ({ value }), template: `<${field} />` }, { attachTo: document.body })
    return { value, box: page.get('input') }
  }

  it('has the one that a colleague has saved while it was entered', async () => {
    const { value, box } = open('FreshInput v-model="value"')
    // A triggered event runs the handlers without moving the real focus. The blur below therefore
    // finds another active element and counts as leaving the field.
    await box.trigger('focus')
    expect([box.element.value, value.value]).toEqual(['', 5])
    value.value = 7
    // Nothing was typed, so `leave` only ends the waiting, and the box shows whatever the ref
    // holds by now.
    await box.trigger('blur')
    expect([box.element.value, value.value]).toEqual(['7', 7])
  })

  it.each([
    ['', '8', ''],
    ['', '', ''],
    ['must', '8', 5],
  ])('"%s": whoever has typed "%s" and deletes leaves %j', async (must, typed, left) => {
    const { value, box } = open(`FreshInput v-model="value" ${must}`)
    await box.trigger('focus')
    if (typed) await box.setValue(typed)
    // In the row without typing the box is already empty, so no input event could follow and this
    // key alone deletes the value. After "8" the field no longer waits, and the key does nothing
    // by itself.
    await box.trigger('keydown', { key: 'Backspace' })
    if (typed) await box.setValue('')
    // With `must`, `leave` finds an empty text and puts back the 5 that `take` had kept when the
    // "8" arrived.
    await box.trigger('blur')
    expect(value.value).toBe(left)
  })

  it.each([
    ['FreshField', '请填写', '5'],
    ['FreshField type="password"', '请填写', '请填写'],
  ])('%s hints at its old value until something is typed', async (field, own, hint) => {
    const { value, box } = open(`${field} v-model="value" placeholder="${own}"`, ref('5'))
    const { element } = box
    await box.trigger('focus')
    // The value moves into the placeholder while the field waits, except in a password field,
    // which must not reveal it.
    expect([element.value, element.placeholder, value.value]).toEqual(['', hint, '5'])
    await box.setValue('7')
    expect([element.placeholder, value.value]).toEqual([own, '7'])
  })

  it.each([
    ['', ''],
    ['-', 5],
  ])('knows a keyboard that doesn’t name its keys by what it writes: "%s" leaves %j', async (written, left) => {
    const { value, box } = open('FreshInput v-model="value" mode="amount"')
    await box.trigger('focus')
    // This marks the key as silent. An input event before the keyup clears the mark; without one,
    // the keyup is taken for a deletion. So "-" leaves 5 although the amount doesn't accept it.
    await box.trigger('keydown', { key: 'Unidentified' })
    if (written) await box.setValue(written)
    await box.trigger('keyup', { key: 'Unidentified' })
    expect(value.value).toBe(left)
  })

  it.each(['FreshField', 'FreshInput'])('%s takes an amount alone', async (field) => {
    const { value, box } = open(`${field} v-model="value" mode="amount"`)
    await box.trigger('focus')
    // The Chinese full stop counts as the point, the third decimal is cut off and the unit is
    // dropped: "1。259元" becomes "1.25".
    await box.setValue('1。259元')
    expect([box.element.value, value.value]).toEqual(['1.25', '1.25'])
    // The text that is kept hasn't changed, that in the box has.
    await box.setValue('1.25x')
    expect([box.element.value, value.value]).toEqual(['1.25', '1.25'])

    await box.trigger('compositionstart')
    // The text is set directly because the event has to carry `isComposing`. `tidy` then leaves
    // the "y" alone until compositionend calls it again.
    box.element.value = '1.25y'
    await box.trigger('input', { isComposing: true })
    expect(box.element.value).toBe('1.25y')
    await box.trigger('compositionend')
    expect([box.element.value, value.value]).toEqual(['1.25', '1.25'])
  })

  it.each(['FreshField', 'FreshInput'])(
    '%s doesn’t mix what is typed with a value that comes meanwhile',
    async (field) => {
      const { value, box } = open(`${field} v-model="value" mode="amount"`)
      await box.trigger('focus')
      await box.setValue('6')
      value.value = 65
      await nextTick()
      expect(box.element.value).toBe('65')
      // "650" is the new value 65 with the key "0" behind it. `tidy` recognises this and puts the
      // key behind what was typed before, "6", which makes "60".
      box.element.value = '650'
      await box.trigger('input', { data: '0' })
      expect([box.element.value, value.value]).toEqual(['60', '60'])
      // What has come is marked, and typed over.
      value.value = 65
      await nextTick()
      // Typing over marked text leaves "7" alone. That isn't 65 followed by the key, so it is
      // taken as it stands.
      box.element.value = '7'
      await box.trigger('input', { data: '7' })
      expect([box.element.value, value.value]).toEqual(['7', '7'])
    },
  )

  it.each([
    ['|', '.88', '0.88'],
    ['1|25', '.34', '1.34'],
    ['1.2|2', '24', '1.22'],
    ['|5', '0.', '0.5'],
    ['|.5', '1', '1.5'],
  ])('%s: %s typed there makes %s', async (start, typed, result) => {
    const { value, box } = open('FreshInput v-model="value" mode="amount"')
    const { element } = box
    await box.trigger('focus')
    // The cursor is set before the event, since `tidy` reads it to work out where it belongs in
    // the cleaned text.
    const write = async (text: string, cursor: number, data?: string) => {
      element.value = text
      element.setSelectionRange(cursor, cursor)
      await box.trigger('input', { data })
    }
    await write(start.replace('|', ''), start.indexOf('|'))
    for (const key of typed) {
      // Each key goes where the last one left the cursor, so a misplaced cursor spoils the result.
      // In "1|25", the point gives "1.25", "3" gives "1.325" cut to "1.32" with the cursor behind
      // the 3, and "4" gives "1.34".
      const at = element.selectionStart!
      await write(element.value.slice(0, at) + key + element.value.slice(at), at + 1, key)
    }
    expect([element.value, value.value]).toEqual([result, result])
  })

  it('leaves a number alone that no amount could be', async () => {
    const { value, box } = open('FreshField v-model="value" mode="amount"', ref(-3.257))
    await box.trigger('focus')
    // The amount's rules apply to typed text only. Entering and leaving must neither cut -3.257
    // nor turn it into a text.
    await box.trigger('blur')
    expect([box.element.value, value.value]).toEqual(['-3.257', -3.257])
  })

  it.each(['', 'autofocus'])('"%s": what is being typed goes on when the app comes back to the front', async (how) => {
    const { value, box } = open(`FreshInput v-model="value" ${how}`)
    // The real focus makes the box the active element, so the blur triggered below looks like the
    // app going to the background.
    box.element.focus()
    await box.setValue('12')
    // The browser takes the field for the active one all the time.
    await box.trigger('blur')
    await box.trigger('focus')
    const { selectionStart, selectionEnd } = box.element
    expect([box.element.value, value.value, selectionStart, selectionEnd]).toEqual(['12', '12', 2, 2])
    // Now the box really loses the focus, and the next visit starts anew: emptied, or with its
    // text marked under `autofocus`.
    box.element.blur()
    await box.trigger('focus')
    expect(box.element.value).toBe(how ? '12' : '')
  })

  it('keeps its text, marked, where a dialog opens at it, until it is tapped', async () => {
    const { value, box } = open('FreshInput v-model="value" autofocus')
    await box.trigger('focus')
    const { selectionStart, selectionEnd } = box.element
    expect([box.element.value, value.value, selectionStart, selectionEnd]).toEqual(['5', 5, 0, 1])
    // The first tap on marked text makes the field wait as if it had just been entered: the box
    // empties, but the value stays 5 until something is typed.
    await box.trigger('click')
    expect([box.element.value, value.value]).toEqual(['', 5])
    // A tap into what has been typed leaves it.
    await box.setValue('7')
    await box.trigger('click')
    expect([box.element.value, value.value]).toEqual(['7', '7'])
  })
})

it('DeliveryInput takes a remark over only when it is confirmed', async () => {
  const value = ref('放前台')
  const page = mount({
    components: { DeliveryInput },
    setup: () => ({ value }),
    template: '<DeliveryInput v-model="value" title="跑腿备注" />',
  })
  const write = async (text: string, button: string) => {
    await page.get('.line').trigger('click')
    const box = page.get('textarea')
    // Each opening starts from the remark that holds, so a cancelled text doesn't come back.
    expect(box.element.value).toBe(value.value)
    await box.setValue(text)
    await page.get(button).trigger('click')
  }
  await write('先打电话', '.van-dialog__cancel')
  expect(value.value).toBe('放前台')
  // An empty remark is a valid answer and clears the old one.
  await write('', '.van-dialog__confirm')
  expect(value.value).toBe('')
  expect(page.get('.line').text()).toBe('跑腿备注请填写配送备注')
})
