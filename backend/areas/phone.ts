/*
 * Answers three calls of the phone app: the version check, the registration of a push address,
 * which is kept for each shop, and a fixed list of two videos.
 */
import { adminApi } from '../../src/api/admin'
import { authApi } from '../../src/api/auth'
import { jcApi } from '../../src/api/jc'
import { appVersion } from '../../src/utils/constants'
import { on, onOpen, refuse } from '../on'
import { stored } from '../shop'

onOpen(authApi.getApkVersion, () => ({ version: appVersion.code, updateText: '', mustUpdate: 0 }))

/** Where the notices of each phone go: the push service's address by device. */
const phones = stored('phones', (): Record<string, { clientId: string; adminId: number }> => ({}))

on(adminApi.replaceClientId, ({ id, deviceId }, { shop, account }) => {
  if (!id) refuse('缺少推送编号')
  // A phone without a deviceId is kept under the push id itself. A later call with the same key
  // replaces both the address and the account.
  phones(shop)[deviceId || id!] = { clientId: id!, adminId: account.id }
})

on(jcApi.getJcList, () => ({
  list: [
    { title: '开单收款', url: 'kd.mp4' },
    { title: '采购花材', url: 'cg.mp4' },
  ],
}))
