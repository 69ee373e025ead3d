import type { Brush } from '../../../kit/brush'
import { oval } from '../../../kit/outlines'
import { many } from '../../../kit/repeat'
import { at, dot, ellipse, shape, stroke } from '../../../kit/shapes'
import {
  both,
  cream,
  flower,
  gold,
  navy,
  plum,
  red,
  silver,
  slab,
  solid,
  squeezed,
  straw,
  teal,
  white,
  yellow,
} from './materials'
import type { Material, Person, View } from './person'

export const heads = {
  round:
    'M116 214C116 122 170 86 240 86S364 122 364 214C366 240 366 258 360 276C346 330 296 356 240 356S134 330 120 276C114 258 114 240 116 214Z',
  square:
    'M120 200C120 122 172 92 240 92S360 122 360 200C362 236 362 262 356 286C346 334 300 354 240 354S134 334 124 286C118 262 118 236 120 200Z',
  long: 'M126 200C126 120 174 88 240 88S354 120 354 200C356 236 354 262 346 288C328 338 284 364 240 364S152 338 134 288C126 262 124 236 126 200Z',
  chubby:
    'M118 210C118 124 170 92 240 92S362 124 362 210C368 230 374 254 372 276C364 334 304 356 240 356S116 334 108 276C106 254 112 230 118 210Z',
  broad:
    'M106 208C106 128 162 98 240 98S374 128 374 208C392 236 400 266 394 294C380 354 314 376 240 376S100 354 86 294C80 266 88 236 106 208Z',
  narrow:
    'M140 218C140 146 180 124 240 124S340 146 340 218C342 256 340 292 332 318C316 364 278 386 240 386S164 364 148 318C140 292 138 256 140 218Z',
}
const profile =
  'M110 216C110 126 164 86 238 86C314 86 354 128 360 206C362 226 368 240 376 254C384 268 378 280 364 281C362 292 360 298 354 308C336 342 292 356 238 356C158 356 110 302 110 216Z'

/** The same hat from all sides but for its flower. */
export function strawHat(brush: Brush, ribbon: Material): string {
  const weave =
    'M116 70Q240 26 364 70M112 98Q240 52 368 98M30 190Q120 132 240 132T450 190M160 118L136 206M212 110L200 190M268 110L280 190M320 118L344 206'
  const lines = stroke(weave, '#b87420', 4, 0.4)
  return (
    solid(brush, 'M126 146C120 60 168 14 240 12S360 60 354 146Q240 112 126 146Z', straw, { on: lines }) +
    solid(brush, 'M122 110Q240 74 358 110L358 152Q240 114 122 152Z', ribbon, { depth: 6 }) +
    solid(
      brush,
      'M34 184C44 140 130 116 240 116S436 140 446 184C448 208 420 210 394 200C350 184 300 174 240 174S130 184 86 200C60 210 32 208 34 184Z',
      straw,
      { depth: 8, on: lines },
    )
  )
}

export function glasses(brush: Brush, view: View): string {
  const frame = brush.down('#f0b648', '#b46c1b')
  const lens = (x: number, rx: number) =>
    `<ellipse cx="${x}" cy="254" rx="${rx}" ry="43" fill="#fff" fill-opacity=".18" stroke="${frame}" stroke-width="8"/>`
  return view === 'side'
    ? lens(322, 30) + stroke('M290 246L206 238', '#c4832a', 8)
    : both(lens(295, 43)) + stroke('M226 246Q240 236 254 246', '#c4832a', 8)
}

/** Hair of many curls: the circles together are one soft mass. */
export function curls(
  brush: Brush,
  material: Material,
  places: [x: number, y: number, radius: number][],
): string {
  const wound = places.map(([x, y, r], index) => {
    const line = stroke(
      `M${r * -0.5} ${r * 0.3}A${r * 0.56} ${r * 0.56} 0 1 1 ${r * 0.34} ${r * 0.44}`,
      material.dark,
      6,
      0.35,
    )
    return at(x, y, line, { turn: (index * 67) % 150 })
  })
  return (
    solid(brush, places.map(([x, y, r]) => oval(x, y, r)).join(''), material, { depth: 9 }) + wound.join('')
  )
}

/** A plait that hangs down from its joint with the head. */
export function plait(brush: Brush, x: number, y: number, material: Material, tie: string): string {
  const links = [96, 66, 34, 0].map(down =>
    solid(brush, oval(x, y + down, 34 - down * 0.1, 26), material, { depth: 7 }),
  )
  return (
    solid(
      brush,
      `M${x} ${y + 116}C${x + 22} ${y + 134} ${x + 20} ${y + 164} ${x} ${y + 178}C${x - 20} ${y + 164} ${x - 22} ${y + 134} ${x} ${y + 116}Z`,
      material,
      { depth: 6 },
    ) +
    links.join('') +
    shape(slab(x - 20, y + 114, 40, 20, 8), tie)
  )
}

export const pencil = (brush: Brush): string =>
  solid(brush, 'M-96 -11H84V11H-96Z', yellow, { depth: 4 }) +
  shape('M84 -11L116 0L84 11Z', '#f9dcb2') +
  shape('M106 -4L116 0L106 4Z', '#4a3350') +
  shape('M-96 -11H-112Q-126 -11 -126 0T-112 11H-96Z', '#ff8791')

const anchor = (brush: Brush, x: number): string =>
  solid(brush, oval(x, 104, x > 300 ? 20 : 32, 32), gold, { depth: 5 }) +
  stroke(`M${x} 90V122M${x - 14} 110Q${x} 130 ${x + 14} 110`, '#8a4a10', 6)

export function captainsCap(brush: Brush, view: View): string {
  const crown = 'M110 142C70 120 74 66 122 46C160 26 320 26 358 46C406 66 410 120 370 142Q240 96 110 142Z'
  const peak = {
    front: 'M112 172Q240 122 368 172C380 190 366 200 350 194Q240 158 130 194C114 200 100 190 112 172Z',
    side: 'M288 148C340 144 404 152 436 184C440 200 424 206 406 200C370 186 330 182 288 184Z',
    back: '',
  }[view]
  return (
    solid(brush, crown, silver, { depth: 12 }) +
    solid(brush, 'M106 128Q240 76 374 128L370 176Q240 126 110 176Z', navy) +
    stroke('M112 168Q240 119 368 168', '#ffc94a', 8) +
    (peak && solid(brush, peak, { ...navy, colours: ['#3a5a9c', '#1d3262'] }, { depth: 6 })) +
    (view === 'back' ? '' : anchor(brush, view === 'side' ? 344 : 240))
  )
}

export const bakersHat = (brush: Brush): string =>
  solid(
    brush,
    'M116 150C58 138 44 74 96 52C118 16 184 14 232 24C276 6 358 16 378 52C436 70 424 136 364 150Q240 104 116 150Z',
    cream,
    { depth: 13 },
  ) +
  stroke(
    'M150 112C140 92 142 74 152 62M204 100C198 82 200 66 206 54M278 100C284 82 282 66 276 54M332 112C342 92 340 74 330 62',
    '#c7b39f',
    6,
    0.55,
  ) +
  solid(
    brush,
    'M120 132Q240 86 360 132C374 138 376 170 366 176Q240 130 114 176C104 170 106 138 120 132Z',
    red,
    {
      depth: 7,
      on: stroke('M100 160Q240 108 380 160', '#ffffff', 8, 0.85),
    },
  )

export const toque = (brush: Brush): string =>
  solid(
    brush,
    'M160 186C158 146 150 116 138 98C100 96 88 54 122 38C140 12 184 8 214 18C244 4 292 6 314 26C356 22 384 62 354 90C336 112 324 146 322 186Q240 160 160 186Z',
    white,
    { depth: 12 },
  ) +
  stroke(
    'M184 164C180 130 174 104 164 84M221 156C219 124 214 98 208 76M262 156C264 124 268 98 274 76M298 164C302 132 308 108 318 88',
    '#a9b6d3',
    6,
    0.6,
  ) +
  solid(
    brush,
    'M158 167Q240 139 322 167C336 172 338 206 326 212Q240 181 154 212C142 206 144 172 158 167Z',
    white,
    { depth: 6 },
  )

export function helmet(brush: Brush, view: View): string {
  const brim =
    view === 'side'
      ? 'M96 166C150 146 300 134 372 146C412 150 440 166 438 184C430 198 400 194 372 188C300 176 180 186 116 202C92 200 84 178 96 166Z'
      : 'M84 176C84 156 108 150 130 154Q240 126 350 154C372 150 396 156 396 176C398 198 374 200 354 194Q240 166 126 194C106 200 82 198 84 176Z'
  const ridge =
    view === 'side'
      ? 'M120 108C150 50 200 16 244 16S340 50 366 116L350 122C320 70 290 48 240 48S160 70 136 118Z'
      : 'M212 146C208 84 214 20 240 20S272 84 268 146Z'
  const sun = stroke(
    many(
      8,
      index =>
        `M${240 + Math.cos(index * 0.785) * 19} ${112 + Math.sin(index * 0.785) * 19}l${Math.cos(index * 0.785) * 7} ${Math.sin(index * 0.785) * 7}`,
    ),
    '#ff7a2a',
    7,
  )
  return (
    solid(brush, 'M106 168C98 84 158 30 240 30S382 84 374 168Q240 130 106 168Z', yellow, { depth: 12 }) +
    solid(brush, ridge, yellow, { depth: 6 }) +
    solid(brush, brim, yellow, { depth: 8 }) +
    (view === 'front' ? dot(240, 112, 35, '#ffffff') + sun + dot(240, 112, 12, '#ff7a2a') : '')
  )
}

export const beret = (brush: Brush, isSide: boolean): string => {
  const cap =
    solid(brush, 'M206 30C198 14 206 4 216 8C226 12 224 24 222 34Z', teal, { depth: 3 }) +
    solid(
      brush,
      'M92 152C44 136 36 78 84 52C130 22 236 10 310 38C366 58 398 96 384 136C380 148 368 150 356 144C282 112 184 116 118 150C110 156 102 156 92 152Z',
      teal,
      { depth: 13 },
    ) +
    stroke('M104 146C176 108 288 104 368 138', '#14656c', 8, 0.55)
  return isSide ? at(-6, 6, cap) : cap
}

export const spotted = (brush: Brush, path: string): string =>
  solid(brush, path, red, {
    depth: 11,
    on: many(22, index =>
      dot(
        110 + (index % 6) * 52 + (Math.floor(index / 6) % 2) * 26,
        76 + Math.floor(index / 6) * 54,
        9,
        '#fff3e6',
      ),
    ),
  })

export const bun = (brush: Brush, x: number, y: number, material: Material): string =>
  solid(brush, oval(x, y, 66, 52), material) +
  stroke(
    `M${x - 44} ${y + 12}C${x - 40} ${y - 24} ${x + 14} ${y - 34} ${x + 34} ${y - 10}C${x + 44} ${y + 10} ${x + 14} ${y + 24} ${x} ${y + 8}`,
    material.dark,
    6,
    0.35,
  )

export const osmanthus = (brush: Brush, x: number, y: number): string =>
  flower(brush, x, y - 10, 20, '#ffd063', '#f08a24') +
  flower(brush, x + 24, y + 16, 17, '#ffc24a', '#f08a24') +
  flower(brush, x - 12, y + 18, 15, '#ffdf8a', '#f08a24')

export const bunches = (brush: Brush): string =>
  both(
    solid(
      brush,
      'M366 132C396 88 436 116 444 176C452 240 436 296 404 326C404 296 396 268 380 246C360 216 352 172 366 132Z',
      plum,
    ),
  )

export const hairTie = (brush: Brush, x: number, y: number): string =>
  solid(brush, oval(x, y, 20) + oval(x + 14, y - 20, 15), red, { depth: 5 })

export const goatee = (brush: Brush, x: number): string =>
  at(
    x - 240,
    0,
    solid(
      brush,
      'M208 348Q240 362 272 348C282 376 270 400 258 414C254 430 246 444 236 452C232 440 226 426 222 412C208 398 200 376 208 348Z',
      silver,
      { depth: 6 },
    ),
  )

/** Short hair from the side. */
export const aroundEar =
  'M108 170C90 230 102 298 146 312C176 314 190 292 188 262C184 232 194 214 214 212C230 212 238 224 240 262C256 250 262 210 260 168Z'

export const curledMoustache = (x: number): string =>
  shape(
    `M${x - 3} 308C${x + 12} 296 ${x + 34} 303 ${x + 50} 317C${x + 58} 324 ${x + 66} 325 ${x + 73} 321C${x + 66} 337 ${x + 46} 339 ${x + 30} 333C${x + 16} 329 ${x + 4} 331 ${x - 3} 326Z`,
    '#3a3144',
  ) +
  stroke(
    `M${x + 58} 323C${x + 78} 331 ${x + 96} 317 ${x + 90} 301C${x + 84} 290 ${x + 70} 293 ${x + 71} 304`,
    '#3a3144',
    10,
  )

export const afro: [number, number, number][] = [
  [240, 62, 50],
  [176, 70, 50],
  [304, 70, 50],
  [122, 104, 50],
  [358, 104, 50],
  [88, 160, 48],
  [392, 160, 48],
  [78, 218, 44],
  [402, 218, 44],
  [92, 274, 38],
  [388, 274, 38],
]

export function headOf(brush: Brush, { head, skin }: Person, view: View): string {
  const { outline = heads.round, ears, eyes, brow, bushy = 12, stern, nose, mouth = 'smile', marks } = head
  const { y = 254, apart = 54, size = 1, sleepy } = eyes
  const tint = brush.ball(skin.light, skin.tone, skin.deep)
  const flesh = { depth: 14, dark: skin.shade, shade: 0.42, shine: 0.5 }
  const ear = (x: number) =>
    brush.piece(oval(x, ears ?? 0, 21, 27), tint, { ...flesh, depth: 6 }) +
    stroke(`M${x - 6} ${(ears ?? 0) - 10}q12 8 2 22`, skin.shade, 5, 0.4)
  const edge = outline === heads.broad ? 386 : outline === heads.narrow ? 338 : 364
  if (view === 'back') {
    return (ears ? both(ear(edge)) : '') + brush.piece(outline, tint, flesh) + head.back(brush)
  }
  const blush = brush.glow([skin.blush, 0], [`${skin.blush}b0`, 0.45], [`${skin.blush}00`, 1])
  const eye = (x: number, narrow: number) =>
    ellipse(x, y, 20 * size * narrow, 27 * size, brush.down(...eyes.colours)) +
    dot(x - 6 * narrow, y - 10 * size, 8.5 * size, '#ffffff') +
    dot(x + 8 * narrow, y + 11, 4, '#ffffff', 0.9) +
    (sleepy ? shape(`M${x - 26} ${y - 34}h52v26q-26 -9 -52 0Z`, skin.tone) : '') +
    stroke(`M${x - 22} ${y + (sleepy ? -5 : -14)}q22 ${sleepy ? -10 : -24} 44 0`, '#43262a', 8)
  const lips = (x: number) => {
    if (mouth === 'none') return ''
    if (mouth === 'smirk')
      return stroke(`M${x - 18} ${y + 62}Q${x + 4} ${y + 70} ${x + 20} ${y + 54}`, '#b8434a', 8)
    return shape(
      `M${x - 22} ${y + 54}Q${x} ${y + 62} ${x + 22} ${y + 54}Q${x + 18} ${y + 82} ${x} ${y + 82}T${x - 22} ${y + 54}Z`,
      '#c4474f',
    )
  }
  // Stern brows sink towards the nose
  const sunk = !stern ? [44, 58, 46] : view === 'side' ? [56, 54, 34] : [34, 54, 56]
  const brows = (x: number) =>
    stroke(`M${x - 22} ${y - sunk[0]!}Q${x + 2} ${y - sunk[1]!} ${x + 24} ${y - sunk[2]!}`, brow, bushy)
  if (view === 'side') {
    const drawn =
      brush.piece(profile, tint, flesh) +
      ellipse(292, y + 40, 36, 25, blush, 0.7) +
      (marks?.(brush, view) ?? '') +
      eye(318, 0.78) +
      brows(322) +
      lips(mouth === 'smirk' ? 328 : 322) +
      (nose ? brush.piece(oval(376, y + 20, nose * 0.95), tint, { ...flesh, depth: 6 }) : '') +
      (ears ? ear(214) : '') +
      head.side(brush)
    return outline === heads.narrow ? squeezed(drawn, 0.84, 38) : drawn
  }
  return (
    (ears ? both(ear(edge)) : '') +
    brush.piece(outline, tint, flesh) +
    both(ellipse(240 + apart + 28, y + 38, 36, 25, blush, 0.7)) +
    (marks?.(brush, view) ?? '') +
    eye(240 - apart, 1) +
    eye(240 + apart, 1) +
    both(brows(240 + apart)) +
    lips(240) +
    (nose
      ? brush.piece(oval(240, y + 27, nose, nose * 0.9), tint, { ...flesh, depth: 6 })
      : stroke(`M233 ${y + 24}q7 6 14 0`, skin.shade, 6, 0.5)) +
    head.front(brush)
  )
}
