import { readFileSync } from 'node:fs'
import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import icons from 'unplugin-icons/vite'
import { defineConfig } from 'vite'

const { version } = JSON.parse(readFileSync(new URL('package.json', import.meta.url), 'utf8'))

/**
 * Icons take the size and colour of the text around them, and are silent: what they mean stands on their button. All of
 * this set are one path each. To have the browser parse it anew each time was a tenth of what a post costs in a list.
 */
const iconComponent = {
  extension: 'jsx',
  compiler(svg: string) {
    const [, viewBox, d] = /viewBox="([^"]*)".*<path fill="currentColor" d="([^"]*)"\/><\/svg>$/s.exec(svg)!
    return `import { jsx } from 'react/jsx-runtime'
const children = jsx('path', { fill: 'currentColor', d: '${d}' })
export default props => jsx('svg', {
  viewBox: '${viewBox}', width: '1em', height: '1em', 'aria-hidden': true, ...props, children,
})`
  },
}

/** One file for one of the first pages: whatever it needs and those before it don't. */
function fileOf(page: string, name: string) {
  const known = new Map<string, boolean>()
  const isNeeded = (id: string, graph: Graph): boolean => {
    if (!known.has(id)) {
      // Libraries may import each other in a circle.
      known.set(id, false)
      const importers = graph.getModuleInfo(id)?.importers ?? []
      known.set(id, id.endsWith(page) || importers.some(importer => isNeeded(importer, graph)))
    }
    return known.get(id)!
  }
  return { name: (id: string, graph: Graph) => (isNeeded(id, graph) ? name : null), debugName: name }
}

interface Graph {
  getModuleInfo(id: string): { importers: string[] } | null
}

export default defineConfig({
  plugins: [react(), tailwindcss(), icons({ compiler: iconComponent })],
  css: {
    postcss: {
      plugins: [
        {
          postcssPlugin: 'mixed-colours',
          // Whatever runs the app can mix colours. To ask so for each of them makes a tenth of the style sheet.
          AtRule: {
            supports: rule => void (rule.params.includes('color-mix') && rule.replaceWith(rule.nodes)),
          },
        },
      ],
    },
  },
  define: {
    'import.meta.env.VITE_VERSION': JSON.stringify(version),
  },
  build: {
    target: 'es2023',
    // These know light-dark(): written for older ones, a part of a page could not have a theme of its own.
    cssTarget: ['chrome123', 'firefox120', 'safari17.5'],
    reportCompressedSize: false,
    // Pictures within the code would make every page wait that only imports them.
    assetsInlineLimit: path => (path.endsWith('.png') ? false : undefined),
    // Dozens of small files take longer, and compress worse.
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: 'index', tags: ['$initial'] },
            fileOf('/OnboardingScreen.tsx', 'signIn'),
            fileOf('/app/Shell.tsx', 'shell'),
            fileOf('/PlantCollectionScreen.tsx', 'collection'),
            { name: 'shared', minShareCount: 12, test: /\/(ui|services|model|platform)\/|~icons/ },
          ],
        },
      },
    },
  },
})
