/*
 * Keeps which cloud printers and speakers a shop has bound, and announces money and new orders on
 * its speaker. A shop has one flat record of devices, in which fieldAt makes the key from a place
 * ('', 'make' or 'mt') and a field. The handlers for printers and speakers write to that record,
 * and the listener for notices reads it afresh each time, so a new binding counts from the next
 * notice on.
 */
import { shopApi } from '../../src/api/shop'
import { type DevicePlace, fieldAt, type Printers } from '../../src/records/device'
import { moneyText } from '../../src/utils/money'
import { on, reply } from '../on'
import { devices } from '../phone/devices'
import { onNotice } from '../phone/sockets'
import { shopById, type ShopBooks } from '../shop'

on(shopApi.getPrint, (_, { shop }) => devices(shop))
on(shopApi.getLb, (_, { shop }) => devices(shop))

const bound = reply({ msg: '保存成功' })

/** What is bound is what the form shows: an empty field is not sent, and unbinds. */
function bindPrinters(shop: ShopBooks, place: DevicePlace, sent: Partial<Printers>) {
  // The defaults turn each unsent field into an empty text, so that it overwrites the old value
  // and does not leave it standing.
  const { printSn = '', printKey = '', printLabelSn = '', printLabelKey = '' } = sent
  for (const [field, value] of Object.entries({ printSn, printKey, printLabelSn, printLabelKey }))
    devices(shop)[fieldAt(place, field as keyof Printers)] = value.trim()
  return bound
}

on(shopApi.addCloudPrint, (sent, { shop }) => bindPrinters(shop, '', sent))
on(shopApi.addMakeCloudPrint, (sent, { shop }) => bindPrinters(shop, 'make', sent))
on(shopApi.addMtCloudPrint, (sent, { shop }) => bindPrinters(shop, 'mt', sent))

// The names of the fields tell the place. The version is always among them.
on(shopApi.addCloudLb, (sent, { shop }) => {
  const held = devices(shop)
  for (const place of ['', 'make', 'mt'] as const) {
    const [sn, version] = [fieldAt(place, 'lbSn'), fieldAt(place, 'lbVersion')]
    // A place with neither field in the request is left as it is, so binding one speaker does not
    // unbind the others.
    if (sent[sn] === undefined && sent[version] === undefined) continue
    // If only the version came, the number is stored empty, which unbinds this place.
    Object.assign(held, { [sn]: sent[sn]?.trim() ?? '', [version]: sent[version]?.trim() ?? '' })
  }
  return bound
})

onNotice((shopId, notice) => {
  if (notice.type !== 'money' && notice.type !== 'new_order') return
  // Only the number under lbSn is used here, and with none bound the notice passes in silence.
  const { lbSn } = devices(shopById(shopId)!)
  if (!lbSn) return
  const said = notice.type === 'money' ? `收款${moneyText(notice.amount)}元` : '您有新的订单'
  console.log(`Speaker ${lbSn}: ${said}`)
})
