import { Brush } from '../kit/brush'
import { Paints } from '../kit/paints'
import { block, disc, halo, oval, shape } from '../kit/plain'
import { each, steps } from '../kit/repeat'
import { at, stroke } from '../kit/shapes'
import { cloud, palm, rays, sailboat } from './events/kit'
import { bunting } from './photo-props'

/*
 * Leaderboards: where the first three stand, pennants with names, and the cards of the teams.
 */

/** The steps of the podium: `x` is the middle of each, `top` its upper edge on the screen. */
export const podium = [
  { x: 134, width: 240, top: 600, colours: ['#eaf2ff', '#bcd0f4', '#a9c0ec'], slab: '#f6faff' },
  { x: 616, width: 246, top: 618, colours: ['#ffd9b4', '#f2b184', '#e89f70'], slab: '#ffe9d2' },
  { x: 375, width: 244, top: 560, colours: ['#ffdf7c', '#fbc243', '#f2ab2c'], slab: '#fff0b0' },
] as const

const confetti = ['#ff7a5c', '#ffd34f', '#6cc6ee', '#8fd46a', '#c39af2']

/** A feast by the sea, 750 x 900. */
export function contest(): string {
  const p = new Brush()
  const paper = each(steps(46), index => {
    const [x, y] = [(index * 263 + 60) % 750, 110 + ((index * 197) % 420)]
    return at(x, y, block(-6, -4, 12, 8, 2, confetti[index % 5]!), { turn: (index * 47) % 180 })
  })
  const box = ({ x, width, top, colours, slab }: (typeof podium)[number]) => {
    const left = x - width / 2
    return (
      p.piece(`M${left} ${top}H${left + width}V960H${left}Z`, p.down(...colours), {
        depth: 7,
        dark: '#7a4a20',
        shade: 0.2,
      }) +
      p.piece(
        `M${left - 5} ${top - 14}Q${left - 5} ${top - 18} ${left - 1} ${top - 18}H${left + width + 1}` +
          `Q${left + width + 5} ${top - 18} ${left + width + 5} ${top - 14}V${top + 8}H${left - 5}Z`,
        slab,
        { depth: 4, dark: '#8a5a20', shade: 0.24 },
      ) +
      oval(x, top - 6, 62, 8, '#5a4a30', 0.3)
    )
  }
  return p.svg(
    750,
    900,
    [
      block(0, 0, 750, 900, 0, p.down(['#4cb4ee', 0], ['#9fdcf8', 0.45], ['#dff6ff', 0.6], ['#dff6ff', 1])),
      rays(375, 330, 26, '#ffffff', 0.2),
      halo(p, 375, 330, 360, '#fff3b0', 0.8),
      cloud(p, 186, 190, 1.2),
      cloud(p, 560, 200, 1.15),
      cloud(p, 30, 440, 1.7),
      cloud(p, 712, 420, 1.6),
      cloud(p, 240, 500, 1.1),
      block(0, 516, 750, 140, 0, p.down('#3fb2e2', '#8fe0ee')),
      stroke('M40 548h70M300 540h60M420 556h90M640 546h60', '#ffffff', 5, 0.6),
      sailboat(p, 258, 534, 0.8),
      shape('M0 604Q200 576 375 596T750 588V900H0Z', p.down('#ffefc2', '#f6cf8a')),
      palm(p, 24, 660, 1.3),
      palm(p, 722, 650, 1.25, -1),
      bunting(p, [-10, 8], [375, 30], 34),
      bunting(p, [375, 30], [760, 8], 34),
      paper,
      ...podium.map(box),
    ].join(''),
  )
}

/** A long pennant that hangs from the upper edge, 96 x 290. */
export function pennant([light, deep]: [string, string]): string {
  const p = new Paints()
  const cloth = 'M4 -10H92V246L48 286L4 246Z'
  return p.svg(
    96,
    290,
    p.piece(cloth, p.down(light, deep), { depth: 6, dark: '#4a1430', shade: 0.3 }) +
      stroke('M13 -10V241L48 273L83 241V-10', '#ffffff', 3.5, 0.85),
  )
}

/** What a team's name stands on, 200 x 290: the sail of its boat. */
export function teamCard(): string {
  const p = new Paints()
  const sail = (x: number, path: string, colours: [string, string]) =>
    at(x, 0, p.piece(path, p.down(...colours), { depth: 5, dark: '#5a3a7a' }))
  return p.svg(
    200,
    180,
    halo(p, 100, 84, 96, '#fff3b0') +
      block(97, 14, 6, 118, 3, '#b9703a') +
      sail(108, 'M0 14Q58 62 54 116H0Z', ['#ffffff', '#ffe3c0']) +
      sail(92, 'M0 30Q-40 72 -42 116H0Z', ['#ffb08f', '#f5744f']) +
      p.piece('M30 126H170Q160 160 138 160H62Q40 160 30 126Z', p.down('#8fd0f7', '#4a92d8'), {
        depth: 5,
        dark: '#1d3a7a',
      }) +
      stroke('M18 166q16 -10 32 0t32 0t32 0t32 0t32 0', '#ffffff', 5, 0.9) +
      shape('M100 14L126 22L100 32Z', '#ff6f5a'),
  )
}

/** The stamp over a leaderboard that has ended, 190 x 190. The text is added on top. */
export function sealRing(): string {
  const p = new Paints()
  const red = '#e0402e'
  const circle = (radius: number, width: number) =>
    `<circle cx="95" cy="95" r="${radius}" fill="none" stroke="${red}" stroke-width="${width}"/>`
  return p.svg(190, 190, disc(95, 95, 88, '#fff8ecd8') + circle(86, 7) + circle(74, 3))
}
