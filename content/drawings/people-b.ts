import { oval } from '../kit/outlines'
import type { Paints } from '../kit/paints'
import { at, stroke } from '../kit/shapes'
import { both, cloth, heads, type Person, pair, type Skin, skins } from './people'

interface Volume {
  depth?: number
  dark?: string
  shade?: number
  shine?: number
}

/** Several shapes of one material, lit together. */
function solid(paints: Paints, shapes: string, volume: Volume): string {
  return `<g filter="${paints.volume(volume)}">${shapes}</g>`
}

/** A soft streak of light or shadow on hair and cloth. */
function sheen(
  paints: Paints,
  path: string,
  colour: string,
  width: number,
  opacity: number,
  blur = 4,
): string {
  return `<g filter="${paints.blur(blur)}">${stroke(path, colour, width, opacity)}</g>`
}

/** What lies under a chin. To be cut to the cloth that it falls on. */
function shadow(paints: Paints, y: number, width: number, colour: string): string {
  return `<path d="${oval(240, y, width / 2, 24)}" fill="${colour}" opacity=".4" filter="${paints.blur(7)}"/>`
}

function dots(places: [x: number, y: number, radius: number][], colour: string, opacity = 1): string {
  const path = places.map(place => oval(...place)).join('')
  return `<path d="${path}" fill="${colour}" opacity="${opacity}"/>`
}

/** Ears for heads that are narrower or wider than most. */
function ears(paints: Paints, skin: Skin, apart: number, y: number): string {
  const fold = `M${240 + apart + 4} ${y - 13}Q${240 + apart + 14} ${y - 4} ${240 + apart + 5} ${y + 10}`
  return (
    paints.piece(pair(oval(240 + apart, y, 20, 27)), paints.ball(skin.light, skin.tone, skin.deep), {
      depth: 6,
      dark: skin.shade,
      shade: 0.42,
    }) + stroke(pair(fold), skin.shade, 4, 0.4)
  )
}

/** A woman's shoulders. The neck shows in the notch, which ends between the tips of a collar. */
const shoulders =
  'M94 620C88 530 92 448 148 408C166 394 186 376 202 360C212 392 226 420 240 438C254 420 268 392 278 360' +
  'C294 376 314 394 332 408C388 448 392 530 386 620Z'

/** Patient and quick-witted; the pencil is always at hand. */
function teacher(): Person {
  const fringe =
    'M262 66C160 52 94 118 98 214C99 244 104 266 114 280C122 268 122 250 128 232C136 196 176 176 214 152' +
    'C238 138 254 118 262 98C274 136 312 160 338 184C352 200 354 236 360 262C362 272 366 276 370 278' +
    'C378 260 382 238 382 214C386 122 336 72 262 66Z'
  const bun = 'M240 9C292 7 318 32 316 64C314 98 282 116 240 116S166 98 164 64C162 32 188 7 240 9Z'
  const backOfHead =
    'M240 70C138 68 92 130 98 214C100 250 106 274 124 290C160 326 320 326 356 290C374 274 380 250 382 214C388 130 342 68 240 70Z'
  const collar = 'M240 440C254 420 268 392 278 360C304 374 326 400 324 430C302 448 268 454 240 440Z'
  const bow =
    'M240 444C226 428 200 424 198 442C196 462 224 462 240 452C256 462 284 462 282 442C280 424 254 428 240 444Z'
  const chestnut = { depth: 9, dark: '#3d150c', shade: 0.5, shine: 0.32 }
  const linen = { depth: 5, dark: '#a08158', shade: 0.45, shine: 0.8 }
  const silk = { depth: 4, dark: '#7c1420', shade: 0.5, shine: 0.6 }

  return {
    name: '苏老师',
    skin: skins.fair,
    look: {
      iris: ['#1d2a1c', '#3f5a34', '#83a052', '#c6dd8c'],
      lashes: true,
      brow: { colour: '#7a422c', thickness: 7 },
      lips: '#c14a52',
      moods: { cross: { mouth: 'flat', brows: { lift: 2, turn: -18, arch: 2, oneUp: 12 } } },
    },
    hair: {
      shadow: fringe,
      back: paints =>
        paints.piece(bun, paints.ball('#cf8a58', '#95543a', '#6b3524'), chestnut) +
        stroke('M188 76C178 42 218 20 256 30C290 42 288 76 256 80', '#5a2819', 5, 0.45) +
        sheen(paints, 'M186 48C194 32 214 23 236 22', '#ffd9a8', 9, 0.6, 3) +
        at(238, 56, pencil(paints), { turn: -17 }) +
        paints.piece(backOfHead, paints.down('#7b4029', '#54271a'), chestnut),
      front: paints =>
        paints.piece(fringe, paints.down('#c27a4c', '#8d4c2f', '#6b3524'), chestnut) +
        sheen(paints, 'M128 166C144 126 178 102 214 94M298 102C328 114 350 138 358 168', '#ffd9a8', 12, 0.5) +
        stroke('M236 94C206 128 164 140 132 174M288 106C314 124 344 144 364 184', '#5a2819', 4, 0.3) +
        // Two locks that no pin holds
        stroke('M117 262C108 290 112 314 126 328M364 262C374 288 370 308 358 322', '#8d4c2f', 6),
    },
    glasses: paints => {
      const gold = paints.down('#f0b648', '#b46c1b')
      return (
        `<path d="${pair(oval(294, 256, 40))}" fill="#fff" fill-opacity=".16" stroke="${gold}" stroke-width="6"/>` +
        stroke(`${pair('M334 250L360 242')}M226 249Q240 240 254 249`, '#c4832a', 6)
      )
    },
    clothes: {
      outline: shoulders,
      neckline: 50,
      fill: paints => paints.down('#5cc9b4', '#2fa592', '#1f8579'),
      dark: '#0c4a48',
      over: paints =>
        cloth(paints, 'M186 400L240 438L294 400L240 600Z', '#fffaf0', { ...linen, dark: '#0c4a48' }) +
        paints.piece(pair(collar), paints.down('#ffffff', '#f6ecd9'), linen) +
        paints.piece(bow, paints.down('#ff8b7a', '#e5503f'), silk) +
        paints.piece(oval(240, 448, 10), '#f4604d', silk) +
        at(330, 486, apple(paints)),
    },
  }
}

function pencil(paints: Paints): string {
  return solid(
    paints,
    '<path d="M-112 -10H92V10H-112Z" fill="#ffbf2b"/><path d="M-112 -4H92V4H-112Z" fill="#ffdd72"/>' +
      '<path d="M92 -10L122 0L92 10Z" fill="#f9dcb2"/><path d="M111 -4L122 0L111 4Z" fill="#4a3350"/>' +
      '<path d="M-128 -10H-110V10H-128Z" fill="#cfd8e6"/>' +
      '<path d="M-127 -10H-140Q-150 -9 -150 0T-140 10H-127Z" fill="#ff8791"/>',
    { depth: 3, dark: '#7a3a00', shade: 0.5, shine: 0.6 },
  )
}

function apple(paints: Paints): string {
  const fruit = 'M0 -9C7 -16 20 -13 20 2C20 15 9 22 0 18C-9 22 -20 15 -20 2C-20 -13 -7 -16 0 -9Z'
  return (
    stroke('M0 -9Q1 -17 5 -20', '#7a4a2a', 4) +
    '<path d="M4 -15Q13 -25 21 -18Q14 -10 4 -15Z" fill="#8fd14f"/>' +
    paints.piece(fruit, paints.ball('#ff9a86', '#ee4b3e', '#c92b30'), {
      depth: 4,
      dark: '#6d0d1c',
      shine: 0.7,
    })
  )
}

/** Up before the sun, and as soft as his dough. */
function baker(): Person {
  const skin = { light: '#ffeadb', tone: '#ffc9ac', deep: '#f2a283', shade: '#c9563a', blush: '#f4605a' }
  const cap =
    'M116 150C58 138 44 74 96 52C118 16 184 14 232 24C276 6 358 16 378 52C436 70 424 136 364 150Q240 104 116 150Z'
  const pleats =
    'M150 112C140 92 142 74 152 62M204 100C198 82 200 66 206 54M278 100C284 82 282 66 276 54M332 112C342 92 340 74 330 62'
  const flour =
    'M214 268C214 256 228 250 240 252C254 250 264 258 262 268C268 276 258 284 250 280C244 288 232 286 229 280' +
    'C220 284 210 276 214 268Z'
  const kerchief =
    'M124 372C166 356 314 356 356 372C374 398 366 438 338 450Q240 488 142 450C114 438 106 398 124 372Z'
  const white = { depth: 9, dark: '#8d7a9e', shade: 0.4, shine: 0.9 }
  const coral = { depth: 7, dark: '#7d1d1d', shade: 0.5, shine: 0.5 }

  return {
    name: '麦大叔',
    skin,
    head:
      'M106 208C106 128 162 98 240 98S374 128 374 208C392 236 400 266 394 294C380 354 314 380 240 380' +
      'S100 354 86 294C80 266 88 236 106 208Z',
    look: {
      y: 240,
      apart: 58,
      eyeSize: 0.94,
      iris: ['#2c1a16', '#5a3826', '#a8703e', '#eab674'],
      brow: { colour: '#b8612b', thickness: 12 },
      browHeight: 44,
      nose: 'big',
      mouthDrop: 92,
      lips: '#a8433f',
    },
    hair: {
      shadow: 'M90 90H390V168Q240 122 90 168Z',
      sides: paints => {
        const tufts = oval(362, 168, 27) + oval(376, 196, 25) + oval(372, 222, 20)
        const ginger = { depth: 6, dark: '#5e210a', shade: 0.5, shine: 0.5 }
        return (
          ears(paints, skin, 148, 246) + paints.piece(pair(tufts), paints.down('#f8a763', '#cd6a27'), ginger)
        )
      },
    },
    // The fold above the second chin
    marks: () => stroke('M196 362Q240 372 284 362', skin.shade, 5, 0.28),
    // Flour on the nose, where others wear glasses
    glasses: () =>
      `<path d="${flour}" fill="#fff" opacity=".95"/>` +
      dots(
        [
          [272, 262, 3.5],
          [280, 272, 2.5],
          [206, 262, 2.5],
          [318, 300, 3],
          [328, 291, 4],
          [337, 303, 2.5],
        ],
        '#fff',
        0.9,
      ),
    hat: paints =>
      paints.piece(cap, paints.down('#ffffff', '#fff7ea', '#ecdcc8'), { ...white, depth: 13 }) +
      stroke(pleats, '#c7b39f', 5, 0.5) +
      paints.piece(
        'M120 132Q240 86 360 132C374 138 376 170 366 176Q240 130 114 176C104 170 106 138 120 132Z',
        paints.down('#ff9a7d', '#ec5f49'),
        {
          ...coral,
          on: stroke('M100 160Q240 108 380 160', '#ffffff', 7, 0.85),
        },
      ),
    clothes: {
      outline:
        'M18 640C6 536 34 462 120 424C114 408 116 388 132 376C166 360 314 360 348 376C364 388 366 408 360 424' +
        'C446 462 474 536 462 640Z',
      neckline: 0,
      fill: paints => paints.down('#a9d9f7', '#78b9ea', '#5a9ad2'),
      dark: '#1f4f86',
      pattern: () => {
        const stripes = [-200, -164, -128, -92, -56, -20, 20, 56, 92, 128, 164, 200]
        return stroke(stripes.map(x => `M${240 + x} 380L${240 + x * 1.1} 640`).join(''), '#ffffff', 10, 0.5)
      },
      over: paints =>
        cloth(
          paints,
          pair('M306 420C326 424 346 432 356 440L350 520H316C320 484 314 450 306 420Z'),
          '#fff4df',
          white,
        ) +
        cloth(
          paints,
          'M126 490Q240 522 354 490C366 540 372 590 372 640H108C108 590 114 540 126 490Z',
          '#fff6e6',
          white,
        ) +
        at(240, 556, wheat(), { scale: 0.8 }) +
        paints.piece(kerchief, paints.down('#ff8d72', '#e3503f'), {
          ...coral,
          on: shadow(paints, 388, 220, coral.dark),
        }) +
        at(240, 468, knot(paints, ['#f57c64', '#ea614d'], coral.dark)),
    },
  }
}

function wheat(): string {
  const grains = [-34, -20, -6].map(y =>
    both(side => at(side * 9, y, `<path d="${oval(0, 0, 6, 10)}" fill="#f0aa3a"/>`, { turn: side * 32 })),
  )
  return `${stroke('M0 34V-30', '#d98c22', 4)}${grains.join('')}<path d="${oval(0, -47, 6, 11)}" fill="#f7bd52"/>`
}

/** The knot of a neckerchief and its two ends. */
function knot(paints: Paints, [light, deep]: [string, string], dark: string): string {
  const volume = { depth: 4, dark, shade: 0.5, shine: 0.5 }
  return (
    paints.piece('M-4 0C-26 6 -40 28 -44 50C-24 54 -2 40 6 12Z', deep, volume) +
    paints.piece('M6 0C28 4 44 22 52 42C32 50 10 40 0 12Z', deep, volume) +
    paints.piece(oval(0, 0, 18, 16), light, volume)
  )
}

/** Out in the fields from morning on; the sun has signed her nose. */
function farmer(): Person {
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

/** Thin, proud and short of temper; the moustache tells how the soup is. */
function cook(): Person {
  const skin = skins.warm
  const toque =
    'M160 186C158 146 150 116 138 98C100 96 88 54 122 38C140 12 184 8 214 18C244 4 292 6 314 26C356 22 384 62 354 90' +
    'C336 112 324 146 322 186Q240 160 160 186Z'
  const pleats =
    'M184 164C180 130 174 104 164 84M221 156C219 124 214 98 208 76M262 156C264 124 268 98 274 76M298 164C302 132 308 108 318 88'
  const kerchief =
    'M172 404C200 394 280 394 308 404C322 424 314 446 298 452Q240 478 182 452C166 446 158 424 172 404Z'
  const starched = { depth: 10, dark: '#6d7fae', shade: 0.45, shine: 0.9 }
  const coal = { depth: 7, dark: '#07060f', shade: 0.6, shine: 0.35 }
  const moustacheTurn = { calm: 0, glad: -10, laugh: -14, sad: 24, cross: 8, surprised: -18 }

  return {
    name: '高师傅',
    skin,
    head:
      'M150 218C150 152 184 130 240 130S330 152 330 218C332 256 330 292 322 320C308 368 276 394 240 394' +
      'S172 368 158 320C150 292 148 256 150 218Z',
    look: {
      y: 262,
      apart: 42,
      eyeSize: 0.88,
      iris: ['#16161c', '#33303c', '#6e5f6c', '#b9a4ac'],
      brow: { colour: '#2b2433', thickness: 10 },
      browHeight: 42,
      nose: 'button',
      mouthDrop: 82,
      mouthSize: 0.78,
      moods: {
        calm: { brows: { lift: 0, turn: -6, arch: 7, oneUp: 7 } },
        cross: { mouth: 'shout', brows: { lift: 5, turn: -28, arch: -1 }, blush: 1 },
      },
    },
    hair: {
      shadow: 'M130 120H350V196Q240 164 130 196Z',
      sides: paints => ears(paints, skin, 96, 268),
      front: paints =>
        paints.piece(
          pair('M326 180C338 196 340 232 334 266C328 274 322 272 320 262C320 236 314 214 304 196Z'),
          paints.down('#4a4154', '#2a2333'),
          coal,
        ),
    },
    moustache: (paints, mood) => {
      const half =
        '<path d="M-3 -7C12 -19 34 -12 50 2C58 9 66 10 73 6C66 20 46 22 30 16C16 12 4 12 -3 9Z" fill="#3a3144"/>' +
        stroke('M58 8C78 14 94 2 90 -13C86 -25 70 -23 71 -11', '#3a3144', 8)
      const turned = at(0, 0, half, { turn: moustacheTurn[mood] })
      return solid(paints, at(240, 315, turned) + at(240, 315, turned, { mirrored: true }), {
        ...coal,
        depth: 4,
      })
    },
    hat: paints =>
      paints.piece(toque, paints.down('#ffffff', '#f7f9ff', '#d9e0f0'), { ...starched, depth: 12 }) +
      stroke(pleats, '#a9b6d3', 5, 0.55) +
      paints.piece(
        'M160 167Q240 139 320 167C334 172 336 204 324 210Q240 181 156 210C144 204 146 172 160 167Z',
        paints.down('#ffffff', '#e6ebf7'),
        {
          ...starched,
          depth: 6,
        },
      ),
    clothes: {
      outline:
        'M104 640C100 560 100 484 152 448C166 438 160 418 172 404C200 394 280 394 308 404C320 418 314 438 328 448' +
        'C380 484 380 560 376 640Z',
      neckline: 0,
      fill: paints => paints.down('#ffffff', '#eef2fb', '#ccd5ea'),
      dark: '#4d5f92',
      over: paints => {
        const buttons = [214, 286].map(x => oval(x, 520, 9) + oval(x, 558, 9)).join('')
        return (
          stroke('M186 450C196 500 200 560 198 640', '#9fb0d6', 4, 0.8) +
          paints.piece(buttons, '#3f6fc0', { depth: 3, dark: '#10255a', shine: 0.6 }) +
          paints.piece(kerchief, paints.down('#6fa3ec', '#3a67bd'), {
            depth: 6,
            dark: '#10255a',
            shade: 0.5,
            on: shadow(paints, 402, 130, '#10255a'),
          }) +
          at(240, 464, knot(paints, ['#6a9ae8', '#4a79cd'], '#10255a'), { scale: 0.82 })
        )
      },
    },
  }
}

/** Sees colours everywhere, and wears most of them. */
function painter(): Person {
  const fringe =
    'M240 74C150 72 100 124 102 214C102 240 106 262 114 276C126 262 130 238 134 216C142 200 146 196 150 190' +
    'L168 208L186 184L206 204L228 182L250 204L272 182L294 206L310 186L330 208C340 212 346 222 350 236' +
    'C354 254 358 268 366 276C374 262 378 240 378 214C380 124 330 72 240 74Z'
  const backOfHead =
    'M240 66C126 64 88 138 94 216C98 264 108 316 122 336C140 350 162 346 176 330H304C318 346 340 350 358 336' +
    'C372 316 382 264 386 216C392 138 354 64 240 66Z'
  const flick =
    'M360 180C392 214 376 272 396 302C408 316 424 316 436 308C436 340 410 358 384 354C348 356 328 336 326 306' +
    'C344 270 356 230 360 180Z'
  const beret =
    'M92 152C44 136 36 78 84 52C130 22 236 10 310 38C366 58 398 96 384 136C380 148 368 150 356 144' +
    'C282 112 184 116 118 150C110 156 102 156 92 152Z'
  const collar = 'M240 438C254 420 268 392 278 360C306 372 330 392 338 416C326 452 272 466 240 438Z'
  const copper = { depth: 9, dark: '#5c1406', shade: 0.5, shine: 0.4 }
  const teal = { depth: 13, dark: '#06363f', shade: 0.5, shine: 0.5 }

  return {
    name: '小彩',
    skin: skins.fair,
    look: {
      eyeSize: 1.14,
      iris: ['#10303a', '#1f6470', '#4fb3ae', '#a8f0dc'],
      lashes: true,
      brow: { colour: '#a8431f', thickness: 8 },
      lips: '#cc4a50',
    },
    hair: {
      shadow: fringe,
      back: paints => paints.piece(backOfHead, paints.down('#c9542a', '#9a3216'), copper),
      sides: paints =>
        at(416, 168, brush(paints), { turn: 28, scale: 1.15 }) +
        paints.piece(pair(flick), paints.down('#f58b4c', '#d9602e', '#b84420'), copper),
      front: paints =>
        paints.piece(fringe, paints.down('#fb9c58', '#e56c34', '#c44e24'), copper) +
        stroke(
          'M178 128C166 152 162 172 164 190M222 128C216 152 216 172 220 188M270 128C276 150 282 170 290 186',
          '#8f2d10',
          4,
          0.3,
        ) +
        sheen(paints, 'M140 160Q240 132 340 160', '#ffe0b0', 10, 0.45),
    },
    // Two strokes that missed the canvas
    marks: () =>
      stroke('M302 292Q318 280 340 282', '#2fb8c9', 11) +
      stroke('M312 306Q326 298 342 300', '#ffc233', 10) +
      dots([[294, 301, 4]], '#2fb8c9'),
    hat: paints =>
      paints.piece('M206 30C198 14 206 4 216 8C226 12 224 24 222 34Z', '#2c8f93', { ...teal, depth: 3 }) +
      paints.piece(beret, paints.ball('#7be3d4', '#36b3ac', '#1f8288'), teal) +
      stroke('M104 146C176 108 288 104 368 138', '#14656c', 7, 0.55) +
      sheen(paints, 'M92 84C120 58 170 44 216 42', '#ffffff', 12, 0.45, 5),
    clothes: {
      outline: shoulders,
      neckline: 50,
      fill: paints => paints.down('#fffdf6', '#f8ecd4', '#ecd8b4'),
      dark: '#8d6a3a',
      // Where she wiped her fingers
      pattern: () =>
        wipe(150, 486, '#ff7f8e', '#ffc233') +
        wipe(334, 500, '#2fb8c9', '#8ed24f') +
        wipe(206, 544, '#a884e8', '#2fb8c9') +
        dots(
          [
            [124, 532, 7],
            [300, 540, 6],
            [366, 548, 7],
          ],
          '#ff7f8e',
        ),
      over: paints =>
        paints.piece(pair(collar), paints.down('#6d8fe0', '#3f5fb8'), {
          depth: 6,
          dark: '#14245e',
          shade: 0.5,
        }) + paints.piece(oval(240, 444, 11), '#ffc233', { depth: 4, dark: '#7a4306', shine: 0.8 }),
    },
  }
}

/** Where it sits behind the ear, she looks for it last. */
function brush(paints: Paints): string {
  return solid(
    paints,
    '<path d="M-7 0L-4 86H4L7 0Z" fill="#f2a04c"/><path d="M-8 0H8L9 -24H-9Z" fill="#d3dbe8"/>' +
      '<path d="M-9 -24H9C14 -40 10 -54 0 -66C-10 -54 -14 -40 -9 -24Z" fill="#ff6f86"/>',
    { depth: 3, dark: '#6a2a10', shade: 0.5, shine: 0.6 },
  )
}

function wipe(x: number, y: number, first: string, second: string): string {
  return at(x, y, stroke('M-18 4Q0 -8 20 -5', first, 10) + stroke('M-10 18Q4 8 22 9', second, 9))
}

/** Every street is a stage to him, and every cold a tragedy. */
function singer(): Person {
  const scarf =
    'M128 380C160 358 320 358 352 380C378 404 366 456 330 468Q240 496 150 468C114 456 102 404 128 380Z'
  const stripes =
    'M150 356C136 400 142 440 160 490M206 356C196 400 198 440 208 500M274 356C284 400 282 440 272 500' +
    'M330 356C344 400 338 440 320 490'
  const lapel = 'M296 430C330 450 344 490 330 540L284 640H262C280 560 290 490 296 430Z'
  const velvet = { depth: 8, dark: '#3a0a3e', shade: 0.55, shine: 0.45 }
  const wool = { depth: 12, dark: '#8a2d08', shade: 0.5, shine: 0.5 }
  const amber = (paints: Paints) => paints.down('#ffd15c', '#f79a34')

  return {
    name: '阿乐',
    skin: skins.brown,
    head: heads.square,
    look: {
      y: 250,
      iris: ['#160d10', '#3f2018', '#8a4a26', '#d98c50'],
      lashColour: '#24120f',
      brow: { colour: '#2e1a18', thickness: 12 },
      nose: 'button',
      mouthDrop: 62,
      lips: '#8f2f38',
      moods: { sad: { mouth: 'shout' } },
    },
    hair: {
      shadow: 'M100 90H380V250L350 190Q300 172 240 176T130 190L100 250Z',
      back: paints =>
        `<path d="${oval(240, 200, 146, 138)}" fill="#3d2324"/>` +
        curls(paints, [
          [240, 62, 46],
          [176, 70, 46],
          [304, 70, 46],
          [122, 104, 46],
          [358, 104, 46],
          [88, 156, 46],
          [392, 156, 46],
          [76, 214, 42],
          [404, 214, 42],
          [88, 268, 38],
          [392, 268, 38],
          [112, 310, 30],
          [368, 310, 30],
        ]),
      front: paints =>
        `<path d="${oval(240, 122, 84, 36)}" fill="#3d2324"/>` +
        curls(paints, [
          [120, 196, 26],
          [360, 196, 26],
          [134, 156, 32],
          [346, 156, 32],
          [176, 122, 36],
          [304, 122, 36],
          [240, 108, 38],
          [210, 148, 26],
          [272, 146, 27],
          [168, 160, 22],
          [314, 160, 22],
        ]),
    },
    beard: paints =>
      paints.piece('M228 331Q240 326 252 331Q251 345 240 349Q229 345 228 331Z', '#3d2522', {
        depth: 3,
        dark: '#0c0405',
      }),
    clothes: {
      outline:
        'M64 640C58 540 70 472 124 438C112 410 116 390 128 380C160 358 320 358 352 380C364 390 368 410 356 438' +
        'C410 472 422 540 416 640Z',
      neckline: 0,
      fill: paints => paints.down('#9a62d8', '#6f3db2', '#53288f'),
      dark: '#250a4e',
      over: paints =>
        cloth(paints, pair(lapel), paints.down('#b57cf0', '#7a45c0'), velvet) +
        cloth(
          paints,
          'M280 440C310 432 334 436 344 444C352 500 354 550 350 640H278C284 560 286 506 280 440Z',
          amber(paints),
          {
            ...wool,
            depth: 9,
            on: stroke('M270 514Q312 502 350 512M270 554Q312 542 350 552', '#e8503f', 13),
          },
        ) +
        paints.piece(scarf, amber(paints), {
          ...wool,
          on: stroke(stripes, '#e8503f', 15) + shadow(paints, 376, 200, '#6a2408'),
        }) +
        sheen(paints, 'M140 432Q240 464 340 428', '#a33c0c', 6, 0.4, 3) +
        at(156, 524, note(paints)),
    },
  }
}

function note(paints: Paints): string {
  const head = (x: number, y: number) =>
    at(x, y, `<path d="${oval(0, 0, 10, 8)}" fill="#ffc94a"/>`, { turn: -20 })
  const stems =
    '<path d="M-12 14V-20L16 -27V7" fill="none" stroke="#ffc94a" stroke-width="7" stroke-linejoin="round"/>'
  return solid(paints, stems + head(-19, 15) + head(9, 8), {
    depth: 3,
    dark: '#7a3a00',
    shade: 0.5,
    shine: 0.8,
  })
}

/** Each curl winds inwards; together they are one soft cloud. */
function curls(paints: Paints, places: [x: number, y: number, size: number][]): string {
  const hair = paints.ball('#74483c', '#4d2c2a', '#351d20')
  const spiral = 'M-62 20A62 62 0 1 1 43 45A44 44 0 0 1 -34 7A34 34 0 0 1 31 -10'
  const curl =
    `<circle r="100" fill="${hair}"/>${stroke(spiral, '#2a1418', 11, 0.5)}` +
    at(-4, -5, stroke(spiral, '#a87561', 6, 0.55))
  const wound = places.map(([x, y, size], index) =>
    at(x, y, curl, { scale: size / 100, turn: ((index * 67) % 120) - 40, mirrored: index % 2 === 1 }),
  )
  return solid(paints, wound.join(''), { depth: 8, dark: '#12060c', shade: 0.5, shine: 0.12 })
}

/** Nothing shakes her; she listens first. */
function doctor(): Person {
  const fringe =
    'M306 66C180 30 92 110 92 222C92 252 98 276 108 292C122 280 124 250 130 232C150 196 210 184 254 154' +
    'C282 134 298 108 306 84C318 130 344 156 354 190C360 226 358 262 370 292C382 276 388 252 388 222' +
    'C388 140 358 84 306 66Z'
  const greyStrand =
    'M304 74C262 112 190 128 146 166C122 190 116 226 112 266C124 232 134 206 158 186C204 156 274 138 304 74Z'
  const backOfHead =
    'M240 52C122 50 82 130 82 228C82 290 70 322 84 352C108 382 150 378 168 350H312C330 378 372 382 396 352' +
    'C410 322 398 290 398 228C398 130 358 50 240 52Z'
  const lock = 'M366 200C388 244 396 300 394 340C378 368 346 372 328 350C350 330 356 290 350 250Z'
  const blouse = 'M200 366C210 396 226 422 240 438C254 422 270 396 280 366L304 420L240 600L176 420Z'
  const lapel = 'M279 360C304 374 326 392 336 408L324 468L300 474L308 494L248 600C264 530 284 450 279 360Z'
  const ink = { depth: 9, dark: '#080a1e', shade: 0.6, shine: 0.3 }
  const pressed = { depth: 6, dark: '#6d7fae', shade: 0.45, shine: 0.9 }
  const rubber = { depth: 3, dark: '#0d2450', shade: 0.5, shine: 0.6 }

  return {
    name: '林医生',
    skin: skins.warm,
    head: heads.long,
    look: {
      eyeSize: 1.02,
      iris: ['#1a1418', '#40292b', '#80523f', '#c9946e'],
      lashes: true,
      brow: { colour: '#2e2a3d', thickness: 7 },
      moods: {
        sad: { tear: false, brows: { lift: -2, turn: 18, arch: 3 } },
        cross: { mouth: 'flat', brows: { lift: 2, turn: -14, arch: 2 }, blush: 0.5 },
        surprised: { brows: { lift: -14, turn: 0, arch: 9 } },
      },
    },
    hair: {
      shadow: fringe,
      back: paints => paints.piece(backOfHead, paints.down('#3a3a58', '#22223a'), ink),
      sides: paints => paints.piece(pair(lock), paints.down('#56567a', '#34344f', '#252540'), ink),
      front: paints =>
        paints.piece(fringe, paints.down('#62628a', '#3d3d5c', '#292945'), ink) +
        `<path d="${greyStrand}" fill="${paints.down('#f2f4ff', '#c3c8e6')}" opacity=".9"/>` +
        sheen(paints, 'M128 158C146 118 184 92 226 82M336 110C354 126 366 152 370 178', '#b9c4ff', 11, 0.38),
    },
    clothes: {
      outline: shoulders,
      neckline: 50,
      fill: paints => paints.down('#ffffff', '#f0f6fb', '#cfdcea'),
      dark: '#48648c',
      over: paints =>
        cloth(paints, blouse, paints.down('#9ce6d0', '#5cc0a8'), { depth: 5, dark: '#14594c' }) +
        cloth(paints, pair(lapel), paints.down('#ffffff', '#e4edf6'), pressed) +
        solid(
          paints,
          stroke('M204 348C160 372 160 472 240 476C320 472 320 372 276 348M240 476V510', '#3c6fb5', 11),
          rubber,
        ) +
        paints.piece(oval(240, 526, 24), paints.ball('#ffffff', '#cfdbe9', '#93a7c4'), {
          depth: 5,
          dark: '#22365c',
        }) +
        `<circle cx="240" cy="526" r="13" fill="${paints.ball('#8fc0f2', '#3c6fb5')}"/>` +
        at(352, 496, heart(paints), { scale: 0.8 }),
    },
  }
}

function heart(paints: Paints): string {
  const outline = 'M0 -6C6 -20 26 -16 24 0C22 12 8 20 0 26C-8 20 -22 12 -24 0C-26 -16 -6 -20 0 -6Z'
  const fill = paints.ball('#ffa294', '#f25c55', '#d03843')
  return paints.piece(outline, fill, { depth: 4, dark: '#6d0d1c', shine: 0.7 })
}

/** Holds his chin high, so that nobody sees how soon he is moved. */
function landlordsSon(): Person {
  const quiff =
    'M122 238C98 200 96 140 134 104C150 54 214 14 286 14C300 8 322 8 338 18C392 22 412 74 384 118' +
    'C390 160 382 206 362 238C354 226 354 202 342 178C322 166 300 160 282 158C254 156 232 148 214 136' +
    'C200 158 172 166 148 176C136 196 134 222 122 238Z'
  const strands =
    'M214 136C222 96 270 62 342 60M150 170C160 130 196 84 262 60M282 158C300 126 330 108 372 108'
  const collar = 'M240 428C254 414 268 388 277 354C292 362 302 376 304 392C290 420 266 438 240 428Z'
  const lapel = 'M296 378C318 388 336 400 344 412L336 466L306 470L316 490L250 612C268 540 300 470 296 378Z'
  const bow =
    'M240 432C222 412 192 408 190 430C188 452 220 454 240 440C260 454 292 452 290 430C288 408 258 412 240 432Z'
  const gold = { depth: 9, dark: '#7a4210', shade: 0.45, shine: 0.6 }
  const pressed = { depth: 7, dark: '#33457f', shade: 0.5, shine: 0.8 }
  const cotton = { depth: 4, dark: '#7d83a8', shade: 0.45, shine: 0.8 }
  const satin = { depth: 5, dark: '#3d0822', shade: 0.5, shine: 0.5 }

  return {
    name: '沈少爷',
    skin: skins.fair,
    head: heads.long,
    ears: 246,
    look: {
      y: 250,
      iris: ['#231a44', '#4a3f8f', '#8f86dc', '#d3ccff'],
      brow: { colour: '#a06a2c', thickness: 8 },
      lips: '#b8535a',
      moods: {
        calm: { eyes: 'sleepy', mouth: 'smirk', brows: { lift: -4, turn: -4, arch: 6, oneUp: 9 }, tilt: 4 },
      },
    },
    hair: {
      shadow: quiff,
      back: paints =>
        paints.piece(
          'M240 84C140 84 106 140 110 206C112 226 118 244 128 250H352C362 244 368 226 370 206C374 140 340 84 240 84Z',
          paints.down('#d99a45', '#b37329'),
          gold,
        ),
      front: paints =>
        paints.piece(quiff, paints.down('#ffe39a', '#f3bd5c', '#d8933a'), gold) +
        stroke(strands, '#b06f22', 5, 0.4) +
        sheen(paints, 'M142 122C166 76 214 44 270 34', '#fffbe0', 13, 0.6) +
        sheen(paints, 'M262 104C288 84 318 78 352 78', '#fffbe0', 8, 0.5, 3),
    },
    clothes: {
      outline:
        'M78 620C74 524 78 440 142 408C166 396 186 378 202 362C212 392 226 414 240 426C254 414 268 392 278 362' +
        'C294 378 314 396 338 408C402 440 406 524 402 620Z',
      neckline: 40,
      fill: paints => paints.down('#e6ecfd', '#c3d0f1', '#a3b3e0'),
      dark: '#33457f',
      over: paints =>
        cloth(paints, 'M190 396L240 426L290 396L250 600H230Z', '#ffffff', cotton) +
        cloth(paints, 'M208 470L240 500L272 470L262 620H218Z', paints.down('#9fb5ee', '#6f88d0'), {
          depth: 5,
          dark: '#1f2f6d',
        }) +
        cloth(paints, pair(lapel), paints.down('#f3f6ff', '#ccd7f4'), pressed) +
        paints.piece(pair(collar), '#ffffff', cotton) +
        paints.piece(bow, paints.down('#c95a86', '#8f2f5c'), satin) +
        paints.piece(oval(240, 435, 11), '#b54a78', satin) +
        at(338, 476, rose(paints)),
    },
  }
}

function rose(paints: Paints): string {
  const bloom = 'M0 -18C14 -20 22 -8 18 4C16 16 6 20 0 19C-8 20 -18 14 -19 3C-21 -9 -12 -19 0 -18Z'
  return (
    '<path d="M-4 14Q-24 20 -26 6Q-12 2 -2 10ZM6 14Q26 18 26 4Q12 2 4 10Z" fill="#6fbf5c"/>' +
    paints.piece(bloom, paints.ball('#ffc0cc', '#f57c97', '#d84f74'), {
      depth: 4,
      dark: '#7d1236',
      shine: 0.7,
    }) +
    stroke('M-9 -2C-8 -12 8 -13 9 -3C9 5 -3 7 -4 0', '#b92f58', 3, 0.7)
  )
}

export const peopleB = {
  teacher: teacher(),
  baker: baker(),
  farmer: farmer(),
  cook: cook(),
  painter: painter(),
  singer: singer(),
  doctor: doctor(),
  landlordsSon: landlordsSon(),
}
