import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The first draws no window and needs half the processor time. */
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']

/** The browser for the tests: the one named in CHROMIUM, else one on the PATH. */
export function findChromium(): string | undefined {
  const places = (process.env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)))
  return [process.env.CHROMIUM, ...places].find((file) => {
    try {
      if (file) accessSync(file, constants.X_OK)
      return Boolean(file)
    } catch {
      return false
    }
  })
}

function install() {
  const apt = (...args: string[]) => execFileSync('apt-get', args, { stdio: ['ignore', 'ignore', 'inherit'] })
  apt('update', '-qq')
  const add = (name: string) => apt('install', '-y', '-qq', '--no-install-recommends', name)
  try {
    add('chromium-headless-shell')
  } catch {
    add('chromium')
  }
}

if (process.argv[1]?.endsWith('chromium.ts')) {
  if (!findChromium() && process.getuid?.() === 0) {
    try {
      install()
    } catch {
      // The line below says what is missing.
    }
  }
  if (!findChromium()) {
    console.error('The browser tests need Chromium: install it (Debian: apt install chromium) or name it in CHROMIUM.')
    process.exit(1)
  }
}
