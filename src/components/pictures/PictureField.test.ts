/*
 * Deletes pictures through the mounted field, with the question and the backend mocked. The list
 * shrinks as soon as the user agrees, while the path of the removed picture waits inside the
 * component until clean() sends it.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { installClient } from '@/api/endpoint'
import { confirmed } from '@/platform/dialogs'
import PictureField from './PictureField.vue'

vi.mock('@/app/usePage', () => ({ onShow: vi.fn() }))
vi.mock('@/platform/dialogs', () => ({
  confirmed: vi.fn(async () => true),
  toast: vi.fn(),
  showLoading: vi.fn(() => vi.fn()),
  hideLoading: vi.fn(),
}))

it('asks before a picture goes, and deletes its file only once the record is saved', async () => {
  const post = vi.fn(async (_path: string, _form?: object) => ({ code: 1, msg: '', data: {} }))
  installClient({ get: post, post })
  const field = mount(PictureField, {
    props: {
      max: 3,
      modelValue: ['uploads/a.jpg', 'uploads/b.jpg'],
      'onUpdate:modelValue': (list: string[]) => field.setProps({ modelValue: list }),
    },
  })
  const tapDelete = async () => {
    await field.get('.delete').trigger('click')
    await flushPromises()
  }

  // Only the next question is answered with no; after it the mock's default yes applies again, so
  // the second tap removes uploads/a.jpg.
  vi.mocked(confirmed).mockResolvedValueOnce(false)
  await tapDelete()
  expect(field.props('modelValue')).toHaveLength(2)
  await tapDelete()
  expect(field.props('modelValue')).toEqual(['uploads/b.jpg'])
  expect(post).not.toHaveBeenCalled()

  field.vm.clean()
  // The second call must find nothing waiting, or the same file would be deleted twice.
  field.vm.clean()
  expect(post.mock.calls.map(([path, form]) => [path, form])).toEqual([
    ['/upload/delete-files', { filePaths: ['uploads/a.jpg'] }],
  ])
})
