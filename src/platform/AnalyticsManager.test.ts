import { expect, test, vi } from 'vitest'
import { AppUtils } from '../framework/AppUtils'
import { type Host, setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { AnalyticsManager } from './AnalyticsManager'

test('events go to the analytics of the host, whose errors never reach the game', () => {
  const send = vi.fn()
  setHost({ analytics: { send } } as unknown as Host)
  const reporter = new AnalyticsManager()
  reporter.sendEvent('act101_guide1')
  reporter.sendNewUserEvent('new', { step: 3 })
  expect(send.mock.calls).toEqual([
    ['game', 'act101_guide1', {}],
    ['game', 'new', { step: 3 }],
  ])
  send.mockImplementation(() => {
    throw new Error('offline')
  })
  expect(() => reporter.sendEvent('level', { num: 2 })).not.toThrow()
})

test('events are sent in batches to the configured address, and kept while it is unreachable', async () => {
  const host = new HeadlessHost()
  setHost(host)
  const bodies: string[][] = []
  let isReached = false
  host.request = async (_url, { body = '' } = {}) => {
    bodies.push(JSON.parse(body).events.map(({ name }: { name: string }) => name))
    if (!isReached) throw new Error('offline')
    return { status: 204, text: '' }
  }
  const reporter = new AnalyticsManager()
  reporter.sendEvent('unheard')
  AppUtils.eventsUrl = 'https://events.test/'
  for (const name of ['a', 'b']) reporter.sendEvent(name)
  host.advance(10_000)
  await vi.waitFor(() => expect(bodies).toEqual([['a', 'b']]))
  isReached = true
  reporter.sendEvent('c')
  host.advance(10_000)
  await vi.waitFor(() => expect(bodies.at(-1)).toEqual(['a', 'b', 'c']))
  reporter.sendEvent('d')
  host.advance(10_000)
  await vi.waitFor(() => expect(bodies.at(-1)).toEqual(['d']))
  AppUtils.resetSwitches()
})
