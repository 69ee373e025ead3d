import { expect, test } from 'vitest'
import { completeRecord } from './completeRecord'

const fresh = { coins: 5, list: [1], flags: { a: 1 }, name: 'new', pending: null }

test.each([
  [undefined, fresh],
  [{ coins: '688' }, { ...fresh, coins: 688 }],
  [{ coins: 'many', list: {}, flags: [], name: 7 }, fresh],
  [
    { coins: null, list: [], extra: 'kept', pending: [3] },
    { ...fresh, list: [], extra: 'kept', pending: [3] },
  ],
])('the stored record %j is completed, and fields of the wrong type are corrected', (stored, expected) => {
  expect(completeRecord(stored as never, fresh)).toEqual(expected)
})
