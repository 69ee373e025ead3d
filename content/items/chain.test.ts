import { expect, test } from 'vitest'
import { chains } from '.'
import { itemsOf } from './chain'

test('a chain with the number of another one ends the build instead of replacing its items', () => {
  const [first] = chains
  expect(() => itemsOf([...chains, first!])).toThrow(`${first!.group}01`)
})
