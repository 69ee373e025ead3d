import { calcIdx, columnOf, columns, rowOf, rows } from '../rules/cells'

/** Distance between the centres of two cells. */
export const pitch = 104

/** A point on the board, counted from its middle, y up. */
export interface BoardPoint {
  x: number
  y: number
}

/** The middle of a cell, or of a block of cells that begins there. */
export function centreOf(cell: number, width = 1, height = 1): BoardPoint {
  return {
    x: pitch * (columnOf(cell) + (width - 1) / 2) - 3 * pitch,
    y: 4 * pitch - pitch * (rowOf(cell) + (height - 1) / 2),
  }
}

/** The cell at a point; -1 beside the grid and in the gaps between cells. */
export function cellAt({ x, y }: BoardPoint): number {
  const column = Math.floor((x + 363) / pitch)
  const row = Math.floor((465 - y) / pitch)
  const isInside = column >= 0 && column < columns && row >= 0 && row < rows
  const isInGap = x + 363 - column * pitch > 100 || 465 - y - row * pitch > 99
  return isInside && !isInGap ? calcIdx(column, row) : -1
}
