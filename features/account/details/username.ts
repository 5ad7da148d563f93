import type { TextKey } from '../../../ui/texts/texts.ts'

/** In UTF-16 units, as the backend counts. */
export const longestUsername = 50

/** Why an edit is refused as a whole, or nothing. What the present name has may stay: it can come from a provider. */
export function usernameRefusal(text: string, present = ''): TextKey | undefined {
  if (text.match(/[А-Яа-яЁё]/g)?.some(letter => !present.includes(letter))) return 'error_latin_only'
  if (text.length > longestUsername) return 'error_length_limit'
  return undefined
}

/** Drops what a username can't hold, unless the present name has it. */
export const cleanUsername = (text: string, present = '') =>
  [...text].filter(one => allowed.test(one) || ownCharacters.has(one) || present.includes(one)).join('')

/** Latin letters, signs and all beyond the first plane, such as emoji. */
const allowed = /[\x20-\x7E\u2000-\u3300\u{10000}-\u{10FFFF}]/u

export interface SymbolCategory {
  title: TextKey
  symbols: string[]
}

const words = (text: string) => text.split(' ')

/** All signs from one code to another, or a single one. */
const hieroglyphs = (codes: string) =>
  words(codes).flatMap(range => {
    const [first = 0, last = first] = range.split('-').map(code => Number.parseInt(code, 16))
    return Array.from({ length: last - first + 1 }, (_, index) => String.fromCodePoint(first + index))
  })

/** Symbols that decorate a name. */
export const symbolPalettes: Record<'tab_glyphs' | 'tab_emojis', SymbolCategory[]> = {
  tab_glyphs: [
    {
      title: 'symbol_category_flora',
      symbols: words(
        '✻ ✼ ✾ ✿ ❀ ❁ ❃ ❈ ❉ ❊ ✢ ✣ ✤ ✥ ꕥ 𓇬 ⚘ 𓆸 𓆹 𓇊 𓇚 𓇕 𓇗 𓆱 𖧷 ꕤ 𑁍 ᪥ 𖠁 𖠇 𖤣 𖤥 𖡗 𖢨 𖣶 𖦞 𖧧 ༗ 𖣂 𖠺 𖠻 𓄟 𖢔 𐌙 𐊵 𐡘 𐡙 𐡚 ꧁ ꧂',
      ),
    },
    {
      title: 'symbol_category_mystic',
      symbols: words('𖠊 𖢥 𖠌 𖠍 𖠐 𖠅 ꙮ 𖡉 𖢘 𖠑 𖠒 𖡒 𖢂 𖤖 𖠓'),
    },
    {
      title: 'symbol_category_fauna',
      symbols: hieroglyphs(
        '130F0 130DD 130EF 130ED 130F8 130F5 130D7-130D9 130DF 13100-13103 130DA-130DB 130E5 130E0 130DC-130DE 130D2-130D6 130E1-130E2 130E6 130E9 130EB-130EC 130EE 130F2 130F4 130F6-130F7 130F9 130FB 130FD-130FF 13104-13107 13187-13189 1318C 1318F 13197-1319A 13190-13196 1318A 1318D 131A3-131A8 1319B-131A2 1313F-13183 13186',
      ),
    },
  ],
  tab_emojis: [
    {
      title: 'symbol_category_flora',
      symbols: words('🌿 🪴 🌱 ☘️ 🍀 🌺 🌼 🌸 🪷 🥀 🌹 🌷 🌾 🍄 🍁 🍏 🍋 🍒 🍇 🥑'),
    },
    {
      title: 'symbol_category_mystic',
      symbols: words('✨ 🪐 🌙 ⭐️ 🌟 💫 ☀️ 🌤 ⛈ ❄️ 🌬 🌊 🫧 🔥 🔮 🧿 🪞 🗝 📜'),
    },
    {
      title: 'symbol_category_fauna',
      symbols: words('🐸 🐢 🐝 🪲 🦋 🐠 🐡 🐙 🐈 🐆 🦌 🦊 🦅 🦉 🦢 🦎 🐍 🐲 🦕'),
    },
  ],
}

/** Typing on after a symbol must not remove it, nor the mark that makes it an emoji. */
const ownCharacters = new Set(
  Object.values(symbolPalettes).flatMap(categories =>
    categories.flatMap(({ symbols }) => symbols.flatMap(symbol => [...symbol])),
  ),
)
