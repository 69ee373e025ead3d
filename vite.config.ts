import { defaultClientConditions, defineConfig, type Plugin } from 'vite'
import { early } from './tools/early.ts'
import { lists } from './tools/lists.ts'
import { title } from './tools/title.ts'

/** The page starts the renderer with what the game uses: what it could load by itself needn't be there. */
const ownRenderer: Plugin = {
  name: 'own renderer',
  enforce: 'pre',
  resolveId: source => (/\/(browser|webworker)All\.mjs$/.test(source) ? '\0nothing' : null),
  load: id => (id === '\0nothing' ? '' : null),
}

/** The build calls this module's function for each script that the game imports only when it needs it. */
const wholeImports: Plugin = {
  name: 'whole imports',
  apply: 'build',
  enforce: 'pre',
  load: id =>
    id === '\0vite/preload-helper.js'
      ? `export { importWhole as __vitePreload } from '/src/engine/web/importWhole'`
      : null,
}

export default defineConfig({
  // Mini-game hosts and plain file servers put the game into a folder of their own.
  base: './',
  // Decides which "#channel" the build gets, see package.json.
  resolve: { conditions: [...defaultClientConditions, (process.env.VITE_CHANNEL ?? 'Web').toLowerCase()] },
  build: { target: 'es2022', chunkSizeWarningLimit: 700, modulePreload: { polyfill: false } },
  plugins: [title(), lists(), early(), ownRenderer, wholeImports],
})
