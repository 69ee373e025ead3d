import { expect, test, vi } from 'vitest'
import { onDeed, tell } from './deeds'

test('everybody hears of a deed, and nobody who fails to count it undoes it', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const heard = vi.fn()
  onDeed('useCard', () => {
    throw new Error('no record yet')
  })
  onDeed('useCard', heard)
  tell('useCard', 2, 'copy')
  tell('merge')
  expect(heard.mock.calls).toEqual([[2, 'copy']])
  expect(error).toHaveBeenCalledOnce()
})
