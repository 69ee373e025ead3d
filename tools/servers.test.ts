import { expect, test } from 'vitest'
import { serversFor } from './servers'

const own = 'http://localhost:8080/'
const all = (server: string) => ({
  VITE_GAME_SERVER: server,
  VITE_CONFIG_SERVER: server,
  VITE_RESOURCE_SERVER: server,
  VITE_TIME_SERVER: `${server}/time/`,
})

test('a build uses the servers in its settings by https, or this machine if there are none', () => {
  const settings = { VITE_GAME_SERVER: 'game.test' }
  expect({ ...settings, ...serversFor(settings, own) }).toEqual(all('game.test'))
  expect({ ...all('game.test'), ...serversFor(all('game.test'), own) }).toEqual(all('game.test'))
  expect(serversFor({}, own)).toEqual({ VITE_URL_HEAD: 'http://', ...all('localhost:8080') })
  expect(serversFor({})).toEqual({})
})

test('a server address with "https://" is refused, and the error names its setting', () => {
  expect(() => serversFor({ VITE_TIME_SERVER: 'https://game.test/time/' })).toThrow(/VITE_TIME_SERVER/)
})
