import { defineConfig } from 'vite'

export default defineConfig({
  // Mini-game hosts and plain file servers put the game into a folder of their own.
  base: './',
  build: { target: 'es2022' },
})
