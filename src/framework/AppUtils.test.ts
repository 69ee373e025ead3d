import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ChannalID } from './channels'

beforeEach(() => {
  vi.resetModules()
})

afterEach(() => {
  vi.unstubAllEnvs()
})

const buildWith = async (settings: Record<string, string | boolean>) => {
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value as string)
  return (await import('./AppUtils')).AppUtils
}

test('a build without settings is the browser build and contains no server address or key', async () => {
  const names = ['CHANNEL', 'GAME_SERVER', 'URL_HEAD', 'PLACEHOLDER_APP_ID', 'TA_APP_ID']
  const app = await buildWith(Object.fromEntries(names.map(name => [`VITE_${name}`, ''])))
  expect({ ...app }).toMatchObject({
    channalID: ChannalID.Web,
    HttpServerUrl: '/vemo2',
    urlHead: 'https://',
    placeholderAppId: '',
    taAppId: '',
  })
})

test.each([
  { DEV: false, VITE_CHANNEL: 'Web', devHooks: true },
  { DEV: false, VITE_CHANNEL: 'WX', devHooks: false },
  { DEV: false, VITE_CHANNEL: 'QQ', devHooks: false },
  { DEV: true, VITE_CHANNEL: 'WX', devHooks: true },
])('a $VITE_CHANNEL build with DEV $DEV has test switches and console hooks: $devHooks', async build => {
  const { devHooks, ...settings } = build
  expect((await buildWith(settings)).hasDevHooks).toBe(devHooks)
})

test('resetSwitches restores the settings of the build', async () => {
  const app = await buildWith({ VITE_CHANNEL: 'WX', VITE_GAME_SERVER: 'game.test:8080' })
  const before = { ...app }
  Object.assign(app, { isTest: true, isVideoVersion: false, HttpServerUrl: 'elsewhere' })
  app.resetSwitches()
  expect({ ...app }).toEqual(before)
  expect(app.HttpServerUrl).toBe('game.test:8080/vemo2')
})
