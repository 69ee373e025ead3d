import { paper } from '../../drawings/ui'
import { drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'

/** Its leather covers with a seam, and the page between them. */
const [width, height] = [708, 1216]
const leather = drawn(
  paper(52, {
    fill: ['#ff9b84', '#e4583d'],
    rim: '#f0735a',
    edge: '#b83a26',
    depth: 12,
    size: [width, height],
  }),
)
const seam = svg(
  width,
  height,
  `<rect x="13" y="13" width="${width - 26}" height="${height - 26}" rx="40" fill="none" stroke="#ffd2c4" stroke-width="4" ` +
    'stroke-dasharray="16 10" stroke-linecap="round"/>',
)
const page = drawn(paper(36, { rim: '#fffaf0', edge: '#e6c48c', depth: 6, size: [width - 46, height - 50] }))

/** Cut out with a white margin, as stickers are. */
const sticker = (name: string, size: number) =>
  stack(size + 12, size + 12, emoji(name, size))
    .glowing('#ffffff', 2)
    .glowing('#ffffff', 2)
    .shaded(2)

/** A strip of paper that holds a photo. */
const tape = svg(
  150,
  42,
  '<clipPath id="album-tape"><path d="M0 0H150L144 8L150 15L144 23L150 31L144 42H6L0 33L6 25L0 17L6 9Z"/></clipPath>' +
    '<g clip-path="url(#album-tape)"><path d="M0 0H150V42H0Z" fill="#e8fbf6"/>' +
    Array.from({ length: 7 }, (_, n) => `<path d="M${n * 25 - 8} 0h12l-10 42h-12Z" fill="#8fdccb"/>`).join(
      '',
    ) +
    '</g>',
)

/** The photo album. */
export const pictures: Pictures = {
  'album/cover': stack(width, height, leather, seam, page).detailed(1.3).stretching(80, 90, 80, 90),
  'album/print': drawn(
    paper(14, { fill: ['#ffffff', '#fffdf8'], rim: '#ffffff', edge: '#e2d3b8', depth: 4 }),
  ),
  'album/tape': tape.faded(0.94),
  'album/shell': sticker('spiral-shell', 84),
  'album/camera': sticker('camera-with-flash', 92),
  'album/flower': sticker('hibiscus', 86),
  'album/gift': emoji('wrapped-gift', 84).shaded(2),
  'album/piece_missing': drawn(
    paper(8, { fill: ['#dcbd8c', '#dcbd8c'], rim: '#d3b27e', edge: '#d3b27e', depth: 0, size: [26, 26] }),
  ),
}
