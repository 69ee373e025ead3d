import { expect, test } from 'vitest'
import { type Host, setHost } from '../../host/Host'
import { retryableImport } from './retryableImport'

setHost({} as Host)

test('a module that fails to load is requested at new addresses until it arrives', async () => {
  const asked: string[] = []
  const fetchModule = async (address: string) => {
    asked.push(address)
    if (asked.length < 3) throw new TypeError(`Failed to fetch dynamically imported module: ${address}`)
    return 'the module'
  }
  const load = retryableImport(() => fetchModule('https://game.test/assets/UIMailView-1a2b.js'), fetchModule)
  await expect(load()).rejects.toThrow()
  await expect(load()).rejects.toThrow()
  expect(await load()).toBe('the module')
  expect(asked.map(address => address.replace('https://game.test/assets/', ''))).toEqual([
    'UIMailView-1a2b.js',
    'UIMailView-1a2b.js?again=1',
    'UIMailView-1a2b.js?again=2',
  ])
})

test('if the error names no address, the module is requested the same way again', async () => {
  let attempts = 0
  const load = retryableImport(async () => {
    if (++attempts === 1) throw new TypeError('Importing a module script failed.')
    return 'the module'
  })
  await expect(load()).rejects.toThrow()
  expect(await load()).toBe('the module')
})
