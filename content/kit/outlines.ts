/** The path of an ellipse. */
export const oval = (x: number, y: number, rx: number, ry = rx): string =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 1 ${rx * 2} 0a${rx} ${ry} 0 1 1 ${-rx * 2} 0Z`

/** The path of a rectangle with round corners. */
export function slab(x: number, y: number, width: number, height: number, radius = 0): string {
  const turn = Math.min(radius, width / 2, height / 2)
  const [across, down] = [width - 2 * turn, height - 2 * turn]
  const arc = (dx: number, dy: number) => `a${turn} ${turn} 0 0 1 ${dx} ${dy}`
  return (
    `M${x + turn} ${y}h${across}${arc(turn, turn)}v${down}${arc(-turn, turn)}` +
    `h${-across}${arc(-turn, -turn)}v${-down}${arc(turn, -turn)}Z`
  )
}
