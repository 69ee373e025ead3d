import { presentBody } from '../../drawings/events/gifts'
import { solid, star } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, fill, heroine, onCard } from '../kit/card'

/** A fir; with snow on its branches when asked. */
function fir(paints: Paints, x: number, y: number, scale = 1, snow = true, tones = ['#5cc49c', '#1f7a6c']) {
  const tier = (top: number, half: number, height: number) =>
    `M0 ${top}L${half} ${top + height}Q${half + 4} ${top + height + 9} ${half - 9} ${top + height + 8}` +
    `Q0 ${top + height + 18} ${9 - half} ${top + height + 8}Q${-half - 4} ${top + height + 9} ${-half} ${top + height}Z`
  const cap = (top: number, half: number, height: number) =>
    shape(
      `M0 ${top - 3}L${half * 0.62} ${top + height * 0.6}q-${half * 0.18} 12 -${half * 0.38} 1` +
        `q-${half * 0.22} 14 -${half * 0.46} 0q-${half * 0.2} 12 -${half * 0.4} -1Z`,
      '#ffffff',
    )
  const green = paints.slant(tones[0]!, tones[1]!)
  const tiers = [
    [-84, 46, 52],
    [-122, 38, 48],
    [-156, 28, 42],
  ] as const
  return at(
    x,
    y,
    oval(4, 0, 44, 8, '#2b4a80', 0.25) +
      block(-8, -34, 16, 36, 5, '#8a5638') +
      each(
        tiers,
        ([top, half, height]) =>
          paints.piece(tier(top, half, height), green, { depth: 5, dark: '#0a3550' }) +
          (snow
            ? solid(paints, cap(top, half, height), { depth: 3, dark: '#6f9ad8', shade: 0.4, shine: 0 })
            : ''),
      ),
    { scale },
  )
}

export function winterCard(): string {
  const paints = new Paints()
  const flakes = steps(54).map(
    index => [chance(index, 1) * 664, chance(index, 2) * 210, 1.6 + (index % 4)] as const,
  )
  const ribbing = each(steps(9), index => stroke(`M${112 + index * 22} 112v44`, '#d9a56e', 4, 0.45))
  const hat =
    solid(
      paints,
      each(steps(12), index =>
        disc(200 + 24 * Math.cos(index * 0.524), 12 + 24 * Math.sin(index * 0.524), 11, '#fffaf0'),
      ) + disc(200, 12, 27, '#fffaf0'),
      { depth: 8, dark: '#b05a3a' },
    ) +
    paints.piece('M102 134C98 60 146 32 200 32C254 32 302 60 298 134Z', paints.down('#ff8a74', '#dd4038'), {
      depth: 9,
      on: stroke('M90 74Q200 98 310 74', '#ffffff', 10, 0.9),
    }) +
    paints.piece(
      'M96 108Q200 142 304 108Q313 126 307 144Q200 182 93 144Q87 126 96 108Z',
      paints.down('#fffaf0', '#ffe6c8'),
      { depth: 7, dark: '#9a5a2a', on: ribbing },
    )
  const scarf = paints.piece(
    'M150 312C160 294 240 294 250 312C256 332 232 350 200 350C168 350 144 332 150 312Z',
    paints.down('#ffe08a', '#f3a93a'),
    { depth: 6, dark: '#8a4a10' },
  )
  const girl = heroine(paints, {
    hair: 'long',
    cloth: ['#ff8a6e', '#d0383c'],
    cuff: '#ffffff',
    over: scarf,
    crown: `<g transform="translate(0 30) scale(1 0.78)">${hat}</g>`,
  })
  const snowman = at(
    56,
    214,
    oval(0, 0, 36, 7, '#4a6ab0', 0.35) +
      solid(paints, disc(0, -24, 27, '#ffffff'), { depth: 6, dark: '#5f86c8' }) +
      solid(paints, disc(0, -62, 21, '#ffffff'), { depth: 5, dark: '#5f86c8' }) +
      stroke('M-24 -34L-42 -48M24 -34L42 -50', '#8a5638', 4) +
      disc(-7, -66, 2.8, '#3a2a3a') +
      disc(7, -66, 2.8, '#3a2a3a') +
      shape('M-1 -62L16 -57L-1 -55Z', '#ff9a3d') +
      solid(paints, block(-20, -49, 40, 11, 5, '#ff7a62') + block(6, -46, 11, 24, 5, '#ee5a48'), {
        depth: 2,
      }) +
      solid(paints, block(-23, -84, 46, 8, 4, '#4a4a8a') + block(-14, -106, 28, 26, 5, '#5a5aa4'), {
        depth: 3,
      }) +
      block(-14, -90, 28, 6, 0, '#ff7a62'),
  )
  const bulbs = each(
    [
      [-16, -62, '#ffd34d'],
      [12, -54, '#ff7a66'],
      [-4, -88, '#6fc7ff'],
      [16, -98, '#ffd34d'],
      [-14, -112, '#ff9ad0'],
      [4, -132, '#7fe08a'],
      [30, -66, '#7fe08a'],
      [-32, -52, '#ff7a66'],
    ] as const,
    ([x, y, colour]) => disc(x, y, 9, paints.glow(`${colour}aa`, `${colour}00`)) + disc(x, y, 4.6, colour),
  )
  return card(
    paints,
    fill(paints.down('#274f9f', '#5f97e0', '#cfe2fb')) +
      halo(paints, 530, 110, 240, '#d6ecff', 0.75) +
      each(
        [
          [20, 170, 0.5],
          [130, 168, 0.44],
          [402, 166, 0.5],
          [646, 168, 0.62],
        ] as const,
        ([x, y, scale]) => fir(paints, x, y, scale, false, ['#86b6e0', '#4f80bc']),
      ) +
      shape('M-10 168Q120 138 290 160T680 154V240H-10Z', paints.down('#f4f9ff', '#bcd6f4')) +
      at(
        330,
        196,
        fir(paints, 0, 0, 1) +
          bulbs +
          disc(0, -160, 26, paints.glow('#fff3a6', '#ffe27a00')) +
          solid(paints, star(0, -160, 13, '#ffd34d'), { depth: 2 }),
      ) +
      shape('M-10 200Q160 176 360 194T680 186V240H-10Z', paints.down('#ffffff', '#cfe0f8')) +
      snowman +
      at(170, 216, presentBody(paints, ['#ff9a84', '#e2483f', '#ffe08a']), { scale: 0.3 }) +
      at(228, 218, presentBody(paints, ['#a9e08a', '#4fa85a', '#ffffff']), { scale: 0.24 }) +
      at(398, 218, presentBody(paints, ['#ffe28a', '#f7a82e', '#ff7a66']), { scale: 0.27 }) +
      each(flakes, ([x, y, radius]) => disc(x, y, radius, '#ffffff', 0.8)) +
      onCard(girl, 408, 2, 0.56),
  )
}
