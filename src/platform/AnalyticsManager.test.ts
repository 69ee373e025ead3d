import { expect, test, vi } from 'vitest'
import { type Host, useHost } from '../host/Host'
import { AnalyticsManager } from './AnalyticsManager'

test('events go to the sink, and a sink that fails never reaches the game', () => {
  const send = vi.fn()
  useHost({ analytics: { send } } as unknown as Host)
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
