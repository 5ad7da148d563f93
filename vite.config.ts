import { readFileSync } from 'node:fs'
import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import icons from 'unplugin-icons/vite'
import { defineConfig } from 'vite'

const { version } = JSON.parse(readFileSync(new URL('package.json', import.meta.url), 'utf8'))

/** Icons take the size and colour of the text around them, and are silent: what they mean stands on their button. */
const iconComponent = {
  extension: 'jsx',
  compiler(svg: string) {
    const [, attributes, shapes] = /^<svg([^>]*)>(.*)<\/svg>$/s.exec(svg)!
    const viewBox = /viewBox="([^"]*)"/.exec(attributes!)![1]
    return `import { jsx } from 'react/jsx-runtime'
const shapes = { __html: ${JSON.stringify(shapes)} }
export default props => jsx('svg', {
  viewBox: '${viewBox}', width: '1em', height: '1em', 'aria-hidden': true, ...props, dangerouslySetInnerHTML: shapes,
})`
  },
}

export default defineConfig({
  plugins: [react(), tailwindcss(), icons({ compiler: iconComponent })],
  define: {
    'import.meta.env.VITE_VERSION': JSON.stringify(version),
  },
  build: {
    target: 'es2023',
    reportCompressedSize: false,
    // Pictures within the code would make every page wait that only imports them.
    assetsInlineLimit: path => (path.endsWith('.png') ? false : undefined),
    // What most pages use comes in one file: dozens of small ones take longer, and compress worse.
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [{ name: 'shared', minShareCount: 12, test: /\/(ui|services|model|platform)\/|~icons/ }],
        },
      },
    },
  },
})
