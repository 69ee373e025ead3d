import { blossom, cloud, palm, rays, sailboat, solid, star } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { each } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { card, cardWidth, fill, heroine, onCard } from '../kit/card'

export function summerCard(): string {
  const paints = new Paints()
  const hat =
    paints.piece(
      'M38 126C38 98 110 84 200 84C290 84 362 98 362 126C362 152 290 172 200 172C110 172 38 152 38 126Z',
      paints.down('#ffe9ae', '#f6cf7c', '#e5b05a'),
      { dark: '#8a4a10', shade: 0.4 },
    ) +
    paints.piece(
      'M110 122C110 52 146 22 200 22C254 22 290 52 290 122Q200 156 110 122Z',
      paints.ball('#fff3c9', '#f8d483', '#e0a850'),
      { depth: 8, dark: '#8a4a10' },
    ) +
    paints.piece('M108 98Q200 130 292 98V122Q200 156 108 122Z', paints.down('#ff8f78', '#e2543f'), {
      depth: 4,
    }) +
    blossom(paints, 140, 122, 1.8) +
    blossom(paints, 172, 134, 1.3)
  const girl = heroine(paints, {
    hair: 'long',
    cloth: ['#fff3a6', '#ffc94a'],
    crown: at(-4, 14, hat, { turn: -3 }),
    mood: 'glad',
  })
  const parasol = at(
    356,
    206,
    block(-4, -112, 8, 112, 4, paints.across('#ffffff', '#e0c8a0')) +
      paints.piece(
        'M-74 -92C-70 -140 -40 -166 0 -166C40 -166 70 -140 74 -92Q60 -104 44 -92Q28 -104 14 -92Q0 -104 -14 -92' +
          'Q-28 -104 -44 -92Q-60 -104 -74 -92Z',
        '#ffffff',
        {
          depth: 6,
          dark: '#8a1d3a',
          on: shape(
            'M0 -166C-40 -160 -46 -120 -44 -86H-14C-16 -120 -10 -150 0 -166ZM0 -166C40 -160 76 -130 76 -86H44' +
              'C42 -120 20 -150 0 -166Z',
            '#ff7f6a',
          ),
        },
      ),
    { turn: -12 },
  )
  const melon = at(
    250,
    206,
    oval(0, 4, 34, 6, '#b9803a', 0.35) +
      paints.piece('M-34 -22H34C34 -2 18 10 0 10C-18 10 -34 -2 -34 -22Z', paints.down('#ff8378', '#f2505a'), {
        depth: 4,
        on:
          stroke('M-32 -22C-32 -2 -18 8 0 8C18 8 32 -2 32 -22', '#4fae4c', 9) +
          each(
            [
              [-14, -12],
              [0, -8],
              [14, -12],
            ] as const,
            ([x, y]) => oval(x, y, 2.4, 3.6, '#5a2320'),
          ),
      }),
    { turn: -8 },
  )
  return card(
    paints,
    fill(paints.down('#4fb9f2', '#a8e4fb', ['#e8fbff', 1])) +
      rays(60, 30, 16, '#ffffff', 0.14) +
      halo(paints, 60, 30, 190, '#fffbe0') +
      cloud(paints, 300, 66, 0.7, 0.95) +
      cloud(paints, 620, 74, 0.9, 0.95) +
      block(0, 128, cardWidth, 70, 0, paints.down('#5ccbe8', '#a5eef0')) +
      stroke('M30 142h50M130 152h70M280 140h40M560 144h60M470 156h40', '#ffffff', 4, 0.6) +
      sailboat(paints, 304, 152, 0.6) +
      shape('M-10 182Q90 156 220 172T460 168T680 172V240H-10Z', '#ffffff', 0.85) +
      shape('M-10 188Q90 162 220 178T460 174T680 178V240H-10Z', paints.down('#fff0c6', '#f6cd86')) +
      palm(paints, 626, 206, 0.96, -1) +
      parasol +
      melon +
      solid(paints, star(196, 204, 12, '#ff9d6a', 12), { depth: 2 }) +
      onCard(girl, 402, -7, 0.56) +
      solid(paints, disc(620, 196, 24, '#fff'), { depth: 4 }) +
      paints.piece('M620 172A24 24 0 0 1 641 208L620 196ZM620 196L599 208A24 24 0 0 1 599 184Z', '#ff8a70', {
        depth: 3,
      }),
  )
}
