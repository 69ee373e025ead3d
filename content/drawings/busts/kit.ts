import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { pair, type Skin } from '../people'

export interface Volume {
  depth?: number
  dark?: string
  shade?: number
  shine?: number
}

/** Several shapes of one material, lit together. */
export function solid(paints: Paints, shapes: string, volume: Volume): string {
  return `<g filter="${paints.volume(volume)}">${shapes}</g>`
}

/** A soft streak of light or shadow on hair and cloth. */
export function sheen(
  paints: Paints,
  path: string,
  colour: string,
  width = 12,
  opacity = 0.5,
  blur = 4,
): string {
  return `<g filter="${paints.blur(blur)}">${stroke(path, colour, width, opacity)}</g>`
}

/** The shadow of the chin. The caller clips it to the clothes. */
export function shadow(paints: Paints, y: number, width: number, colour: string): string {
  return `<path d="${oval(240, y, width / 2, 24)}" fill="${colour}" opacity=".4" filter="${paints.blur(7)}"/>`
}

export function dots(places: [x: number, y: number, radius: number][], colour: string, opacity = 1): string {
  const path = places.map(place => oval(...place)).join('')
  return `<path d="${path}" fill="${colour}" opacity="${opacity}"/>`
}

/** Ears for heads that are narrower or wider than most. */
export function ears(paints: Paints, skin: Skin, apart: number, y: number): string {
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
export const shoulders =
  'M94 620C88 530 92 448 148 408C166 394 186 376 202 360C212 392 226 420 240 438C254 420 268 392 278 360' +
  'C294 376 314 394 332 408C388 448 392 530 386 620Z'

export const silver = { dark: '#7083b3', shade: 0.55, shine: 0.9 }

export function flower(
  paints: Paints,
  x: number,
  y: number,
  radius: number,
  petal = '#ffffff',
  heart = '#ffc23d',
): string {
  const leaf = `<ellipse cy="${radius * -0.72}" rx="${radius * 0.52}" ry="${radius * 0.62}" fill="${petal}"`
  const petals = [0, 72, 144, 216, 288].map(turn => `${leaf} transform="rotate(${turn})"/>`).join('')
  return at(
    x,
    y,
    `<g filter="${paints.volume({ depth: 4, dark: '#b98a55', shade: 0.5, shine: 0.9 })}">${petals}</g>` +
      `<circle r="${radius * 0.42}" fill="${heart}"/>` +
      `<circle cx="${radius * -0.1}" cy="${radius * -0.12}" r="${radius * 0.2}" fill="#fff" opacity=".45"/>`,
  )
}
