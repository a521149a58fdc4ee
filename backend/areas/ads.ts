/*
 * Manages a shop's advertisements. Adding and updating both pass the form through read, which
 * checks it and returns the complete fields except the id, with the days turned into seconds. The
 * other handlers look an ad up by id within the shop, or list those of one type.
 */
import { adApi, type AdForm } from '../../src/api/ad'
import { endless } from '../../src/records/shopfront'
import { found, paged, placeOf } from '../lists'
import { on, oneOf, refuse } from '../on'
import { once } from '../once'
import { pictureKey } from '../phone/uploads'
import { newId, type ShopBooks } from '../shop'
import { ads } from '../shopfront/ads'

const find = (shop: ShopBooks, id: unknown) => found(ads(shop), id, '广告不存在')

/** The first or the last second of a day. */
function secondOf(day: string | undefined, time: string, msg: string) {
  // The pattern comes first because Date accepts many other spellings. A month 13 passes the
  // pattern but gives an invalid date, which is refused below.
  const date = new Date(/^\d{4}-\d\d-\d\d$/.test(day ?? '') ? `${day}T${time}` : NaN)
  return Number.isNaN(date.getTime()) ? refuse(msg) : date.getTime() / 1000
}

function read(sent: Partial<Record<keyof AdForm, string>>) {
  // A perpetual ad runs from 0 to endless, and any days sent along are ignored.
  const always = sent.isPerpetual === 'true'
  const startTime = always ? 0 : secondOf(sent.startTime, '00:00:00', '请选择开始时间')
  const endTime = always ? endless : secondOf(sent.endTime, '23:59:59', '请选择结束时间')
  // Start and end may be the same day, as one is its first second and the other its last.
  if (endTime < startTime) refuse('到期时间不能早于开始时间')
  // The style decides the target: 0 keeps the url and sets goodsId to 0, 1 demands a goodsId and
  // empties the url.
  const style = oneOf(sent.style, [0, 1])
  return {
    adName: sent.adName?.trim().slice(0, 50) || refuse('请输入名称'),
    adImgUrl: `/${pictureKey(sent.adImg || refuse('请上传图片'))}`,
    type: oneOf(sent.type, [0, 1]),
    status: oneOf(sent.status, [0, 1]),
    inTurn: placeOf(sent.inTurn, 1),
    style,
    url: style ? '' : (sent.url?.trim() ?? ''),
    goodsId: style ? Number(sent.goodsId) || refuse('请选择商品') : 0,
    startTime,
    endTime,
  }
}

on(adApi.getList, ({ type }, { shop }) => paged(ads(shop).filter((ad) => ad.type === Number(type))))
on(adApi.getDet, ({ id }, { shop }) => find(shop, id))
on(adApi.add, ({ requestId, ...form }, caller) =>
  once(caller, requestId, () => void ads(caller.shop).unshift({ id: newId(), ...read(form) })),
)
// The form is read before anything is assigned, so a refused one leaves the ad as it was.
on(adApi.update, ({ id, ...form }, { shop }) => void Object.assign(find(shop, id), read(form)))
on(adApi.updateStatus, ({ id, status }, { shop }) => {
  find(shop, id).status = oneOf(status, [0, 1])
})
on(adApi.del, ({ id }, { shop }) => {
  const rows = ads(shop)
  rows.splice(rows.indexOf(find(shop, id)), 1)
})
