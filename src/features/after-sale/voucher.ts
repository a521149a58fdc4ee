import { $formatDate } from '@/utils/date'

interface Voucher {
  customName: string
  amount: number
  /** Where the money has gone. */
  state: string
  customBalance: number
  refundSn: string
}

const [width, height] = [360, 640]
const margin = 24

/** A picture from another host may only be drawn, and taken out again, when that host allows it. */
async function loadPicture(address: string): Promise<ImageBitmap> {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`${address} answered ${reply.status}`)
  return createImageBitmap(await reply.blob())
}

/** Draws what the customer gets to see of a refund, with the code that leads to their balance. Gives a JPEG's address. */
export async function drawVoucher(voucher: Voucher, codeAddress: string): Promise<string> {
  const code = await loadPicture(codeAddress)
  const canvas = document.createElement('canvas')
  // Phones show it at several pixels a point.
  const sharpness = 3
  canvas.width = width * sharpness
  canvas.height = height * sharpness
  const draw = canvas.getContext('2d')!
  draw.scale(sharpness, sharpness)

  const write = (
    text: string,
    x: number,
    y: number,
    size: number,
    colour: string,
    align: CanvasTextAlign = 'center',
  ) => {
    draw.font = `${size}px sans-serif`
    draw.fillStyle = colour
    draw.textAlign = align
    draw.fillText(text, x, y)
  }
  const row = (label: string, value: string, y: number, size = 20, colour = '#333333') => {
    write(label, margin, y, 20, '#666666', 'left')
    write(value, width - margin, y, size, colour, 'right')
  }

  draw.fillStyle = '#ffffff'
  draw.fillRect(0, 0, width, height)
  draw.fillStyle = '#3385ff'
  draw.fillRect(0, 0, width, 126)

  const name = [...(voucher.customName || '客户')]
  write('退款凭证', width / 2, 46, 26, '#ffffff')
  write(name.length > 14 ? `${name.slice(0, 14).join('')}…` : name.join(''), width / 2, 86, 22, '#ffffff')
  write(`¥${voucher.amount}`, width / 2, 180, 44, '#e02020')
  write(voucher.state, width / 2, 208, 22, '#333333')
  row('最新余额', `¥${voucher.customBalance}`, 252, 20, '#3385ff')

  const refundSn = voucher.refundSn || '-'
  let size = 16
  for (; size > 10; size--) {
    draw.font = `${size}px sans-serif`
    if (draw.measureText(refundSn).width <= 224) break
  }
  row('退款单号', refundSn, 288, size)
  row('日期', $formatDate(new Date(), 'YYYY-MM-DD HH:mm'), 324, 16)
  draw.drawImage(code, (width - 180) / 2, 376, 180, 180)
  write('长按识别查看余额明细', width / 2, 592, 18, '#999999')
  return canvas.toDataURL('image/jpeg', 1)
}
