import { blossom, bow, mirrored, rays, solid } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, fill, heroine, lantern, onCard } from '../kit/card'

export function rabbitYearCard(): string {
  const paints = new Paints()
  const swirl = (x: number, y: number, scale: number) =>
    at(
      x,
      y,
      stroke('M-40 14H44M-40 14C-56 -4 -30 -22 -16 -8C-12 -36 28 -34 22 -6C42 -14 56 8 40 14', '#ffd873', 6) +
        stroke('M-16 -8C-20 2 -8 8 -4 0M22 -6C20 4 8 4 8 -4', '#ffd873', 5),
      { scale },
    )
  const firework = (x: number, y: number, radius: number, colour: string) =>
    each(steps(12), index => {
      const turn = (index / 12) * 360
      const spark = stroke(`M0 ${-radius * 0.4}V${-radius * 0.85}`, colour, 4) + disc(0, -radius, 3, colour)
      return at(x, y, spark, { turn })
    })
  const ingot = (x: number, y: number, scale: number) =>
    at(
      x,
      y,
      paints.piece(
        'M-38 -18C-26 -14 -22 -10 -20 -6C-20 -26 20 -26 20 -6C22 -10 26 -14 38 -18C38 4 26 14 0 14C-26 14 -38 4 -38 -18Z',
        paints.down('#fff2a0', '#ffc935', '#ee9a1c'),
        { dark: '#8a4a10' },
      ),
      { scale },
    )
  const fur = paints.ball('#ffffff', '#fff6f0', '#ead6d8')
  const rabbit = at(
    296,
    214,
    oval(0, 0, 50, 9, '#6a0a1a', 0.35) +
      paints.piece('M-22 -92C-34 -150 -14 -160 -6 -96Z', fur, {
        depth: 4,
        on: shape('M-19 -96C-26 -140 -16 -144 -11 -98Z', '#ffb3bd'),
      }) +
      paints.piece('M22 -92C40 -146 20 -160 6 -96Z', fur, {
        depth: 4,
        on: shape('M19 -96C30 -138 20 -144 11 -98Z', '#ffb3bd'),
      }) +
      paints.piece(
        'M-34 -28C-40 0 -24 4 0 4C24 4 40 0 34 -28C30 -52 -30 -52 -34 -28Z',
        paints.down('#ff8570', '#d9343a'),
        { dark: '#6a0a2a' },
      ) +
      paints.piece(
        'M-46 -72C-46 -100 -24 -112 0 -112C24 -112 46 -100 46 -72C46 -48 26 -38 0 -38C-26 -38 -46 -48 -46 -72Z',
        fur,
        { dark: '#a05a6a' },
      ) +
      disc(-18, -74, 5.5, '#4a2430') +
      disc(18, -74, 5.5, '#4a2430') +
      disc(-16, -76, 2, '#fff') +
      disc(20, -76, 2, '#fff') +
      oval(0, -66, 4, 3, '#ff8f9a') +
      stroke('M-6 -60Q0 -54 6 -60', '#a04a5a', 3) +
      oval(-30, -62, 8, 5, '#ff8f9a', 0.6) +
      oval(30, -62, 8, 5, '#ff8f9a', 0.6) +
      solid(paints, disc(-18, -22, 10, '#fff') + disc(18, -22, 10, '#fff'), { depth: 3 }) +
      ingot(0, -14, 0.62),
  )
  const collar =
    mirrored(
      paints.piece(
        'M201 320C190 338 172 348 150 342C144 330 150 312 166 304C182 298 196 302 201 320Z',
        paints.down('#ffffff', '#fff1e2'),
        { depth: 5, dark: '#c06a5a' },
      ),
    ) + bow(paints, 200, 336, 0.6, '#ffe08a', '#f0a92e')
  const ties =
    mirrored(bow(paints, 122, 130, 1, '#ff8a70', '#d0333a', -28) + disc(122, 130, 8, '#ffd75e')) +
    blossom(paints, 200, 92, 1.8, '#ffb0bd')
  const girl = heroine(paints, {
    hair: 'buns',
    cloth: ['#ff7a66', '#c92f35'],
    cuff: '#fff6ea',
    over: collar,
    crown: ties,
    mood: 'glad',
  })
  return card(
    paints,
    fill(paints.down('#c4262f', '#ec4f3a', '#ff9a4a')) +
      rays(520, 130, 20, '#ffe9a0', 0.13) +
      halo(paints, 520, 120, 230, '#ffe08a', 0.85) +
      firework(352, 60, 38, '#ffe08a') +
      firework(628, 60, 30, '#ffffff') +
      '<g opacity="0.55">' +
      swirl(70, 178, 1) +
      swirl(176, 200, 0.8) +
      swirl(420, 196, 0.8) +
      swirl(626, 170, 0.9) +
      '</g>' +
      lantern(paints, 410, 62, 0.6) +
      ingot(54, 208, 0.9) +
      ingot(118, 214, 0.7) +
      at(
        196,
        196,
        paints.piece(
          'M-22 -32H22Q26 -32 26 -28V28Q26 32 22 32H-22Q-26 32 -26 28V-28Q-26 -32 -22 -32Z',
          paints.down('#ff8a70', '#d0333a'),
          { depth: 4, on: stroke('M-26 -22Q0 4 26 -22', '#ffcf5c', 5) },
        ) + disc(0, -8, 9, '#ffd75e'),
        { turn: 14 },
      ) +
      rabbit +
      onCard(girl),
  )
}
