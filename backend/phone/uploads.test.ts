// @vitest-environment node
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import { expect, it, vi } from 'vitest'
import { applyApi2 } from '../../src/api/apply'
import { merchantApi } from '../../src/api/merchant'
import { picTextApi } from '../../src/api/pic-text'
import { app } from '../app'
import { openCounter, owner, shop } from '../orders/testCounter'
import { state } from '../shop'
import { call, dot, sentDot } from '../testing'
import '../areas/uploads'
import { keepFile, removeUnwanted, uploadFolder } from './uploads'

openCounter()

it('keeps a picture for as long as any shop has a record with it', async () => {
  const { shortUrl } = keepFile(shop, dot)
  // The call only marks the file; removeUnwanted then decides. A shop's file is due at once,
  // without the hour that guests get.
  const remove = async () => {
    await owner(picTextApi.delImages, { filePaths: [shortUrl] })
    removeUnwanted()
    return existsSync(join(uploadFolder, shortUrl.slice('uploads/'.length)))
  }
  const [flower] = state.shops[1]!.materials
  // The search goes through the whole state as JSON, so a path in another shop's record counts as
  // well. A file that is kept loses its mark, which is why the second remove has to mark it again.
  flower!.cover = shortUrl
  expect(await remove()).toBe(true)
  flower!.cover = ''
  expect(await remove()).toBe(false)
})

it('keeps a guest’s picture for an hour, and longer only with a record', async () => {
  // Only the date is faked: the calls below still need real timers to finish.
  vi.useFakeTimers({ toFake: ['Date'] })
  const send = async () => {
    return (await call(merchantApi.uploadPic, { content: sentDot })).data.shortUrl
  }
  const [used, left] = [await send(), await send()]
  // From here on a record names the first picture, and none names the second.
  await call(applyApi2.applyRegister, { name: '小满', license: used, from: 2 })
  const kept = () => {
    removeUnwanted()
    return [used, left].map((key) => existsSync(join(uploadFolder, key.slice('uploads/'.length))))
  }
  expect(kept()).toEqual([true, true])
  // One second more than the hour that isDue grants, counted from the time at which the file was
  // written.
  vi.advanceTimersByTime(3601_000)
  expect(kept()).toEqual([true, false])
  vi.useRealTimers()
})

it('refuses a picture that would take seconds to unpack, however small its file', async () => {
  const picture = await createCanvas(1, 1).encode('png')
  // A PNG states its width at byte 16 and its height at byte 20, so a tiny file can claim any
  // size. The same buffer is overwritten each time, which works because keepFile is done with it
  // before the next call.
  const sized = (width: number, height: number) => {
    picture.writeUInt32BE(width, 16)
    picture.writeUInt32BE(height, 20)
    return picture
  }
  // What phones take.
  expect(keepFile(shop, sized(8192, 6144)).url).toMatch(/png$/)
  // 256 million dots, against a limit of 52,428,800. The 8192 × 6144 above are 50,331,648 and just
  // fit.
  expect(() => keepFile(shop, sized(16_000, 16_000))).toThrow('图片尺寸太大')
})

it('takes neither a picture that names no size nor more than fifty at once, and notes only files that it has', async () => {
  // These bytes pass as the start of a JPEG, but end before any size is given.
  expect(() => keepFile(shop, Buffer.from([0xff, 0xd8, 0xff, 0xe0]))).toThrow('图片已损坏')
  const many = (count: number) =>
    owner(merchantApi.uploadPic, { file: JSON.stringify(Array(count).fill({ content: sentDot })) })
  expect([(await many(50)).code, (await many(51)).msg]).toEqual([1, '一次最多上传50个文件'])

  const { shortUrl } = keepFile(shop, dot)
  // They carry the shop's own prefix, so only the missing files keep them off the list.
  const made = Array.from({ length: 100 }, (_, at) => `uploads/${shop.id}-${at}.jpg`)
  // The real path is sent twice and must be noted once.
  await owner(picTextApi.delImages, { filePaths: [...made, shortUrl, shortUrl] })
  expect(state.more.unwantedFiles).toEqual([shortUrl])
})

it('takes a film, but no photo that pages can’t show', () => {
  // The brand stands at bytes 8 to 11, the last that keepFile looks at. Both kinds share "ftyp",
  // so the more special heic has to be tried before mp4.
  const sent = (brand: string) => keepFile(shop, Buffer.from(`\0\0\0\x18ftyp${brand}\0\0\0\0`))
  expect(sent('isom').url).toMatch(/mp4$/)
  expect(() => sent('heic')).toThrow('请换成JPG')
})

it('gives a row a small copy of a large picture', async () => {
  const { smallUrl, url } = keepFile(shop, await createCanvas(2560, 1920).encode('jpeg'))
  const size = async (address: string) => {
    const reply = await app.request(address)
    return (await loadImage(Buffer.from(await reply.arrayBuffer()))).width
  }
  // Two requests for the same copy arrive together: the second waits in the queue and then finds
  // the file that the first has made. The plain address has no resizing query and gets the full
  // width.
  expect(await Promise.all([smallUrl, smallUrl, url].map(size))).toEqual([300, 300, 2560])
  // By now the copy is on the disk and is served without the queue.
  expect(await size(smallUrl)).toBe(300)
})

it('stops a guest who sends too many pictures, and no other one', async () => {
  const send = async (remoteAddress: string, content = sentDot) => {
    const request = { method: 'POST', body: new URLSearchParams({ content }) }
    const reply = await app.request('/api/upload/save-img', request, {
      incoming: { socket: { remoteAddress }, setTimeout() {}, once() {} },
    })
    return (await reply.json()).code
  }
  for (let sent = 0; sent < 50; sent++) expect(await send('203.0.113.7')).toBe(1)
  // The fifty-first picture is refused by address, so a neighbour's first still gets through.
  expect([await send('203.0.113.7'), await send('203.0.113.8')]).toEqual([0, 1])
  // Broken ones leave room for the others'.
  for (let sent = 0; sent < 500; sent++) expect(await send(`198.51.100.${sent % 250}`, 'x')).toBe(0)
  // 250 addresses have sent two broken pictures each, and none of the 500 may count against this
  // guest.
  expect(await send('203.0.113.8')).toBe(1)
})
