import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { both, cloth, heads, type Person, pair } from '../people'
import { dots, solid, type Volume } from './kit'

/** Out in the fields since dawn; the sun has burnt her nose. */
export function farmer(): Person {
  const skin = { light: '#ffdcb8', tone: '#f6b387', deep: '#dc8a5c', shade: '#a8431f', blush: '#f2503a' }
  const fringe =
    'M240 110C150 108 100 150 102 222C103 250 108 272 116 288C126 274 128 250 132 232C150 214 196 204 226 172' +
    'C262 202 322 206 348 230C352 252 354 274 364 288C372 272 377 250 378 222C380 150 330 108 240 110Z'
  const crown = 'M126 138C122 66 160 12 240 10S358 66 354 138Q240 96 126 138Z'
  const brim =
    'M34 178C66 118 150 102 240 102S414 118 446 178C454 198 430 206 410 194C356 164 300 152 240 152' +
    'S124 164 70 194C50 206 26 198 34 178Z'
  const collar = 'M240 442C254 420 268 392 278 358C306 370 330 392 336 420L292 456Q262 456 240 442Z'
  const wheaten = { depth: 7, dark: '#6e3208', shade: 0.5, shine: 0.45 }
  const straw = { depth: 9, dark: '#8a4a08', shade: 0.5, shine: 0.6 }
  const red = { depth: 6, dark: '#741420', shade: 0.5, shine: 0.5 }
  const denim = { depth: 7, dark: '#132c5e', shade: 0.5, shine: 0.45 }
  const freckles = (side: number): [number, number, number][] => [
    [240 + side * 66, 282, 2.6],
    [240 + side * 82, 292, 3],
    [240 + side * 96, 280, 2.6],
    [240 + side * 78, 304, 2.4],
    [240 + side * 99, 300, 2.8],
  ]

  return {
    name: '田婶',
    skin,
    head: heads.chubby,
    look: {
      iris: ['#16283a', '#2c5878', '#5da5c8', '#aee4f5'],
      lashes: true,
      brow: { colour: '#7d431c', thickness: 9 },
      nose: 'button',
      mouthDrop: 62,
      lips: '#b03f3a',
      moods: { calm: { blush: 0.7 }, glad: { blush: 0.9 }, sad: { blush: 0.6 } },
    },
    hair: {
      shadow: 'M90 100H390V226Q330 200 228 180Q150 206 90 226Z',
      back: paints =>
        paints.piece(
          'M240 90C130 90 92 150 96 226C98 290 132 344 240 350S382 290 384 226C388 150 350 90 240 90Z',
          paints.down('#b8702e', '#8f4f1c'),
          wheaten,
        ),
      sides: paints => plait(paints, wheaten),
      front: paints =>
        paints.piece(fringe, paints.down('#f0b45c', '#d0873a', '#b36a26'), wheaten) +
        stroke('M222 166C196 190 156 196 128 218M234 166C272 190 322 194 352 218', '#9a5a1e', 4, 0.35),
    },
    marks: paints => {
      const burn = paints.glow(['#f0452f', 0], ['#f0452f88', 0.5], ['#f0452f00', 1])
      return (
        `<path d="${oval(240, 274, 76, 22)}" fill="${burn}" opacity=".6"/>` +
        both(side => dots(freckles(side), '#b4552a', 0.6))
      )
    },
    hat: paints =>
      paints.piece(crown, paints.ball('#fff0b4', '#f8cf6c', '#dd9f38'), {
        ...straw,
        on: weave([34, 56, 78], 130),
      }) +
      paints.piece(
        'M124 106Q240 62 356 106L358 150Q240 108 122 150Z',
        paints.down('#ff8b78', '#dd4a42'),
        red,
      ) +
      paints.piece(brim, paints.down('#ffe8a0', '#f5c65e', '#d99a36'), {
        ...straw,
        on: weave([134, 150, 166, 182], 250),
      }) +
      at(348, 112, daisy(paints)),
    clothes: {
      outline:
        'M72 620C64 524 74 446 140 408C162 396 186 376 202 360C212 392 226 420 240 438C254 420 268 392 278 360' +
        'C294 376 318 396 340 408C406 446 416 524 408 620Z',
      neckline: 50,
      fill: () => '#fff3ea',
      dark: '#7d1d22',
      pattern: () => {
        const down = [73, 113, 153, 193, 233, 273, 313, 353, 393].map(x => `M${x} 360V620`)
        const across = [376, 416, 456, 496, 536, 576, 616].map(y => `M60 ${y}Q240 ${y + 22} 420 ${y}`)
        return stroke(down.join(''), '#ee4f47', 20, 0.62) + stroke(across.join(''), '#ee4f47', 20, 0.62)
      },
      over: paints => {
        const blue = paints.down('#6f9fe0', '#3f6cb8')
        return (
          paints.piece(
            pair('M310 398C330 404 342 412 350 420C352 450 346 486 340 520H302C310 480 316 436 310 398Z'),
            blue,
            denim,
          ) +
          cloth(paints, 'M146 514Q240 532 334 514L344 620H136Z', blue, denim) +
          stroke('M156 528Q240 544 324 528', '#cfe2ff', 3, 0.7) +
          paints.piece(pair(oval(321, 518, 13)), '#f8c64e', { depth: 4, dark: '#6d3a05', shine: 0.8 }) +
          paints.piece(pair(collar), paints.down('#ff8577', '#e4463f'), red)
        )
      },
    },
  }
}

/** One thick plait over the shoulder, drawn from its end up to the head. */
function plait(paints: Paints, volume: Volume): string {
  const corn = paints.down('#f2b85f', '#cf8436')
  const strand = (size: number, side: number) =>
    at(
      side * size * 0.42,
      side < 0 ? size * -0.3 : 0,
      `<path d="${oval(0, 0, size * 0.72, size)}" fill="${corn}"/>`,
      {
        turn: side * -34,
      },
    )
  const rows: [x: number, y: number, size: number][] = [
    [112, 456, 17],
    [110, 430, 21],
    [110, 400, 24],
    [113, 368, 27],
    [119, 334, 29],
  ]
  return (
    paints.piece('M112 468C130 484 130 514 112 532C92 518 92 484 112 468Z', corn, volume) +
    rows.map(([x, y, size]) => at(x, y, solid(paints, strand(size, 1) + strand(size, -1), volume))).join('') +
    paints.piece('M94 464H130V482H94Z', '#ee5a50', { depth: 4, dark: '#741420', shade: 0.5, shine: 0.6 })
  )
}

function weave(heights: number[], reach: number): string {
  const rows = heights.map(y => `M${240 - reach} ${y + 46}Q240 ${y - 46} ${240 + reach} ${y + 46}`)
  return stroke(rows.join(''), '#b87420', 3, 0.32)
}

function daisy(paints: Paints): string {
  const petal = `<path d="${oval(0, -18, 10, 15)}" fill="#ffffff"/>`
  const petals = [0, 60, 120, 180, 240, 300].map(turn => at(0, 0, petal, { turn })).join('')
  return (
    solid(paints, petals, { depth: 4, dark: '#a98a6a', shade: 0.5, shine: 0.9 }) +
    `<circle r="11" fill="${paints.ball('#ffe78a', '#ffbe33', '#e58f1a')}"/>`
  )
}
