// @vitest-environment node
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { picTextApi } from '../../src/api/pic-text'
import { openCounter, owner, shop } from '../orders/testCounter'
import { state } from '../shop'
import '../areas/uploads'
import { keepFile, uploadFolder } from './uploads'

openCounter()

it('keeps a picture for as long as any shop has a record with it', async () => {
  const { shortUrl } = keepFile(shop, Buffer.from([0xff, 0xd8, 0xff, 0xe0]))
  const remove = async () => {
    await owner(picTextApi.delImages, { filePaths: [shortUrl] })
    return existsSync(join(uploadFolder, shortUrl.slice('uploads/'.length)))
  }
  const [flower] = state.shops[1]!.materials
  flower!.cover = shortUrl
  expect(await remove()).toBe(true)
  flower!.cover = ''
  expect(await remove()).toBe(false)
})
