import type { Point } from '../../engine/Node'

/** A picture that is cut into pieces, row by row. */
export interface Grid {
  columns: number
  rows: number
}

export function gridOf(pieces: number): Grid {
  const columns = Math.floor(Math.sqrt(pieces)) || 1
  return { columns, rows: pieces / columns }
}

/** The knob that holds two pieces together: how far along the edge, and how far out of it. */
const knob: [along: number, out: number][] = [
  [0.4, 0],
  [0.425, 0.02],
  [0.425, 0.05],
  [0.4, 0.09],
  [0.39, 0.13],
  [0.405, 0.18],
  [0.445, 0.215],
  [0.5, 0.225],
  [0.555, 0.215],
  [0.595, 0.18],
  [0.61, 0.13],
  [0.6, 0.09],
  [0.575, 0.05],
  [0.575, 0.02],
  [0.6, 0],
]

/** Neighbours have knobs and holes by turns. */
const turn = (row: number, column: number) => ((row + column) % 2 ? 1 : -1)

/**
 * The edge from one corner to another, without the first. Its knob is on the left for a `side` of 1, on the
 * right for -1, and missing for 0.
 */
function edge(from: Point, to: Point, side: number): Point[] {
  const [x, y] = [to.x - from.x, to.y - from.y]
  const points = side ? knob : []
  return [
    ...points.map(([along, out]) => ({
      x: from.x + x * along - y * out * side,
      y: from.y + y * along + x * out * side,
    })),
    to,
  ]
}

/** The outline of a piece around its middle, and the two edges that it has in common with later ones. */
export function cutPiece({ columns, rows }: Grid, index: number, size: number) {
  const [row, column] = [Math.floor(index / columns), index % columns]
  const [x, y] = [size / columns / 2, size / rows / 2]
  const corners = [
    { x: -x, y },
    { x, y },
    { x, y: -y },
    { x: -x, y: -y },
  ] as const
  const hasLower = row < rows - 1
  const hasNext = column < columns - 1
  const [upperLeft, upperRight, lowerRight, lowerLeft] = corners
  const top = edge(upperLeft, upperRight, row > 0 ? turn(row - 1, column) : 0)
  const right = edge(upperRight, lowerRight, hasNext ? turn(row, column) : 0)
  const bottom = edge(lowerRight, lowerLeft, hasLower ? -turn(row, column) : 0)
  const left = edge(lowerLeft, upperLeft, column > 0 ? -turn(row, column - 1) : 0)
  return {
    x: (column + 0.5) * 2 * x - size / 2,
    y: size / 2 - (row + 0.5) * 2 * y,
    outline: [...top, ...right, ...bottom, ...left],
    /** None in the last row or column. */
    lower: hasLower ? [lowerRight, ...bottom] : null,
    next: hasNext ? [upperRight, ...right] : null,
  }
}

/** Cuts a line into dashes. */
export function dashesOf(line: Point[], length: number): Point[][] {
  const dashes: Point[][] = [[line[0]!]]
  let left = length
  for (let index = 1; index < line.length; index++) {
    let from = line[index - 1]!
    const to = line[index]!
    for (let way = Math.hypot(to.x - from.x, to.y - from.y); way > left; left = length) {
      from = { x: from.x + ((to.x - from.x) * left) / way, y: from.y + ((to.y - from.y) * left) / way }
      way -= left
      dashes.at(-1)!.push(from)
      dashes.push([from])
    }
    left -= Math.hypot(to.x - from.x, to.y - from.y)
    dashes.at(-1)!.push(to)
  }
  return dashes.filter((_, index) => index % 2 === 0)
}
