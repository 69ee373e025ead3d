import { bow, cloud, mirrored, rounded, solid, sparkle } from '../../drawings/events/kit'
import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'

export function lantern(
  paints: Paints,
  x: number,
  y: number,
  scale = 1,
  tones = ['#ffb07a', '#f5503a', '#c9262f'],
) {
  const ribs = each([-20, -7, 7, 20], offset =>
    stroke(`M${offset} -30Q${offset * 1.7} 0 ${offset} 30`, '#a81e2a', 2.4, 0.3),
  )
  return at(
    x,
    y,
    disc(0, 2, 62, paints.glow('#ffd36acc', '#ffb04a55', '#ff9a3a00')) +
      stroke('M0 -64V-34', '#ffd873', 4) +
      paints.piece(
        'M0 -32C28 -32 42 -18 42 1C42 20 28 34 0 34C-28 34 -42 20 -42 1C-42 -18 -28 -32 0 -32Z',
        paints.ball(...tones),
        { depth: 5, dark: '#7a0a20', on: ribs },
      ) +
      solid(paints, block(-17, -39, 34, 10, 4, '#ffd35a') + block(-17, 30, 34, 10, 4, '#ffd35a'), {
        depth: 2,
        dark: '#8a4a10',
      }) +
      stroke('M-6 42V60M0 42V66M6 42V60', '#ffcf5c', 3.4),
    { scale },
  )
}

const brown = ['#8b6152', '#5c3c35', '#3f2829'] as const

const bare = ['#fff0e4', '#ffdcc4', '#f3b998'] as const

interface Costume {
  hair: 'long' | 'bob' | 'braids' | 'buns'
  cloth: [light: string, dark: string]
  /** Rim of the sleeves; without it the arms are bare. */
  cuff?: string
  /** What lies over the dress: a collar, an apron, a scarf. */
  over?: string
  /** Hat or flowers. */
  crown?: string
  mood?: 'glad' | 'smile'
  /** What the raised hand holds, drawn upright round the hand. */
  holds?: string
}

const skull = 'C92 128 134 68 202 68C270 68 312 128 301 236'

const fringes = {
  swept:
    `M99 236${skull}C296 240 290 236 288 226C288 204 280 190 262 180C230 172 198 166 174 128` +
    'C156 156 126 172 118 200C114 214 112 230 110 238C106 242 100 242 99 236Z',
  straight:
    `M99 236${skull}C296 242 288 236 286 222C286 204 282 190 274 178C262 190 246 188 238 178C226 190 208 190 199 178` +
    'C188 190 170 190 161 178C152 188 138 190 127 178C118 190 114 206 114 222C112 236 104 242 99 236Z',
}

const shortBack =
  'M96 190C88 116 136 70 200 70C264 70 312 116 306 190C310 226 300 262 266 278H134C100 262 90 226 96 190Z'

const longBack =
  'M94 190C88 116 136 70 200 70C264 70 312 116 306 190C314 250 312 300 322 340C330 372 338 396 352 412V460H48V412' +
  'C62 396 70 372 78 340C88 300 86 250 94 190Z'

function hairBehind(paints: Paints, hair: Costume['hair']): string {
  const fill = paints.down('#4c302a', '#55372f', '#7a5043')
  const strands = mirrored(
    stroke('M108 250C104 310 98 350 84 420', '#a06f5c', 6, 0.5) +
      stroke('M126 270C124 330 120 370 114 430', '#33201d', 4, 0.4),
  )
  const bun = paints.piece(
    'M82 96C82 68 104 52 128 56C152 60 162 84 154 106C146 128 118 136 100 126C88 120 82 108 82 96Z',
    paints.ball(...brown),
    { depth: 7, dark: '#180a12', on: stroke('M96 104C100 82 122 70 142 82', '#2f1b1d', 4, 0.4) },
  )
  if (hair === 'long')
    return paints.piece(longBack, fill, { depth: 8, dark: '#180a12', shine: 0.14, on: strands })
  return (
    (hair === 'buns' ? mirrored(bun) : '') +
    paints.piece(shortBack, fill, { depth: 8, dark: '#180a12', shine: 0.14 })
  )
}

function hairBefore(paints: Paints, hair: Costume['hair']): string {
  const side = 'M102 206C96 232 96 262 104 288C118 276 122 244 118 212Z'
  const knots = each(steps(5), index =>
    at(100 - index * 3, 278 + index * 25, oval(0, 0, 19 - index, 17, paints.ball(...brown)), {
      turn: index % 2 ? 16 : -16,
    }),
  )
  const braid =
    solid(paints, knots, { depth: 4, dark: '#1f0d18', shade: 0.5, shine: 0.3 }) +
    bow(paints, 88, 398, 0.7, '#ffb0c0', '#ee6f8d')
  const gleam =
    `<g filter="${paints.blur(2.6)}">` +
    stroke('M120 166C130 132 154 112 184 106', '#d9a58c', 13, 0.62) +
    stroke('M206 105C222 106 238 112 250 122', '#d9a58c', 11, 0.5) +
    stroke('M128 156C138 132 158 116 178 110', '#ffe6d6', 4, 0.6) +
    '</g>'
  const fringe = hair === 'long' || hair === 'braids' ? fringes.swept : fringes.straight
  return (
    mirrored(
      paints.piece(side, paints.down('#5c3c35', '#3f2829'), { depth: 5, dark: '#1f0d18', shine: 0.25 }),
    ) +
    (hair === 'braids' ? mirrored(braid) : '') +
    paints.piece(fringe, paints.ball(...brown), {
      depth: 8,
      dark: '#1f0d18',
      shade: 0.45,
      shine: 0.28,
      on: gleam,
    })
  )
}

function faceOf(paints: Paints, mood: Costume['mood']): string {
  const head =
    'M115 190C115 128 150 96 200 96C250 96 285 128 285 190C285 226 272 250 250 267C234 279 218 285 200 285' +
    'C182 285 166 279 150 267C128 250 115 226 115 190Z'
  const lid = 'M-17 -9Q-6 -24 12 -17Q19 -14 23 -19Q22 -8 14.5 -6Q6 -17 -4 -16Q-11 -15 -17 -9Z'
  const open = (x: number, side: number) =>
    at(
      x,
      212,
      oval(0, 0, 14.5, 19, paints.down('#2c1620', '#4a2622', '#a9653c')) +
        oval(0, 9, 9, 6, '#e8a55c', 0.5) +
        oval(0, -1, 6.5, 9, '#1f0f18', 0.7) +
        `<g transform="scale(${side} 1)">${shape(lid, '#3a2025')}</g>` +
        oval(-4.5, -8, 5.6, 6.4, '#fff') +
        disc(5.5, 8, 2.8, '#fff', 0.9),
    )
  const shut = (x: number) => stroke(`M${x - 15} 216Q${x} 201 ${x + 15} 216`, '#3a2025', 5)
  const cheek = paints.glow('#ff7f7acc', '#ff7f7a55', '#ff7f7a00')
  const mouth =
    shape('M182 246Q200 253 218 246Q217 268 200 268Q183 268 182 246Z', '#a83444') +
    shape('M189 262Q200 254 211 262Q207 268 200 268Q193 268 189 262Z', '#ff8f8f') +
    shape('M185 248Q200 254 215 248L214 252Q200 257 186 252Z', '#fff')
  return (
    paints.piece(head, paints.ball(...bare), { depth: 9, dark: '#dd7a55', shine: 0.12 }) +
    oval(146, 243, 20, 13, cheek) +
    oval(254, 243, 20, 13, cheek) +
    (mood === 'glad' ? shut(163) + shut(237) : open(163, -1) + open(237, 1)) +
    stroke('M146 181Q160 172 175 178', '#6b4438', 5, 0.9) +
    stroke('M225 178Q240 172 254 181', '#6b4438', 5, 0.9) +
    oval(200, 233, 5, 3, '#ee9a7c', 0.85) +
    mouth
  )
}

/** One arm hangs, the other waves or shows what it holds. */
function armOf(paints: Paints, { cloth, cuff, holds }: Costume, raised: boolean): string {
  const skin = paints.ball(...bare)
  const fingers = each(
    [-33, -11, 11, 33],
    turn =>
      `<path d="M0 2V25" transform="rotate(${turn})" stroke="#ffdcc4" stroke-width="8" stroke-linecap="round"/>`,
  )
  const palm =
    raised && !holds
      ? at(0, 112, disc(0, 0, 14, '#ffdcc4') + fingers + stroke('M-5 -4L-19 0', '#ffdcc4', 8), {
          scale: 1.15,
        })
      : disc(0, 108, 15, skin)
  const sleeve = cuff
    ? 'M-15 -6C-6 -16 8 -16 15 -4C20 24 19 50 19 78Q0 86 -19 78C-19 50 -20 24 -15 -6Z'
    : 'M-17 -8C-8 -17 10 -17 17 -6C24 8 24 24 18 34C8 40 -8 40 -18 34C-25 20 -24 4 -17 -8Z'
  return (
    solid(
      paints,
      shape('M-11 2C-12 -14 12 -14 11 2C12 34 10 60 10 100H-10C-10 60 -12 34 -11 2Z', skin) + palm,
      { depth: 4, dark: '#dd7a55', shade: 0.42, shine: 0.25 },
    ) +
    paints.piece(sleeve, paints.down(...cloth), { depth: 5 }) +
    (cuff ? solid(paints, block(-23, 70, 46, 17, 8, cuff), { depth: 3 }) : '')
  )
}

export function heroine(paints: Paints, costume: Costume): string {
  const { cloth, over = '', crown = '', holds } = costume
  const body =
    'M158 316C172 305 186 302 200 302C214 302 228 305 242 316C240 342 232 362 231 378C240 402 262 440 276 480' +
    'H124C138 440 160 402 169 378C168 362 160 342 158 316Z'
  const folds =
    `<g filter="${paints.blur(3)}">` +
    mirrored(
      stroke('M180 388Q170 430 152 480', '#3b1d6a', 9, 0.28) + stroke('M194 388V480', '#3b1d6a', 7, 0.2),
    ) +
    '</g>'
  const neck = paints.piece(
    'M185 268H215V300C226 306 232 312 234 318H166C168 312 174 306 185 300Z',
    paints.ball(...bare),
    { depth: 4, dark: '#dd7a55', shine: 0.2, on: oval(203, 282, 34, 18, '#c8693f', 0.45) },
  )
  // The prop stays upright while the arm turns
  const prop = holds ? at(318, 236, holds) : ''
  return (
    hairBehind(paints, costume.hair) +
    at(164, 324, armOf(paints, { ...costume, holds: '' }, false), { turn: 14 }) +
    paints.piece(body, paints.down(...cloth), { depth: 7, on: folds }) +
    neck +
    over +
    faceOf(paints, costume.mood) +
    hairBefore(paints, costume.hair) +
    crown +
    prop +
    at(238, 324, armOf(paints, costume, true), { turn: -136 })
  )
}

export const cardWidth = 664

export const cardHeight = 228

/** The common frame of the cards. Text stands at the top left, so scenes leave that corner calm. */
export function card(paints: Paints, scene: string): string {
  const edge = (inset: number, radius: number) =>
    rounded(inset, inset, cardWidth - inset, cardHeight - inset, radius)
  return paints.svg(
    cardWidth,
    cardHeight,
    shape(edge(0, 36), '#ffffff') +
      `<g clip-path="${paints.clip(edge(7, 30))}">${scene}</g>` +
      `<path d="${edge(9, 28)}" fill="none" stroke="#ffffff" stroke-width="4" opacity="0.35"/>`,
  )
}

export const fill = (paint: string) => block(0, 0, cardWidth, cardHeight, 0, paint)

export const onCard = (figure: string, x = 394, y = -32, scale = 0.62) => at(x, y, figure, { scale })

/** A placeholder for an activity that doesn't run yet: the sleeping bay. */
export function quietCard(): string {
  const paints = new Paints()
  const whale = at(
    470,
    168,
    paints.piece(
      'M-122 14C-130 -56 -64 -92 0 -88C54 -86 88 -52 102 -16C114 -24 118 -42 112 -60C132 -62 144 -46 138 -28' +
        'C154 -36 170 -28 170 -10C150 0 134 8 114 20Z',
      paints.down('#a9d8fa', '#5f96dc'),
      { depth: 9, dark: '#1a2a7a' },
    ) +
      shape('M-118 16C-116 -8 -90 -14 -56 -6C-20 2 40 6 90 4V30H-116Z', '#eef8ff', 0.95) +
      stroke('M-84 -28q12 10 24 0', '#2f4a8a', 5) +
      oval(-98, -18, 11, 7, '#ff9fb0', 0.75) +
      `<g filter="${paints.blur(2)}">${stroke('M-70 -68Q-40 -80 -6 -78', '#ffffff', 9, 0.55)}</g>`,
  )
  const snore = (x: number, y: number, scale: number) =>
    at(x, y, stroke('M-9 -9H9L-9 9H9', '#ffffff', 5, 0.95), { scale, turn: -8 })
  return card(
    paints,
    fill(paints.down('#5a62b8', '#97a4e6', '#f3cfdc')) +
      each(
        [
          [60, 40],
          [130, 26],
          [220, 54],
          [300, 30],
          [400, 22],
          [560, 30],
          [630, 70],
          [330, 84],
        ] as const,
        ([x, y], index) => sparkle(x, y, index % 2 ? 5 : 8, '#fff6c8', 0.9),
      ) +
      halo(paints, 610, 52, 110, '#fff6c8', 0.8) +
      paints.piece('M604 26A34 34 0 1 0 628 78A28 28 0 0 1 604 26Z', '#fff0b0', {
        depth: 3,
        dark: '#a86a10',
      }) +
      cloud(paints, 96, 140, 0.8, 0.8, '#8a7ac0') +
      cloud(paints, 300, 146, 0.9, 0.8, '#8a7ac0') +
      whale +
      snore(362, 82, 1) +
      snore(390, 56, 1.3) +
      snore(426, 28, 1.7) +
      shape(
        'M-10 176q26 -14 52 0t52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0V240H-10Z',
        paints.down('#7fb4f0', '#4f7fd0'),
      ) +
      shape(
        'M-40 198q26 -14 52 0t52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0 52 0V240H-40Z',
        paints.down('#6aa4ea', '#3f6cc0'),
      ),
  )
}
