import {
  across,
  type Drawing,
  down,
  type Gradient,
  type Pictures,
  stack,
  svg,
} from '../../tools/content/draw'
import { timber } from './things'

/**
 * Houses of the town, with an open front like a doll's house: whatever is put in can be seen. All measures are
 * units of the town's map.
 */

/** Thickness of walls and floors. */
export const thick = 14
const skirting = 26

export interface RoomLook {
  wall: Gradient
  floor: Gradient
  /** Colour of the stripes on the wallpaper. */
  stripes?: string
}

export const oldRoom: RoomLook = { wall: ['#a89a86', '#c2b49d'], floor: ['#8d7a66', '#75634f'] }

/** The inside of a room, seen from the open front. */
export function room(width: number, height: number, { wall, floor, stripes }: RoomLook): Drawing {
  const stripe = (_: unknown, n: number) =>
    `<rect x="${20 + n * 40}" width="14" height="${height - skirting}" fill="${stripes}"/>`
  const board = (_: unknown, n: number) =>
    `<path d="M${(n + 1) * 64} ${height - skirting + 2}V${height}" stroke="#00000022" stroke-width="3"/>`
  return svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="${down(...wall)}"/>`,
    ...(stripes ? Array.from({ length: Math.floor(width / 40) }, stripe) : []),
    `<rect width="${width}" height="34" fill="${down('#3a200c50', '#3a200c00')}"/>`,
    `<rect width="24" height="${height}" fill="${across('#3a200c30', '#3a200c00')}"/>`,
    `<rect y="${height - skirting}" width="${width}" height="${skirting}" fill="${down(...floor)}"/>`,
    `<rect y="${height - skirting}" width="${width}" height="5" fill="#ffffff60"/>`,
    ...Array.from({ length: Math.floor(width / 64) - 1 }, board),
  )
}

/** Walls around rooms that lie on one another, the upper one first. Only the walls: the rooms are holes. */
export function walls(width: number, heights: number[], colours: Gradient): Drawing {
  const height = heights.reduce((sum, one) => sum + one + thick, thick)
  let top = thick
  const holes = heights.map(one => {
    const hole = `M${thick} ${top}V${top + one}H${width - thick}V${top}Z`
    top += one + thick
    return hole
  })
  const frame = `M8 0H${width - 8}Q${width} 0 ${width} 8V${height}H0V8Q0 0 8 0Z${holes.join('')}`
  return svg(
    width,
    height,
    `<path d="${frame}" fill="${down(...colours)}" fill-rule="evenodd"/>`,
    `<path d="M4 8V${height}" stroke="#ffffff70" stroke-width="5"/>`,
  )
}

/** Puts the parts of a house on one another, from the ground up, with a soft shadow beside it. */
export function built(...parts: Drawing[]): Drawing {
  const width = Math.max(...parts.map(part => part.width))
  const height = parts.reduce((sum, part) => sum + part.height, 0)
  let bottom = height
  const placed = parts.map(part => {
    bottom -= part.height
    return part.at((width - part.width) / 2, bottom).svg
  })
  const shadow = `<ellipse cx="${width / 2 + 20}" cy="${height - 4}" rx="${width * 0.53}" ry="20" fill="#2f4a17" opacity="0.3"/>`
  return svg(width, height, shadow, ...placed).reaching(50)
}

/** A tiled roof. `missing` tiles leave holes. */
export function roof(width: number, height: number, colours: Gradient, missing: number[] = []): Drawing {
  const slope = width * 0.13
  const rows = 4
  const rowHeight = height / rows
  const outline = `M${slope} 4Q${slope + 6} 0 ${slope + 14} 0H${width - slope - 14}Q${width - slope - 6} 0 ${width - slope} 4L${width} ${height - 8}Q${width} ${height} ${width - 10} ${height}H10Q0 ${height} 0 ${height - 8}Z`
  const tiles = Array.from({ length: rows * 14 }, (_, n) => {
    const [row, column] = [Math.floor(n / 14), n % 14]
    const [y, inset] = [row * rowHeight, slope * (1 - (row + 0.5) / rows)]
    const size = (width - 2 * inset) / 13
    const x = inset + (column - (row % 2) / 2) * size
    const shape = `M${x.toFixed(1)} ${y}v${rowHeight * 0.6}a${(size / 2).toFixed(1)} ${rowHeight * 0.42} 0 0 0 ${size.toFixed(1)} 0v${-rowHeight * 0.6}Z`
    return missing.includes(n)
      ? `<path d="${shape}" fill="#4a3423"/>`
      : `<path d="${shape}" fill="none" stroke="#3a200c" stroke-opacity="0.2" stroke-width="4"/>`
  })
  const name = `roof${width}${height}${colours.join('').replace(/#/g, '')}`
  return svg(
    width,
    height,
    `<clipPath id="${name}"><path d="${outline}"/></clipPath>`,
    `<g clip-path="url(#${name})"><rect width="${width}" height="${height}" fill="${down(...colours)}"/>${tiles.join('')}`,
    `<rect width="${width}" height="10" fill="#ffffff55"/><rect y="${height - 12}" width="${width}" height="12" fill="#3a200c30"/></g>`,
  )
}

/** Cloth in stripes with a wavy edge, as over stalls. */
export function awning(width: number, height: number, colour: string): Drawing {
  const count = 2 * Math.round(width / 64) + 1
  const step = width / count
  const strips = Array.from({ length: count }, (_, n) => {
    const [left, right] = [n * step, (n + 1) * step]
    const top = (x: number) => width / 2 + (x - width / 2) * 0.86
    const fill = n % 2 ? down('#ffffff', '#f3e6d2') : down(colour, colour)
    return `<path d="M${top(left)} 0H${top(right)}L${right} ${height - step / 2}a${step / 2} ${step / 2} 0 0 1 ${-step} 0Z" fill="${fill}"/>`
  })
  return svg(
    width,
    height,
    ...strips,
    `<rect x="${width * 0.07}" width="${width * 0.86}" height="8" rx="4" fill="#ffffff90"/>`,
  )
}

/** Something wooden, upright: a post, a leg, a mast. */
export const post = (x: number, y: number, width: number, height: number): string =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${width / 3}" fill="${across('#c98d55', '#9a6233')}"/>`

/** The shadow on the ground below something so wide. */
export const onGround = (width: number, height: number, thing: Drawing, share = 0.46): Drawing => {
  const shadow = `<ellipse cx="${width / 2 + 6}" cy="${height - 5}" rx="${width * share}" ry="${Math.max(width * share * 0.13, 7)}" fill="#2f4a17" opacity="0.3"/>`
  return stack(width, height, svg(width, height, shadow), thing).reaching(12)
}

export const oldWalls: Gradient = ['#9c8a74', '#85735e']

export const oldTiles: Gradient = ['#a08473', '#84695a']

/** A house that nobody has looked after. What is built later covers it bit by bit. */
export function shell(width: number, heights: number[], roofHeight: number): Drawing {
  const inner = width - 2 * thick
  const floors = heights.map(height => room(inner, height, oldRoom))
  const frame = walls(width, heights, oldWalls)
  let top = thick
  const rooms = floors.map(one => {
    const placed = one.at(thick, top).svg
    top += one.height + thick
    return placed
  })
  const body = svg(width, frame.height, ...rooms, frame.svg)
  return built(body, roof(width + 60, roofHeight, oldTiles, [5, 19, 20, 34, 36, 49]))
}

export const inn = { width: 540, heights: [170, 180], roof: 170 }

export const shop = { width: 420, heights: [190], roof: 150 }

export const bakery = { width: 480, heights: [200], roof: 160 }

export const home = { width: 560, heights: [170, 180], roof: 180 }

export const inside = ({ width }: { width: number }) => width - 2 * thick

export const counter = (width: number, cloth: string, ...things: Drawing[]) =>
  stack(
    width,
    130,
    ...things,
    svg(
      width,
      130,
      `<rect x="8" y="68" width="${width - 16}" height="62" rx="6" fill="${timber}"/>`,
      `<rect x="18" y="82" width="${width - 36}" height="40" rx="5" fill="${cloth}"/>`,
      `<rect y="58" width="${width}" height="16" rx="8" fill="${down('#f0bd83', '#c98747')}"/>`,
    ),
  )

export const table = (width: number, ...things: Drawing[]) =>
  onGround(
    width,
    130,
    stack(
      width,
      130,
      svg(
        width,
        130,
        `<path d="M${width * 0.28} 70L${width * 0.2} 124M${width * 0.72} 70L${width * 0.8} 124" stroke="#9a6233" stroke-width="12" stroke-linecap="round"/>`,
        `<ellipse cx="${width / 2}" cy="68" rx="${width / 2}" ry="20" fill="#b9763d"/><ellipse cx="${width / 2}" cy="60" rx="${width / 2}" ry="20" fill="${down('#ffd6a6', '#eab57c')}"/>`,
      ),
      ...things,
    ),
  )

/** A big umbrella over something. */
export const parasol = (colour: string, ...below: Drawing[]) =>
  onGround(
    230,
    240,
    stack(
      230,
      240,
      svg(230, 240, post(109, 30, 12, 200)),
      ...below,
      svg(
        230,
        240,
        `<path d="M115 14Q214 24 226 104 206 92 190 106 170 92 152 108 134 94 115 108 96 94 78 108 60 92 40 106 24 92 4 104 16 24 115 14Z" fill="${down(colour, colour)}"/>`,
        `<path d="M115 14Q74 44 78 108 60 92 40 106 40 40 115 14ZM115 14Q156 44 152 108 170 92 190 106 190 40 115 14Z" fill="#ffffff" opacity="0.9"/>`,
        `<circle cx="115" cy="12" r="8" fill="#ffcf6a"/>`,
      ),
    ),
    0.36,
  )

/** The pictures of a part of the town by the names of what they show. They are seen from near and from far. */
export const ofTown = (pictures: Pictures): Pictures =>
  Object.fromEntries(Object.entries(pictures).map(([name, one]) => [`map/${name}`, one.detailed(1.5)]))
