/*
 * Lets the user pick from lists on one shared sheet and writes the choice into the form. Each
 * question loads its options, opens the sheet and waits on a promise, which settle resolves with
 * the option, or with nothing when the sheet is closed. The choosers chain such questions, each
 * using the code picked before.
 */
import { reactive, watch } from 'vue'
import { toast } from '@/platform/dialogs'
import type { OnboardingForm } from '@/records/onboarding'
import { applySelectedBank, loadOptionList, type Option, setBankRegion, setMerchantRegion } from './directory'

/** Has regions and branches chosen from the payment company's lists, one sheet after another. */
export function useOptionPicker() {
  const picker = reactive({ show: false, title: '', options: [] as Option[] })
  let answer: ((option?: Option) => void) | undefined

  function settle(option?: Option) {
    // Cleared before the sheet closes, because the watcher below calls settle once more and must
    // find nobody waiting.
    const waiting = answer
    answer = undefined
    picker.show = false
    waiting?.(option)
  }
  watch(
    () => picker.show,
    (isOpen) => isOpen || settle(),
  )

  function openOptionPicker(title: string, options: Option[]) {
    // Ends a question still open with no choice, so that its caller doesn't wait for ever.
    settle()
    Object.assign(picker, { show: true, title, options })
    return new Promise<Option | undefined>((resolve) => (answer = resolve))
  }

  /** Under the mask nobody goes on to another field, where the sheet would open then. */
  async function chooseOption(type: string, parentCode: string, title: string, keyword = '', none = '没有可选数据') {
    const options = await loadOptionList(type, parentCode, keyword, { loading: true })
    if (options.length) return openOptionPicker(title, options)
    toast(none)
    return undefined
  }

  async function chooseRegion({ merchant, settlement }: OnboardingForm, section: 'merchant' | 'settlement') {
    const type = section === 'merchant' ? 'region' : 'bank-region'
    const province = await chooseOption(type, '1', '选择省份')
    const city = province && (await chooseOption(type, province.code, '选择城市'))
    // Backing out of either question leaves the form as it was. After this point province and city
    // are kept even if no county is chosen.
    if (!city) return
    if (section === 'settlement') return setBankRegion(settlement, province, city)
    setMerchantRegion(merchant, province, city)
    const county = await chooseOption(type, city.code, '选择区县')
    if (county) Object.assign(merchant, { countyCode: county.code, countyName: county.name })
  }

  async function chooseBank({ settlement }: OnboardingForm) {
    if (!settlement.cityCode) return toast('请先选择开户地区')
    const { cityCode, bankName } = settlement
    const branch = await chooseOption('bank', cityCode, '选择开户支行', bankName, '没有查询到支行')
    if (branch) applySelectedBank(settlement, branch)
  }

  return { picker, settle, chooseRegion, chooseBank }
}
