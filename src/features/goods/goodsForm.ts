import type { Code } from '@/records/codes'
import {
  ownGroup,
  type GoodsDetail,
  type GoodsForm,
  type GoodsSpec,
  type SpecForm,
  type SpecGroup,
} from '@/records/goods'
import { changedFields } from '@/utils/changedFields'
import { isMoney } from '@/utils/check'
import { newRequestId } from '@/utils/requestId'

/** The stock of what is always available. */
const plenty = 9999
export const mostPictures = 5

/** The cover that counts: the chosen one while it is among the pictures, else the first. */
export const resolveCoverPath = (shopImg: readonly string[], cover: string): string =>
  shopImg.includes(cover) ? cover : (shopImg[0] ?? '')

/** A new group, or one that takes over what the goods has. */
export const createSpecData = (source: Partial<SpecGroup> = {}): SpecGroup => ({
  id: source.id ?? 0,
  key: source.key ?? newRequestId(),
  specName: source.specName ?? '',
  priceType: source.priceType ?? 1,
  price: source.price ?? '',
  stockSet: source.stockSet ?? 0,
  stock: source.stock ?? 999,
  oldStock: source.oldStock,
  typed: source.typed,
  flowerNum: source.flowerNum ?? 0,
  weight: source.weight || 1,
  sold: source.sold ?? 0,
  shopImg: [...(source.shopImg ?? [])],
  cover: source.cover ?? '',
})

export const randomSold = (): number => 150 + Math.floor(Math.random() * 211)

export const emptyGoodsForm = (): GoodsForm => ({
  name: '',
  priceType: 1,
  price: '',
  stockSet: 0,
  stock: 0,
  flowerNum: 0,
  weight: 1,
  sold: randomSold(),
  shopImg: [],
  cover: '',
  catIds: [],
  useCaseIdList: [],
  autoRise: 1,
  freightType: 1,
  needSend: 0,
  status: 1,
  specEnabled: 0,
  specList: [],
  briefContent: '',
  setItemNum: 0,
})

/** What stands in the fields of a stored goods or group. */
const readSpec = (spec: GoodsSpec | GoodsDetail): SpecForm => ({
  priceType: Number(spec.priceType) === 0 ? 0 : 1,
  price: spec.price,
  stockSet: Number(spec.stockSet) === 0 ? 0 : 1,
  stock: spec.stock,
  oldStock: spec.stock,
  typed: spec.typed ?? 0,
  flowerNum: spec.flowerNum,
  weight: spec.weight,
  sold: spec.sold,
  shopImg: [...spec.shortImgList],
  cover: resolveCoverPath(spec.shortImgList, spec.shortCover),
})

export function readGoods(goods: GoodsDetail): GoodsForm & { id: number } {
  const form = {
    id: goods.id,
    name: goods.name,
    catIds: [...(goods.catIds ?? [])],
    useCaseIdList: (goods.useCaseIdList ?? []).map(Number),
    autoRise: goods.autoRise,
    freightType: goods.freightType,
    needSend: goods.needSend,
    status: goods.status,
    flower: goods.flower ?? 1,
    specEnabled: Number(goods.specEnabled),
    specList: (goods.specList ?? []).map((spec) => ({ id: spec.id, specName: spec.specName, ...readSpec(spec) })),
    ...readSpec(goods),
  }
  syncFormImagesToFirstSpec(form)
  return form
}

/** The first group shows the goods' own pictures … */
export function syncFormImagesToFirstSpec({ specEnabled, specList: [first], shopImg, cover }: GoodsForm) {
  if (specEnabled && first) Object.assign(first, { shopImg: [...shopImg], cover: resolveCoverPath(shopImg, cover) })
}

/** … and the goods those of its first group. */
export function syncFirstSpecImagesToForm(form: GoodsForm) {
  const [first] = form.specList
  if (!form.specEnabled || !first) return
  form.shopImg = [...first.shopImg]
  form.cover = resolveCoverPath(first.shopImg, first.cover)
}

export function toggleSpecs(form: GoodsForm, on: boolean) {
  if (!on) syncFirstSpecImagesToForm(form)
  form.specEnabled = Number(on)
  if (!on) return
  if (!form.specList.length) form.specList = [createSpecData({ ...form, id: 0, key: ownGroup })]
  syncFormImagesToFirstSpec(form)
}

interface NumberRule {
  label: string
  required?: boolean
  kind: 'amount' | 'whole' | 'decimal'
}

export function validateNumberField(value: Code, { label, required, kind }: NumberRule): string {
  const text = String(value ?? '').trim()
  if (!text) return required ? `请输入${label}` : ''
  if (!/^-?\d+(\.\d*)?$/.test(text)) return `${label}必须是数字`
  const number = Number(text)
  if (kind === 'amount' && number <= 0) return `${label}必须是大于0的数字`
  if (number < 0) return `${label}必须是大于等于0的数字`
  if (kind === 'amount' && !isMoney(number)) return `${label}最多两位小数`
  return kind === 'whole' && !Number.isInteger(number) ? `${label}必须是整数` : ''
}

/** What is wrong with the numbers of a goods or of a group, whose place goes before each label. */
function validateGoodsNumberFields(spec: SpecForm, prefix = ''): string {
  const rules: [value: Code, rule: NumberRule][] = [
    [spec.flowerNum, { label: '花支数', kind: 'whole' }],
    [spec.weight, { label: '重量', kind: 'decimal' }],
    [spec.sold, { label: '已售数量', kind: 'whole' }],
  ]
  if (Number(spec.stockSet)) rules.unshift([spec.stock, { label: '库存数量', required: true, kind: 'whole' }])
  if (Number(spec.priceType)) rules.unshift([spec.price, { label: '价格', required: true, kind: 'amount' }])
  for (const [value, rule] of rules) {
    const problem = validateNumberField(value, { ...rule, label: prefix + rule.label })
    if (problem) return problem
  }
  return ''
}

/** What keeps a goods from being saved, and the group in which it stands. */
export function getFormValidateError(form: GoodsForm): { problem: string; group?: number } {
  const { specEnabled, specList } = form
  if (!form.name.trim()) return { problem: '请输入名称' }
  if (specEnabled && !specList.length) return { problem: '请至少添加一个规格组' }

  const group = specEnabled ? specList.findIndex((spec, index) => specProblem(spec, index)) : -1
  if (group >= 0) return { problem: specProblem(specList[group]!, group), group }
  const problem = specEnabled ? '' : validateGoodsNumberFields(form)
  if (problem) return { problem }

  if (!form.catIds.length) return { problem: '请选择分类' }
  return { problem: (specEnabled ? specList[0]! : form).shopImg.length ? '' : '请上传图片' }
}

function specProblem(spec: SpecGroup, index: number): string {
  const prefix = `规格${index + 1}`
  return spec.specName.trim() ? validateGoodsNumberFields(spec, prefix) : `请输入${prefix}名称`
}

const submitted = (spec: SpecForm): SpecForm => ({
  priceType: Number(spec.priceType),
  price: Number(spec.priceType) ? Number(spec.price) : 0,
  stockSet: Number(spec.stockSet),
  stock: Number(spec.stockSet) ? Number(spec.stock) : plenty,
  oldStock: spec.oldStock,
  typed: spec.typed,
  flowerNum: Number(spec.flowerNum),
  weight: spec.weight === '' ? 1 : Number(spec.weight),
  sold: Number(spec.sold),
  shopImg: spec.shopImg,
  cover: resolveCoverPath(spec.shopImg, spec.cover),
})

/** The goods as the backend takes it; with groups, the first one's figures are also those of the goods. */
export function normalizeSpecSubmitData(form: GoodsForm) {
  const groups = form.specEnabled ? form.specList : []
  const first = submitted(groups[0] ?? form)
  return {
    ...form,
    ...first,
    shortCover: first.cover,
    specName: groups[0]?.specName ?? '',
    goodsStyle: Number(form.specEnabled),
    specList: groups.map(({ id, key, specName, ...spec }): SpecGroup => ({ id, key, specName, ...submitted(spec) })),
  }
}

/** The spec groups of a goods. One without any is a group itself: somebody may make it the first of several. */
const groupsOf = (form: GoodsForm): SpecGroup[] =>
  form.specList.length ? form.specList : [{ specName: '', ...form, id: 0, key: ownGroup }]

const nameOf = ({ id, key }: SpecGroup) => id || key

/** Categories and use cases are sent as whole lists: those that were ticked here, and the rest as it is `there` by now. */
export function followTicks(form: GoodsForm, known: GoodsForm[], there: GoodsForm) {
  for (const field of ['catIds', 'useCaseIdList'] as const) {
    const here = form[field]
    const isOwn = (id: number) => known.some((one) => one[field].includes(id) !== here.includes(id))
    const all = [...new Set([...there[field], ...here])]
    const ticked = all.filter((id) => (isOwn(id) ? here : there[field]).includes(id))
    // Two phones may each have taken out the category that the other one has left.
    if (ticked.length || field !== 'catIds') form[field] = ticked
  }
}

/**
 * The goods as the backend takes it, with all that has changed in it and in its spec groups. What the backend may hold is
 * `known`: the goods as it was loaded, and as each try has sent it that got no answer.
 */
export function goodsChanges(form: GoodsForm, known: GoodsForm[]) {
  const now = normalizeSpecSubmitData(form)
  const earlier = known.map(normalizeSpecSubmitData)
  const groups = earlier.map(groupsOf)
  const find = (list: SpecGroup[], group: SpecGroup) => list.find((one) => nameOf(one) === nameOf(group))
  const specList = now.specList.map((group) => {
    const same = groups.map((list) => find(list, group))
    return { ...group, changed: same.every((one) => !!one) ? changedFields(group, same) : undefined }
  })
  const removed = groups.flat().filter((group) => !find(groupsOf(now), group))
  return { ...now, specList, changed: changedFields<GoodsForm>(now, earlier), removed: removed.map(nameOf).join(',') }
}
