import { beforeEach, expect, test, vi } from 'vitest'
import { answersArrive, startChannel } from '../../tests/kit/channel'
import type { HeadlessHost } from '../host/headless'
import { HttpManager } from './HttpManager'

let host: HeadlessHost

beforeEach(() => {
  host = startChannel('Web').host
})

const answerWith = (status: number, text: string) => {
  host.request = vi.fn(async () => ({ status, text }))
}

test.each([
  [200, '{"a":1}', null, '{"a":1}', { a: 1 }],
  [204, '', null, '', null],
  [404, 'gone', '4:404', null, null],
  [301, '{}', '4:301', null, null],
])(
  'requests go to the given address, and status %i with the text %j gives the error %j',
  async (status, text, error, posted, got) => {
    answerWith(status, text)
    const done = vi.fn()
    HttpManager.Instance.Post('https://a', '/b', 'c=1', '{}', done)
    HttpManager.Instance.Get('https://a', null, 'c=1', done)
    await answersArrive()
    expect(done).toHaveBeenCalledTimes(2)
    expect(done).toHaveBeenCalledWith(error, posted)
    expect(done).toHaveBeenLastCalledWith(got === null ? expect.anything() : null, got)
    expect(vi.mocked(host.request).mock.calls.map(([url]) => url)).toEqual([
      'https://a/b?c=1',
      'https://a?c=1',
    ])
  },
)

test('a request that takes too long calls back once, and its late answer is ignored', async () => {
  const answers: ((answer: { status: number; text: string }) => void)[] = []
  host.request = () => new Promise(answer => answers.push(answer))
  const [posted, got, silent, late] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()]
  HttpManager.Instance.Post('https://a', '', null, '{}', posted)
  HttpManager.Instance.Get('https://a', null, null, got)
  HttpManager.Instance.Get('https://a', null, null, silent, late)
  host.advance(20_000)
  await answersArrive()
  expect([posted, got, silent, late].map(({ mock }) => mock.calls)).toEqual([
    [],
    [['time out', null]],
    [],
    [[]],
  ])
  host.advance(30_000)
  await answersArrive()
  for (const answer of answers) answer({ status: 200, text: '{}' })
  await answersArrive()
  expect([posted, got, silent, late].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0, 1])
  expect(posted).toHaveBeenCalledWith('time out', null)
})
