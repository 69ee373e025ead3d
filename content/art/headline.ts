import { type Drawing, letter, stack, svg } from '../kit/draw'
import { down } from '../kit/fills'
import { white } from './look'

/** Large words for great moments, on an arch, with a thick edge. Each letter has a place of `pitch` units. */
export function headline(text: string, size = 112, pitch = size): Drawing {
  const letters = [...text]
  const [width, height] = [letters.length * pitch + 80, size * 1.8]
  const middle = (letters.length - 1) / 2
  const placed = letters.map((char, index) => {
    const away = index - middle
    return letter(char, size)
      .turned(away * 4.6)
      .at(away * pitch, away ** 2 * size * 0.035 - size * 0.08)
  })
  const words = stack(width, height, ...placed).svg
  const edge = (colour: string, breadth: number) =>
    svg(
      width,
      height,
      `<g fill="${colour}" stroke="${colour}" stroke-width="${size * breadth}" stroke-linejoin="round">${words}</g>`,
    )
  return stack(
    width,
    height,
    edge('#b8391d', 0.3).at(0, size * 0.09),
    edge(white, 0.36),
    edge('#f2593a', 0.25),
    edge('#d8452a', 0.08).at(0, size * 0.04),
    svg(width, height, `<g fill="${down(white, white, '#ffeab0')}">${words}</g>`),
  ).shaded(8, '#2b1030', 0.4)
}
