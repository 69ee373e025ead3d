import { defaultClientConditions, defineConfig } from 'vite'
import { early } from './tools/early.ts'
import { title } from './tools/title.ts'

export default defineConfig({
  // Mini-game hosts and plain file servers put the game into a folder of their own.
  base: './',
  // Decides which "#channel" the build gets, see package.json.
  resolve: { conditions: [...defaultClientConditions, (process.env.VITE_CHANNEL ?? 'Web').toLowerCase()] },
  build: { target: 'es2022', chunkSizeWarningLimit: 700 },
  plugins: [title(), early()],
})
