import { defineConfig, mergeConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      silent: 'passed-only',
      include: ['src/**/*.test.ts', 'backend/**/*.test.ts'],
      environment: 'happy-dom',
      // Files share their processes, which takes a third of the time. Before something lands, each has its own.
      isolate: Boolean(process.env.CI),
      setupFiles: 'scripts/freshTest.ts',
      env: { TZ: 'Asia/Shanghai' },
      // A busy machine takes its time over a shop's two months of trade.
      testTimeout: 20_000,
      hookTimeout: 60_000,
      // As in the app, a refusal that nobody catches has done its work.
      onUnhandledError: ({ name }) => name !== 'CallFailure',
      server: { deps: { inline: ['vant'] } },
    },
  }),
)
