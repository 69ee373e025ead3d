import { expect, test } from 'vitest'
import { cellAt, centreOf } from './boardPoints'

test('every cell is found at its middle and its edges, and never in a gap', () => {
  for (let cell = 0; cell < 63; cell++) expect(cellAt(centreOf(cell)), `cell ${cell}`).toBe(cell)
  const cases: [x: number, y: number, cell: number][] = [
    [-363, 416, 0],
    [-263, 416, 0],
    [-261, 416, -1],
    [-259, 416, 1],
    [-312, 366, 0],
    [-312, 363, -1],
    [-312, 465, 0],
    [-312, 466, -1],
    [-364, 416, -1],
    [312, -416, 62],
    [312, -470, -1],
    [366, -416, -1],
  ]
  for (const [x, y, cell] of cases) expect([x, y, cellAt({ x, y })]).toEqual([x, y, cell])
})

test('a pot of two cells stands between them', () => {
  expect(centreOf(3, 1, 2)).toEqual({ x: 0, y: 364 })
})
