import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { blossom, bow, solid } from './kit'

export type GiftTones = [light: string, dark: string, ribbon: string]

/** A closed present, 240 wide, by the middle of its foot. */
export function presentBody(paints: Paints, [light, dark, ribbon]: GiftTones): string {
  const dots = each(steps(12), index =>
    disc(
      -84 + (index % 4) * 56 + (Math.floor(index / 4) % 2) * 26,
      -100 + Math.floor(index / 4) * 38,
      7,
      '#ffffff',
      0.35,
    ),
  )
  return (
    oval(4, 0, 112, 14, '#5a2a10', 0.28) +
    paints.piece('M-88 -128H88L80 -12Q79 0 66 0H-66Q-79 0 -80 -12Z', paints.down(light, dark), {
      depth: 9,
      on: dots + block(-20, -130, 40, 134, 0, ribbon) + block(-90, -130, 180, 16, 0, dark, 0.4),
    }) +
    paints.piece(
      'M-100 -162Q-104 -172 -92 -172H92Q104 -172 100 -162L97 -130Q96 -122 86 -122H-86Q-96 -122 -97 -130Z',
      paints.down(light, dark),
      { depth: 7, on: block(-22, -176, 44, 60, 0, ribbon) },
    ) +
    at(0, -176, bow(paints, 0, 0, 2.6, ribbon, ribbon))
  )
}

export const giftColours: GiftTones[] = [
  ['#ff9f86', '#e8503f', '#ffe08a'],
  ['#8fd8f7', '#3f97dc', '#ffffff'],
  ['#ffe28a', '#f5a52c', '#ff7a62'],
  ['#b4e88a', '#58ad4c', '#ffffff'],
  ['#d6c0ff', '#8d6fe0', '#ffe08a'],
  ['#ffc0d3', '#ee6f95', '#ffffff'],
]

/** A closed present for a progress bar or a heap, 240 x 240. */
export function gift(tones: GiftTones): string {
  const paints = new Paints()
  return paints.svg(240, 240, at(120, 226, presentBody(paints, tones)))
}

/** An open present in two layers, 240 x 240: what is given stands between them, its foot at 120, 150. */
export function openGift([light, dark, ribbon]: GiftTones): { behind: string; before: string } {
  const paintsBehind = new Paints()
  const lid = at(
    176,
    92,
    paintsBehind.piece(
      'M-62 -15Q-64 -22 -56 -22H56Q64 -22 62 -15L60 12Q59 18 52 18H-52Q-59 18 -60 12Z',
      paintsBehind.down(light, dark),
      { depth: 5, on: block(-13, -24, 26, 44, 0, ribbon) },
    ) + at(0, -22, bow(paintsBehind, 0, 0, 1.3, ribbon, ribbon)),
    { turn: 58 },
  )
  const behind = paintsBehind.svg(
    240,
    240,
    halo(paintsBehind, 114, 96, 112, '#fff3a8') +
      oval(120, 226, 88, 10, '#5a2a10', 0.28) +
      lid +
      shape('M40 142L58 120H176L194 142V160H40Z', dark) +
      shape('M50 142L62 126H172L184 142V160H50Z', '#5a2a10', 0.35),
  )
  const paints = new Paints()
  const before = paints.svg(
    240,
    240,
    paints.piece(
      'M38 138Q37 132 44 132H190Q197 132 196 138L187 216Q186 226 176 226H58Q48 226 47 216Z',
      paints.down(light, dark),
      {
        depth: 8,
        on:
          each(
            [
              [66, 164],
              [94, 190],
              [70, 210],
              [146, 164],
              [168, 190],
              [144, 212],
            ] as const,
            ([x, y]) => disc(x, y, 6, '#ffffff', 0.35),
          ) +
          block(102, 130, 30, 100, 0, ribbon) +
          block(36, 130, 162, 12, 0, '#ffffff', 0.35),
      },
    ),
  )
  return { behind, before }
}

/** The town's gift cart with its balloons, 460 x 330. */
export function giftCart(): string {
  const paints = new Paints()
  const balloon = (x: number, y: number, [light, dark]: readonly string[], turn: number) =>
    stroke(`M${x} ${y + 40}Q${(x + 92) / 2 - 10} ${(y + 210) / 2} 92 206`, '#ffffff', 2.6, 0.9) +
    at(
      x,
      y,
      paints.piece(
        'M0 -44C26 -44 38 -24 37 -3C35 22 16 38 0 44C-16 38 -35 22 -37 -3C-38 -24 -26 -44 0 -44Z',
        paints.ball('#ffffff', light!, dark!),
        { depth: 5 },
      ) + shape('M-7 52L0 42L7 52Z', dark!),
      { turn },
    )
  const wheel = (x: number) =>
    at(
      x,
      276,
      solid(paints, `<circle r="36" fill="none" stroke="#b9703a" stroke-width="13"/>`, {
        depth: 4,
        dark: '#5a2a10',
      }) +
        each(
          [0, 45, 90, 135],
          turn => `<path d="M0 -32V32" transform="rotate(${turn})" stroke="#dc9a5c" stroke-width="7"/>`,
        ) +
        disc(0, 0, 10, paints.ball('#fff0b8', '#f2b233')),
    )
  const boxes = [
    [150, 196, 0.42, 0],
    [248, 196, 0.5, 1],
    [346, 196, 0.42, 4],
    [198, 122, 0.4, 2],
    [296, 112, 0.44, 5],
    [246, 50, 0.0, 3],
  ] as const
  const slats = each(steps(6), index => stroke(`M${124 + index * 48} 196V258`, '#c23a2a', 3, 0.35))
  return paints.svg(
    460,
    330,
    oval(240, 312, 190, 14, '#5a2a10', 0.28) +
      balloon(52, 92, ['#8fd8f7', '#3f97dc'], -12) +
      balloon(132, 66, ['#ffe28a', '#f5a52c'], 8) +
      balloon(88, 50, ['#ffa590', '#e8503f'], -2) +
      each(boxes, ([x, y, scale, colour]) =>
        scale ? at(x, y, presentBody(paints, giftColours[colour]!), { scale }) : '',
      ) +
      stroke('M392 214L446 184', '#b9703a', 12) +
      disc(446, 184, 10, '#ffe08a') +
      paints.piece(
        'M92 186H398Q406 186 405 194L396 256Q394 266 384 266H108Q98 266 96 256L86 194Q85 186 92 186Z',
        paints.down('#ff9a80', '#e5503c'),
        { depth: 8, dark: '#6a0a20', on: slats + block(84, 218, 330, 14, 0, '#fff3dc') },
      ) +
      solid(paints, block(78, 178, 334, 20, 10, '#fff0d2'), { depth: 4, dark: '#8a4a10' }) +
      each(steps(9), index => blossom(paints, 98 + index * 37, 188, 0.8, index % 2 ? '#ffc2d6' : '#ffffff')) +
      wheel(158) +
      wheel(334),
  )
}
