import { type HelicopterPart, helicopterParts } from '../../drawings/flight'
import { coverTints, skyCloud } from '../../drawings/town/sky'
import { type Drawing, drawn, type Pictures, svg } from '../../kit/draw'
import { glow } from '../../kit/fills'

/** What moves over both maps: the helicopter and clouds. */

const parts = Object.fromEntries(helicopterParts().map(part => [part.name, part])) as Record<
  HelicopterPart,
  ReturnType<typeof helicopterParts>[number]
>
const part = (...names: HelicopterPart[]): Drawing => {
  const { width, height } = parts.hull
  return svg(width, height, ...names.map(name => drawn(parts[name]).svg)).detailed(0.6)
}

/** The colours of the clouds that hide an area, by the building that lifts them. */
const covers: Record<string, string> = {
  path: '#ffc2d6',
  shopfloor: '#b8ecd8',
  foundation: '#ffe9b0',
  oldstove: '#f8cfe0',
  cloudpath: coverTints[7]!,
  stardust: coverTints[8]!,
  hallsteps: coverTints[9]!,
  starbridge: coverTints[10]!,
}

/** The colours of the mist over the outer quarters, by the building that lifts it. */
const mists: Record<string, string> = {
  pavilion: '#f4ecc8',
  streetlight: '#f0e4c8',
  treehouse: '#f6e6c0',
  bigcake: '#dccbf4',
}

const coverOf = (tint: string, seed: number) => drawn(skyCloud(470, 230, seed, tint)).detailed(0.8)
/** As large as a cloud, but low and thin. */
function mistOf(tint: string, seed: number): Drawing {
  const { width, height } = coverOf(tint, seed)
  const low = drawn(skyCloud(470, 120, seed, tint))
  const centred = low.at((width - low.width) / 2, (height - low.height) / 2)
  return svg(width, height, `<g opacity=".42">${centred.svg}</g>`).detailed(0.6)
}
const coversOf = (tints: Record<string, string>, draw: (tint: string, seed: number) => Drawing): Pictures =>
  Object.fromEntries(
    Object.entries(tints).flatMap(([name, tint]) =>
      [3, 8].map((seed, index) => [
        `map/cover/${name}${index}`,
        draw(tint, seed).inSheetsOf(`cover ${name}`),
      ]),
    ),
  )

export const pictures: Pictures = {
  'map/helicopter/body': part('cabin', 'hull', 'door', 'tailRotor'),
  'map/helicopter/manned': part('cabin', 'sailor', 'heroine', 'hull', 'door', 'tailRotor'),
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
  ...coversOf(covers, coverOf),
  ...coversOf(mists, mistOf),
}
