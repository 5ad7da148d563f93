import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { findChromium } from './tools/chromium.mjs'

const browser = { launchOptions: { executablePath: findChromium() } }

export default defineConfig({
  test: {
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          name: 'rules, calls and backend',
          include: ['{backend,model,platform,services,ui}/**/*.test.ts'],
          setupFiles: 'tests/setup.ts',
        },
      },
      {
        extends: './vite.config.ts',
        test: {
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
          name: 'journeys',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/builtApp.ts',
          testTimeout: 60_000,
        },
      },
    ],
  },
})
