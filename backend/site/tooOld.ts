import { spoken, textIn } from '../texts.ts'
import { mark } from './layout.ts'

/** What a phone shows in place of the app when its browser can't run it. No server is there to pick the language. */
export function tooOldPage(): string {
  const texts = Object.fromEntries(spoken.map(language => [language, textIn(language, 'browser_too_old')]))
  return `<!doctype html>
<meta charset="utf-8" />
<meta name="viewport" content="width=device-width" />
<title>Frondaria</title>
<style>
  body { margin: 25vh 32px; background: #efeef3; color: #232323; font: 17px/1.5 sans-serif; text-align: center }
  svg { width: 96px }
</style>
${mark}
<p></p>
<script>
  var texts = ${JSON.stringify(texts)}
  document.querySelector('p').textContent = texts[navigator.language.slice(0, 2)] || texts.en
</script>
`
}
