import { collectionBook } from '../../drawings/events/headers'
import { paper, tab } from '../../drawings/ui'
import { drawn, emoji, letter, type Pictures, stack, svg } from '../../kit/draw'

const cell = 142
/** The tile below an item. The colours alternate from page to page. */
const tile = (light: string, dark: string, rim = '#ffffff', edge = '#e0bd84') =>
  drawn(paper(30, { fill: [light, dark], rim, edge, depth: 6, size: [cell, cell] }))

const arrow = (colour: string) =>
  svg(
    22,
    26,
    `<path d="M3 3L18 13L3 23Z" fill="${colour}" stroke="${colour}" stroke-width="5" stroke-linejoin="round"/>`,
  )

const unknown = stack(
  cell,
  cell,
  svg(
    cell,
    cell,
    `<rect x="3" y="3" width="136" height="136" rx="28" fill="#f6e4c2" stroke="#dcbb82" stroke-width="4" ` +
      'stroke-dasharray="13 7" stroke-linecap="round"/>',
  ),
  svg(cell, cell, `<g fill="#ffffff">${letter('?', 84).at(29, 33).svg}</g>`),
  svg(cell, cell, `<g fill="#d9b57c">${letter('?', 84).at(29, 29).svg}</g>`),
)

const dots = Array.from({ length: 52 }, (_, index) => `<circle cx="${6 + index * 12}" cy="4" r="2.6"/>`)

/** The collection book. */
export const pictures: Pictures = {
  'book/cover': drawn(collectionBook(1352)).detailed(1.3).stretching(60, 130, 60, 170),
  'book/tab': drawn(tab(false)),
  'book/tab_chosen': drawn(tab(true, ['#ffffff', '#fffdf6'])),
  'book/items': emoji('teddy-bear', 52),
  'book/events': emoji('ferris-wheel', 52),
  'book/tile_0': tile('#fffdf4', '#ffefc8'),
  'book/tile_1': tile('#f6fcff', '#dff1fb'),
  'book/tile_2': tile('#fff8fa', '#ffe0e8'),
  'book/found': tile('#fffef6', '#fff3d0', '#ffc93c', '#f0b13a'),
  'book/unknown': unknown,
  'book/next': arrow('#ff9a3c'),
  'book/next_unknown': arrow('#dcbb82'),
  'book/dots': svg(624, 8, `<g fill="#dfbd88">${dots.join('')}</g>`),
  // Fades out the last rows at the lower end of the page.
  'book/fade': svg(
    16,
    60,
    '<linearGradient id="book-fade" x2="0" y2="1"><stop stop-color="#fce9c6" stop-opacity="0"/>' +
      '<stop offset="1" stop-color="#fce7c1"/></linearGradient><rect width="16" height="60" fill="url(#book-fade)"/>',
  ),
}
