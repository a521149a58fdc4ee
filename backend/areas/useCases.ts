/*
 * Keeps a shop's list of use cases, which goods refer to by id. Adding and updating share `write`,
 * which reads the form and refuses a name that is taken. Deleting one also takes its id out of the
 * shop's goods.
 */
import { goodsApi } from '../../src/api/goods'
import { byPlace, found, placeOf } from '../lists'
import { on, oneOf, refuse } from '../on'
import { once } from '../once'
import { newId, type ShopBooks } from '../shop'
import { useCases } from '../stock/goods'

on(goodsApi.useCaseList, (_, { shop }) => byPlace(useCases(shop)))

const findUseCase = (shop: ShopBooks, id: unknown) => found(useCases(shop), id, '使用场景不存在')

/**
 * The name is trimmed before it is cut to 20 characters, so spaces in front don't use them up.
 */
const read = ({ useCaseName = '', inTurn, status }: { useCaseName?: string; inTurn?: string; status?: string }) => ({
  useCaseName: useCaseName.trim().slice(0, 20) || refuse('请输入使用场景名称'),
  inTurn: placeOf(inTurn, 0),
  status: oneOf(status, [0, 1]),
})

/** Older ones of the same name stay, and can be changed. */
function write(shop: ShopBooks, scene: { useCaseName?: string }, form: Parameters<typeof read>[0]) {
  const sent = read(form)
  const isTaken = useCases(shop).some(({ useCaseName }) => useCaseName === sent.useCaseName)
  // A row may keep the name it has. A new one comes as an empty object, so for it every taken name
  // is refused.
  if (isTaken && scene.useCaseName !== sent.useCaseName) refuse(`已经有使用场景“${sent.useCaseName}”了`)
  return Object.assign(scene, sent)
}

on(goodsApi.useCaseAdd, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => void useCases(caller.shop).push({ id: newId(), ...write(caller.shop, {}, form) })),
)
on(goodsApi.useCaseUpdate, (form, { shop }) => void write(shop, findUseCase(shop, form.useCaseId), form))
on(goodsApi.useCaseDelete, ({ useCaseId }, { shop }) => {
  const rows = useCases(shop)
  // This refuses an unknown id, so the search below can't end in -1 and remove the last row.
  const { id } = findUseCase(shop, useCaseId)
  rows.splice(
    rows.findIndex((row) => row.id === id),
    1,
  )
  for (const goods of shop.goods) goods.useCaseIdList = goods.useCaseIdList.filter((one) => one !== id)
})
