import { type Drawing, drawn, glow, type Pictures, svg } from '../../../tools/content/draw'
import { type HelicopterPart, helicopterParts } from '../../drawings/flight'
import { coverTints, skyCloud } from '../../drawings/town/sky'

/** What moves over both maps: the helicopter, clouds, sparks and fireworks. */

const parts = Object.fromEntries(helicopterParts().map(part => [part.name, part])) as Record<
  HelicopterPart,
  ReturnType<typeof helicopterParts>[number]
>
const part = (...names: HelicopterPart[]): Drawing => {
  const { width, height } = parts.hull
  return svg(width, height, ...names.map(name => drawn(parts[name]).svg)).detailed(0.6)
}

/** Clouds that hide an area, in its colours: those of the town, their mist, and the sky's. */
const covers: Record<string, string> = {
  path: '#ffc2d6',
  shopfloor: '#b8ecd8',
  foundation: '#ffe9b0',
  oldstove: '#f8cfe0',
  pavilion: '#f4ecc8',
  streetlight: '#f0e4c8',
  treehouse: '#f6e6c0',
  bigcake: '#dccbf4',
  cloudpath: coverTints[7]!,
  stardust: coverTints[8]!,
  hallsteps: coverTints[9]!,
  starbridge: coverTints[10]!,
}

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

export const pictures: Pictures = {
  'map/helicopter/body': part('cabin', 'hull', 'door', 'tailRotor'),
  'map/helicopter/rotorAtRest': part('rotorAtRest'),
  'map/helicopter/rotorSlow': part('rotorSlow'),
  'map/helicopter/rotorFast': part('rotorFast'),
  'map/helicopter/blurA': part('blurA'),
  'map/helicopter/blurB': part('blurB'),
  'map/sky/puff': svg(
    120,
    80,
    `<ellipse cx="60" cy="40" rx="58" ry="36" fill="${glow('#fff4dc')}"/>`,
  ).detailed(1),
  'map/fireworks/streak': svg(14, 60, `<ellipse cx="7" cy="26" rx="5" ry="26" fill="${glow('#ffffff')}"/>`),
  ...Object.fromEntries(
    sparks.flatMap((colour, index) =>
      Array.from({ length: 16 }, (_, frame) => [
        `map/fireworks/firework${index + 1}_${frame}`,
        burst(colour, frame),
      ]),
    ),
  ),
  ...Object.fromEntries(
    Object.entries(covers).flatMap(([name, tint]) =>
      [3, 8].map((seed, index) => {
        const cloud = drawn(skyCloud(470, 230, seed, tint)).detailed(0.8)
        return [`map/cover/${name}${index}`, cloud.beside(`cover ${name}`)]
      }),
    ),
  ),
}
