/** The phone shell puts itself into the page before the app starts; a browser has none. */
interface Shell {
  getPlatform(): 'android' | 'ios'
  isPluginAvailable(name: string): boolean
}

const shell = (window as { Capacitor?: Shell }).Capacitor

export const system: 'android' | 'ios' | 'web' = shell?.getPlatform() ?? 'web'

export const isNative = system !== 'web'

/** Whether the shell was built with this plug-in. */
export const hasPlugin = (name: string): boolean => shell?.isPluginAvailable(name) ?? false
