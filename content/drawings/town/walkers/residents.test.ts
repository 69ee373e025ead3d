import { expect, test } from 'vitest'
import { residents } from './residents'

test('no two residents differ only in their colours', () => {
  // Both women with glasses have a bun, so their outlines are the same.
  const outlines = Object.values(residents)
    .flat()
    .map(({ head, clothes }) => `${head === 'grandma' ? 'teacher' : head} as ${clothes}`)
  expect(outlines.filter((outline, index) => outlines.indexOf(outline) < index)).toEqual([])
})
