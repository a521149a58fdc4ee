// Draws the films that help with signing in and with the shop's daily work, as public/**/*.mp4.
// Needs Chromium and ffmpeg; run it with tsx after a change: `npx tsx scripts/build-films.mjs jc/` draws only those.
import { execFileSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.ts'

/**
 * This path and the films' own are relative to the working directory, so the script has to be
 * started from the project's root.
 */
const logo = readFileSync('public/static/logo.svg', 'utf8')
const phone = (inside) => `<div class="phone">${inside}</div>`
/**
 * Draws a line with a switch at its right: `on` adds the class that turns the switch green, and
 * without it the switch stays grey.
 */
const row = (text, on) => `<div class="row">${text}<i class="${on ? 'on' : ''}"></i></div>`
const field = (text) => `<div class="field">${text}</div>`
const button = (text) => `<div class="button">${text}</div>`

/** Each scene: a heading, a line below it, and a picture. */
const films = {
  apploginremind: [
    ['一键登录不成功？', '三步就能解决', logo],
    ['1　打开移动数据', '一键登录靠手机卡认出您的号码', phone(row('移动数据', true) + row('无线局域网', true))],
    ['2　先关掉无线局域网', '只留移动数据，再回来试一次', phone(row('移动数据', true) + row('无线局域网', false))],
    ['3　还是不行？', '点“短信登录”，收到验证码就能进店', phone(field('手机号') + field('验证码') + button('登录'))],
  ],
  loginremind: [
    ['怎样登录 Petalyst', '两种办法，任选一种', logo],
    ['账号密码登录', '输入手机号和密码', phone(field('手机号') + field('密码') + button('登录'))],
    ['忘记密码？', '点“短信登录”，用验证码进店', phone(field('手机号') + field('验证码') + button('登录'))],
    ['店员还没有账号？', '请店主在“员工管理”里添加您的手机号', logo],
  ],
  getMyDebt: [
    ['还有多少待结订单？', '客户欠多少，一查就清楚', logo],
    ['1　打开客户', '在“客户”里点开要查的客户', phone(field('云栖酒店　　欠款'))],
    ['2　点“待结订单”', '没结清的订单都在这里', phone(field('待结订单') + field('结账记录'))],
    [
      '3　勾选，结清',
      '选好订单和收款方式，一次结清',
      phone(row('¥380', true) + row('¥420', true) + button('结清账单')),
    ],
  ],
  teachPay: [
    ['怎样向批发店付款', '先充值，再用余额付，都在收银台', logo],
    ['1　打开收银台', '在批发店卡片上点“余额”或“更多功能”', phone(field('云上鲜花批发') + button('收银台'))],
    ['2　填金额，选付款方式', '微信、支付宝都可以', phone(field('￥500') + button('微信支付'))],
    ['3　等“充值成功”', '先结清欠款，多出的留作余额', phone(field('余额　　¥500') + row('充值成功', true))],
  ],
  'video/staff': [
    ['登录您的花店', '手机号就是账号', logo],
    ['1　打开“我的”，点登录', '一键登录、短信、密码，任选一种', phone(button('本机号码一键登录') + field('短信登录'))],
    ['2　店员也用自己的手机号', '由店主在“员工管理”里添加', phone(field('顾晓芸') + button('添加员工'))],
  ],
  'jc/kd': [
    ['开单收款', '从选花到收钱，一分钟', logo],
    ['1　选花', '在店铺页点“开单”，点花材加数量', phone(field('红玫瑰　　1扎') + field('尤加利　　2扎'))],
    ['2　选客户', '老客户自动带出会员价', phone(field('王小花') + button('去结算'))],
    ['3　收款', '扫客户的付款码，到账有语音播报', phone(field('合计 ¥128') + button('扫码收款'))],
  ],
  'jc/cg': [
    ['采购花材', '向批发店下单，到货入库', logo],
    ['1　找批发店', '扫批发店的码，或打开它发来的链接', phone(field('云上鲜花批发') + button('进店选花'))],
    ['2　下单付款', '余额、挂账、在线支付都可以', phone(field('红玫瑰　　10扎') + button('提交订单'))],
    ['3　收货入库', '核对数量，填好售价，库存就更新', phone(field('实收　　10扎') + button('确认入库'))],
  ],
  'jc/upgrade': [
    ['开通收款账户', '审核通过后，还差一步认证', logo],
    ['1　保存授权图', '在“商户认证”页点“下载保存”', phone(field('微信授权') + button('下载保存'))],
    ['2　法人扫码', '用法人本人的微信、支付宝识别图中的码', phone(field('识别图中的二维码') + button('确认授权'))],
    ['3　选择商户', '没有可选的，就注册新商家', phone(row('花店', true) + field('注册新商家'))],
    ['4　回来看状态', '显示“已认证”，就能收款了', phone(row('微信', true) + row('支付宝', true))],
  ],
  'jc/warning': [
    ['收款要当心', '钱到账了，再把花交给客户', logo],
    ['别信付款截图', '截图可以伪造，请以到账播报和订单状态为准', phone(field('订单状态') + row('已付款', true))],
    ['不外传验证码', '客服不会向您要密码和验证码', phone(field('验证码') + field('支付密码'))],
  ],
}

/**
 * The body is as large as the browser's viewport, 540 by 960, and `border-box` keeps its padding
 * within that, so a scene fills the picture without being cut off.
 */
const style = `
  * { margin: 0; box-sizing: border-box }
  body { width: 540px; height: 960px; padding: 150px 40px 0; background: linear-gradient(#d9f5e6, #fff); color: #222;
    font-family: sans-serif; text-align: center }
  h1 { font-size: 44px } p { margin: 20px 0 80px; color: #666; font-size: 26px }
  svg { width: 240px; margin-top: 60px }
  .phone { width: 360px; height: 460px; margin: auto; padding: 70px 28px; border: 8px solid #333; border-radius: 44px;
    background: #f5f5f5; font-size: 28px }
  .row, .field, .button { height: 84px; margin-bottom: 20px; padding: 0 22px; border-radius: 16px; background: #fff;
    line-height: 84px; text-align: left }
  .field { color: #999 } .button { background: #09c567; color: #fff; text-align: center }
  i { float: right; width: 72px; height: 42px; margin-top: 21px; border: 4px solid #ccc; border-radius: 21px;
    background: linear-gradient(90deg, #fff 50%, #ccc 50%) }
  i.on { border-color: #09c567; background: linear-gradient(90deg, #09c567 50%, #fff 50%) }`

const folder = mkdtempSync(join(tmpdir(), 'films-'))
const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage({ viewport: { width: 540, height: 960 } })
/**
 * The time from the start of one scene to the start of the next. The half second of cross-fade
 * comes on top of it.
 */
const seconds = 3.5
for (const [name, scenes] of Object.entries(films)) {
  // The first argument picks films by the start of their name: `jc/` draws the four tutorials.
  // Without an argument the empty prefix matches every film.
  if (!name.startsWith(process.argv[2] ?? '')) continue
  const inputs = []
  for (const [index, [heading, line, picture]] of scenes.entries()) {
    // The name may hold a slash: `jc/kd` gives `jc/kd0.png` for its first scene, and Playwright
    // makes the missing folder when it saves the screenshot.
    const path = join(folder, `${name}${index}.png`)
    await page.setContent(`<style>${style}</style><h1>${heading}</h1><p>${line}</p>${picture}`)
    await page.screenshot({ path })
    // Each still is looped for 4 seconds, 3.5 plus the 0.5 in which it overlaps with its
    // neighbour. The order of the inputs gives the numbers that the filter below refers to.
    inputs.push('-loop', '1', '-t', String(seconds + 0.5), '-i', path)
  }
  // Chains the scenes: each step fades the film so far into the next still. With three scenes this
  // gives `[0][1]…[fade1]` and `[fade1][2]…[fade2]`.
  const fades = scenes.slice(1).map((_, index) => {
    const from = index ? `[fade${index}]` : '[0]'
    // The offset counts from the start of the joined film. The first fade begins at 3.5 and leaves
    // 7.5 seconds of film; the second begins at 7, just as those run out. Four scenes make 14.5
    // seconds.
    return `${from}[${index + 1}]xfade=duration=0.5:offset=${seconds * (index + 1)}[fade${index + 1}]`
  })
  // The last fade carries the whole film. A film needs at least two scenes, since a single one has
  // no fade to map.
  const film = ['-filter_complex', fades.join(';'), '-map', `[fade${scenes.length - 1}]`, '-r', '15']
  // `yuv420p` is the pixel format that browsers and phones can commonly play, and it needs an even
  // width and height. `faststart` puts the index at the front, so that playing can begin before
  // the whole file has come.
  const coding = ['-c:v', 'libx264', '-crf', '28', '-pix_fmt', 'yuv420p', '-movflags', '+faststart']
  // Overwrites the former film. ffmpeg makes no folders, so `public/jc` and `public/video` have to
  // exist. If it fails, the call throws and the films after it are not drawn.
  execFileSync('ffmpeg', ['-y', '-loglevel', 'error', ...inputs, ...film, ...coding, `public/${name}.mp4`])
}
await browser.close()
rmSync(folder, { recursive: true })
