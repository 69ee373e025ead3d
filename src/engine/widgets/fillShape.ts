/** How a picture that is shown in part grows: from the left, from the bottom, or round like a clock's hand. */
export type Fill = 'horizontal' | 'vertical' | 'radial'

/**
 * The corners of a picture's visible part: x, y pairs in a square from 0 to 1, y down. `start` and `range` are
 * shares of the whole way; a negative range goes backwards from the start.
 */
export function fillShape(fill: Fill, start: number, range: number): number[] {
  const [from, to] = range < 0 ? [start + range, start] : [start, start + range]
  if (fill === 'radial') return pie(from, Math.min(to, from + 1))
  const low = Math.min(Math.max(from, 0), 1)
  const high = Math.min(Math.max(to, 0), 1)
  if (fill === 'horizontal') return [low, 0, high, 0, high, 1, low, 1]
  return [0, 1 - high, 1, 1 - high, 1, 1 - low, 0, 1 - low]
}

/** The corners of a slice that two directions cut from the square, its middle first. A whole turn is 1. */
function pie(from: number, to: number): number[] {
  const corners = [0.5, 0.5, ...edgePoint(from)]
  for (let turn = Math.ceil(from * 4 - 0.5) / 4 + 0.125; turn < to; turn += 0.25) {
    if (turn > from) corners.push(...edgePoint(turn))
  }
  return [...corners, ...edgePoint(to)]
}

function edgePoint(turn: number): [number, number] {
  const x = Math.sin(turn * 2 * Math.PI)
  const y = -Math.cos(turn * 2 * Math.PI)
  const reach = 0.5 / Math.max(Math.abs(x), Math.abs(y))
  return [0.5 + x * reach, 0.5 + y * reach]
}
