import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { blurred, mirrored, rays, solid, sparkle } from './kit'

/** The stage on which new things are shown, 750 x 1624. */
export function stage(): string {
  const paints = new Paints()
  const beam = (x: number, turn: number, colour: string) =>
    at(
      x,
      -40,
      blurred(
        paints,
        10,
        shape(
          'M-26 0H26L190 1100H-190Z',
          paints.down([`${colour}b0`, 0], [`${colour}48`, 0.6], [`${colour}00`, 1]),
        ),
      ),
      { turn },
    )
  const curtain =
    paints.piece(
      'M-20 -20H132C130 260 116 560 60 800C44 860 40 900 46 960C54 1160 58 1400 52 1640H-20Z',
      paints.down('#ff937c', '#ee6550', '#c93f45'),
      {
        depth: 12,
        dark: '#5a0a2a',
        shade: 0.44,
        on: `<g filter="${paints.blur(5)}">${
          each(
            [
              [24, 8],
              [58, 24],
              [92, 40],
              [120, 58],
            ] as const,
            ([top, end]) =>
              stroke(`M${top} -20C${top} 300 ${end + 20} 560 ${end} 820`, '#8f1f38', 13, 0.34) +
              stroke(`M${top + 15} -20C${top + 15} 300 ${end + 34} 540 ${end + 12} 790`, '#ffd0bd', 7, 0.4),
          ) + stroke('M24 880V1640', '#8f1f38', 11, 0.34)
        }</g>`,
      },
    ) +
    paints.piece('M-20 812Q30 850 74 800L84 832Q34 892 -20 856Z', paints.down('#ffe9a0', '#f2b43c'), {
      depth: 5,
      dark: '#8a4a10',
    })
  const valance =
    each(
      steps(6),
      index =>
        paints.piece(
          `M${index * 125 - 4} -30H${index * 125 + 129}V44Q${index * 125 + 62} 118 ${index * 125 - 4} 44Z`,
          paints.down('#ff9c84', '#e85a4c'),
          { depth: 8, dark: '#5a0a2a' },
        ) + stroke(`M${index * 125} 48Q${index * 125 + 62} 118 ${index * 125 + 125} 48`, '#ffd873', 9),
    ) +
    each(steps(7), index =>
      solid(paints, disc(index * 125, 46, 15, '#ffd35a'), { depth: 4, dark: '#8a4a10' }),
    )
  const paper = steps(64).map(
    index =>
      [chance(index, 5) * 750, 140 + chance(index, 6) * 960, chance(index, 7) * 180, index % 5] as const,
  )
  const colours = ['#ff8a70', '#ffd34d', '#7fd68a', '#6cc3f5', '#f7a8d0']
  return paints.svg(
    750,
    1624,
    block(0, 0, 750, 1624, 0, paints.down('#4b3a9a', '#7a5fd0', '#b48af0', '#ffb9c8')) +
      rays(375, 560, 20, '#ffffff', 0.08) +
      halo(paints, 375, 560, 560, '#ffd3f2', 0.8) +
      beam(110, -14, '#ffe3ff') +
      beam(375, 0, '#fff0ff') +
      beam(640, 14, '#ffe3ff') +
      each(steps(30), index =>
        sparkle(chance(index, 8) * 750, 130 + chance(index, 9) * 900, 6 + (index % 4) * 3, '#fff6d8', 0.75),
      ) +
      each(paper, ([x, y, turn, colour]) => at(x, y, block(-7, -4, 14, 9, 2, colours[colour]!), { turn })) +
      paints.piece('M-40 1240Q375 1130 790 1240V1660H-40Z', paints.down('#ffd59a', '#e39a5a', '#c77a42'), {
        depth: 12,
        dark: '#5a2a10',
        on: each(steps(13), index =>
          stroke(`M${375 + (index - 6) * 56} 1150L${375 + (index - 6) * 150} 1640`, '#8f4a20', 4, 0.28),
        ),
      }) +
      oval(375, 1290, 330, 62, '#fff3c4', 0.34) +
      mirrored(curtain, 375) +
      valance,
  )
}

/** The colours of the six qualities, from the most common to the rarest. */
export const qualityTones: [light: string, dark: string][] = [
  ['#fff6e6', '#d9c3a0'],
  ['#d3f7b4', '#6cc04a'],
  ['#c4ecff', '#46aee8'],
  ['#ffd0f4', '#e25fd0'],
  ['#fff0a8', '#f2ac2a'],
  ['#ffc9bd', '#ee5040'],
]

/** What a new thing stands on, 220 x 260, lit in the colour of its quality. Its foot belongs at 110, 196. */
export function pedestal(quality: number): string {
  const paints = new Paints()
  const [light, dark] = qualityTones[quality]!
  return paints.svg(
    220,
    260,
    halo(paints, 110, 108, 110, light, 0.95) +
      blurred(paints, 5, shape('M40 196L12 10H208L180 196Z', paints.down(`${light}00`, `${light}c0`))) +
      oval(110, 238, 92, 15, '#3a1a5a', 0.3) +
      paints.piece(
        'M18 200V222C18 238 60 248 110 248C160 248 202 238 202 222V200Z',
        paints.down(light, dark),
        { depth: 6, dark: '#3a1a3a' },
      ) +
      oval(110, 200, 92, 22, paints.down('#ffffff', light)) +
      oval(110, 200, 74, 16, dark, 0.35) +
      each([-66, -33, 0, 33, 66], x => disc(110 + x, 232 - Math.abs(x) * 0.09, 5, '#ffffff', 0.9)),
  )
}
