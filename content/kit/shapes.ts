export type Point = [x: number, y: number]
/** A line across the land, and how wide it is at each point. */
export type Way = [x: number, y: number, width: number][]

export const short = (value: number): number => Math.round(value * 10) / 10
const seen = (opacity: number) => (opacity === 1 ? '' : ` fill-opacity="${opacity}"`)

export const shape = (path: string, fill: string, opacity = 1): string =>
  `<path d="${path}" fill="${fill}"${seen(opacity)}/>`
/** A shape with a soft edge of another colour. */
export const edged = (path: string, fill: string, edge: string, width: number): string =>
  `<path d="${path}" fill="${fill}" stroke="${edge}" stroke-width="${width}" stroke-linejoin="round"/>`
export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  radius = 0,
  opacity = 1,
): string =>
  `<rect x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}"` +
  ` rx="${short(radius)}" fill="${fill}"${seen(opacity)}/>`
export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, opacity = 1): string =>
  `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(rx)}" ry="${short(ry)}" fill="${fill}"${seen(opacity)}/>`
export const dot = (x: number, y: number, radius: number, fill: string, opacity = 1): string =>
  ellipse(x, y, radius, radius, fill, opacity)

/** Turned clockwise around a point. */
export const turned = (body: string, degrees: number, x = 0, y = 0): string =>
  `<g transform="rotate(${short(degrees)} ${short(x)} ${short(y)})">${body}</g>`

/** A soft stroke with round ends. */
export function stroke(path: string, colour: string, width: number, opacity = 1): string {
  const ends = 'stroke-linecap="round" stroke-linejoin="round"'
  // `opacity` would need a layer in the size of the whole picture.
  const seen = opacity === 1 ? '' : ` stroke-opacity="${opacity}"`
  return `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" ${ends}${seen}/>`
}

export function at(
  x: number,
  y: number,
  body: string,
  { scale = 1, turn = 0, mirrored = false } = {},
): string {
  const size = mirrored ? `${-scale} ${scale}` : `${scale}`
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${body}</g>`
}

/** A smooth line through the points. Further numbers of a point, such as a width, are interpolated, too. */
export function smooth(points: number[][], steps = 10): number[][] {
  const line: number[][] = []
  for (let index = 0; index < points.length - 1; index++) {
    const from = points[index]!
    const to = points[index + 1]!
    const before = points[index - 1] ?? from
    const after = points[index + 2] ?? to
    for (let step = 0; step < steps; step++) {
      const t = step / steps
      line.push(
        from.map((value, axis) => {
          const [a, c, d] = [before[axis]!, to[axis]!, after[axis]!]
          const square = 2 * a - 5 * value + 4 * c - d
          const cube = d - a + 3 * (value - c)
          return 0.5 * (2 * value + (c - a) * t + square * t * t + cube * t ** 3)
        }),
      )
    }
  }
  line.push(points.at(-1)!)
  return line
}

export const curve = (points: number[][]): string =>
  `M${smooth(points)
    .map(([x, y]) => `${short(x!)} ${short(y!)}`)
    .join('L')}`

/** The outline of a way. */
export function band(way: Way, wider = 0): string {
  const line = smooth(way)
  const left: string[] = []
  const right: string[] = []
  line.forEach(([x, y, width], index) => {
    const before = line[Math.max(index - 1, 0)]!
    const after = line[Math.min(index + 1, line.length - 1)]!
    const [dx, dy] = [after[0]! - before[0]!, after[1]! - before[1]!]
    const half = (width! + wider) / 2 / (Math.hypot(dx, dy) || 1)
    left.push(`${short(x! - dy * half)} ${short(y! + dx * half)}`)
    right.push(`${short(x! + dy * half)} ${short(y! - dx * half)}`)
  })
  return `M${[...left, ...right.reverse()].join('L')}Z`
}
