import { type Drawing, type Pictures, svg } from '../../kit/draw'
import { glow } from '../../kit/fills'

const burst = (colour: string, frame: number): Drawing => {
  const [size, share] = [120, frame / 15]
  const rays = Array.from({ length: 16 }, (_, index) => {
    const way = (Math.PI * index) / 8
    const at = (far: number) =>
      `${(60 + far * Math.cos(way)).toFixed(1)} ${(60 + far * Math.sin(way)).toFixed(1)}`
    const [from, to] = [54 * Math.max(0, share * 1.3 - 0.45), 54 * Math.min(1, share * 1.25 + 0.12)]
    const [x, y] = at(to).split(' ')
    return (
      `<path d="M${at(from)}L${at(to)}" stroke="${index % 2 ? colour : '#ffffff'}" stroke-width="${(3.4 * (1.15 - share)).toFixed(2)}" stroke-linecap="round"/>` +
      `<circle cx="${x}" cy="${y}" r="${(4 * (1.1 - share)).toFixed(2)}" fill="${colour}"/>`
    )
  })
  const light = `<circle cx="60" cy="60" r="58" fill="${glow(colour)}" opacity="${(0.6 * (1 - share)).toFixed(2)}"/>`
  return svg(size, size, light, ...rays).detailed(1)
}
const sparks = ['#ffe48a', '#c79bff', '#ffd34f', '#ff8a94']

/** The sky when there is something to celebrate. */
export const pictures: Pictures = {
  'map/fireworks/streak': svg(14, 60, `<ellipse cx="7" cy="26" rx="5" ry="26" fill="${glow('#ffffff')}"/>`),
  ...Object.fromEntries(
    sparks.flatMap((colour, index) =>
      Array.from({ length: 16 }, (_, frame) => [
        `map/fireworks/firework${index + 1}_${frame}`,
        burst(colour, frame),
      ]),
    ),
  ),
}
