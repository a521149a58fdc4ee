/*
 * Checks the three address and delivery forms against a small backend kept in the table replies.
 * Requests are recorded in asked, and what a path answers can be a value or a function of the
 * parameters, even one whose promise the test settles later. Child components are driven by
 * emitting their events, city first and then place, and the results are read from emitted
 * addresses or from the form object. A fresh store and an empty record of requests precede each
 * test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { reactive } from 'vue'
import { installClient, type Reply } from '@/api/endpoint'
import { useLoginStore } from '@/stores/login'
import { day } from '@/utils/date'
import AppAddressGroup from './AppAddressGroup.vue'
import AppDeliveryModule from './AppDeliveryModule.vue'
import AppFormSend from './AppFormSend.vue'
import { emptyDelivery } from './deliveryForm'
import SimpleAddress from './SimpleAddress.vue'

const replies: Record<string, any> = {}
const asked: [path: string, params: any][] = []
const get = async (path: string, params: any): Promise<Reply> => {
  asked.push([path, params])
  const answer = replies[path]
  // A function's promise is awaited, so a test can hold a reply back; a path without an entry
  // answers with an empty object.
  return { code: 1, msg: '', data: await (typeof answer === 'function' ? answer(params) : (answer ?? {})) }
}
installClient({ get, post: get })
const askedFor = (path: string) => asked.filter((call) => call[0] === path).map((call) => call[1])

const city = { provinceName: '浙江省', cityName: '杭州市' }
const place = (title: string, lng: number) => ({ title, location: { lng, lat: 30 } })

beforeEach(() => {
  setActivePinia(createPinia())
  asked.length = 0
  // Only these three paths are reset. An entry such as /order/freight stays until a test replaces
  // it.
  Object.assign(replies, { '/region/tree': { tree: [] }, '/shop/detail': {}, '/custom/detail': {} })
})

describe('AppAddressGroup', () => {
  const open = (props = {}) => mount(AppAddressGroup, { props })
  const last = (group: ReturnType<typeof open>) => group.emitted('selectAdress')?.at(-1)?.[0]

  it('starts with the address of the customer', async () => {
    replies['/custom/detail'] = { province: '浙江省', city: '宁波市', address: '江边路1号', lat: 29.8, long: 121.5 }
    const group = open({ customId: 7 })
    await flushPromises()
    // The coordinates come as numbers and leave as strings, and the missing floor becomes ''.
    expect(last(group)).toEqual({
      province: '浙江省',
      city: '宁波市',
      address: '江边路1号',
      floor: '',
      longitude: '121.5',
      latitude: '29.8',
    })
  })

  it('starts in the town of the shop, where the customer has no address', async () => {
    // One group has no customer, the other a customer whose details come back empty; both must
    // fall back to the shop.
    const groups = [open(), open({ customId: 7 })]
    // The shop becomes known only after mounting, so the groups have to follow the store.
    useLoginStore().setMyShopInfo({ province: '浙江省', city: '杭州市' })
    await flushPromises()
    for (const group of groups) {
      group.getComponent({ name: 'AppAreaSel' }).vm.$emit('change', place('会展中心', 120))
      expect(last(group)).toMatchObject({ province: '浙江省', city: '杭州市', address: '会展中心' })
    }
  })

  it('lets anybody choose a city and a place, and drops a place with its city', async () => {
    const group = open()
    group.getComponent(SimpleAddress).vm.$emit('onConfirm', city)
    group.getComponent({ name: 'AppAreaSel' }).vm.$emit('change', place('会展中心', 120))
    expect(last(group)).toMatchObject({ city: '杭州市', address: '会展中心', longitude: '120', latitude: '30' })
    await group.get('[name=floor]').setValue('1708室')
    // The old place lies in the old city, so address, floor and coordinates go together.
    group.getComponent(SimpleAddress).vm.$emit('onConfirm', { ...city, cityName: '宁波市' })
    expect(last(group)).toMatchObject({ city: '宁波市', address: '', floor: '', longitude: '', latitude: '' })
    expect(askedFor('/custom/detail')).toEqual([])
  })
})

describe('AppFormSend', () => {
  function open(given: object = {}) {
    // The name isn't part of the address; it is there to show that updates keep the form's other
    // fields.
    const page = reactive({ form: { name: '王小花', sendType: '3', sendSide: '2', ...given } as any })
    const sheet = mount({
      components: { AppFormSend },
      setup: () => ({ page }),
      template: '<AppFormSend v-model:form="page.form" />',
    })
    const choose = (title: string, lng: number) => {
      // The city has to come first, since choosing one drops the place.
      sheet.getComponent(SimpleAddress).vm.$emit('onConfirm', city)
      sheet.getComponent({ name: 'AppAreaSel' }).vm.$emit('change', place(title, lng))
    }
    const way = (name: string) =>
      sheet
        .findAll('[role=radio]')
        .find((button) => button.text() === name)!
        .trigger('click')
    return { page, sheet, choose, way }
  }

  it('shows the fee of the latest address, whichever reply comes last', async () => {
    const answers: ((fee: number) => void)[] = []
    replies['/order/freight'] = () => new Promise((done) => answers.push((sndCost) => done({ sndCost })))
    const { page, choose } = open()
    choose('远处', 121)
    choose('近处', 120)
    await flushPromises()
    // The later request is answered first. The 40 for 远处 then arrives too late and must not
    // replace the 9.
    answers[1]!(9)
    answers[0]!(40)
    await flushPromises()
    expect(page.form).toMatchObject({ name: '王小花', receiveAddress: '近处', receiveLong: '120', sendCost: 9 })
  })

  it('asks again for another platform, and for nothing while the place is unknown', async () => {
    replies['/order/freight'] = ({ sendSide }: any) => ({ sndCost: sendSide === '4' ? 16 : 9 })
    const { page, sheet, choose } = open()
    await sheet.get('[name=sendSide]').trigger('click')
    sheet.getComponent({ name: 'van-picker' }).vm.$emit('confirm', { selectedValues: ['3'] })
    // Without a place there is nothing to work out a fee for, so changing the platform sends no
    // request.
    expect(askedFor('/order/freight')).toEqual([])
    choose('会展中心', 120)
    // The place is known by now, so this change asks anew and gets 16 instead of 9.
    sheet.getComponent({ name: 'van-picker' }).vm.$emit('confirm', { selectedValues: ['4'] })
    await flushPromises()
    expect(page.form.sendCost).toBe(16)
  })

  it('has no fee for pick-up, and keeps the address for a change of mind', async () => {
    replies['/order/freight'] = { sndCost: 9 }
    const { page, sheet, choose, way } = open()
    choose('会展中心', 120)
    await way('自取')
    await flushPromises()
    // The fee is emptied rather than set to 0, while the address stays in the form.
    expect(page.form).toMatchObject({ sendType: '1', sendCost: '', receiveAddress: '会展中心' })
    await way('快递送')
    await flushPromises()
    // The kept address is enough to get the fee again, without choosing a place anew.
    expect(page.form.sendCost).toBe(9)
    expect((sheet.get('[name=address]').element as HTMLTextAreaElement).value).toBe('会展中心')
  })

  it('puts today before the time, also when the form comes back to it', async () => {
    const { page, sheet } = open({ sendDate: '2020-01-01', sendTime: '2020-01-01 14:30' })
    await flushPromises()
    expect((sheet.get('[name=sendTime]').element as HTMLInputElement).value).toBe('14:30')
    // The field shows only the time; the form gets today's date in front of it in place of the
    // stored 2020-01-01.
    expect(page.form.sendTime).toBe(`${day()} 14:30`)
  })
})

describe('AppDeliveryModule', () => {
  it('starts with the city of the shop and keeps the whole address up to date', async () => {
    replies['/shop/detail'] = { info: { province: '浙江省', city: '杭州市' } }
    const module = mount(AppDeliveryModule)
    await flushPromises()
    const { form } = module.vm
    // The shop's city is filled in already, but the full address stays empty while no street is
    // given.
    expect(form).toMatchObject({ sendType: 3, reachPeriod: '12:00', city: '杭州市', fullAddress: '' })
    form.address = '中山路1号'
    form.floor = '3栋'
    // Read without waiting for a tick, so both must follow the form at once. showAddress joins
    // city, address and floor; fullAddress puts the province before them.
    expect(form).toMatchObject({ showAddress: '杭州市中山路1号3栋', fullAddress: '浙江省杭州市中山路1号3栋' })
    module.getComponent(SimpleAddress).vm.$emit('onConfirm', { ...city, cityName: '宁波市' })
    // Here a new city leaves the typed street and floor alone, unlike in AppAddressGroup.
    expect(form.showAddress).toBe('宁波市中山路1号3栋')
  })

  it('keeps what was typed while pick-up hides it', async () => {
    const module = mount(AppDeliveryModule)
    module.vm.form.receiveUserName = '王小花'
    module.vm.form.anonymity = 1
    // The third button is pick-up, which sets sendType to 1.
    await module.findAll('[role=radio]')[2]!.trigger('click')
    expect(module.text()).toContain('取花日期')
    expect(module.text()).not.toContain('收花人')
    // The hidden fields keep their values, so switching back loses nothing.
    expect(module.vm.form).toMatchObject({ sendType: 1, receiveUserName: '王小花', anonymity: 1 })
  })

  // A day that has passed is emptied, while today is still good.
  it.each([
    ['2020-01-02', ''],
    [day(), day()],
  ])('of a form that was kept it takes over the day %s as "%s"', (reachDate, expected) => {
    const kept = reactive({ ...emptyDelivery(), reachDate })
    mount(AppDeliveryModule, { props: { kept } })
    // The kept object itself is changed, and already while mounting, as nothing is awaited.
    expect(kept.reachDate).toBe(expected)
  })

  it('shows what an order knows, also when a colleague has changed it, and leaves a way without a button alone', async () => {
    const order = {
      sendType: undefined,
      reachDate: '2030-01-02',
      cardInfo: '生日快乐',
      city: '杭州市',
      address: '大剧院',
      showAddress: '新业路39号',
      lat: '30',
      long: '120',
    }
    const module = mount(AppDeliveryModule, { props: { order: reactive(order) as never } })
    await flushPromises()
    // The order's own showAddress is kept; joining its parts would give 杭州市大剧院.
    expect(module.vm.form).toMatchObject({ reachDate: '2030-01-02', cardInfo: '生日快乐', showAddress: '新业路39号' })
    // An order without a way of delivery must not be given the default 3, so no button is checked.
    expect([module.vm.form.sendType, module.findAll('[role=radio][aria-checked=true]').length]).toEqual([undefined, 0])
    expect(module.vm.region).toEqual({ latitude: '30', longitude: '120' })
    // A new order object stands for the colleague's change. Its empty cardInfo has to clear the
    // old text too.
    await module.setProps({ order: reactive({ ...order, address: '音乐厅', cardInfo: '' }) as never })
    expect(module.vm.form).toMatchObject({ cardInfo: '', showAddress: '新业路39号' })
    await module.get('[placeholder=请填写地址]').setValue('中山路')
    // The coordinates belonged to the former place, so typing another address empties them.
    expect(module.vm.region).toEqual({ latitude: '', longitude: '' })
  })
})
