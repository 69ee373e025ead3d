import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { createApp } from './app'

test('the server tells the time and hands out newer tables where there are some', async () => {
  const tables = new Map([['WX/2023-06-06', { setting: {} }]])
  const app = createApp({ now: () => 1234, tables })
  expect(await (await app.request('/time/timestamp')).json()).toBe(1234)
  expect(await (await app.request('/config/vemo/WX/2023-06-06.json')).json()).toEqual({ setting: {} })
  expect(await (await app.request('/config/vemo/QQ/2023-06-06.json')).json()).toEqual({})
})

test('a login of the simulated host always names the same player; anything else is refused', async () => {
  const login = async (body: string) => {
    const answer = await createApp().request('/vemo2/WX/login', { method: 'POST', body })
    return answer.status === 200 ? (await answer.json()).openid : answer.status
  }
  expect(await login('{"code":"player-0001.aaaaaaaa"}')).toBe('player-0001')
  expect(await login('{"code":"player-0001.bbbbbbbb"}')).toBe('player-0001')
  for (const body of ['{"code":"../etc.aaaaaaaa"}', '{"code":7}', 'null', 'no json']) {
    expect(await login(body)).toBe(400)
  }
  expect(await login(' '.repeat(2 ** 20 + 1))).toBe(413)
})

test('files with a hash in their name may be kept for ever, others are asked for again', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'game-'))
  for (const file of ['index.html', 'resources.json', 'ui-0.0123456789.webp'])
    writeFileSync(join(folder, file), 'x')
  const app = createApp({ folder })
  const cache = async (path: string) => (await app.request(path)).headers.get('cache-control')
  expect(await cache('/')).toBe('no-cache')
  expect(await cache('/resources.json')).toBe('no-cache')
  expect(await cache('/ui-0.0123456789.webp')).toMatch(/immutable/)
  expect((await app.request('/../package.json')).status).toBe(404)
})
