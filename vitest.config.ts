import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { findChromium } from './tools/chromium.mjs'

const browser = {
  launchOptions: { executablePath: findChromium() },
  // What moves is no place to tap; the journeys go through the app in motion.
  contextOptions: { reducedMotion: 'reduce' as const },
}

/** A busy machine is slow, and not wrong. */
const patience = { testTimeout: 60_000, hookTimeout: 60_000, expect: { poll: { timeout: 30_000 } } }

/** Browsers come after the other tests, and few at a time: more of them only keep each other waiting. */
const browsers = { ...patience, maxWorkers: 3, sequence: { groupOrder: 1 } }

export default defineConfig({
  test: {
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          ...patience,
          name: 'rules, calls and backend',
          include: ['{app,backend,features,model,platform,services,ui}/**/*.test.ts'],
          setupFiles: 'tests/setup.ts',
        },
      },
      {
        extends: './vite.config.ts',
        test: {
          ...browsers,
          name: 'views',
          include: ['**/*.test.tsx'],
          setupFiles: 'tests/setup.ts',
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright(browser),
            instances: [{ browser: 'chromium', viewport: { width: 390, height: 844 } }],
          },
        },
      },
      {
        test: {
          ...browsers,
          name: 'journeys',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/builtApp.ts',
          testTimeout: 180_000,
        },
      },
    ],
  },
})
