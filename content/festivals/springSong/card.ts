import { blossom, bow, cloud, solid } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { each } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, fill, heroine, onCard } from '../kit/card'

export function springCard(): string {
  const paints = new Paints()
  const crown =
    solid(paints, stroke('M104 140Q200 78 296 140', '#6fbf5a', 13), { depth: 3, dark: '#1a4a10' }) +
    each(
      [
        [112, 132, '#ffb3cc'],
        [142, 112, '#ffffff'],
        [172, 100, '#ffd95e'],
        [204, 97, '#ffb3cc'],
        [236, 102, '#ffffff'],
        [264, 116, '#c9b5ff'],
        [288, 134, '#ffb3cc'],
      ] as const,
      ([x, y, petal]) => blossom(paints, x, y, 1.7, petal),
    )
  const girl = heroine(paints, {
    hair: 'braids',
    cloth: ['#c8f6c2', '#6fc78a'],
    crown,
    over: bow(paints, 200, 324, 0.8, '#ffffff', '#ffe0ea'),
  })
  const tulip = (x: number, y: number, light: string, dark: string, scale = 1) =>
    at(
      x,
      y,
      stroke('M0 0V-34', '#4f9a3c', 5) +
        stroke('M0 -4Q-16 -10 -15 -26M0 -4Q15 -10 14 -22', '#6fbf4a', 6) +
        paints.piece(
          'M-13 -56Q-6 -52 0 -60Q6 -52 13 -56Q18 -30 0 -28Q-18 -30 -13 -56Z',
          paints.ball(light, dark),
          { depth: 3 },
        ),
      { scale },
    )
  const note = (x: number, y: number, scale: number, colour: string, turn: number) =>
    at(
      x,
      y,
      solid(
        paints,
        stroke('M0 0V-34L24 -40V-6', colour, 6) + oval(-6, 2, 9, 7, colour) + oval(18, -4, 9, 7, colour),
        { depth: 2 },
      ),
      { scale, turn },
    )
  const tree = at(
    610,
    178,
    stroke('M0 6Q4 -40 0 -66M2 -34Q22 -48 28 -70', '#9a6248', 13) +
      solid(
        paints,
        each(
          [
            [-46, -66, 25],
            [-30, -96, 28],
            [4, -118, 30],
            [40, -100, 30],
            [54, -66, 26],
            [6, -76, 36],
          ] as const,
          ([x, y, r]) => disc(x, y, r, '#ffc2d6'),
        ),
        { depth: 8, dark: '#b03a74', shade: 0.3 },
      ) +
      each(
        [
          [-40, -80, 0.7],
          [-8, -112, 0.8],
          [30, -92, 0.9],
          [52, -66, 0.6],
          [0, -70, 0.8],
          [-22, -60, 0.6],
        ] as const,
        ([x, y, scale]) => blossom(paints, x, y, scale, '#fff4f8', '#ff8fb0'),
      ),
  )
  const kite = at(
    356,
    58,
    stroke('M0 34C14 56 -10 70 10 96', '#ffffff', 3) +
      paints.piece('M0 -36L28 -4L0 36L-28 -4Z', '#ffd95e', {
        depth: 4,
        on: shape('M0 -36L28 -4H0ZM0 36L-28 -4H0Z', '#ff8a70'),
      }),
    { turn: 18 },
  )
  return card(
    paints,
    fill(paints.down('#86d4f7', '#d9f6f4', '#f4ffe0')) +
      halo(paints, 90, 20, 210, '#fffde4') +
      cloud(paints, 250, 60, 0.66, 0.95) +
      cloud(paints, 470, 54, 0.6, 0.9) +
      shape('M-10 150Q110 96 250 140T520 128T680 140V240H-10Z', paints.down('#c6ec9a', '#9ad873')) +
      tree +
      shape('M-10 178Q160 138 330 172T680 168V240H-10Z', paints.down('#aee37c', '#6fbe55')) +
      kite +
      note(40, 152, 0.9, '#ff8fb0', -10) +
      note(106, 168, 0.75, '#8f86ee', 8) +
      note(300, 146, 0.7, '#ffa53d', -6) +
      tulip(34, 220, '#ffb0c8', '#ee5f8a') +
      tulip(70, 226, '#fff0a0', '#ffb52e', 0.9) +
      tulip(150, 224, '#ffc2a8', '#f5673f', 0.95) +
      tulip(188, 220, '#e0ccff', '#9a7ae6', 0.85) +
      tulip(262, 224, '#ffb0c8', '#ee5f8a') +
      tulip(298, 228, '#fff0a0', '#ffb52e', 0.9) +
      onCard(girl, 372) +
      tulip(590, 226, '#ffc2a8', '#f5673f') +
      tulip(626, 222, '#ffb0c8', '#ee5f8a', 0.9),
  )
}
