import { expect, test } from 'vitest'
import { cellCount, findFreeCells } from './cells'

const everywhere = () => true

test('free cells are searched ring by ring, without wrapping around the edge', () => {
  expect(findFreeCells(everywhere, 31, 35, true, true)).toEqual([
    31, 30, 38, 24, 32, 37, 23, 39, 25, 29, 36, 22, 45, 46, 44, 17, 18, 16, 33, 40, 26, 43, 15, 47, 19, 28,
    35, 21, 42, 14, 52, 53, 51, 54, 50,
  ])
  expect(findFreeCells(everywhere, 0, 16, true, true)).toEqual([
    0, 7, 1, 8, 14, 15, 2, 9, 16, 21, 22, 23, 3, 10, 17, 24,
  ])
  expect(findFreeCells(everywhere, 6, 9, false)).toEqual([5, 13, 12])
  expect(findFreeCells(cell => cell === 0, 62)).toEqual([0])
  for (const centre of [0, 6, 31, 62]) {
    const all = findFreeCells(everywhere, centre, 99, true, true)
    expect([all.length, new Set(all).size], `centre ${centre}`).toEqual([cellCount, cellCount])
  }
})
