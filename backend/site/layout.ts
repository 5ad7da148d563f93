import { readFileSync } from 'node:fs'
import type { HonoRequest } from 'hono'
import { html, raw } from 'hono/html'
import { languageOf, spokenLanguage, textIn, type TextKey } from '../texts.ts'

const drawing = (name: string) =>
  raw(readFileSync(new URL(`../../assets/drawings/${name}.svg`, import.meta.url), 'utf8'))

export const mark = drawing('mark')

const styles = raw(`
  :root {
    color-scheme: light dark;
    --text: light-dark(#232323, #e3e3e3);
    --faint: light-dark(#6d6c72, #98979c);
    --ground: light-dark(#efeef3, #141414);
    --card: light-dark(#ffffff, #262624);
    --line: color-mix(in srgb, var(--text) 9%, transparent);
  }
  * { box-sizing: border-box; margin: 0 }
  body {
    display: grid; place-items: center; min-height: 100dvh;
    background: var(--ground); color: var(--text);
    font: 500 15px/1.5 'Manrope Variable', system-ui, sans-serif; -webkit-text-size-adjust: 100%; text-wrap: pretty;
  }
  main { width: 100%; min-height: 100dvh; padding: 40px 20px 32px; background: var(--ground); overflow-wrap: anywhere }
  @media (min-width: 600px) and (pointer: fine) {
    body { background: light-dark(#d9dcd8, #0a0b0a) }
    main {
      width: 390px; min-height: 0; height: min(844px, 100dvh - 32px); overflow-y: auto; scrollbar-width: none;
      border-radius: 44px;
      box-shadow: 0 0 0 9px light-dark(#232323, #2c2c2b), 0 30px 60px -10px rgb(0 0 0 / .35);
    }
  }
  header { margin-bottom: 24px; text-align: center }
  header svg { width: 72px; padding: 10px; border-radius: 22px; background: #fff; box-shadow: 0 8px 30px rgb(113 183 152 / .35) }
  h1 { margin-top: 14px; font: 600 28px/1.2 'Oswald Variable', 'Manrope Variable', system-ui, sans-serif }
  h2 { margin: 0 0 4px; font-size: 15px; font-weight: 700 }
  header p { margin-top: 6px; text-wrap: balance }
  header p, .faint { color: var(--faint); font-size: 13px }
  .card { border-radius: 24px; background: var(--card); padding: 18px }
  .card + .card { margin-top: 12px }
  a { color: inherit; font-weight: 700 }
  button, input { font: inherit; color: inherit }
  button { cursor: pointer; border: 0; background: none }
  :focus-visible { outline: 2px solid #37abdc; outline-offset: 2px }
`)

interface Page {
  title: TextKey
  more?: string
  content(text: (key: TextKey) => string): unknown
}

/** A page of plain HTML in the look of the app, and in the language of whoever asks for it. */
export function layout(request: HonoRequest, { title, more = '', content }: Page) {
  const language = spokenLanguage(languageOf(request.header('Accept-Language')))
  const text = (key: TextKey) => textIn(language, key)
  return html`<!doctype html>
    <html lang="${language}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${text(title)} – Frondaria</title>
        <link rel="stylesheet" href="/fonts/manrope/wght.css" />
        <link rel="stylesheet" href="/fonts/oswald/wght.css" />
        <style>
          ${styles}${raw(more)}
        </style>
      </head>
      <body>
        <main>${content(text)}</main>
      </body>
    </html>`
}
