import type { Brush, Footed } from '../kit/brush'
import { darker, lighter } from '../kit/colours'
import { dice, many, times } from '../kit/repeat'
import { at, box, dot, ellipse, shape, short, stroke } from '../kit/shapes'
import { type HeroineLook, moves, heroine as wholeHeroine } from './heroine'
import type { Pose } from './heroine-moves'
import { figure, type Mood, type Person, type Skin } from './people'

/** What the photos of the album are made of: light, water, people who hold something, and the cat. */

export const photoSize = 584

/** Tints `body` with the light of the hour: the factors for its red, green and blue. */
export function tinted(body: string, [red, green, blue]: [number, number, number]): string {
  const id = `tint-${red}-${green}-${blue}`
  const rows = `${red} 0 0 0 0 0 ${green} 0 0 0 0 0 ${blue} 0 0 0 0 0 1 0`
  return (
    `<filter id="${id}" x="-5%" y="-5%" width="110%" height="110%" color-interpolation-filters="sRGB">` +
    `<feColorMatrix values="${rows}"/></filter><g filter="url(#${id})">${body}</g>`
  )
}

export const backdrop = (fill: string, top = 0, bottom = photoSize) =>
  box(0, top, photoSize, bottom - top, fill)

/** A light that fades outwards. */
export const glow = (brush: Brush, x: number, y: number, radius: number, colour: string, opacity = 1) =>
  dot(x, y, radius, brush.glow([colour, 0], [`${colour}8c`, 0.4], [`${colour}00`, 1]), opacity)

/** Darkens the corners. */
export const vignette = (brush: Brush, colour: string, opacity: number) =>
  `<circle cx="292" cy="292" r="430" fill="${brush.glow([`${colour}00`, 0.45], [colour, 1])}" opacity="${opacity}"/>`

export function stars(count: number, bottom: number, seed = 1): string {
  const random = dice(seed)
  return many(count, () =>
    dot(
      random() * photoSize,
      random() * bottom,
      0.8 + random() * 1.6,
      '#ffffff',
      short(0.4 + random() * 0.6),
    ),
  )
}

export const sparkle = (x: number, y: number, size: number, colour = '#ffffff') =>
  at(x, y, shape('M0 -10Q0 0 10 0Q0 0 0 10Q0 0 -10 0Q0 0 0 -10Z', colour), { scale: size / 10 })

/** Water from its horizon to its lower edge. */
export function sea(
  brush: Brush,
  top: number,
  bottom: number,
  colours: string[],
  glint = '#ffffff',
  seed = 3,
): string {
  const random = dice(seed)
  const ripples = many((bottom - top) / 5, () => {
    const share = random()
    const length = 10 + share * 34
    const y = top + 6 + share * (bottom - top - 10)
    const quarter = short(length / 4)
    const crest = `q${quarter} ${short(-2 - share * 4)} ${quarter * 2} 0t${quarter * 2} 0`
    const wave = `M${short(random() * photoSize)} ${short(y)}${crest}`
    return stroke(wave, glint, short(1.2 + share * 2.2), 0.5)
  })
  return backdrop(brush.down(...colours), top, bottom) + ripples
}

/** A path of light on the water below something bright. */
export const reflection = (x: number, top: number, bottom: number, width: number, colour: string) =>
  many((bottom - top) / 9, i => {
    const half = width * (0.35 + ((i * 37) % 10) / 14) * (0.6 + (i * 9) / (bottom - top))
    return box(x - half + ((i * 13) % 7) - 3, top + i * 9, half * 2, 3.6, colour, 1.8, 0.75)
  })

/** Somebody down to the chest; x is the middle, y the lower edge of the bust. */
export function person(
  brush: Brush,
  who: Person,
  mood: Mood,
  x: number,
  y: number,
  scale: number,
  pose?: { gaze?: [number, number]; tilt?: number },
): string {
  return at(short(x - 240 * scale), short(y - 560 * scale), figure(brush, who, mood, pose), { scale })
}

/** The heroine from head to foot. The foot point is between her feet. */
export function girl(look: HeroineLook, pose: Pose = moves.idle(0), shadow = true): Footed {
  return { width: 400, height: 734, foot: [200, 710], svg: wholeHeroine(look, pose, shadow) }
}

/** A bare arm along a line, with the hand at x, y. Draw first what the hand holds. */
export function arm(brush: Brush, skin: Skin, line: string, x: number, y: number, turn: number): string {
  const bare = brush.soft(stroke(line, skin.tone, 36), 5.8, 0.42, 0.4)
  return bare + at(x, y, fist(brush, skin), { turn, scale: 1.2 })
}

/** A hand that holds something: four fingers across it. */
export function fist(brush: Brush, skin: Skin): string {
  const fill = brush.ball(skin.light, skin.tone, skin.deep)
  const fingers = many(4, i => box(-20 + i * 10, -17 + Math.abs(i - 1.5) * 2, 11.5, 25, fill, 5.7))
  return (
    brush.soft(shape('M-19 -2Q-21 20 -10 24H11Q21 20 20 -2Z', fill) + fingers, 3, 0.4, 0.5) +
    stroke('M-9.5 -8V4M.5 -10V4M10.5 -8V4', skin.shade, 1.6, 0.45)
  )
}

// The cat is in every photo

const fur = (brush: Brush) => brush.ball('#ffe0a8', '#ffb05a', '#e58432')

export function catHead(brush: Brush, asleep = false): string {
  const outline =
    'M-27 6C-32 -12 -28 -34 -22 -37C-17 -38 -10 -29 -8 -26Q0 -28 8 -26C10 -29 17 -38 22 -37C28 -34 32 -12 27 6C20 20 -20 20 -27 6Z'
  const eye = (x: number) =>
    asleep
      ? stroke(`M${x - 6} -2q6 5 12 0`, '#5a2f20', 2.6)
      : ellipse(x, -3, 4.6, 6, '#3a2030') + dot(x - 1.4, -5.4, 1.8, '#ffffff')
  return (
    brush.soft(shape(outline, fur(brush)), 4, 0.36, 0.5) +
    shape('M-22 -20Q-22 -29 -20 -30Q-16 -27 -13 -22ZM22 -20Q22 -29 20 -30Q16 -27 13 -22Z', '#ff9d9d') +
    stroke('M0 -25V-16M-7 -24V-18M7 -24V-18M-28 -4L-21 -3M28 -4L21 -3', '#c4662a', 3.2) +
    ellipse(0, 8, 11, 7.5, '#fff6e8') +
    eye(-12) +
    eye(12) +
    shape('M-3 3H3L0 6.5Z', '#f0707a') +
    stroke('M0 6Q-1 10 -5 9M0 6Q1 10 5 9', '#8a4a38', 1.6) +
    stroke('M-18 7L-32 5M-18 10L-31 13M18 7L32 5M18 10L31 13', '#ffffff', 1.4, 0.8)
  )
}

/** Sits on 0, 0; about 95 high. */
export const cat = (brush: Brush, asleep = false) =>
  ellipse(4, 0, 34, 6, '#3a1a10', 0.25) +
  brush.soft(stroke('M18 -8C44 -2 50 -24 38 -34', '#f29a44', 11), 2.4) +
  brush.soft(shape('M-23 -2C-30 -30 -16 -50 0 -50S30 -30 23 -2Q0 6 -23 -2Z', fur(brush)), 4) +
  ellipse(0, -20, 11, 15, '#fff6e8') +
  ellipse(-10, -2, 9, 6, '#fff6e8') +
  ellipse(10, -2, 9, 6, '#fff6e8') +
  at(0, -58, catHead(brush, asleep))

/** The cat from behind, looking into the picture. */
export const catBack = (brush: Brush) =>
  ellipse(4, 0, 34, 6, '#3a1a10', 0.25) +
  brush.soft(shape('M-23 -2C-30 -30 -16 -50 0 -50S30 -30 23 -2Q0 6 -23 -2Z', fur(brush)), 4) +
  brush.soft(stroke('M0 -6C20 6 44 2 42 -16', '#f29a44', 11), 2.4) +
  brush.soft(
    shape(
      'M-25 -52C-30 -68 -26 -90 -21 -93C-16 -94 -10 -85 -8 -82Q0 -84 8 -82C10 -85 16 -94 21 -93C26 -90 30 -68 25 -52C18 -42 -18 -42 -25 -52Z',
      fur(brush),
    ),
    4,
  ) +
  stroke('M0 -78V-62M-8 -76V-66M8 -76V-66M-14 -36H14M-16 -26H16', '#c4662a', 3.4)

// Lights

/** An oil lamp that stands on 0, 0; about 120 high. */
export const oilLamp = (brush: Brush) =>
  stroke('M-28 -86C-30 -128 30 -128 28 -86', '#b9803a', 5) +
  shape(
    'M-25 -84C-32 -60 -30 -40 -21 -26H21C30 -40 32 -60 25 -84Z',
    brush.ball('#ffffff', '#fff2a8', '#ffc04a'),
    0.96,
  ) +
  shape('M0 -74C14 -54 12 -34 0 -32S-14 -54 0 -74Z', brush.down('#fff8c8', '#ff9a2e')) +
  shape('M0 -58C7 -46 6 -36 0 -35S-7 -46 0 -58Z', '#ffffff') +
  brush.soft(
    shape('M-25 -28H25L31 -4Q31 2 25 2H-25Q-31 2 -31 -4Z', brush.across('#ffe08a', '#e2a03a', '#a8641c')) +
      box(-29, -94, 58, 12, brush.across('#ffe08a', '#e2a03a', '#a8641c'), 5) +
      box(-14, -106, 28, 14, brush.across('#ffe08a', '#e2a03a', '#a8641c'), 5),
    3,
  )

/** A paper lantern in the shape of a flower, which floats at 0, 0. */
export function waterLantern(brush: Brush, colour = '#ff9fb8'): string {
  const petal = (x: number, turn: number) =>
    at(x, 0, shape('M0 4C-13 0 -14 -16 0 -26C14 -16 13 0 0 4Z', brush.down(lighter(colour, 0.6), colour)), {
      turn,
    })
  return (
    glow(brush, 0, -22, 62, '#ffc65a', 0.75) +
    petal(-25, -46) +
    petal(25, 46) +
    shape('M-18 -4L-15 -44Q0 -50 15 -44L18 -4Z', brush.down('#fffbd8', '#ffd766', '#ff9f3c')) +
    ellipse(0, -45, 14, 4, '#fffbe4') +
    shape('M0 -30C5 -22 5 -14 0 -13S-5 -22 0 -30Z', '#ffffff') +
    petal(-14, -20) +
    petal(14, 20) +
    petal(0, 0)
  )
}

/** A paper lantern that rises; its middle is 0, 0. */
export const skyLantern = (brush: Brush) =>
  glow(brush, 0, 0, 46, '#ffb24a', 0.7) +
  shape('M-15 -17Q0 -27 15 -17L12 18Q0 22 -12 18Z', brush.down('#ffb95a', '#ffe08a', '#fff6c0')) +
  stroke('M-5 -20L-4 19M5 -20L4 19', '#f08a3c', 1.2, 0.5) +
  ellipse(0, 18, 11, 3, '#fffbe0')

export function rain(count: number, seed = 5): string {
  const random = dice(seed)
  return times(count, () => {
    const [x, y, length] = [random() * 660 - 20, random() * 600 - 30, 14 + random() * 30]
    return stroke(
      `M${short(x)} ${short(y)}l${short(-length * 0.36)} ${short(length)}`,
      '#cfe4ff',
      1.4 + random() * 1.4,
      short(0.25 + random() * 0.4),
    )
  }).join('')
}

export function petals(brush: Brush, count: number, seed = 2, colour = '#ffb7cc'): string {
  const random = dice(seed)
  const fill = brush.ball('#ffffff', lighter(colour, 0.3), colour)
  return many(count, () => {
    const size = 0.5 + random() * 0.9
    return at(
      short(random() * photoSize),
      short(random() * photoSize),
      shape('M0 -8Q9 -4 1 9Q-9 -2 0 -8Z', fill),
      {
        turn: short(random() * 360),
        scale: short(size),
      },
    )
  })
}

/** Coloured flags on a cord that sags between two points. */
export function bunting(brush: Brush, from: [number, number], to: [number, number], sag: number): string {
  const colours = ['#ff7a5c', '#ffd34f', '#6cc6ee', '#8fd46a', '#c39af2']
  const [[x1, y1], [x2, y2]] = [from, to]
  const count = Math.round(Math.hypot(x2 - x1, y2 - y1) / 36)
  const flags = many(count, i => {
    const share = (i + 0.5) / count
    const y = y1 + (y2 - y1) * share + sag * 2 * share * (1 - share)
    const slope = ((y2 - y1 + sag * 2 * (1 - 2 * share)) / (x2 - x1)) * 57
    const colour = colours[i % colours.length]!
    return at(
      short(x1 + (x2 - x1) * share),
      short(y),
      shape('M-13 0H13L0 27Z', brush.down(lighter(colour, 0.25), darker(colour, 0.06))),
      { turn: short(slope) },
    )
  })
  return stroke(`M${x1} ${y1}Q${(x1 + x2) / 2} ${(y1 + y2) / 2 + sag} ${x2} ${y2}`, '#fff6e0', 2.6) + flags
}

/** A tablecloth: squares of one colour on white. */
export function gingham(
  x: number,
  y: number,
  width: number,
  height: number,
  colour: string,
  size = 34,
): string {
  const columns = many(width / size / 2, i => box(x + i * size * 2, y, size, height, colour, 0, 0.42))
  const rows = many(height / size / 2, i => box(x, y + i * size * 2, width, size, colour, 0, 0.42))
  return box(x, y, width, height, '#fffdf8') + columns + rows
}

/** The inn's sign: a board with a boat on it, 190 x 120 around 0, 0. */
export const innSign = (brush: Brush) =>
  brush.soft(
    shape(
      'M-82 -50Q-95 -50 -95 -37V37Q-95 50 -82 50H82Q95 50 95 37V-37Q95 -50 82 -50Q40 -66 0 -66T-82 -50Z',
      brush.down('#f0bc80', '#b9743a'),
    ) +
      shape(
        'M-76 -40Q-84 -40 -84 -31V31Q-84 40 -76 40H76Q84 40 84 31V-31Q84 -40 76 -40Q38 -54 0 -54T-76 -40Z',
        brush.down('#fffaf0', '#fde6bd'),
      ),
    4,
  ) +
  box(-3, -42, 7, 60, '#a9683a', 3) +
  shape('M6 -40Q48 -14 44 12H6Z', brush.slant('#ffffff', '#ffe2b4')) +
  shape('M-6 -32Q-34 -10 -36 12H-6Z', brush.slant('#ffb38f', '#f5673f')) +
  shape('M-46 16H52Q46 36 30 36H-28Q-42 36 -46 16Z', brush.down('#6cc0f2', '#2f7fc4')) +
  stroke('M-66 36q8 -7 16 0t16 0 16 0 16 0 16 0 16 0 16 0 16 0', '#ffffff', 5) +
  [-1, 1].map(side => dot(side * 70, -28, 4, '#e0a03a') + dot(side * 70, 28, 4, '#e0a03a')).join('')

/** A mug with steam over it; it stands on 0, 0. */
export const mug = (brush: Brush, colour = '#5fb4ee') =>
  stroke('M-6 -54q-8 -10 0 -20t0 -18M10 -56q-8 -10 0 -20t0 -14', '#ffffff', 4, 0.6) +
  stroke('M24 -34q18 0 13 15q-4 9 -14 8', colour, 7) +
  brush.soft(box(-26, -48, 52, 50, brush.across(lighter(colour, 0.4), colour, darker(colour, 0.15)), 10), 3) +
  ellipse(0, -46, 23, 6, '#8a5030')
