import { chooseAction, toast } from './dialogs'
import { askPermission } from './permissions'
import { isNative, system } from './shell'

export type PhotoSource = 'camera' | 'album'

interface Choice {
  /** The most that may be chosen. */
  count?: number
  /** Without one the phone asks. */
  source?: PhotoSource
}

/** Opens the phone's picture chooser; nothing when it is cancelled. */
export async function choosePhotos(choice: Choice = {}): Promise<File[]> {
  let { source } = choice
  // Inside Android's shell the chooser offers files only, unless the camera is asked for.
  if (system === 'android' && !source) {
    source = (['camera', 'album'] as const)[await chooseAction(['拍照', '从手机相册选择'])]
    if (!source) return []
  }
  if (isNative && source === 'camera') {
    if (!(await askPermission('camera'))) return []
    // The web view opens choosers for a fresh tap only, and answering the system took too long for this one.
    if (navigator.userActivation?.isActive === false) {
      toast('相机可以用了，请再点一次')
      return []
    }
  }
  return openChooser({ ...choice, source })
}

function openChooser({ count = 1, source }: Choice): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = 'image/*'
  input.multiple = count > 1 && source !== 'camera'
  if (source === 'camera') input.capture = 'environment'
  // Some phones drop a chooser that no page holds while the camera is open.
  input.hidden = true
  document.body.append(input)
  return new Promise((resolve) => {
    const done = () => {
      input.remove()
      resolve([...(input.files ?? [])].slice(0, count))
    }
    input.addEventListener('change', done)
    input.addEventListener('cancel', done)
    input.click()
  })
}

const longestSide = 2560

/** The picture as a JPEG of at most so many bytes; one that fits already, or that can't be read, stays as it is. */
export async function reducePhoto(file: File, limit: number): Promise<File> {
  if (file.size <= limit) return file
  const picture = await createImageBitmap(file).catch(() => undefined)
  if (!picture) return file
  const canvas = document.createElement('canvas')
  let side = Math.min(longestSide, Math.max(picture.width, picture.height))
  try {
    for (; side >= 320; side *= 0.7) {
      const scale = side / Math.max(picture.width, picture.height)
      canvas.width = Math.round(picture.width * scale)
      canvas.height = Math.round(picture.height * scale)
      const paper = canvas.getContext('2d')!
      paper.fillStyle = '#fff'
      paper.fillRect(0, 0, canvas.width, canvas.height)
      paper.drawImage(picture, 0, 0, canvas.width, canvas.height)
      const jpeg = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.85))
      if (jpeg && jpeg.size <= limit)
        return new File([jpeg], file.name.replace(/\.\w+$/, '') + '.jpg', { type: jpeg.type })
    }
    return file
  } finally {
    picture.close()
  }
}
