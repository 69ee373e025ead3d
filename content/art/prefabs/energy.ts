import { bust } from '../../drawings/people'
import { type Drawing, drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'
import { glow } from '../../kit/fills'
import { penned, white } from '../look'
import { people } from '../portraits'

const { heroine } = people
const tired = { eyes: 'asleep', mouth: 'oh', tilt: 7, blush: 0.6 } as const
const sleeper = bust({ ...heroine, look: { ...heroine.look, moods: { calm: tired } } })

const size = 150
const light = svg(size, size, `<circle cx="75" cy="75" r="75" fill="${glow('#ffe28a')}"/>`)
const bolt = (width: number) => emoji('high-voltage', width)
/** A small badge beside the bolts that says where the energy comes from: from waiting, or from a video. */
const sign = (colour: string, edge: string, drawing: Drawing, round: boolean) =>
  stack(
    52,
    52,
    svg(
      52,
      52,
      `<rect x="4" y="${round ? 4 : 9}" width="44" height="${round ? 44 : 34}" rx="${round ? 22 : 9}" fill="${colour}" stroke="${white}" stroke-width="4"/>`,
    ).shaded(2, edge, 0.6),
    drawing,
  )
const offer = (...parts: Drawing[]) => stack(size, size, light, ...parts.map(part => part.shaded(2)))

/** The window that opens when a player has run out of energy, with the ways to get more. */
export const pictures: Pictures = {
  'energy/sleeper': drawn(sleeper).scaled(0.75),
  'energy/snore': penned(60, white, 'M2.6 2.6H7.4L2.6 7.4H7.4', 1.3).glowing('#5f8fe8', 3),
  'energy/time': offer(
    bolt(96).at(-10, -6),
    sign('#fffdf5', '#3c8a1f', penned(34, '#57b92f', 'M5 1.8V5.2L7.2 6.6', 1.3), true).at(38, 34),
  ),
  'energy/diamonds': offer(
    bolt(84).turned(-14).at(-34, 6),
    bolt(84).turned(14).at(34, 6),
    bolt(112).at(0, -4),
  ),
  'energy/video': offer(
    bolt(90).turned(-10).at(-24, -4),
    bolt(96).at(12, -8),
    sign('#5fbcf5', '#2a74b4', penned(30, white, 'M3.4 2.6V7.4L7.4 5Z', 1), false).at(40, 36),
  ),
}
