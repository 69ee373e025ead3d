import { type Drawing, emoji, stack, svg } from '../kit/draw'
import { ball, down } from '../kit/fills'
import type { Gradient } from '../kit/panel'

/** Shapes that several items are made of. All of them fill a square of 100 by 100. */

export const part = (...shapes: string[]) => svg(100, 100, ...shapes)

export const brass = down('#ffe08a', '#e3a02e')
export const steel = down('#f2f6fb', '#9fb0c3')
export const timber = down('#d99a5b', '#a9683a')

/** Puts drawings on top of each other in one square. */
export const together = (...parts: Drawing[]) => stack(100, 100, ...parts)

export function wheel(x: number, y: number, radius = 11): string {
  const tyre = `<circle cx="${x}" cy="${y}" r="${radius}" fill="${ball('#6c6480', '#3b3450')}"/>`
  const hub = `<circle cx="${x}" cy="${y}" r="${radius * 0.5}" fill="${ball('#fff3c9', '#f0b540')}"/>`
  return tyre + hub
}

/** A push cart with what stands in it. */
export function cart(colours: Gradient, ...load: Drawing[]): Drawing {
  const handle = `<path d="M84 58 94 34" stroke="${steel}" stroke-width="0"/><path d="M82 60 92 33q1-3 5-3" fill="none" stroke="#8c7fa0" stroke-width="5" stroke-linecap="round"/>`
  const body = `<path d="M9 52H87L81 80Q80 84 76 84H21Q17 84 16 80Z" fill="${down(...colours)}"/>`
  const rim = `<rect x="5" y="48" width="86" height="10" rx="5" fill="${down('#ffffff', colours[0])}"/>`
  return together(part(handle), ...load, part(body, rim, wheel(29, 86), wheel(68, 86)))
}

/** A closed chest: the colours of its boards, and of its fittings. */
export function closedChest(boards: Gradient, fittings: Gradient, ...ornaments: Drawing[]): Drawing {
  const metal = down(...fittings)
  const lid = `<path d="M12 50V40Q12 18 34 18H66Q88 18 88 40V50Z" fill="${down(...boards)}"/>`
  const box = `<rect x="12" y="52" width="76" height="34" rx="6" fill="${down(boards[0], boards[1])}"/>`
  const bands = `<path d="M24 19.500q4-1.500 9-1.500V86H24ZM67 18q5 0 9 1.500V86H67ZM12 46H88V56H12Z" fill="${metal}"/>`
  const lock = `<rect x="41" y="42" width="18" height="21" rx="5" fill="${metal}" stroke="${boards[1]}" stroke-width="1.500"/><circle cx="50" cy="51" r="3" fill="${boards[1]}"/><rect x="48.500" y="51" width="3" height="7" rx="1.500" fill="${boards[1]}"/>`
  return together(part(lid, box, bands, lock), ...ornaments)
}

/** Adds the small bolt that marks what produces items when it is tapped. */
export const productive = (thing: Drawing) =>
  together(thing, emoji('high-voltage', 34).at(33, 33).glowing('#ffffff', 3))

/** The gleam on a glass bottle or jar. It is drawn last, over what is inside. */
export const shine = (x: number, y: number, length: number) =>
  `<rect x="${x}" y="${y}" width="5" height="${length}" rx="2.500" fill="#ffffff" opacity="0.7"/>`

/** A greenhouse with plants in it. */
export const glasshouse = (frame: string, ...plants: Drawing[]) =>
  together(
    part(`<path d="M12 44 50 14 88 44V88H12Z" fill="${down('#eafcff', '#b5e9f2')}"/>`),
    ...plants,
    part(
      `<path d="M12 44 50 14 88 44V88H12ZM31 30V88M50 14V88M69 30V88M12 46H88" fill="#ffffff22" stroke="${frame}" stroke-width="4.500" stroke-linejoin="round"/>`,
      shine(19, 50, 20),
      shine(57, 50, 14),
    ),
  )
