import { type Drawing, drawn, type Pictures, svg } from '../../../tools/content/draw'
import { evening } from '../../drawings/feast'
import { helm, helmLight } from '../../drawings/helm'
import { heroineGreeting } from '../../drawings/heroine'
import { moves } from '../../drawings/heroine-moves'
import { standing } from '../../drawings/standing'
import { headline } from '../headline'

/** The upper half of a figure, as somebody who stands behind a window. */
const upperHalf = (figure: Drawing, width: number, height: number, x: number, y: number) =>
  svg(
    width,
    height,
    `<svg width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${figure.svg}</svg>`,
  )
const sailor = drawn(standing('sailor', moves.greet(0), { mood: 'laugh', openHand: true })).mirrored()

/** The level, and the feast when it rises. */
export const pictures: Pictures = {
  'level/helm': drawn(helm()),
  'level/helm_light': drawn(helmLight()),
  'level/title': headline('升级啦!', 132),
  'level/evening': drawn(evening()).detailed(0.9),
  'level/heroine': drawn(heroineGreeting()),
  'level/sailor': upperHalf(sailor, 390, 350, 5, 84),
}
