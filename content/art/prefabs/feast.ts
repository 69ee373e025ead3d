import { evening } from '../../drawings/feast'
import { heroineGreeting } from '../../drawings/heroine'
import { moves } from '../../drawings/heroine-moves'
import { standing } from '../../drawings/standing'
import { type Drawing, drawn, type Pictures, svg } from '../../kit/draw'
import { headline } from '../headline'

/** The upper half of a figure, as if it stood behind a window sill. */
const upperHalf = (figure: Drawing, width: number, height: number, x: number, y: number) =>
  svg(
    width,
    height,
    `<svg width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${figure.svg}</svg>`,
  )
const sailor = drawn(standing('sailor', moves.greet(0), { mood: 'laugh', openHand: true })).mirrored()

/** The celebration of a new level. */
export const pictures: Pictures = {
  'feast/title': headline('升级啦!', 132),
  'feast/evening': drawn(evening()).detailed(0.9),
  'feast/heroine': drawn(heroineGreeting({}, 360)),
  'feast/sailor': upperHalf(sailor, 390, 350, 5, 84),
}
