/** The grid: 7 columns and 9 rows. Cells count from the top left, row by row. */
export const columns = 7
export const rows = 9
export const cellCount = columns * rows

export const columnOf = (cell: number) => cell % columns
export const rowOf = (cell: number) => Math.floor(cell / columns)

export function calcIdx(column: number, row: number): number {
  return row * columns + column
}

export function calcXY(cell: number): { x: number; y: number } {
  return { x: columnOf(cell), y: rowOf(cell) }
}

export function isCell(cell: number): boolean {
  return cell >= 0 && cell < cellCount
}

/** The cell this many columns to the right and rows down, or -1 beyond the edge. */
export function cellBeside(cell: number, right: number, down: number): number {
  const column = columnOf(cell) + right
  const row = rowOf(cell) + down
  return column < 0 || column >= columns || row < 0 || row >= rows ? -1 : calcIdx(column, row)
}

/** The cells of a block, column by column, or nothing when it sticks out. Its head is its top left cell. */
export function blockAt(head: number, width: number, height: number): number[] | undefined {
  const cells: number[] = []
  for (let right = 0; right < width; right++) {
    for (let down = 0; down < height; down++) cells.push(cellBeside(head, right, down))
  }
  return cells.includes(-1) ? undefined : cells
}

interface SearchOrder {
  cells: number[]
  /** How many of them touch the centre. */
  near: number
}
const searchOrders: SearchOrder[] = Array.from({ length: cellCount }, (_, centre) => searchOrderOf(centre))

/**
 * All other cells in the order in which a free one is searched for: ring by ring; in a ring the left, lower,
 * upper and right side, each from its middle outwards, and then the corners.
 */
function searchOrderOf(centre: number): SearchOrder {
  const cells: number[] = []
  const add = (right: number, down: number) => {
    const cell = cellBeside(centre, right, down)
    if (cell >= 0) cells.push(cell)
  }
  let near = 0
  for (let ring = 1; ring < rows; ring++) {
    for (const [right, down] of [
      [-ring, 0],
      [0, ring],
      [0, -ring],
      [ring, 0],
    ] as const) {
      add(right, down)
      for (let aside = 1; aside < ring; aside++) {
        for (const way of [aside, -aside]) down === 0 ? add(right, way) : add(way, down)
      }
    }
    for (const right of [-ring, ring]) {
      add(right, ring)
      add(right, -ring)
    }
    if (ring === 1) near = cells.length
  }
  return { cells, near }
}

/** The cells that touch this one, corners included, in the order in which a free one is searched for. */
export function neighboursOf(cell: number): number[] {
  const { cells, near } = searchOrders[cell]!
  return cells.slice(0, near)
}

/**
 * Looks for up to `count` free cells, the nearest first: on the whole board, or only in those that touch the centre.
 * The centre itself counts only when asked for.
 */
export function findFreeCells(
  isFree: (cell: number) => boolean,
  centre: number,
  count = 1,
  isWide = true,
  withCentre = false,
): number[] {
  const found: number[] = []
  if (count <= 0) return found
  if (withCentre && isFree(centre)) found.push(centre)
  const { cells, near } = searchOrders[centre]!
  const end = isWide ? cells.length : near
  for (let n = 0; n < end && found.length < count; n++) {
    if (isFree(cells[n]!)) found.push(cells[n]!)
  }
  return found
}
