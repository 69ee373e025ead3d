import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: [
      'src/**/*.test.{ts,tsx}',
      'tools/**/*.test.ts',
      'content/**/*.test.ts',
      'server/**/*.test.ts',
      'tests/**/*.test.ts',
    ],
    // What the game writes to its log only matters where something has failed.
    silent: 'passed-only',
    setupFiles: ['src/host/node.ts'],
    // A busy machine takes long; whether the game is fast enough is measured elsewhere.
    testTimeout: 240_000,
    hookTimeout: 120_000,
  },
})
