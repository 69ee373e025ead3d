import type { Brush } from '../../../kit/brush'
import { oval } from '../../../kit/outlines'
import { many } from '../../../kit/repeat'
import { at, dot, ellipse, shape, stroke } from '../../../kit/shapes'
import { blue, cream, gold, red, slab, solid, steel, straw, teal, wood } from './materials'
import type { View } from './person'
import type { Shift } from './rig'

// Things for the hands. They are held at 0, 0 and stay upright, however the arm turns.

export function broom(brush: Brush): string {
  return (
    shape(slab(-7, -120, 14, 270, 7), brush.across(...wood.colours)) +
    solid(brush, 'M-16 140H16L44 226Q0 246 -44 226Z', straw, {
      depth: 6,
      on: stroke('M-8 150L-22 240M0 150V240M8 150L22 240', '#b87420', 4, 0.5),
    }) +
    shape(slab(-19, 134, 38, 18, 6), '#e8604c')
  )
}

export function spyglass(brush: Brush, view: View): string {
  if (view !== 'side')
    return at(
      -6,
      -78,
      solid(brush, oval(0, 0, 44), gold, { depth: 7 }) +
        dot(0, 0, 30, brush.ball('#e8fbff', '#6fb8e0', '#27598f')) +
        ellipse(-10, -10, 9, 7, '#ffffff', 0.9),
    )
  const tube =
    solid(brush, 'M-32 -14H30V14H-32Z', gold, { depth: 5 }) +
    solid(brush, 'M26 -20H96V20H26Z', { colours: ['#d98a4c', '#9a5228'], dark: '#4a1c08' }, { depth: 6 }) +
    solid(brush, 'M92 -26H112V26H92Z', gold, { depth: 5 })
  return at(8, -62, tube, { turn: -8 })
}

export const needle = (): string => stroke('M-14 26L-52 -52', '#c98a3c', 8) + dot(-54, -56, 8, '#f06a5a')
export const knitting = (brush: Brush, view: View): string => {
  const piece = solid(brush, 'M-4 -18H74V84Q35 96 -4 84Z', teal, {
    depth: 6,
    on: stroke('M-8 8H80M-8 34H80M-8 60H80', '#ffffff', 10, 0.75),
  })
  return (
    stroke('M10 26L62 -54', '#c98a3c', 8) +
    dot(64, -58, 8, '#f06a5a') +
    at(view === 'side' ? -8 : 6, 0, piece)
  )
}
export const yarn = (brush: Brush): string =>
  solid(brush, oval(0, 0, 30), teal, { depth: 7 }) +
  stroke('M-22 -10Q0 -30 22 -6M-26 4Q0 -14 24 12M-16 20Q-4 -4 -4 -26', '#14656c', 5, 0.6)

export const fan = (brush: Brush): string =>
  stroke('M0 24V-40', '#b97a42', 11) +
  solid(
    brush,
    'M0 -24C-60 -40 -72 -104 -36 -132Q0 -152 36 -132C72 -104 60 -40 0 -24Z',
    { colours: ['#f4e6a8', '#d9bf6a'], dark: '#7a5a14' },
    {
      depth: 7,
      on: stroke('M0 -24V-150M0 -24L-36 -136M0 -24L36 -136M0 -24L-62 -104M0 -24L62 -104', '#a8863a', 5, 0.5),
    },
  )

export const ball = (brush: Brush): string =>
  solid(brush, oval(0, 0, 34), red, {
    depth: 8,
    on: stroke('M-40 0Q0 -24 40 0', '#ffffff', 15) + stroke('M-40 20Q0 0 40 20', '#ffd34f', 9),
  })

export const wand = (): string =>
  stroke('M0 16L16 -34', '#f06a4a', 8) +
  `<circle cx="22" cy="-52" r="17" fill="#d8f6ff" fill-opacity=".5" stroke="#f06a4a" stroke-width="7"/>`
export const cup = (brush: Brush): string =>
  solid(
    brush,
    'M-22 -34H22L17 20Q0 26 -17 20Z',
    { colours: ['#a6e4ff', '#58b4ea'], dark: '#1a4a86' },
    { depth: 5 },
  )
export const bubbles = (): string =>
  [
    [0, 0, 26],
    [40, -44, 19],
    [-14, -62, 14],
  ]
    .map(
      ([x, y, r]) =>
        `<circle cx="${x}" cy="${y}" r="${r}" fill="#e4faff" fill-opacity=".55" stroke="#ffffff" stroke-width="5"/>` +
        dot(x! - r! * 0.35, y! - r! * 0.4, r! * 0.22, '#ffffff'),
    )
    .join('')

export const wrench = (brush: Brush): string =>
  solid(
    brush,
    'M-10 26V-62C-34 -74 -38 -106 -22 -122V-94L0 -82L22 -94V-122C38 -106 34 -74 10 -62V26Q0 36 -10 26Z',
    steel,
    { depth: 5 },
  )
export const nut = (brush: Brush): string =>
  solid(brush, 'M0 -58L34 -38V2L0 22L-34 2V-38Z', gold, { depth: 6 }) + dot(0, -18, 15, '#8a5214')

export const wateringCan = (brush: Brush): string =>
  at(
    10,
    26,
    stroke('M-24 -20C-30 -62 40 -62 36 -18', '#2678c4', 10) +
      solid(brush, 'M38 36L92 -14L102 -6L44 62Z', blue, { depth: 4 }) +
      solid(brush, 'M84 -24L112 -4L100 12L74 -8Z', blue, { depth: 4 }) +
      solid(brush, 'M-36 -14H46L52 62Q6 76 -42 62Z', blue, { depth: 7 }),
    { turn: 18 },
  )
export const drops = (): string =>
  many(4, index => shape(`M${index * 22 - 30} ${(index % 2) * 34}q-20 30 0 34q20 -4 0 -34Z`, '#4fb4ee'))

export const hammer = (brush: Brush): string =>
  at(
    0,
    0,
    shape(slab(-8, -84, 16, 116, 7), brush.across(...wood.colours)) +
      solid(brush, 'M-34 -112H30Q40 -96 30 -78H-34Q-42 -96 -34 -112Z', steel, { depth: 5 }),
    { turn: 40 },
  )
export const plank = (brush: Brush): string =>
  solid(brush, slab(-40, -30, 168, 30, 6), wood, { depth: 5 }) +
  stroke('M112 -30V-58M102 -58H122', '#8f9db4', 7)

export const book = (brush: Brush, view: View): string =>
  view === 'side'
    ? at(
        4,
        -32,
        solid(brush, slab(-12, -50, 24, 90, 5), red, { depth: 5 }) +
          shape(slab(-22, -46, 14, 82, 4), '#fffaf0'),
        { turn: -12 },
      )
    : at(
        40,
        -18,
        solid(brush, 'M0 -34Q-30 -48 -62 -38V40Q-30 30 0 44Q30 30 62 40V-38Q30 -48 0 -34Z', red, {
          depth: 6,
        }) +
          stroke('M0 -34V44', '#8a1f24', 6, 0.6) +
          shape(oval(30, 0, 13), '#ffd76a'),
      )

const loaf = (brush: Brush, x: number, y: number, turn: number): string =>
  at(
    x,
    y,
    solid(brush, oval(0, 0, 56, 21), { colours: ['#ffd08a', '#dd9440'], dark: '#7a3a0c' }, { depth: 6 }) +
      stroke('M-26 -12l14 16M-4 -14l14 16M18 -12l14 16', '#fff0cc', 6),
    { turn },
  )
export const tray = (brush: Brush, view: View): string => {
  const board = solid(brush, slab(-16, -16, 182, 24, 8), wood, { depth: 5 })
  const bread = loaf(brush, 52, -34, -8) + loaf(brush, 104, -30, 8) + loaf(brush, 78, -60, -3)
  return view === 'side' ? at(-26, 0, bread + board, { scale: 0.9 }) : bread + board
}

export const basket = (brush: Brush): string =>
  stroke('M-44 -8C-40 -64 40 -64 44 -8', '#b97a42', 9) +
  shape(oval(0, -6, 44, 18), '#ffd76a') +
  solid(
    brush,
    'M-48 -8Q0 12 48 -8L38 50Q0 62 -38 50Z',
    { colours: ['#e8b06a', '#c2843e'], dark: '#6a3a10' },
    {
      depth: 6,
      on: stroke('M-50 14Q0 32 50 14M-50 34Q0 50 50 34M-20 0V60M0 0V64M20 0V60', '#8a5424', 5, 0.5),
    },
  )
export const grain = (): string =>
  many(7, index => ellipse((index * 29) % 64, (index * 37) % 70, 9, 7, '#ffb72e'))

export const pan = (brush: Brush): string =>
  stroke('M-8 4L36 0', '#8a4a34', 13) +
  solid(
    brush,
    'M30 -12H122Q120 18 98 20H54Q32 18 30 -12Z',
    { colours: ['#6a6e84', '#3f4258'], dark: '#0c0e1e' },
    { depth: 5 },
  )
export const pancake = (brush: Brush): string =>
  solid(brush, oval(0, 0, 38, 11), { colours: ['#ffd98a', '#e8a24a'], dark: '#8a4a10' }, { depth: 4 })

export const paintbrush = (brush: Brush): string =>
  stroke('M0 50V-20', '#f2a04c', 10) +
  shape('M-8 -16H8L9 -36H-9Z', '#d3dbe8') +
  solid(
    brush,
    'M-9 -36H9C14 -52 10 -66 0 -78C-10 -66 -14 -52 -9 -36Z',
    { colours: ['#ff8ba0', '#f25a78'], dark: '#7a1030' },
    { depth: 3 },
  )
export const palette = (brush: Brush): string =>
  at(
    0,
    -12,
    solid(
      brush,
      'M-56 0C-54 -40 30 -50 56 -20C72 4 46 22 26 18C14 16 10 28 -2 34C-30 42 -56 26 -56 0Z',
      { colours: ['#f2c088', '#d9984e'], dark: '#6a3410' },
      { depth: 5 },
    ) +
      dot(-34, -4, 10, '#ff6f86') +
      dot(-10, -22, 10, '#ffc233') +
      dot(20, -24, 10, '#2fb8c9') +
      dot(42, -6, 9, '#8ed24f'),
  )
export const easel = (brush: Brush): string =>
  stroke('M-40 0L0 -330L40 0M0 -330V-20', '#b97a42', 13) +
  solid(brush, slab(-76, -310, 140, 170, 8), cream, { depth: 5 }) +
  brush.cut(
    slab(-66, -300, 120, 150, 4),
    shape('M-70 -304H60V-220H-70Z', '#a5def7') +
      dot(26, -268, 17, '#ffd34f') +
      shape('M-70 -222H60V-140H-70Z', '#4fb8dc') +
      shape('M-70 -200Q-30 -250 10 -206T60 -190V-140H-70Z', '#8ed24f'),
  ) +
  shape(slab(-84, -146, 156, 16, 6), '#a0683a')

export const ukulele = (brush: Brush, view: View): string =>
  at(
    0,
    0,
    shape(slab(-24, -9, 120, 18, 6), '#7a4a2a') +
      shape(slab(-52, -15, 34, 30, 8), '#a5683a') +
      solid(
        brush,
        'M84 -30C110 -40 122 -26 138 -34C180 -50 206 -24 206 2S178 50 138 36C122 28 110 42 84 32C66 20 66 -20 84 -30Z',
        { colours: ['#ffc27a', '#e08a3c'], dark: '#6a2c08' },
        { depth: 7 },
      ) +
      dot(126, 0, 17, '#7a3a14') +
      stroke('M-20 -3H170M-20 4H170', '#fff6e4', 2.5),
    { turn: view === 'side' ? 152 : 17, scale: view === 'side' ? 0.8 : 1 },
  )
export const notes = (): string =>
  [
    [0, 0, '#ff7a5c'],
    [52, -44, '#8a5ad0'],
  ]
    .map(([x, y, colour]) =>
      at(
        x as number,
        y as number,
        stroke('M0 0V-46L22 -40V-30', colour as string, 9) + ellipse(-9, 2, 14, 11, colour as string),
      ),
    )
    .join('')

export const clipboard = (brush: Brush, view: View): string =>
  at(
    view === 'side' ? 10 : 32,
    -26,
    solid(brush, slab(-42, -50, 84, 104, 8), wood, { depth: 5 }) +
      shape(slab(-33, -38, 66, 84, 4), '#ffffff') +
      stroke('M-20 -16H20M-20 2H20M-20 20H6', '#8fb0d8', 6) +
      shape(slab(-18, -58, 36, 16, 5), '#8f9db4'),
    { turn: view === 'side' ? 14 : -4, scale: view === 'side' ? 0.8 : 1 },
  )
export const pen = (): string =>
  stroke('M-12 6L14 -40', '#3c6fb5', 10) + stroke('M-12 6L-16 14', '#3a3048', 6)

export const mirror = (brush: Brush, view: View): string =>
  solid(brush, slab(-8, -50, 16, 74, 7), gold, { depth: 4 }) +
  solid(brush, oval(0, -88, view === 'side' ? 22 : 40, 48), gold, { depth: 6 }) +
  ellipse(
    view === 'side' ? -6 : 0,
    -88,
    view === 'side' ? 12 : 29,
    36,
    brush.slant('#f2fdff', '#a5def7', '#6fb8e0'),
  ) +
  stroke(view === 'side' ? 'M-8 -74L-2 -100' : 'M-12 -76L10 -106', '#ffffff', 7, 0.9)

/** Something that grows, rises and disappears. */
export const rising = (time: number): Shift => ({
  y: -130 * time,
  size: Math.min(1, time * 3, (1 - time) * 8),
})
