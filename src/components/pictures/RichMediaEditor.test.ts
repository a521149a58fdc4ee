/*
 * Checks how stored blocks are normalised and then edits them through the mounted editor, by the
 * texts on its buttons. The helper open wraps the editor in a small page whose ref takes the
 * v-model changes and whose removed list gathers the paths from collect-delete. Uploads go through
 * a stubbed fetch that answers by file name, and deletions through the installed client's post.
 * Both mocks are shared and lose their recorded calls before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { installClient } from '@/api/endpoint'
import { toast } from '@/platform/dialogs'
import { choosePhotos } from '@/platform/photos'
import RichMediaEditor from './RichMediaEditor.vue'
import { normalBlocks, type RichBlock } from './richMedia'

vi.mock('@/platform/dialogs', () => ({
  confirmed: async () => true,
  toast: vi.fn(),
  showLoading: vi.fn(() => vi.fn()),
  hideLoading: vi.fn(),
}))
vi.mock('@/platform/photos', () => ({ choosePhotos: vi.fn(), reducePhoto: async (file: File) => file }))

const post = vi.fn(async () => ({ code: 1, msg: '', data: {} }))
installClient({ get: post, post })

const fetched = vi.fn()
beforeEach(() => {
  vi.clearAllMocks()
  vi.stubGlobal('fetch', fetched)
  // The file name decides the reply: 'bad' is refused, and another name comes back as the stored
  // path, so tests can foretell a block's content.
  fetched.mockImplementation(async (_url: string, { body }: { body: FormData }) => {
    const name = (body.get('file') as File).name
    return new Response(JSON.stringify(name === 'bad' ? { code: 0 } : { code: 1, data: { shortUrl: name } }))
  })
})

function open(blocks: RichBlock[], props: object = {}) {
  const list = ref(blocks)
  const removed: string[][] = []
  const page = mount({
    components: { RichMediaEditor },
    // The template unwraps the ref, so v-model writes the editor's changes into list.value.
    setup: () => ({ list, props, removed }),
    template: `<RichMediaEditor ref="editor" v-model="list" v-bind="props" action="/upload"
      @collect-delete="({ filePaths }) => removed.push(filePaths)" />`,
  })
  const editor = page.getComponent(RichMediaEditor)
  const tap = async (text: string, at = 0) => {
    // The whole text has to match, so 添加 doesn't find 添加图片. With several equal buttons, at picks
    // one in page order.
    const found = page.findAll('button').filter((button) => button.text() === text)
    await found[at]!.trigger('click')
    await flushPromises()
  }
  const choose = async (...names: string[]) => {
    // The picker's answer has to be set before the tap that opens it.
    vi.mocked(choosePhotos).mockResolvedValue(names.map((name) => new File(['x'], name)))
    await tap('从手机相册选择')
    // Passes through the event loop once, so that the upload and the reading of its reply can
    // finish before the flush.
    await new Promise((done) => setTimeout(done))
    await flushPromises()
  }
  return { list, removed, editor, tap, choose }
}

const text = (content: string) => ({ type: 3, content })
const small = (...content: string[]) => ({ type: 2, content })

describe('normalBlocks', () => {
  // A type that is missing or 0 becomes 3, and '2' becomes a number. Small pictures need a list,
  // so the text 'a' gives way to an empty one, while the unknown type 5 stays as it is.
  it.each([
    [
      [{ type: '2', content: 'a' }, { content: 'b' }, { type: 0 }, { type: 5, content: 'c' }],
      [small(), text('b'), text(''), { type: 5, content: 'c' }],
    ],
    [[], undefined],
    [[text('a'), null], undefined],
    ['text', undefined],
  ])('%j', (list, blocks) => expect(normalBlocks(list)).toEqual(blocks))
})

describe('RichMediaEditor', () => {
  it('adds, orders and deletes blocks, and says nothing before the first change', async () => {
    const { list, editor, tap } = open([])
    // A change wrongly told on opening could come a tick late, so pending work runs first.
    await flushPromises()
    expect(editor.emitted('change')).toBeUndefined()
    await tap('文字')
    await editor.get('textarea').setValue('一')
    await tap('文字')
    await editor.findAll('textarea')[1]!.setValue('二')
    // The first block can't go higher, so this changes nothing; 置顶 on the second block then lifts
    // 二 above 一.
    await tap('上移', 0)
    await tap('置顶', 1)
    expect(list.value).toEqual([text('二'), text('一')])
    await tap('删除', 0)
    expect(list.value).toEqual([text('一')])
  })

  it('puts a big picture below the block that asked for it', async () => {
    const { list, tap, choose } = open([text('一'), text('二')])
    await tap('添加', 0)
    await tap('向下添加大图')
    await choose('rose.jpg')
    // The picture lands between the texts, not at the end of the list.
    expect(list.value).toEqual([text('一'), { type: 1, content: 'rose.jpg' }, text('二')])
    const { body, headers } = fetched.mock.calls[0]![1]
    expect([body.get('rootPath'), headers]).toEqual(['uploads_pic_text', { token: '' }])
  })

  it('holds at most 15 small pictures in a block', async () => {
    // 12 pictures leave room for 3, so of the five chosen '4' and '5' are dropped.
    const { list, tap, choose } = open([small(...Array.from({ length: 12 }, (_, at) => `old${at}`))])
    await tap('添加图片')
    await choose('1', '2', '3', '4', '5')
    expect((list.value[0]!.content as string[]).slice(11)).toEqual(['old11', '1', '2', '3'])
  })

  it('adds none of several pictures when one fails', async () => {
    const { list, tap, choose } = open([])
    await tap('小图')
    await choose('good', 'bad')
    // 'good' was uploaded too, yet neither it nor an empty block may stay.
    expect(list.value).toEqual([])
    expect(toast).toHaveBeenCalledWith('图片上传失败')
  })

  it('leaves the stored files of removed pictures to the page, or deletes them', async () => {
    const deferred = open([small('a', 'b'), { type: 1, content: 'c' }], { deferDelete: true })
    await deferred.editor.get('.remove').trigger('click')
    await flushPromises()
    await deferred.tap('删除', 1)
    // Each removal reports its own paths, and the post mock stays unused.
    expect([deferred.list.value, deferred.removed]).toEqual([[small('b')], [['a'], ['c']]])
    expect(post).not.toHaveBeenCalled()

    const direct = open([small('a', 'b')])
    await direct.tap('删除')
    // Without deferDelete the paths of the whole block go to the backend in one request.
    expect(post.mock.calls[0]!.slice(0, 2)).toEqual(['/upload/delete-files', { filePaths: ['a', 'b'] }])
  })
  it('takes one picture for one that is removed twice on a slow line', async () => {
    const answers: (() => void)[] = []
    post.mockImplementation(() => new Promise((done) => answers.push(() => done({ code: 1, msg: '', data: {} }))))
    const { list, editor } = open([small('a', 'b', 'c')])
    // Both taps come before an answer, while 'a' is still first in the list. Removing by position
    // once the answers arrive would take 'b' as well.
    for (let tap = 0; tap < 2; tap++) await editor.get('.remove').trigger('click')
    await flushPromises()
    answers.forEach((answer) => answer())
    await flushPromises()
    expect(list.value).toEqual([small('b', 'c')])
  })
})
