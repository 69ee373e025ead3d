import type { Paints } from '../../kit/paints'
import { stroke } from '../../kit/shapes'
import { bodies, cloth, heads, type Person, pair, skins } from '../people'
import { flower } from './kit'

export function gardener(): Person {
  const curls =
    'M112 214C80 196 82 154 104 138C90 104 122 74 152 82C164 46 208 36 232 56C256 30 306 38 316 66C350 56 384 86 372 118C402 134 400 192 368 214C364 194 356 176 342 162C328 178 304 178 292 162C276 182 248 180 236 164C218 184 190 182 178 166C160 178 142 176 134 172C124 184 116 198 112 214Z'
  const hair = (paints: Paints) => paints.down('#f3a95c', '#d47a34', '#a95623')
  const apron =
    'M146 370H176L194 462Q196 470 204 470H276Q284 470 286 462L304 370H334C326 440 328 480 334 510V620H146V510C152 480 154 440 146 370Z'
  const green = (paints: Paints) => paints.down('#8fd36a', '#5cb047', '#3f8c38')
  const freckles = [
    [168, 284],
    [184, 292],
    [156, 296],
    [176, 304],
    [312, 284],
    [296, 292],
    [324, 296],
    [304, 304],
    [230, 286],
    [250, 287],
  ]

  return {
    name: '阿禾',
    skin: skins.fair,
    head: heads.long,
    ears: 252,
    look: {
      iris: ['#1c3020', '#3b673a', '#79ad56', '#d3f2a4'],
      brow: { colour: '#a85f2c', thickness: 9 },
      mouthDrop: 62,
      moods: {
        calm: { brows: { lift: -2, turn: 6, arch: 7 }, blush: 0.7, tilt: -5 },
        glad: { blush: 0.95, tilt: 4 },
        cross: { mouth: 'frown', brows: { lift: 2, turn: -16, arch: 1 } },
      },
    },
    hair: {
      shadow: curls,
      front: paints =>
        paints.piece(curls, hair(paints), { depth: 9, dark: '#5a2008', shade: 0.5, shine: 0.4 }) +
        stroke(
          'M152 84C146 104 156 122 172 124M232 58C222 80 232 100 250 102M316 68C304 84 308 106 324 112M196 130C204 142 220 144 230 136M280 130C288 140 302 142 312 134',
          '#8a4018',
          5,
          0.4,
        ),
    },
    clothes: {
      outline: bodies.middle,
      pattern: paints => cloth(paints, apron, green(paints), { depth: 10, dark: '#14461c' }),
      fill: paints => paints.down('#fffaf0', '#efe0c8'),
      dark: '#9a7040',
      over: paints =>
        stroke(pair('M362 492Q372 550 368 620'), '#b08a58', 5, 0.4) +
        paints.piece(
          pair('M206 368C180 372 164 392 170 420L206 438L240 420C224 408 210 390 206 368Z'),
          paints.down('#ffffff', '#f3e6d0'),
          { depth: 5, dark: '#9a7040', shine: 0.9 },
        ) +
        // A seedling in the pocket
        stroke('M240 540Q238 510 242 494', '#3f8c38', 6) +
        paints.piece(
          'M242 504C250 480 274 474 288 480C284 500 262 510 242 504ZM240 514C232 494 212 488 200 492C202 510 222 520 240 514Z',
          '#b5ec7a',
          { depth: 4, dark: '#2a6a20' },
        ) +
        cloth(paints, 'M196 530H284V620H196Z', paints.down('#7cc65c', '#3f8c38'), {
          depth: 7,
          dark: '#14461c',
        }),
    },
    marks: () => {
      const dots = freckles.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3.4"/>`)
      return `<g fill="#c8683a" opacity=".6">${dots.join('')}</g>`
    },
    hat: paints =>
      paints.piece('M360 226C380 240 404 240 420 226C408 208 384 204 366 212Z', '#7ecb58', {
        depth: 4,
        dark: '#2a6a20',
      }) + flower(paints, 362, 200, 34, '#ff8fb0', '#ffd25e'),
  }
}
