import { expect, test, vi } from 'vitest'
import { AsyncUtils } from './AsyncUtils'

test('a callback runs when its count is reached, even if counting began before it was set', () => {
  const async = new AsyncUtils()
  async.Log = false
  const done = vi.fn()
  async.setEventHandle('now', 0, done, 'me')
  expect(done.mock.contexts).toEqual(['me'])

  for (let count = 0; count < 3; count++) async.setEventCount('early')
  async.setEventHandle('early', 3, done)
  expect(done).toHaveBeenCalledTimes(2)
  async.setEventCount('early')

  // The callback may wait for the same thing again.
  async.setEventHandle('early', 2, () => async.setEventHandle('early', 1, done))
  async.setEventCount('early')
  expect(done).toHaveBeenCalledTimes(2)
  async.setEventCount('early')
  expect(done).toHaveBeenCalledTimes(3)
})
