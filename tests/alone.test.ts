import { expect, test, vi } from 'vitest'

const managers = import.meta.glob('../src/*/**/*Manager.ts')

test('every manager can be the first file of the game that loads', async () => {
  expect(Object.keys(managers)).toContain('../src/shop/ShopManager.ts')
  const failed: string[] = []
  for (const [file, load] of Object.entries(managers)) {
    vi.resetModules()
    await load().catch(error => failed.push(`${file}: ${error}`))
  }
  expect(failed).toEqual([])
})
