import { existsSync, globSync, readFileSync } from 'node:fs'
import { DOMParser } from '@xmldom/xmldom'
import { expect, test } from 'vitest'
import { languages } from '../ui/texts/texts.ts'

// No tests build the phones' projects, so what a build would find at once is looked for in their files.
const read = (path: string) => readFileSync(path, 'utf8')
const parse = (path: string) => new DOMParser().parseFromString(read(path), 'text/xml').documentElement!
const namesIn = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, name]) => name!)

const android = 'android/app/src/main'
const ios = 'ios/App/App'

test('whatever the Android files name is there', () => {
  const files = globSync([`${android}/res/**/*.xml`, 'android/app/src/*/AndroidManifest.xml'])
  const named = files.flatMap(file => namesIn(read(file), /["'>]@(\w+\/[\w.]+)/g))
  const there = globSync(`${android}/res/**/*.*`).flatMap(file => {
    const [, kind, name] = /res\/(\w+)[^/]*\/(\w+)/.exec(file)!
    if (kind !== 'values') return `${kind}/${name}`
    return [...parse(file).getElementsByTagName('*')].map(
      one => `${one.nodeName}/${one.getAttribute('name')}`,
    )
  })
  expect(there).toEqual(expect.arrayContaining(named))

  const manifest = parse(`${android}/AndroidManifest.xml`)
  for (const activity of manifest.getElementsByTagName('activity')) {
    const path = activity.getAttribute('android:name')!.replace('.', '/')
    expect(existsSync(`${android}/java/app/frondaria${path}.java`)).toBe(true)
  }
})

test('Android asks for nothing that the app does not need', () => {
  const manifests = globSync('node_modules/{*,@*/*}/android/src/main/AndroidManifest.xml')
  const permissions = [`${android}/AndroidManifest.xml`, ...manifests].flatMap(file =>
    namesIn(read(file), /<uses-permission[^>]*"android\.permission\.(\w+)"/g),
  )
  expect(permissions.toSorted()).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'INTERNET',
    'POST_NOTIFICATIONS',
    'VIBRATE',
  ])
})

test('an iPhone gives each reason in the language of the app', () => {
  const info = parse(`${ios}/Info.plist`)
  const keys = [...info.getElementsByTagName('key')].map(key => key.textContent!)
  const { strings } = JSON.parse(read(`${ios}/InfoPlist.xcstrings`))
  expect(Object.keys(strings)).toEqual(keys.filter(key => key.endsWith('UsageDescription')))
  const spoken = languages.map(language => (language === 'zh' ? 'zh-Hans' : language)).toSorted()
  for (const reason of Object.values<{ localizations: object }>(strings))
    expect(Object.keys(reason.localizations)).toEqual(spoken)
  const offered = info.getElementsByTagName('array')[0]!
  expect([...offered.getElementsByTagName('string')].map(one => one.textContent)).toEqual(spoken)
})

test('each file of the iPhone app belongs to its project, and each id there leads somewhere', () => {
  const project = read('ios/App/App.xcodeproj/project.pbxproj')
  for (const file of globSync(`${ios}/*.{swift,xcstrings,xcprivacy,xcassets}`))
    expect(project).toMatch(new RegExp(`${file.slice(ios.length + 1)} in (Sources|Resources) \\*/,`))
  const defined = new Set(namesIn(project, /^\t\t([0-9A-F]{24}) .*= \{/gm))
  expect(namesIn(project, /\b([0-9A-F]{24})\b/g).filter(id => !defined.has(id))).toEqual([])
  for (const file of globSync(`${ios}/*.{entitlements,xcprivacy}`)) parse(file)
})

test('both projects carry each plugin, and leave the version to the command', () => {
  const { dependencies } = JSON.parse(read('package.json'))
  const plugins = Object.keys(dependencies).filter(
    name => name !== '@capacitor/android' && existsSync(`node_modules/${name}/android`),
  )
  const lists = ['android/capacitor.settings.gradle', 'ios/App/CapApp-SPM/Package.swift'].map(read)
  for (const plugin of plugins) for (const list of lists) expect(list).toContain(`node_modules/${plugin}`)
  expect(read('android/app/build.gradle')).not.toMatch(/version(Code|Name) ["\d]/)
  expect(read('ios/App/App.xcodeproj/project.pbxproj')).not.toMatch(/(MARKETING|PROJECT)_VERSION/)
})
