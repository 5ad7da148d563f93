// Builds the app for one backend and puts it into the Android and the iOS project.
import { execFileSync } from 'node:child_process'
import { existsSync, globSync, readFileSync, writeFileSync } from 'node:fs'
import { buildForPhone } from './build.ts'

const [address = '', team] = process.argv.slice(2)
const backend = /^https?:\/\/[^/]+\/?$/.test(address) && URL.parse(address)
if (!backend) {
  console.error('Which backend is the app for? npm run phone -- https://frondaria.example')
  process.exit(1)
}

const hasGoogle = existsSync('android/app/google-services.json')
const pushes = (['android', 'ios'] as const).filter(system => (system === 'android' ? hasGoogle : team))
console.log(`Building the app for ${backend.origin} …`)
buildForPhone({ folder: 'dist-phone', backend: backend.origin, pushes })

const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string }
const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number)
const settings = {
  MARKETING_VERSION: version,
  CURRENT_PROJECT_VERSION: major * 1_000_000 + minor * 1000 + patch,
  WEB_HOST: backend.hostname,
  SCHEME: backend.protocol.slice(0, -1),
  ...(team && { DEVELOPMENT_TEAM: team, CODE_SIGN_ENTITLEMENTS: 'App/App.entitlements' }),
}
// Gradle and Xcode both read it.
const lines = Object.entries(settings).map(([name, value]) => `${name} = ${value}\n`)
writeFileSync('phone.xcconfig', lines.join(''))

execFileSync(process.execPath, ['node_modules/@capacitor/cli/bin/capacitor', 'sync'], {
  stdio: ['ignore', 'ignore', 'inherit'],
})
// It can end well although a step has failed.
const files = globSync('**/*.*', { cwd: 'dist-phone' })
for (const copy of ['android/app/src/main/assets/public', 'ios/App/App/public']) {
  const missing = files.find(file => !existsSync(`${copy}/${file}`))
  if (missing) throw new Error(`${copy} lacks ${missing}`)
}

console.log('Both projects are filled: "npx cap run android" or "npx cap run ios" puts the app onto a phone.')
if (!hasGoogle) console.log('Android gets no pushes without android/app/google-services.json.')
if (!team)
  console.log('iPhones get no pushes and no web links without your team: npm run phone -- <address> <team>')
