import { existsSync, readFileSync } from 'node:fs'
import type { CapacitorConfig } from '@capacitor/cli'

/** A page that came over https shows no pictures over http, as from a backend on one's own desk. */
const isPlain =
  existsSync('phone.xcconfig') && readFileSync('phone.xcconfig', 'utf8').includes('SCHEME = http\n')

export default {
  appId: 'app.frondaria',
  appName: 'Frondaria',
  webDir: 'dist-phone',
  server: { androidScheme: isPlain ? 'http' : 'https' },
  android: { minWebViewVersion: 123 },
  plugins: { SystemBars: { insetsHandling: 'native', initialViewportFitValueHint: 'cover' } },
} satisfies CapacitorConfig
