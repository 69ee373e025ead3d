import { blurred, bow, heart, solid } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, cardWidth, fill, heroine, onCard } from '../kit/card'

export function skewerCard(): string {
  const paints = new Paints()
  const skewer =
    stroke('M0 34V-70', '#e8b878', 6) +
    each(
      [
        ['#ff9a70', '#d9562f', -48],
        ['#a6e08a', '#4fa03c', -24],
        ['#ffe28a', '#f2a32e', 0],
      ] as const,
      ([light, dark, y]) =>
        solid(paints, block(-16, y - 11, 32, 22, 10, paints.ball(light, dark)), { depth: 4 }),
    )
  const house = (x: number, width: number, height: number, wall: string, roof: string) =>
    at(
      x,
      176,
      block(0, -height, width, height, 4, wall) +
        shape(`M-7 ${-height}L${width / 2} ${-height - 32}L${width + 7} ${-height}Z`, roof) +
        each([0.24, 0.64], share =>
          block(width * share - 2, -height * 0.72, width * 0.2, height * 0.3, 3, '#ffe58a'),
        ),
    )
  const car = at(
    142,
    212,
    oval(0, 1, 82, 8, '#5a1a30', 0.4) +
      paints.piece('M-46 -46Q-38 -76 -12 -76H18Q38 -76 50 -46Z', paints.down('#ffb08c', '#f0603f'), {
        depth: 4,
        on: shape('M-36 -46Q-30 -68 -12 -68H-2V-46ZM6 -46V-68H18Q32 -68 40 -46Z', '#c9f2ff'),
      }) +
      paints.piece(
        'M-76 -18Q-78 -48 -50 -50H54Q78 -46 78 -18Q78 -8 68 -8H-68Q-76 -8 -76 -18Z',
        paints.down('#ff8a68', '#e0402f'),
        { dark: '#6a0a20' },
      ) +
      block(-74, -26, 150, 5, 2, '#fff', 0.5) +
      disc(68, -32, 8, '#fff3a8') +
      each(
        [-42, 44],
        x => solid(paints, disc(x, -8, 17, '#4a3a4a'), { depth: 4 }) + disc(x, -8, 8, '#f3e6da'),
      ) +
      at(-4, -78, bow(paints, 0, 0, 1, '#ffe08a', '#f2a32e')),
  )
  const apron =
    paints.piece('M174 322Q200 332 226 322L240 470H160Z', paints.down('#ffffff', '#fff0dc'), {
      depth: 4,
      dark: '#b0607a',
    }) + solid(paints, heart(200, 366, 15, '#f5673f'), { depth: 2 })
  const kerchief =
    paints.piece(
      'M96 146C96 84 140 56 202 56C264 56 304 84 304 146Q200 84 96 146Z',
      paints.down('#ffb07a', '#f5673f'),
      {
        depth: 6,
        on: each(
          [
            [140, 96],
            [176, 78],
            [214, 74],
            [252, 86],
            [284, 116],
            [116, 124],
          ] as const,
          ([x, y]) => disc(x, y, 6, '#fff', 0.9),
        ),
      },
    ) + bow(paints, 296, 140, 1, '#ffb07a', '#f5673f', 40)
  const girl = heroine(paints, {
    hair: 'bob',
    cloth: ['#ffe28a', '#f7b23e'],
    over: apron,
    crown: kerchief,
    holds: at(2, -6, skewer, { scale: 1.15 }),
  })
  const stripes = each(steps(7), index => {
    const [left, right] = [372 + index * 44, 416 + index * 44]
    return shape(`M${left} -8H${right}V30A22 18 0 0 1 ${left} 30Z`, index % 2 ? '#fff6e6' : '#f5603f')
  })
  const steam = 'M440 176q-14 -20 0 -36t0 -34M620 176q14 -20 0 -36t0 -30'
  const smoke = blurred(paints, 4, stroke(steam, '#ffffff', 10, 0.45))
  return card(
    paints,
    fill(paints.down('#5a4fa8', '#e8707c', '#ffc07a')) +
      halo(paints, 300, 170, 230, '#ffe9a0') +
      house(-14, 62, 62, '#a05a8a', '#7a3f7c') +
      house(60, 54, 44, '#b8648a', '#8a4880') +
      house(214, 62, 56, '#b8648a', '#8a4880') +
      house(290, 66, 72, '#a05a8a', '#7a3f7c') +
      block(0, 174, cardWidth, 60, 0, paints.down('#ffd79a', '#e8a568')) +
      stroke('M-10 8Q90 44 190 18T378 22', '#7a3a5a', 3) +
      each(
        [
          [34, 26],
          [86, 33],
          [140, 30],
          [192, 18],
          [244, 14],
          [296, 20],
          [346, 26],
        ] as const,
        ([x, y]) => disc(x, y + 8, 18, paints.glow('#fff0a0cc', '#ffd75e00')) + disc(x, y + 8, 6, '#fff6c8'),
      ) +
      car +
      block(380, 0, 10, 190, 3, '#b8703c') +
      block(648, 0, 10, 190, 3, '#b8703c') +
      solid(paints, stripes, { depth: 5, dark: '#7a1a20' }) +
      smoke +
      onCard(girl, 392, -18) +
      solid(paints, block(366, 190, 320, 60, 12, paints.down('#f6c588', '#c07a3e')), {
        depth: 6,
        dark: '#5a2a10',
      }) +
      solid(paints, block(398, 182, 88, 14, 6, '#5a5468') + block(560, 182, 90, 14, 6, '#5a5468'), {
        depth: 3,
      }) +
      each([410, 432, 454, 572, 596, 620], x => at(x + 6, 184, skewer, { scale: 0.4, turn: 82 })),
  )
}
