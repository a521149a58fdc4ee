/*
 * Shows a panel with the purpose of the permissions being asked for, and offers the app's settings
 * after a refusal that came without such an explanation. A request passes through `request`, which
 * notes what is missing, `confirm`, which may draw the panel, and `complete`, which takes it down
 * or opens the dialog. They share the module's variables, so one request is followed at a time.
 */
import { type App, createApp } from 'vue'
import { confirmModal } from '@/platform/dialogs'
import { type Grants, listenToPermissions, openAppSettings } from '@/platform/permissions'
import { storage } from '@/platform/storage'
import PermissionPanel from './PermissionPanel.vue'

/** A permission's name and purpose in words for the user, by the system's name of it. */
export type PermissionTexts = Record<string, { name: string; explain: string }>

const isHarmony = /HarmonyOS/i.test(navigator.userAgent)
const refusedKey = 'harmony-refuse-permission'
const refusedBefore = () => storage.getJson<string[]>(refusedKey) ?? []

let texts: PermissionTexts = {}
/** The permissions of the current request that were missing when it began, the last one first. */
let pending: { name: string; granted?: boolean }[] = []
let following = false
/**
 * Starts as true so that the first `stopFunc` passes. While it is false, `stopFunc` keeps the
 * listener and the panel.
 */
let completed = true
let settingsOffered = false
let explained = false

/**
 * Explains every permission while the system asks for it, as Android's app markets demand. A later call only brings
 * new texts while a request is open.
 */
export function listenerFunc(table?: PermissionTexts) {
  if (!table) return
  texts = table
  stopFunc()
  if (following) return
  following = true
  completed = false
  listenToPermissions({ request, confirm, complete })
}

export function stopFunc() {
  if (!completed) return
  following = false
  hidePanel()
  listenToPermissions(undefined)
}

function combined() {
  const known = pending.map(({ name }) => texts[name]).filter((text) => text !== undefined)
  return {
    names: [...new Set(known.map(({ name }) => name))].join('、'),
    explains: [...new Set(known.map(({ explain }) => explain))].join('；'),
  }
}

function request(grants: Grants) {
  // `confirm` may not follow; then `explained` stays false and a refusal leads to the settings.
  settingsOffered = explained = false
  pending = []
  for (const [name, granted] of Object.entries(grants)) if (!granted) pending.unshift({ name })
}

function confirm(names: string[]) {
  const refused = refusedBefore()
  // On HarmonyOS a request is explained again if at least one of its names is not among the stored
  // refusals.
  explained = !isHarmony || !names.every((name) => refused.includes(name))
  const { names: title, explains } = combined()
  if (explained && title) drawPanel(`${title}权限使用说明`, `将获取${title}权限，用于${explains}`)
}

function complete(grants: Grants) {
  const names = Object.keys(grants)
  if (!names.length) return
  for (const entry of pending) entry.granted = grants[entry.name] ?? entry.granted
  if (isHarmony) {
    // Names answered now are taken out first, so a granted one disappears and a refused one is not
    // listed twice.
    const others = refusedBefore().filter((name) => !names.includes(name))
    storage.setJson(refusedKey, [...others, ...names.filter((name) => !grants[name])])
  }

  const { names: title, explains } = combined()
  // `every` is true for an empty list, hence the length; an entry without an answer is not a
  // refusal.
  const refused = pending.length > 0 && pending.every(({ granted }) => granted === false)
  if (refused && !settingsOffered && !explained && title) {
    settingsOffered = true
    const purpose = pending.length > 1 ? '使用相关功能' : explains
    const content = `开启${title}权限后，才能${purpose}`
    return confirmModal({ title: '温馨提示', content, okText: '去设置' }, () => void openAppSettings())
  }
  completed = true
  hidePanel()
}

let panel: App | undefined

function drawPanel(title: string, content: string) {
  if (panel) return
  panel = createApp(PermissionPanel, { title, content })
  panel.mount(document.body.appendChild(document.createElement('div')))
}

function hidePanel() {
  // Unmounting leaves the `div` that `drawPanel` has added to the body; it has to go separately.
  const place = panel?._container as Element | undefined
  panel?.unmount()
  place?.remove()
  panel = undefined
}
