import {
  type Drawing,
  down,
  emoji,
  type Gradient,
  type Pictures,
  stack,
  svg,
} from '../../../tools/content/draw'

const size = 120

/** A ring around the player's picture, with things stuck to it: icon, place from the top left, size, turn. */
function frame(
  [top, bottom]: Gradient,
  edge: string,
  ...stuck: [string, number, number, number, number][]
): Drawing {
  const ring = (radius: number, width: number, colour: string) =>
    `<circle cx="60" cy="60" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`
  const rings = svg(size, size, ring(50, 15, edge), ring(50, 11, down(top, bottom)), ring(46, 2, '#ffffff90'))
  const things = stuck.map(([icon, x, y, width, turn]) => emoji(icon, width).turned(turn).at(x, y))
  return stack(size, size, rings, ...things).shaded(2)
}

export const pictures: Pictures = {
  'headerSkin/frame_mu': frame(['#f3c88c', '#c98a45'], '#8a5526'),
  'headerSkin/frame_ye': frame(
    ['#bff08a', '#63b53a'],
    '#3c7f22',
    ['herb', 76, 74, 40, 0],
    ['four-leaf-clover', 2, 2, 32, -20],
  ),
  'headerSkin/frame_hai': frame(
    ['#c5f0ff', '#4fb3e6'],
    '#2a7bb0',
    ['spiral-shell', 78, 78, 36, 10],
    ['water-wave', 2, 0, 34, 0],
  ),
  'headerSkin/frame_jin': frame(
    ['#fff2a0', '#f2ac2c'],
    '#b8761a',
    ['sheaf-of-rice', 74, 70, 44, 0],
    ['sunflower', 0, 0, 34, 0],
  ),
}
