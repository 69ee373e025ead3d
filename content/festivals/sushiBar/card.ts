import { bow, mirrored, solid } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, cardWidth, fill, heroine, lantern, onCard } from '../kit/card'

export function sushiCard(): string {
  const paints = new Paints()
  const wave = (x: number, y: number) =>
    each(
      [26, 18, 10],
      radius =>
        `<circle cx="${x}" cy="${y}" r="${radius}" fill="#2f5fae" stroke="#7fb4ee" stroke-width="2.5"/>`,
    )
  const sea = `<g opacity="0.5">${each(steps(7), row =>
    each(steps(15), column => wave(column * 52 - (row % 2) * 26, 60 + row * 26)),
  )}</g>`
  const smile = (x: number, y: number) =>
    disc(x - 10, y, 3, '#4a2622') +
    disc(x + 10, y, 3, '#4a2622') +
    stroke(`M${x - 4} ${y + 3}q4 5 8 0`, '#4a2622', 2.4) +
    oval(x - 17, y + 5, 4.5, 3, '#ff7f7a', 0.6) +
    oval(x + 17, y + 5, 4.5, 3, '#ff7f7a', 0.6)
  const rice = paints.piece(
    'M-36 0C-40 -22 -26 -28 0 -28C26 -28 40 -22 36 0C34 8 -34 8 -36 0Z',
    paints.down('#ffffff', '#f1e8dc'),
    { dark: '#8a6a5a' },
  )
  const salmon = (x: number, y: number) =>
    at(
      x,
      y,
      rice +
        paints.piece(
          'M-44 -20C-40 -44 -22 -48 0 -48C22 -48 40 -44 44 -20Q22 -28 0 -28Q-22 -28 -44 -20Z',
          paints.down('#ffb184', '#ff7f50'),
          {
            depth: 4,
            on: each([-26, -8, 10, 28], line => stroke(`M${line} -50l-9 30`, '#ffe2cf', 4, 0.9)),
          },
        ) +
        smile(0, -12),
    )
  const egg = (x: number, y: number) =>
    at(
      x,
      y,
      rice +
        paints.piece(
          'M-40 -22Q-40 -46 -30 -46H30Q40 -46 40 -22Q0 -30 -40 -22Z',
          paints.down('#ffe98c', '#ffc83d'),
          { depth: 4 },
        ) +
        block(-9, -47, 18, 24, 3, '#2f4a44') +
        smile(0, -12),
    )
  const roll = (x: number, y: number) =>
    at(
      x,
      y,
      paints.piece('M-28 -42H28V-2Q28 8 0 8Q-28 8 -28 -2Z', paints.across('#3f6a5c', '#24433c'), {
        dark: '#06201c',
      }) +
        oval(0, -42, 28, 11, '#ffffff') +
        oval(0, -42, 20, 7.5, '#fff1e0') +
        oval(0, -42, 11, 5, '#ff8a5c') +
        at(
          0,
          2,
          `<g>${disc(-9, -18, 3, '#fff') + disc(9, -18, 3, '#fff') + stroke('M-4 -14q4 5 8 0', '#fff', 2.4)}</g>`,
        ),
    )
  const lapels =
    mirrored(shape('M200 356L176 306L164 312L194 386H200Z', '#ffffff')) +
    stroke('M168 380Q200 390 232 380', '#f5503a', 11)
  const band =
    paints.piece('M104 138Q200 96 296 138L294 160Q200 120 106 160Z', '#ffffff', {
      depth: 3,
      dark: '#6a7ab0',
    }) +
    disc(200, 128, 10, '#f5503a') +
    bow(paints, 300, 146, 0.8, '#ffffff', '#dfe6f6', 60)
  const girl = heroine(paints, {
    hair: 'bob',
    cloth: ['#6cc0f2', '#2f74c4'],
    cuff: '#ffffff',
    over: lapels,
    crown: band,
    holds: at(8, 4, at(0, -16, salmon(0, 22), { scale: 1.25 })),
  })
  const curtain = each(steps(6), index =>
    at(
      index * 112,
      0,
      paints.piece('M3 -10H109V16Q56 28 3 16Z', paints.down('#ff8468', '#e2473c'), {
        depth: 4,
        dark: '#7a0a20',
      }) + stroke('M8 12Q56 22 104 12', '#fff0d8', 3.6, 0.9),
    ),
  )
  return card(
    paints,
    fill(paints.down('#264a94', '#3f7fd0')) +
      sea +
      halo(paints, 500, 110, 230, '#a9d6ff', 0.8) +
      curtain +
      lantern(paints, 352, 78, 0.62) +
      lantern(paints, 634, 78, 0.62) +
      onCard(girl, 376, -22) +
      solid(paints, block(-10, 192, 690, 50, 0, paints.down('#f6c588', '#c98445')), {
        depth: 6,
        dark: '#5a2a10',
      }) +
      block(0, 196, cardWidth, 4, 2, '#ffffff', 0.5) +
      at(306, 194, roll(0, 0), { scale: 0.95 }) +
      at(384, 194, egg(0, 0), { scale: 0.95 }) +
      at(612, 194, salmon(0, 0), { scale: 0.95 }),
  )
}
