import { expect, test, vi } from 'vitest'
import { onDeed, tell } from './deeds'

test('every listener hears of a deed, even if another one throws', () => {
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
