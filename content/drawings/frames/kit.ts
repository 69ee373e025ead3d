import type { Paints } from '../../kit/paints'
import { many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'

/**
 * The ornaments of a player's name: a frame around the portrait, a card behind the name, a badge behind the
 * title. Those with the same key belong together: whoever has everything called `snow` wears a full set.
 */

export type WonBy = 'start' | 'pass' | 'leaderboard' | 'festival' | 'shop'

export interface HeadFrame {
  /** The name that players see. */
  name: string
  wonBy: WonBy
  svg: () => string
}

export interface NameCard extends HeadFrame {
  /** The colour of the text on the card. */
  ink: string
}

export interface TitleBadge extends HeadFrame {
  /** The dark outline of the white text on the badge. */
  edge: string
}

/** A frame is a square of this size; the head shows through the round opening in its middle. */
export const frameSize = 140
export const frameOpening = 100
export const cardSize = { width: 702, height: 104 }
export const badgeSize = { width: 176, height: 48 }
/** Where the title stands on its badge. */
export const badgeText = { x: 50, y: 8, width: 112, height: 30 }

export type Draw = (paints: Paints) => string

// Shapes

export const white = '#ffffff'
export const brown = '#6b3f1d'

const seen = (opacity: number) => (opacity === 1 ? '' : ` opacity="${opacity}"`)
export const shape = (path: string, fill: string, opacity = 1) =>
  `<path d="${path}" fill="${fill}"${seen(opacity)}/>`
export const oval = (x: number, y: number, rx: number, ry: number, fill: string, opacity = 1) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"${seen(opacity)}/>`
export const dot = (x: number, y: number, radius: number, fill: string, opacity = 1) =>
  oval(x, y, radius, radius, fill, opacity)
export const box = (x: number, y: number, width: number, height: number, radius: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`
export const faint = (opacity: number, body: string) => `<g opacity="${opacity}">${body}</g>`
export const short = (value: number) => Math.round(value * 100) / 100

export type Spot = [x: number, y: number, size: number]
export const dots = (places: Spot[], fill: string, opacity = 1) =>
  places.map(([x, y, radius]) => dot(x, y, radius, fill, opacity)).join('')
export const scatter = (places: Spot[], draw: (index: number) => string) =>
  places.map(([x, y, scale], i) => at(x, y, draw(i), { scale })).join('')

interface Volume {
  depth?: number
  dark?: string
  shade?: number
  shine?: number
}

/** Gives everything in `body` one soft edge of light and dark. */
export const solid = (
  paints: Paints,
  body: string,
  { depth = 2, dark = '#5a2210', shade = 0.42, shine = 0.6 }: Volume = {},
) => `<g filter="${paints.volume({ depth, dark, shade, shine })}">${body}</g>`

// Ornaments, each around 0, 0 and about 20 wide

export const daisy = (paints: Paints, petal = white, heart = '#ffb92e') =>
  solid(
    paints,
    many(6, i => `<ellipse cy="-6.4" rx="4.5" ry="5.4" fill="${petal}" transform="rotate(${i * 60 + 12})"/>`),
    { depth: 1.5, dark: '#7a3a7a', shade: 0.4 },
  ) + dot(0, 0, 4.3, paints.ball('#fff0a0', heart, '#ea8a1c'))

/** Grows upwards from 0, 0. */
export const leaf = (paints: Paints, light = '#c4f090', deep = '#4fa548') =>
  shape('M0 1Q-8 -9 0 -21Q8 -9 0 1Z', paints.slant(light, deep)) + stroke('M0 -2V-15', white, 1, 0.4)

export const star = (fill: string, radius = 10) => {
  const points = Array.from({ length: 10 }, (_, i) => {
    const angle = (i / 5 - 0.5) * Math.PI
    const reach = i % 2 ? radius * 0.46 : radius * 0.86
    return `${short(reach * Math.cos(angle))} ${short(reach * Math.sin(angle))}`
  })
  const round = `stroke="${fill}" stroke-width="${radius * 0.28}" stroke-linejoin="round"`
  return `<path d="M${points.join('L')}Z" fill="${fill}" ${round}/>`
}

export const goldStar = (paints: Paints, radius = 10) =>
  solid(paints, star('#ffd34f', radius), { depth: radius * 0.18, dark: '#a04a00', shade: 0.5 })

export type RoseColours = [light: string, middle: string, deep: string]
export const pinkRose: RoseColours = ['#ffc2cc', '#f8718f', '#d33d68']
export const redRose: RoseColours = ['#ff9a9a', '#ea4256', '#b01f42']
export const creamRose: RoseColours = [white, '#ffe2e0', '#f2a3ac']

export const rose = (paints: Paints, [light, middle, deep]: RoseColours) => {
  const petals = many(5, i =>
    dot(short(5.4 * Math.sin(i * 1.257)), short(-5.4 * Math.cos(i * 1.257)), 6.2, middle),
  )
  return (
    solid(paints, petals, { depth: 1.8, dark: '#7d1236', shade: 0.5 }) +
    dot(0, -0.4, 6.6, paints.ball(light, middle, deep)) +
    stroke('M-3.6 .6C-3.6 -4.6 3.8 -4.6 3.6 -.4C3.4 3 -1.2 2.6 -.8 -.2', deep, 1.3, 0.85)
  )
}

export const snowflake = (colour = white, width = 1.7) =>
  stroke(
    Array.from({ length: 6 }, (_, i) => {
      const turn = (i * Math.PI) / 3
      const point = (angle: number, reach: number) =>
        `${short(reach * Math.sin(turn + angle))} ${short(-reach * Math.cos(turn + angle))}`
      return `M0 0L${point(0, 10)}M${point(-0.42, 8.4)}L${point(0, 5.6)}L${point(0.42, 8.4)}`
    }).join(''),
    colour,
    width,
  )

export const cloud = (paints: Paints, shadow = '#bcd3f2') =>
  paints.piece(
    'M-13 8C-22 8 -22 -3 -14 -4C-14 -13 -2 -16 2 -9C8 -13 15 -8 13 -2C21 -2 21 8 13 8Z',
    paints.down(white, white, '#eaf3ff'),
    { depth: 2.4, dark: shadow, shade: 0.9, shine: 0 },
  )

/** Hangs from 0, 0. */
export const lantern = (paints: Paints) =>
  stroke('M0 0V6M0 27V31', '#e8a52e', 1.6) +
  paints.piece(
    'M-7 7H7C14 11 14 23 7 27H-7C-14 23 -14 11 -7 7Z',
    paints.across('#ff9a6e', '#f5483a', '#c92428'),
    {
      depth: 1.8,
      dark: '#6a0a14',
    },
  ) +
  stroke('M-4 8Q-9 17 -4 26M4 8Q9 17 4 26M0 8V26', '#ffc46a', 1.1, 0.75) +
  box(-6, 4.5, 12, 3.6, 1.6, '#ffcf5a') +
  box(-6, 25.8, 12, 3.6, 1.6, '#f0a92e') +
  shape('M-2.5 31H2.5L3.5 40H-3.5Z', paints.down('#ffd76a', '#ee8a2c'))

export const pearl = (paints: Paints, radius: number) =>
  dot(0, 0, radius, paints.ball(white, '#fff4f6', '#e6c6e6')) +
  dot(-radius * 0.3, -radius * 0.36, radius * 0.26, white)

export const scallop = (paints: Paints, light = '#fff0ea', deep = '#ff9f9a') =>
  paints.piece(
    'M0 10C-4 10 -5 9 -6 6C-15 2 -15 -8 -8 -10C-5 -13 5 -13 8 -10C15 -8 15 2 6 6C5 9 4 10 0 10Z',
    paints.down(light, deep),
    {
      depth: 1.8,
      dark: '#a0403a',
      on: stroke('M-1.5 6L-8 -7M-.5 6L-3 -10M.5 6L3 -10M1.5 6L8 -7', '#d9676a', 1.2, 0.5),
    },
  )

export const nigiri = (paints: Paints, light = '#ffb98a', deep = '#f5743f') =>
  paints.piece('M-13 9C-17 5 -14 -2 -9 -2H9C14 -2 17 5 13 9Z', paints.down(white, '#f4ead8'), {
    depth: 1.6,
    dark: '#a08a70',
  }) +
  paints.piece('M-16 3C-17 -6 -8 -10 2 -9.5C12 -9 17 -4 16 3C10 -1 -8 -1 -16 3Z', paints.down(light, deep), {
    depth: 1.6,
    dark: '#a02a10',
    on: stroke('M-10 -10L-6 3M-3 -11L1 3M5 -11L9 3', '#ffe9d6', 1.7, 0.85),
  })

export const maki = (paints: Paints, heart = '#ff7f4f') =>
  solid(paints, dot(0, 0, 9.6, '#2f5a45'), { depth: 1.6, dark: '#0a2a1a' }) +
  dot(0, -0.4, 7.5, paints.ball(white, '#fffaf0', '#eadfcb')) +
  dot(0, -0.2, 3.6, paints.ball('#ffd9b0', heart, heart)) +
  dot(2.6, 1.6, 1.7, '#7fca52')

export const sailboat = (paints: Paints, hull = '#f5673f') =>
  stroke('M0 -13V5', '#a9683a', 1.8) +
  solid(
    paints,
    shape('M1.6 -14Q12.6 -8 12 3H1.6Z', white) +
      shape('M1.6 -6H10L11.4 -2H1.6Z', '#ff9a78') +
      shape('M-1.6 -11Q-10 -5 -10.5 3H-1.6Z', '#ffdca6'),
    { depth: 1, dark: '#8a5a3a' },
  ) +
  shape('M-12 5H13Q11 11 6 11H-6Q-10 11 -12 5Z', paints.down(hull, '#c9431f'))

export const fish = (paints: Paints, light = '#9fe0ff', deep = '#3f8fe0', fin = '#ffc04a') =>
  shape('M6 0L15 -7Q13 0 15 7Z', fin) +
  shape('M-5 -6Q1 -13 6 -5Z', fin) +
  paints.piece('M-13 0C-9 -9 3 -9 9 0C3 9 -9 9 -13 0Z', paints.down(light, deep), {
    depth: 1.6,
    dark: '#12306a',
  }) +
  dot(-7, -1.4, 2, white) +
  dot(-7.2, -1.3, 1.2, '#2a2440')

export const crown = (paints: Paints) =>
  paints.piece(
    'M-19 -7Q-12 -1 -9 1Q-4 -8 0 -14Q4 -8 9 1Q12 -1 19 -7L15 11Q0 15 -15 11Z',
    paints.down('#fff2a0', '#ffce40', '#f09a1c'),
    { depth: 2.2, dark: '#9a4200', shade: 0.5 },
  ) +
  stroke('M-13.5 7.5Q0 11 13.5 7.5', '#fff6c2', 1.6, 0.8) +
  dots(
    [
      [-19, -8, 2.8],
      [0, -15, 3.2],
      [19, -8, 2.8],
    ],
    paints.ball('#ffd0d8', '#f5485e', '#b81c3c'),
  ) +
  dot(0, 4, 3.2, paints.ball('#d8f4ff', '#4fa8f0', '#2a64b8'))

export const kite = (paints: Paints) =>
  paints.piece('M0 -15L12 -2L0 15L-12 -2Z', '#ff8a68', {
    depth: 1.8,
    on:
      shape('M0 -15L12 -2H0Z', '#ffd95e') +
      shape('M0 15L12 -2H0Z', '#5fc4f0') +
      shape('M0 15L-12 -2H0Z', '#ff7ba6') +
      stroke('M0 -15V15M-12 -2H12', white, 1.3, 0.85),
  })

export const paw = (paints: Paints, fur: string) =>
  paints.piece('M-10 5C-13 -3 -8 -10 0 -10S13 -3 10 5C8 10 -8 10 -10 5Z', fur, {
    depth: 2,
    dark: '#8a3a10',
    shade: 0.5,
  }) + stroke('M-3.5 4V9M3.5 4V9', '#a8562a', 1.5, 0.7)

export const cupcake = (paints: Paints) =>
  paints.piece('M-9 1H9L6.5 12H-6.5Z', paints.across('#ffd9a0', '#f0a75e', '#d07f3c'), { depth: 1.4 }) +
  stroke('M-3.5 3L-2.6 11M3.5 3L2.6 11', white, 1.2, 0.6) +
  paints.piece(
    'M-11 2C-15 -4 -9 -8 -7 -8C-6 -14 6 -14 7 -8C10 -8 15 -4 11 2C6 5 -6 5 -11 2Z',
    paints.ball(white, '#ffc2d6', '#f283a8'),
    {
      depth: 1.6,
      dark: '#a02a5a',
    },
  ) +
  dot(0, -13, 3.2, paints.ball('#ffc0b0', '#f04438', '#b82418'))
