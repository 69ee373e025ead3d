import { gift, giftCart, giftColours, openGift } from '../../drawings/events/gifts'
import { heroine, moves } from '../../drawings/heroine'
import { paper } from '../../drawings/ui'
import { drawn, type Pictures } from '../../kit/draw'

const cell = (fill: [string, string], edge = '#d9b47a', rim = '#ffffff') =>
  drawn(paper(34, { fill, edge, rim, size: [198, 204] }))

const tints: [light: string, deep: string, edge: string][] = [
  ['#fff1ec', '#ffcfc0', '#e08a70'],
  ['#f0faff', '#c4e8fb', '#6fb0d8'],
  ['#fffbe6', '#ffe9a8', '#e0a93a'],
  ['#f4ffe8', '#cdefae', '#7ab45a'],
  ['#f8f2ff', '#dccbfa', '#a288d8'],
  ['#fff2f7', '#ffcddd', '#e283a2'],
]

/** The board of gifts that friends share: six presents, each in its own colour. */
export const pictures: Pictures = {
  'gifts/cart': drawn(giftCart()),
  'gifts/girl': drawn(
    heroine({ hair: 'tails', clothes: 'baker', mood: 'laugh', openHand: true }, moves.greet(0)),
  ).scaled(0.54),
  'gifts/all': drawn(gift(giftColours[4]!)).within(142),
  'gifts/taken': cell(['#fffaf0', '#f8e6c6']),
  'gifts/mine': cell(['#fffaf0', '#f8e6c6'], '#e09a2c', '#ffb53a'),
  'gifts/chosen': cell(['#fffbe0', '#ffe38a'], '#c9681a', '#ff9130'),
  'gifts/stamp_green': drawn(
    paper(14, { fill: ['#fffffff0', '#fffffff0'], rim: '#4a9a3c', edge: '#00000000', size: [136, 58] }),
  ),
  'gifts/stamp_red': drawn(
    paper(14, { fill: ['#fffffff0', '#fffffff0'], rim: '#ee5a34', edge: '#00000000', size: [136, 58] }),
  ),
  ...Object.fromEntries(
    giftColours.flatMap((colours, index) => {
      const { behind, before } = openGift(colours)
      const [light, deep, edge] = tints[index]!
      return [
        [`gifts/free${index + 1}`, cell([light, deep], edge)],
        [`gifts/behind${index + 1}`, drawn(behind).within(184)],
        [`gifts/before${index + 1}`, drawn(before).within(184)],
      ]
    }),
  ),
}
