import { at, stroke } from '../../../../kit/shapes'
import { button, collar } from '../clothes'
import { beret } from '../heads'
import { copper, cream, denim, gold, skins, solid } from '../materials'
import type { Person } from '../person'
import { easel, paintbrush, palette } from '../things'

export const painter: Person = {
  name: '小彩',
  skin: skins.fair,
  head: {
    eyes: { colours: ['#10303a', '#4fb3ae'], size: 1.14 },
    brow: '#a8431f',
    marks: (_, view) =>
      at(
        view === 'side' ? -40 : 0,
        0,
        stroke('M302 292Q318 280 342 282', '#2fb8c9', 12) + stroke('M310 308Q326 300 342 302', '#ffc233', 11),
      ),
    front: brush =>
      solid(
        brush,
        'M240 74C150 72 100 124 102 214C102 240 106 262 114 276C126 262 130 238 134 216C142 200 146 196 150 190L168 208L186 184L206 204L228 182L250 204L272 182L294 206L310 186L330 208C340 212 346 222 350 236C354 254 358 268 366 276C374 262 378 240 378 214C380 124 330 72 240 74Z',
        copper,
      ) + beret(brush, false),
    side: brush =>
      solid(
        brush,
        'M130 90C84 190 104 270 72 304C62 316 48 316 38 308C40 344 70 358 100 350C150 360 196 340 204 300C212 260 216 226 250 196L272 212L292 188L312 206L330 184L352 202L366 150L300 80Z',
        copper,
      ) + beret(brush, true),
    back: brush =>
      solid(
        brush,
        'M130 90C84 190 104 270 72 304C62 316 48 316 38 308C38 344 70 360 102 350Q240 376 378 350C410 360 442 344 442 308C432 316 418 316 408 304C376 270 396 190 350 90Q240 60 130 90Z',
        copper,
      ) +
      stroke('M170 200Q160 290 150 340M240 190V356M310 200Q320 290 330 340', '#8f2d10', 5, 0.35) +
      beret(brush, false),
    hanging: {
      front: brush =>
        at(416, 168, paintbrush(brush), { turn: 28, scale: 1.1 }) +
        solid(
          brush,
          'M240 66C126 64 88 138 104 216C108 270 96 290 84 302C72 316 56 316 44 308C44 340 70 358 96 354C132 356 152 336 176 330H304C328 336 348 356 384 354C410 358 436 340 436 308C424 316 408 316 396 302C384 290 372 270 376 216C392 138 354 64 240 66Z',
          { ...copper, colours: ['#c9542a', '#e5682f', '#c44e24'] },
        ),
    },
  },
  clothes: {
    cut: 'smock',
    cloth: cream,
    around: () =>
      stroke('M170 470Q184 460 204 464M300 520Q316 510 334 514', '#ff7f8e', 12) +
      stroke('M176 488Q190 480 208 484M210 560Q226 552 244 556', '#ffc233', 12) +
      stroke('M262 476Q280 468 296 472M140 540Q156 532 170 536', '#2fb8c9', 12) +
      stroke('M304 540Q320 532 336 536M214 580Q230 572 246 576', '#8ed24f', 12),
    neck: (brush, view) =>
      collar(brush, view, denim, 1.3) + (view === 'back' ? '' : button(brush, view, 420, gold)),
    sleeves: { colour: '#fbeed6', length: 'long' },
    legs: { tights: '#5a78c8', shoes: '#e5683a' },
  },
  // Paints the view
  act: {
    near: { front: [352, 408], side: [364, 412], sway: [-8, 22, 10], beats: 2, thing: paintbrush },
    far: { front: [194, 478], side: [304, 484], thing: palette },
    loose: { front: [452, 712], side: [452, 712], draw: easel },
  },
}
