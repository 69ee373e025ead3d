import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, cloth, type Person, pair, skins } from '../people'

export function mechanic(): Person {
  const hair = (paints: Paints) => paints.down('#a3523f', '#74322c', '#51201f')
  const volume = { depth: 8, dark: '#2a0c10', shade: 0.55, shine: 0.25 }
  const scarf = 'M100 206C86 104 152 50 240 50S394 104 380 206C340 172 292 156 240 156S140 172 100 206Z'
  const knot = 'M244 70C262 30 300 6 326 14C334 44 304 82 256 90Z'
  const overall = (paints: Paints) => paints.down('#8fb6d9', '#5f8cb8', '#42699a')

  return {
    name: '红姐',
    skin: skins.warm,
    look: {
      lashes: true,
      brow: { colour: '#6b2f2a', thickness: 9 },
      iris: ['#16302e', '#245a55', '#4fa093', '#aef0dc'],
      lips: '#c23a45',
      moods: {
        calm: { mouth: 'smirk', brows: { lift: 0, turn: -5, arch: 6, oneUp: 6 }, tilt: -4 },
        glad: { mouth: 'grin', tilt: 4 },
        sad: { tear: false, gaze: [-6, 5] },
        cross: { mouth: 'grit' },
        surprised: { brows: { lift: -14, turn: 0, arch: 9 } },
      },
    },
    hair: {
      shadow: scarf,
      back: paints =>
        paints.piece(
          'M106 170C72 210 74 262 86 290C76 322 104 352 132 344C150 356 330 356 348 344C376 352 404 322 394 290C406 262 408 210 374 170Z',
          hair(paints),
          volume,
        ),
      front: paints =>
        paints.piece(
          'M186 140C160 150 158 184 184 190C202 192 212 180 206 172C222 188 262 186 276 168C284 156 278 142 264 138Z',
          hair(paints),
          volume,
        ) +
        stroke('M182 160C178 172 186 182 196 178M212 172C230 180 252 174 262 162', '#3a1215', 4, 0.4) +
        paints.piece(pair('M366 184C392 204 392 262 372 290C358 276 362 240 356 214Z'), hair(paints), volume),
    },
    clothes: {
      outline: bodies.middle,
      fill: overall,
      dark: '#1c3560',
      over: paints =>
        `<path d="M186 378L200 386Q240 434 280 386L294 378L244 500Z" fill="#fffaf2"/>` +
        cloth(
          paints,
          pair('M190 378C160 388 148 408 152 436L190 458L204 448L240 508C236 460 210 410 190 378Z'),
          overall(paints),
          {
            depth: 8,
            dark: '#1c3560',
          },
        ) +
        stroke('M240 508V620', '#2b4a78', 5, 0.6) +
        stroke(pair('M362 492Q372 550 368 620'), '#2b4a78', 5, 0.35) +
        at(
          322,
          486,
          paints.piece(
            'M-8 60V-8C-22 -14 -26 -34 -14 -46V-26L0 -18L14 -26V-46C26 -34 22 -14 8 -8V60Z',
            paints.down('#f4f7fb', '#a9b6c8'),
            { depth: 4, dark: '#3a4a6a' },
          ),
          { turn: 14 },
        ) +
        cloth(paints, 'M284 516H356V620H284Z', overall(paints), { depth: 7, dark: '#1c3560' }),
    },
    // Oil, rubbed instead of washed off
    marks: () => stroke('M300 299L328 280L312 302L344 282L326 307L348 296', '#453e50', 11, 0.62),
    hat: paints => {
      const red = paints.down('#ff7a66', '#ec4438', '#c22a2c')
      const dots = [
        [130, 150],
        [160, 104],
        [204, 76],
        [200, 128],
        [250, 112],
        [292, 78],
        [300, 132],
        [338, 104],
        [352, 156],
      ]
      return (
        paints.piece(scarf, red, {
          depth: 11,
          dark: '#6a0c1c',
          on: dots.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="8" fill="#fff3e6"/>`).join(''),
        }) +
        paints.piece(pair(knot), red, { depth: 7, dark: '#6a0c1c' }) +
        paints.piece(oval(240, 82, 24, 20), red, { depth: 6, dark: '#6a0c1c' })
      )
    },
  }
}
