import { type Drawing, emoji, item, type Pictures, stack, svg } from '../kit/draw'
import { type Gradient, panel } from '../kit/panel'

/** The colour of text, and of everything that looks drawn with a pen. */
export const ink = '#6b3f1d'
export const white = '#ffffff'
export const paper: Gradient = ['#fffaf0', '#fdebcb']
/** The edge of boards made of paper. */
export const wood = '#d9a45d'

type Colour = 'green' | 'orange' | 'red' | 'grey'
/** Buttons: the face from top to bottom, and the edge below it. */
const faces: Record<Colour, { fill: Gradient; edge: string }> = {
  green: { fill: ['#9ae65f', '#57b92f'], edge: '#3c8a1f' },
  orange: { fill: ['#ffc35a', '#ff9130'], edge: '#c9681a' },
  red: { fill: ['#ff9f7a', '#f5673f'], edge: '#c4431f' },
  grey: { fill: ['#ece0cb', '#cdbb9c'], edge: '#a8926d' },
}
const light = '#ffffff80'

export function button(colour: Colour): Drawing {
  const { fill, edge } = faces[colour]
  return panel({ radius: 46, height: 96, fill, rim: [4, white], edge: [6, edge], shadow: 8, light })
}

/** Lines drawn with a thick round pen: an SVG path in a square of 10 by 10. */
export function penned(size: number, colour: string, path: string, width = 1.4): Drawing {
  const pen = `stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`
  return svg(size, size, `<path transform="scale(${size / 10})" d="${path}" fill="none" ${pen}/>`)
}

/** An icon that stands on the ground: `width` is the share of it that casts a shadow. */
export function standing(icon: string, size: number, width = 0.9): Drawing {
  const radius = (size * width) / 2
  const shadow = svg(
    size,
    size,
    `<ellipse cx="${size / 2}" cy="${size * 0.935}" rx="${radius}" ry="${radius * 0.14}" fill="#2f4a17"/>`,
  )
  return stack(size, size, shadow.faded(0.3).blurred(size / 60), emoji(icon, size))
}

/** The pictures of a chain of items, from its first level to its last. */
export function chainOf(path: string, ...levels: Drawing[]): Pictures {
  return Object.fromEntries(levels.map((level, index) => [`merge/${path}_${index + 1}`, item(level)]))
}
