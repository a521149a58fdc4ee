/*
 * Runs the uploader from choosing photos to the events it emits, with dialogs, photo picker and
 * backend mocked. The helper choose sets what the picker will give, and open mounts the component,
 * starts the choice and waits for the uploads, so choose has to come first. Requests through the
 * client land in the shared list sent, while an address of the page's own goes through fetch,
 * which its test stubs.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { CallFailure, installClient } from '@/api/endpoint'
import { toast } from '@/platform/dialogs'
import { choosePhotos } from '@/platform/photos'
import AppUploader from './AppUploader.vue'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), showLoading: vi.fn(() => vi.fn()), hideLoading: vi.fn() }))
vi.mock('@/app/usePage', () => ({ onShow: vi.fn() }))
// reducePhoto hands the file back unchanged, so the content sent can be foretold from the file.
vi.mock('@/platform/photos', () => ({ choosePhotos: vi.fn(), reducePhoto: async (file: File) => file }))

const sent: [path: string, form: any][] = []
const post = vi.fn()
installClient({ get: post, post })

beforeEach(() => {
  // Emptied in place, because the mock and the tests hold this same array.
  sent.length = 0
  vi.clearAllMocks()
  post.mockImplementation(async (path: string, form: any) => {
    sent.push([path, form])
    // The address is made from the content received: 'YQ==' decodes to 'a' and gives
    // uploads/a.jpg. A reply thus tells which picture it belongs to.
    const shortUrl = `uploads/${atob(form.content.split(',')[1])}.jpg`
    return { code: 1, data: { url: `https://img/${shortUrl}`, shortUrl } }
  })
})

/**
 * The file holds its name up to the first dot, so a.jpg contains 'a'.
 */
const file = (name: string) => new File([name.split('.')[0]!], name)
const choose = (...names: string[]) => vi.mocked(choosePhotos).mockResolvedValue(names.map(file))

async function open(props: object = {}) {
  const uploader = mount(AppUploader, { props: { imgList: [], ...props } })
  // A failed upload may reject here; the tests judge it by the events and messages instead.
  await uploader.vm.chooseImage().catch(() => undefined)
  await flushPromises()
  return uploader
}

it('sends one request a picture and reports the addresses in the order chosen', async () => {
  choose('a.jpg', 'b.EXE', 'c.png')
  const uploader = await open({ num: 5, prefixShow: true, imgList: ['uploads/0.jpg'] })
  // Of 5 places one is taken, which leaves 4 to choose.
  expect(choosePhotos).toHaveBeenCalledWith({ count: 4 })
  // b.EXE is dropped in spite of its capitals, and c.png goes out labelled as jpeg too.
  expect(sent.map(([path, { content }]) => [path, content])).toEqual([
    ['/upload/save-img', 'data:image/jpeg;base64,YQ=='],
    ['/upload/save-img', 'data:image/jpeg;base64,Yw=='],
  ])
  expect(uploader.emitted('update:imgList')!.at(-1)).toEqual([['uploads/0.jpg', 'uploads/a.jpg', 'uploads/c.jpg']])
  expect(uploader.emitted('currentUpload')).toEqual([[['uploads/a.jpg']], [['uploads/c.jpg']]])
  expect(uploader.emitted('resultData')![0]![0]).toMatchObject({ shortUrl: 'uploads/a.jpg' })
  expect(vi.mocked(toast).mock.calls.flat()).toContain('过滤不符合规范文件')
})

it('sends nothing when no file passes, and keeps what was stored before a refusal', async () => {
  choose('a.exe')
  expect((await open()).emitted()).toEqual({ 'update:busy': [[true], [false]] })
  expect(sent).toEqual([])
  choose('a.jpg', 'b.jpg')
  // The first upload gets the usual reply and the second is refused, so only a.jpg is reported.
  post.mockImplementationOnce(post.getMockImplementation()!).mockRejectedValueOnce(new CallFailure({ code: 0 }))
  expect((await open({ isStorage: true })).emitted('update:imgList')).toEqual([[['https://img/uploads/a.jpg']]])
  expect(sent[0]![0]).toBe('/pic/add')
})

// With manualDel the full list is emitted along with index 0, and removing is left to the parent;
// disabled emits neither event.
it.each([
  [{}, ['b'], undefined],
  [{ manualDel: true }, ['a', 'b'], [[0]]],
  [{ disabled: true }, undefined, undefined],
])('deletes with %j', async (props, left, reported) => {
  const uploader = mount(AppUploader, { props: { imgList: ['a', 'b'], ...props } })
  await uploader.get('.delete').trigger('click')
  expect(uploader.emitted('update:imgList')?.[0]?.[0]).toEqual(left)
  expect(uploader.emitted('delImage')).toEqual(reported)
})

it.each([
  [{ imgList: [] }, true],
  [{ imgList: ['a'], num: 1 }, false],
  [{ imgList: ['a'], multiple: false }, false],
])('offers to add a picture with %j: %s', (props, offered) => {
  expect(mount(AppUploader, { props }).find('.add').exists()).toBe(offered)
})

// The backend's own words are shown if it gives any; a success without an address and a broken
// line share the general message.
it.each([
  ['文件不能超过10M', async () => Response.json({ code: 0, msg: '文件不能超过10M' })],
  ['上传失败', async () => Response.json({ code: 1, data: {} })],
  ['上传失败', () => Promise.reject(new TypeError('no line'))],
])('says why an address of its own has taken nothing: %s', async (reason, answer) => {
  vi.stubGlobal('fetch', vi.fn(answer))
  choose('a.jpg')
  const uploader = await open({ action: '/api/banner' })
  expect(toast).toHaveBeenCalledWith(reason)
  expect(uploader.emitted('update:imgList')).toBeUndefined()
  expect(uploader.emitted('update:busy')!.at(-1)).toEqual([false])
  vi.unstubAllGlobals()
})
