import { oval } from '../../../../kit/outlines'
import { at, dot, shape, stroke } from '../../../../kit/shapes'
import { amber, blue, both, honey, skins, slab, solid, tuft } from '../materials'
import type { Person } from '../person'
import { ball } from '../things'

export const boy: Person = {
  name: '豆豆',
  skin: skins.warm,
  size: 0.8,
  head: {
    ears: 262,
    eyes: { colours: ['#2f1a24', '#9a5f50'], y: 256, size: 1.14 },
    brow: '#5f3826',
    marks: (_, view) =>
      view === 'side'
        ? ''
        : at(320, 306, shape(slab(-25, -10, 50, 20, 9), '#f6d5a4') + shape('M-9 -10h18v20h-18Z', '#e9ba7c'), {
            turn: -24,
          }),
    front: brush =>
      solid(
        brush,
        'M192 160C180 100 210 92 240 92S300 100 288 160C284 180 272 190 260 196C260 184 256 176 250 172C244 188 232 198 216 200C220 188 218 178 212 172Z',
        tuft,
        { depth: 6 },
      ) +
      both(
        solid(
          brush,
          'M356 170C384 176 392 214 384 250C376 244 372 236 368 226C364 240 358 246 350 250Z',
          tuft,
          { depth: 5 },
        ),
      ) +
      `<g filter="${brush.volume({ depth: 11, dark: '#12386e', shade: 0.5 })}">` +
      `<path fill-rule="evenodd" d="M102 184C92 90 156 34 240 34S388 90 378 184C344 158 292 146 240 146S136 158 102 184ZM188 150C188 112 210 96 240 96S292 112 292 150Q240 142 188 150Z" fill="${brush.down(...blue.colours)}"/></g>` +
      solid(brush, 'M180 140Q240 126 300 140L302 162Q240 146 178 162Z', amber, { depth: 4 }) +
      solid(brush, oval(240, 36, 16, 11), amber, { depth: 4 }),
    side: brush =>
      solid(brush, 'M106 180C100 230 118 286 150 296C180 290 194 262 192 230L210 176Z', tuft) +
      solid(
        brush,
        'M286 158C320 148 350 154 362 190C350 188 342 200 332 212C326 196 306 190 290 190Z',
        tuft,
        { depth: 6 },
      ) +
      solid(
        brush,
        'M206 178C240 172 256 190 250 218C240 216 234 228 226 238C212 224 202 204 206 178Z',
        tuft,
        { depth: 5 },
      ) +
      solid(brush, 'M128 168C76 172 36 204 20 246C24 266 46 266 64 258C96 246 128 232 146 200Z', amber, {
        depth: 7,
      }) +
      solid(
        brush,
        'M102 196C88 94 150 34 236 34C312 34 354 84 360 156Q300 150 236 174Q160 196 102 196Z',
        blue,
      ) +
      stroke('M236 38Q226 110 236 170', '#1f62a8', 5, 0.5) +
      solid(brush, oval(236, 36, 16, 11), amber, { depth: 4 }),
    back: brush =>
      solid(
        brush,
        'M112 180C100 240 112 290 150 300C178 328 206 338 240 338S302 328 330 300C368 290 380 240 368 180Z',
        tuft,
      ) +
      solid(brush, 'M102 200C92 90 156 34 240 34S388 90 378 200Q240 166 102 200Z', blue) +
      stroke('M240 40V170M170 56Q142 110 146 180M310 56Q338 110 334 180', '#1f62a8', 5, 0.5) +
      solid(
        brush,
        'M138 182Q240 150 342 182C372 212 382 246 360 260Q240 300 120 260C98 246 108 212 138 182Z',
        amber,
      ) +
      solid(brush, oval(240, 36, 16, 11), amber, { depth: 4 }),
  },
  clothes: {
    cut: 'shirt',
    cloth: { colours: ['#ffe07a', '#ffc23f', '#f09a26'], dark: '#9a4a08' },
    chest: brush =>
      solid(brush, 'M192 486Q240 496 288 486L300 560H180Z', amber, { depth: 5 }) +
      // A crab looks out of the pocket
      dot(240, 474, 25, '#f2573c') +
      both(dot(274, 462, 12, '#f2573c') + dot(250, 462, 8, '#ffffff') + dot(250, 463, 4.5, '#3a2226')),
    neck: (brush, view) => {
      const hood =
        view === 'back'
          ? 'M172 366Q240 346 308 366C322 410 300 456 240 470S158 410 172 366Z'
          : 'M172 364Q240 396 308 364C324 384 320 408 304 418Q240 438 176 418C160 408 156 384 172 364Z'
      return solid(brush, hood, honey, { depth: 8 })
    },
    sleeves: { colour: '#ffc648', length: 'long' },
    legs: { shorts: '#4f86c4', socks: '#ffffff', shoes: '#f05f42' },
  },
  // Bounces his ball
  act: {
    near: { front: [366, 510], side: [344, 500], sway: [0, 14, 0] },
    loose: {
      front: [372, 552],
      side: [352, 546],
      draw: ball,
      move: time => ({ y: 126 * (1 - Math.abs(2 * time - 1)) ** 2, turn: time * 360 }),
    },
  },
}
