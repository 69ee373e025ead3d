import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { createApp } from './app'
import { channelsFrom } from './channels'
import { serveGame } from './serve'

test('the server tells the time and hands out newer tables where there are some', async () => {
  const tables = new Map([['WX/2023-06-06', { setting: {} }]])
  const app = createApp({ now: () => 1234, tables })
  expect(await (await app.request('/time/timestamp')).json()).toBe(1234)
  expect(await (await app.request('/config/vemo/WX/2023-06-06.json')).json()).toEqual({ setting: {} })
  expect(await (await app.request('/config/vemo/QQ/2023-06-06.json')).json()).toEqual({})
})

test('only a valid login code gives a player id; anything else is refused and not stored', async () => {
  const query = vi.fn(async () => [])
  const app = createApp({ channels: channelsFrom({}), database: { query } as never })
  const login = async (body: string, channel = 'WX') => {
    const answer = await app.request(`/vemo2/${channel}/login`, { method: 'POST', body })
    return answer.status === 200 ? (await answer.json()).openid : answer.status
  }
  expect(await login('{"code":"player-0001.aaaaaaaa"}')).toBe('player-0001')
  expect(await login('{"code":"player-0001.bbbbbbbb"}')).toBe('player-0001')
  expect(query).toHaveBeenCalledTimes(2)
  for (const body of ['{"code":"../etc.aaaaaaaa"}', '{"code":7}', 'null', 'no json']) {
    expect(await login(body), JSON.stringify(body)).toBe(400)
  }
  expect(await login('{"code":"player-0001.aaaaaaaa"}', 'constructor')).toBe(400)
  expect(await login(' '.repeat(2 ** 22 + 1))).toBe(413)
  expect(query).toHaveBeenCalledTimes(2)
})

test("a login code is checked by the host's own server, and only a valid answer counts", async () => {
  const answers: Record<string, [status: number, body: string]> = {
    'a%26b': [200, '{"openid":"anna","session_key":"k"}'],
    used: [200, '{"openid":"anna","errcode":40163}'],
    broken: [502, '{"openid":"anna"}'],
    strange: [200, '{"openid":"../anna"}'],
    page: [200, '<html>'],
  }
  const host = createServer((request, answer) => {
    const [status, body] = answers[request.url!.replace('/?secret=s&code=', '')]!
    answer.writeHead(status).end(body)
  })
  await new Promise<void>(done => host.listen(0, done))
  const { port } = host.address() as AddressInfo
  const { identify } = channelsFrom({ WX_LOGIN_URL: `http://localhost:${port}/?secret=s&code=` }).WX!
  const told = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(await identify('a&b')).toBe('anna')
  for (const code of ['used', 'broken', 'strange', 'page'])
    expect(await identify(code), JSON.stringify(code)).toBeNull()
  // The log says why, but contains nothing that would let anybody log in.
  expect(told.mock.calls.flat()).toEqual(
    ['200, errcode 40163', '502, no player', '200, no player', '200, no player'].map(
      reason => `The host refuses a login: status ${reason}`,
    ),
  )
  host.close()
  host.closeAllConnections()
  await expect(identify('a&b')).rejects.toThrow(/^The host tells nobody's login: [A-Z_]+$/)
})

test.each([
  'host.example/login?secret=hush&code=',
  'https://host example/login?secret=hush&code=',
  'https://host.example/login?secret=hush&code= ',
  'https://host.example:99999/login?secret=hush&code=',
  'https://me:hush@host.example/login?code=',
  'https://host.example/login?secret=hu#sh&code=',
])('the login address %s is refused without revealing the secret in it', address => {
  const start = () => channelsFrom({ WX_LOGIN_URL: address })
  expect(start).toThrow(/^The setting WX_LOGIN_URL must be a whole address that begins with "https:\/\/"$/)
})

test('a server refuses to start on a taken port, unless it may move to another one', async () => {
  const first = await serveGame({ port: 0 })
  const port = Number(new URL(first.url).port)
  await expect(serveGame({ port })).rejects.toThrow(`The port ${port} is taken`)
  const other = await serveGame({ port, isMovable: true })
  expect(Number(new URL(other.url).port)).toBeGreaterThan(port)
  await Promise.all([first.close(), other.close()])
})

test('a server that is stopping still answers open requests, but takes no new ones', async () => {
  const questions: (() => void)[] = []
  const query = () => new Promise((_, fail) => questions.push(() => fail(new Error('away'))))
  const { url, close } = await serveGame({ port: 0, database: { query } as never })
  const health = fetch(`${url}health`)
  await vi.waitFor(() => expect(questions).toHaveLength(1))
  const closed = close()
  await expect(fetch(`${url}health`)).rejects.toThrow()
  questions[0]!()
  expect((await health).status).toBe(503)
  await closed
})

test('while the database hangs, health checks fail, and only one query is sent for them', async () => {
  const query = vi.fn(() => new Promise(() => {}))
  const app = createApp({ database: { query } as never })
  const answers = await Promise.all([1, 2, 3].map(() => app.request('/health')))
  expect(answers.map(({ status }) => status)).toEqual([503, 503, 503])
  expect(query).toHaveBeenCalledOnce()
})

test('a local server can be reached only from this machine', async () => {
  const { url, close } = await serveGame({ port: 0, isLocal: true })
  const { port } = new URL(url)
  expect((await fetch(`http://127.0.0.1:${port}/time/timestamp`)).status).toBe(200)
  // Stands for an address at which other machines would reach this one.
  await expect(fetch(`http://127.0.0.2:${port}/time/timestamp`)).rejects.toThrow()
  await close()
})

test('every response forbids content sniffing, even an error', async () => {
  const query = async () => {
    throw new Error('broken')
  }
  const app = createApp({ channels: channelsFrom({}), database: { query } as never })
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const post = (path: string, body: string) => app.request(path, { method: 'POST', body })
  const answers = {
    200: await app.request('/time/timestamp'),
    404: await app.request('/nothing'),
    413: await post('/vemo2/WX/login', ' '.repeat(2 ** 22)),
    500: await post('/vemo2/WX/login', '{"code":"player-0001.aaaaaaaa"}'),
  }
  for (const [status, { headers, status: actual }] of Object.entries(answers)) {
    expect([actual, headers.get('x-content-type-options')], status).toEqual([Number(status), 'nosniff'])
  }
})

test('a server is healthy once the folder for its port contains a game', async () => {
  const root = mkdtempSync(join(tmpdir(), 'games-'))
  const folderAt = (port: number) => join(root, String(port))
  const { url, port, close } = await serveGame({ port: 0, folderAt })
  const health = async () => (await fetch(`${url}health`)).status
  expect(await health()).toBe(503)
  mkdirSync(folderAt(port))
  writeFileSync(join(folderAt(port), 'index.html'), 'x')
  expect([await health(), await (await fetch(url)).text()]).toEqual([200, 'x'])
  await close()
})

test('files with a hash in their name are cached for ever, others are revalidated', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'game-'))
  for (const file of ['index.html', 'resources.json', 'ui-0.0123456789.webp'])
    writeFileSync(join(folder, file), 'x')
  const app = createApp({ folder })
  const cache = async (path: string) => (await app.request(path)).headers.get('cache-control')
  expect(await cache('/')).toBe('no-cache')
  expect(await cache('/resources.json')).toBe('no-cache')
  expect(await cache('/ui-0.0123456789.webp')).toMatch(/immutable/)
  const known = (await app.request('/resources.json')).headers.get('etag')!
  const again = (path: string) => app.request(path, { headers: { 'If-None-Match': known } })
  expect((await again('/resources.json')).status).toBe(304)
  writeFileSync(join(folder, 'resources.json'), 'y')
  expect(await (await again('/resources.json')).text()).toBe('y')
  expect((await app.request('/../package.json')).status).toBe(404)
  writeFileSync(join(folder, 'list.0123456789.json'), 'long')
  writeFileSync(join(folder, 'list.0123456789.json.br'), 'short')
  const small = await app.request('/list.0123456789.json', { headers: { 'Accept-Encoding': 'gzip, br' } })
  expect([await small.text(), small.headers.get('content-encoding')]).toEqual(['short', 'br'])
  expect(small.headers.get('cache-control')).toMatch(/immutable/)
})
