import type { Paints } from './paints'

/*
 * The shapes of older drawings, which always write out their opacity. Changing the text of a picture would
 * mean rendering and committing it again, so these stay. New drawings use `shapes`.
 */

export const shape = (path: string, fill: string, opacity = 1) =>
  `<path d="${path}" fill="${fill}" opacity="${opacity}"/>`

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, opacity = 1) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" opacity="${opacity}"/>`

export const disc = (x: number, y: number, radius: number, fill: string, opacity = 1) =>
  oval(x, y, radius, radius, fill, opacity)

export const block = (
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  fill: string,
  opacity = 1,
) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" opacity="${opacity}"/>`

/** Light that fades towards its edge. */
export function halo(
  paints: Paints,
  x: number,
  y: number,
  radius: number,
  colour = '#fff3b0',
  strength = 1,
): string {
  const fading = paints.glow(
    [`${colour}ff`, 0],
    [`${colour}b0`, 0.22],
    [`${colour}50`, 0.5],
    [`${colour}18`, 0.76],
    [`${colour}00`, 1],
  )
  return disc(x, y, radius, fading, strength)
}
