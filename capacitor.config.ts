import type { CapacitorConfig } from '@capacitor/cli'
import { existsSync } from 'node:fs'
import { dependencies } from './package.json'

/**
 * Push notices on Android need the shop's own key file. Without it their plug-in would end the app at the first
 * login, so it stays out of the build and the app does without notices.
 */
const pushKeys = existsSync('android/app/google-services.json')
const withoutPush = Object.keys(dependencies).filter((name) => /capacitor(?!.*push)/.test(name))

const config: CapacitorConfig = {
  appId: 'app.petalyst.florist',
  appName: 'Petalyst',
  webDir: 'dist',
  backgroundColor: '#f5f5f5',
  android: {
    adjustMarginsForEdgeToEdge: 'auto',
    ...(!pushKeys && { includePlugins: withoutPush }),
  },
  plugins: {
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
  },
}

export default config
