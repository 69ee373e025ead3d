import { bow, heart, mirrored, rays, solid } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, fill, heroine, onCard } from '../kit/card'

function rose(
  paints: Paints,
  x: number,
  y: number,
  size: number,
  tones = ['#ffb3c4', '#f2607f', '#c4335a'],
): string {
  const petal = paints.ball(...tones)
  const round = each(
    [0, 72, 144, 216, 288],
    turn => `<ellipse cy="-10" rx="13" ry="11" fill="${petal}" transform="rotate(${turn})"/>`,
  )
  return at(
    x,
    y,
    solid(paints, round + disc(0, 0, 13, petal), { depth: 3, dark: '#7a0a3a', shade: 0.42 }) +
      stroke('M-7 3C-9 -7 6 -11 8 -2C9 6 -3 7 -3 1C-3 -3 3 -4 3 0', tones[2]!, 3, 0.75),
    { scale: size / 22 },
  )
}

export function roseCard(): string {
  const paints = new Paints()
  const leaf = paints.across('#9ada7a', '#4f9f50')
  const arch = steps(15).map(index => {
    const turn = Math.PI * (1 + index / 14)
    return [518 + 134 * Math.cos(turn), 150 + 132 * Math.sin(turn)] as const
  })
  const sides = [
    [384, 182],
    [652, 182],
    [386, 214],
    [650, 214],
  ] as const
  const bower =
    solid(
      paints,
      each([...arch, ...sides], ([x, y]) => disc(x, y, 19, leaf)),
      { depth: 5, dark: '#1a4a10' },
    ) +
    each([...arch, ...sides], ([x, y], index) =>
      rose(
        paints,
        x + (index % 3) * 3 - 3,
        y,
        index % 2 ? 17 : 14,
        index % 3 ? ['#ffb3c4', '#f2607f', '#c4335a'] : ['#ffffff', '#ffe3ea', '#f0a0b8'],
      ),
    )
  const lace = mirrored(
    paints.piece('M200 318C190 334 170 338 154 328C152 314 164 304 178 302Z', '#ffffff', {
      depth: 3,
      dark: '#a0306a',
    }),
  )
  const girl = heroine(paints, {
    hair: 'long',
    cloth: ['#ff9fae', '#e04a6c'],
    over: lace + bow(paints, 200, 328, 0.7, '#fff', '#ffd6e0'),
    crown: rose(paints, 118, 158, 34) + rose(paints, 146, 132, 24, ['#ffffff', '#ffe3ea', '#f0a0b8']),
    mood: 'glad',
    holds: stroke('M0 30L6 -46', '#4f9f50', 7) + rose(paints, 8, -58, 36),
  })
  const letter = at(
    250,
    186,
    oval(0, 26, 58, 8, '#a0306a', 0.25) +
      paints.piece(
        'M-52 -32H52Q58 -32 58 -26V22Q58 28 52 28H-52Q-58 28 -58 22V-26Q-58 -32 -52 -32Z',
        paints.down('#ffffff', '#ffe8ee'),
        { depth: 4, dark: '#a0306a', on: stroke('M-56 -28L0 12L56 -28', '#f5b5c6', 5) },
      ) +
      solid(paints, heart(0, 4, 18, '#f2506e'), { depth: 3 }),
    { turn: -9 },
  )
  return card(
    paints,
    fill(paints.down('#ff9dbb', '#ffc9d6', '#ffe9e6')) +
      rays(518, 140, 18, '#ffffff', 0.16) +
      each(
        [
          [40, 176, 20, -14],
          [92, 200, 12, 10],
          [330, 44, 15, 12],
          [356, 150, 11, -10],
          [150, 178, 13, 14],
        ] as const,
        ([x, y, size, turn]) => solid(paints, heart(x, y, size, '#ff6f91', turn, 0.85), { depth: 2.4 }),
      ) +
      halo(paints, 518, 130, 170, '#ffffff') +
      bower +
      letter +
      onCard(girl) +
      each(
        [
          [180, 214, 20],
          [318, 208, -30],
          [60, 214, 40],
          [120, 222, 8],
        ] as const,
        ([x, y, turn]) => at(x, y, shape('M-9 0Q0 -9 9 0Q0 7 -9 0Z', '#f2607f', 0.8), { turn }),
      ),
  )
}
