import type { Paints } from '../../kit/paints'
import { block, disc, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'

/*
 * The pictures of the special windows: activity cards, tower floors, gift boxes, and the things that head a window.
 * Units are those of the screen, 750 wide.
 */

type Volume = NonNullable<Parameters<Paints['volume']>[0]>

export const rounded = (left: number, top: number, right: number, bottom: number, radius: number) => {
  const arc = `a${radius} ${radius} 0 0 1 `
  return (
    `M${left + radius} ${top}H${right - radius}${arc}${radius} ${radius}V${bottom - radius}${arc}${-radius} ${radius}` +
    `H${left + radius}${arc}${-radius} ${-radius}V${top + radius}${arc}${radius} ${-radius}Z`
  )
}

/** A roof tile with a round end; `depth` is its straight part. */
export const tile = (x: number, top: number, width: number, depth: number, fill: string, edge: string) =>
  `<path d="M${x} ${top}V${top + depth}a${width / 2} ${width * 0.36} 0 0 0 ${width} 0V${top}Z" ` +
  `fill="${fill}" stroke="${edge}" stroke-width="2.5"/>`

export const blurred = (paints: Paints, deviation: number, body: string) =>
  `<g filter="${paints.blur(deviation)}">${body}</g>`

/** Several shapes with one common edge of light and shadow. */
export const solid = (paints: Paints, body: string, volume: Volume = {}) =>
  `<g filter="${paints.volume({ depth: 4, ...volume })}">${body}</g>`

export const mirrored = (body: string, middle = 200) =>
  `${body}<g transform="matrix(-1 0 0 1 ${2 * middle} 0)">${body}</g>`

function starPath(points: number, outer: number, inner: number): string {
  const corner = (index: number) => {
    const angle = (Math.PI * index) / points - Math.PI / 2
    const radius = index % 2 ? inner : outer
    return `${(radius * Math.cos(angle)).toFixed(1)} ${(radius * Math.sin(angle)).toFixed(1)}`
  }
  return `M${steps(points * 2)
    .map(corner)
    .join('L')}Z`
}

export const star = (x: number, y: number, radius: number, fill = '#ffd75e', turn = 0) =>
  at(
    x,
    y,
    `<path d="${starPath(5, radius, radius * 0.52)}" fill="${fill}" stroke="${fill}" ` +
      `stroke-width="${radius * 0.3}" stroke-linejoin="round"/>`,
    { turn },
  )

/** A point of light with four rays. */
export const sparkle = (x: number, y: number, radius: number, fill = '#ffffff', opacity = 1) =>
  at(x, y, shape('M0 -10Q1.4 -1.4 10 0Q1.4 1.4 0 10Q-1.4 1.4 -10 0Q-1.4 -1.4 0 -10Z', fill, opacity), {
    scale: radius / 10,
  })

export const heart = (x: number, y: number, size: number, fill: string, turn = 0, opacity = 1) =>
  at(x, y, shape('M0 12C-20 -2 -12 -15 -4 -13Q0 -12 0 -7Q0 -12 4 -13C12 -15 20 -2 0 12Z', fill, opacity), {
    scale: size / 12,
    turn,
  })

export function blossom(
  paints: Paints,
  x: number,
  y: number,
  size: number,
  petal = '#ffffff',
  middle = '#ffc23d',
  turn = 0,
) {
  const petals = each(
    [0, 72, 144, 216, 288],
    angle => `<ellipse cy="-7.6" rx="5.8" ry="6.8" fill="${petal}" transform="rotate(${angle})"/>`,
  )
  return at(
    x,
    y,
    solid(paints, petals, { depth: 1.6, dark: '#7a4a8a' }) +
      disc(0, 0, 4.4, paints.ball('#ffe27a', middle, '#f09a20')),
    {
      scale: size,
      turn,
    },
  )
}

/** By the middle of its foot; 120 wide at scale 1. */
export function cloud(paints: Paints, x: number, y: number, scale = 1, opacity = 1, tint = '#7d9fd0') {
  const puffs =
    disc(-34, -20, 21, '#fff') +
    disc(-6, -32, 29, '#fff') +
    disc(28, -22, 23, '#fff') +
    block(-60, -26, 120, 27, 13.5, '#fff')
  return at(
    x,
    y,
    `<g opacity="${opacity}">${solid(paints, puffs, { depth: 7, dark: tint, shade: 0.42, shine: 0.2 })}</g>`,
    { scale },
  )
}

export function palm(paints: Paints, x: number, y: number, scale = 1, lean = 1) {
  const leaf = (turn: number, length: number) =>
    `<path transform="rotate(${turn})" d="M0 0C${length * 0.3} -26 ${length * 0.8} -20 ${length} 16` +
    `C${length * 0.8} 4 ${length * 0.6} 2 ${length * 0.52} 10C${length * 0.42} 0 ${length * 0.3} 2 ${length * 0.24} 8` +
    `C${length * 0.16} 0 ${length * 0.06} 4 0 0Z" fill="${paints.across('#4fae4c', '#8fd660')}"/>`
  const trunk = 'M-9 0C-8 -40 0 -84 18 -122L30 -118C16 -80 9 -40 11 0Q0 6 -9 0Z'
  const rings = each([-22, -44, -66, -88], row =>
    stroke(`M${-12 - row * 0.12} ${row}q12 7 24 0`, '#8a5a30', 3, 0.5),
  )
  return at(
    x,
    y,
    oval(4, 0, 46, 8, '#a9702f', 0.28) +
      paints.piece(trunk, paints.across('#d9a066', '#a86f3c'), { depth: 4, on: rings }) +
      at(
        24,
        -122,
        solid(
          paints,
          each([-160, -118, -30, 8, 42, 140, 172], turn => leaf(turn, 74)),
          { depth: 4, dark: '#0f4a2a', shade: 0.4 },
        ) + solid(paints, disc(-7, 6, 8, '#a8703c') + disc(8, 8, 8, '#8f5a2c'), { depth: 3 }),
      ),
    { scale, mirrored: lean < 0 },
  )
}

export function sailboat(paints: Paints, x: number, y: number, scale = 1, hull = ['#ff9a7a', '#e2553a']) {
  return at(
    x,
    y,
    oval(0, 3, 46, 5, '#1f7fae', 0.35) +
      block(-2, -78, 4, 68, 2, '#a8703c') +
      paints.piece('M5 -76Q44 -44 40 -16H5Z', paints.down('#ffffff', '#ffe9c8'), {
        depth: 3,
        dark: '#b0703a',
      }) +
      paints.piece('M-5 -66Q-30 -38 -32 -16H-5Z', paints.down('#ffcf7a', '#ff9f4a'), { depth: 3 }) +
      paints.piece('M-44 -13H46Q40 4 26 4H-24Q-38 4 -44 -13Z', paints.down(...(hull as [string, string])), {
        depth: 3,
      }),
    { scale },
  )
}

/** Little flags on a string that hangs between two points. */
export function bunting(
  paints: Paints,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  sag: number,
  count: number,
) {
  const colours = ['#ff8a70', '#ffd34d', '#7fd68a', '#6cc3f5', '#c9a2ff']
  const [bendX, bendY] = [(x1 + x2) / 2, (y1 + y2) / 2 + sag * 2]
  const flag = (index: number) => {
    const t = (index + 0.5) / count
    const x = (1 - t) ** 2 * x1 + 2 * t * (1 - t) * bendX + t * t * x2
    const y = (1 - t) ** 2 * y1 + 2 * t * (1 - t) * bendY + t * t * y2
    const slope = Math.atan2(
      (1 - t) * (bendY - y1) + t * (y2 - bendY),
      (1 - t) * (bendX - x1) + t * (x2 - bendX),
    )
    const colour = colours[index % colours.length]
    return at(
      x,
      y,
      `<path d="M-10 1H10L0 21Z" fill="${colour}" stroke="${colour}" stroke-width="4" ` +
        'stroke-linejoin="round"/>',
      { turn: (slope * 180) / Math.PI },
    )
  }
  return (
    stroke(`M${x1} ${y1}Q${bendX} ${bendY} ${x2} ${y2}`, '#ffffff', 3) +
    solid(paints, each(steps(count), flag), { depth: 2.4 })
  )
}

export function bow(
  paints: Paints,
  x: number,
  y: number,
  scale: number,
  light: string,
  dark: string,
  turn = 0,
): string {
  const loop = 'M0 0C-8 -14 -26 -16 -27 -6C-28 0 -28 6 -26 10C-22 16 -8 10 0 0Z'
  const fill = paints.down(light, dark)
  return at(
    x,
    y,
    solid(paints, mirrored(shape(loop, fill), 0) + oval(0, 0, 6.5, 7.5, light), {
      depth: 2.4,
      dark: '#5a2250',
      shade: 0.4,
    }),
    { scale, turn },
  )
}

export function rays(x: number, y: number, count: number, colour: string, opacity: number): string {
  const point = (turn: number) =>
    `${(x + 900 * Math.cos(turn)).toFixed(0)} ${(y + 900 * Math.sin(turn)).toFixed(0)}`
  const path = each(steps(count), index => {
    const turn = ((index + 0.35) / count) * 2 * Math.PI
    return `M${x} ${y}L${point(turn)}L${point(turn + Math.PI / count)}Z`
  })
  return shape(path, colour, opacity)
}
