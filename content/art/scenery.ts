import { type Drawing, emoji, letter, stack, svg } from '../kit/draw'
import { down, glow } from '../kit/fills'
import { white } from './look'

/** Soft hills under a light sky: the background of all pictures that friends get to see. */
export function meadow(width: number, height: number): Drawing {
  const hill = (top: number, bend: number, colours: string) => {
    const line = `M0 ${top}Q${width / 2} ${top - bend} ${width} ${top + bend / 2}V${height}H0Z`
    return `<path d="${line}" fill="${colours}"/>`
  }
  return svg(
    width,
    height,
    `<path d="M0 0H${width}V${height}H0Z" fill="${down('#8fd6f2', '#d3f0ee')}"/>`,
    `<ellipse cx="${width * 0.2}" cy="${height * 0.2}" rx="${width / 2}" ry="${height / 3}" fill="${glow(white)}"/>`,
    hill(height * 0.5, height * 0.12, down('#c9ee93', '#a9db74')),
    hill(height * 0.68, -height * 0.1, down('#b4e37d', '#8ecb63')),
  )
}

/** A line of letters in the game's font, with a light edge. */
export function written(text: string, size: number, colour: string, edge = white): Drawing {
  const letters = [...text].map((char, index) => letter(char, size).at(index * size, 0).svg)
  const pen = `stroke="${edge}" stroke-width="${size / 6}" stroke-linejoin="round" paint-order="stroke"`
  return svg(letters.length * size, size, `<g fill="${colour}" ${pen}>${letters.join('')}</g>`)
}

/** An icon on a round patch of light. */
export function shining(icon: string, size: number): Drawing {
  const light = svg(
    size,
    size,
    `<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="${glow(white)}"/>`,
  )
  return stack(size, size, light, emoji(icon, size * 0.7).shaded())
}
