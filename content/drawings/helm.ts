import { Paints } from '../kit/paints'
import { times } from '../kit/repeat'
import { at, stroke } from '../kit/shapes'
import { oval, ring } from './furniture-tools'
import { type Plate, plate } from './ui'

/** A ship's wheel is the sign of the player's level: large in the level's windows, small in the top bar. */

const wood = { depth: 5, dark: '#8a4a14', shade: 0.5, shine: 0.7 }
const grips = 8
const lamps = 24

/** Around 0, 0. */
function rim(paints: Paints, radius: number, thickness: number): string {
  const grip = (turn: number) =>
    at(
      0,
      0,
      paints.piece(
        `M-7 ${-radius + 8}L-6 ${-radius - 16}Q-14 ${-radius - 38} 0 ${-radius - 42}Q14 ${-radius - 38} 6 ${-radius - 16}L7 ${-radius + 8}Z`,
        paints.across('#ffdc9a', '#eeb35e', '#d08f3f'),
        { ...wood, depth: 3 },
      ),
      { turn },
    )
  return (
    times(grips, index => grip((360 / grips) * (index + 0.5))).join('') +
    paints.piece(ring(0, 0, radius, radius - thickness), paints.slant('#ffdf9e', '#f0b862', '#d6953f'), wood)
  )
}

const lampsOn = (radius: number, colour: string) =>
  times(lamps, index => {
    const angle = ((index + 0.5) / lamps) * 2 * Math.PI
    const [x, y] = [radius * Math.sin(angle), -radius * Math.cos(angle)]
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="5" fill="${colour}"/>`
  }).join('')

/** The red hub of the wheel, on which the level's number stands. */
function heart(paints: Paints, radius: number, border: number): string {
  const light = `M${-radius * 0.62} ${-radius * 0.12}A${radius * 0.66} ${radius * 0.66} 0 0 1 ${-radius * 0.06} ${-radius * 0.66}`
  return (
    `<path d="${oval(0, 0, radius + border)}" fill="#ffffff"/>` +
    `<path d="${oval(0, 0, radius)}" fill="${paints.ball('#ff9a74', '#f5673f', '#d94a2b')}"/>` +
    `<g filter="${paints.blur(radius / 36)}">${stroke(light, '#ffffff', radius * 0.13, 0.55)}</g>`
  )
}

/** For the windows of the level, 320 x 320: the wheel with its lamps off. */
export function helm(): string {
  const paints = new Paints()
  const shadow = `<path d="${ring(0, 8, 122, 90)}" fill="#4a2410" opacity=".35" filter="${paints.blur(7)}"/>`
  const body = shadow + rim(paints, 120, 32) + lampsOn(105, '#b97a35') + heart(paints, 80, 7)
  return paints.svg(320, 320, body, '-160 -160 320 320')
}

/** The same lamps lit. The game shows a part of them, as far as the player has come to the next level. */
export function helmLight(): string {
  const paints = new Paints()
  const glow = `<path d="${ring(0, 0, 119, 89)}" fill="${paints.down('#ffc64a', '#ff9322')}"/>`
  const halo = `<g filter="${paints.blur(3)}">${lampsOn(105, '#fff2a8')}</g>`
  return paints.svg(320, 320, glow + halo + lampsOn(105, '#ffffff'), '-160 -160 320 320')
}

/** For the top bar: the level, with a groove around it for the experience. */
export function levelBadge(): Plate {
  const paints = new Paints()
  const body = [
    `<path d="${oval(0, 6, 43)}" fill="#4a2410" opacity=".4" filter="${paints.blur(3)}"/>`,
    `<path d="${oval(0, 4, 43)}" fill="#d9a45d"/>`,
    `<path d="${oval(0, 0, 43)}" fill="#ffffff"/>`,
    `<path d="${ring(0, 0, 39, 30)}" fill="${paints.down('#6b4528', '#8f6540')}"/>`,
    heart(paints, 29, 2.5),
  ]
  return plate(paints, 88, 88, at(44, 44, body.join('')), 10)
}

/** Fills the groove of the badge, as far as the player has come to the next level. */
export function levelRing(): string {
  const paints = new Paints()
  const gold = paints.down('#ffe98a', '#ffb52e')
  return paints.svg(88, 88, `<path d="${ring(0, 0, 39, 31)}" fill="${gold}"/>`, '-44 -44 88 88')
}

/** The loading spinner, 100 x 100. */
export function turningHelm(): string {
  const paints = new Paints()
  const spokes = times(4, index =>
    at(0, 0, stroke('M0 -100V100', '#d6953f', 15), { turn: 45 * index + 22.5 }),
  )
  const hub = paints.piece(oval(0, 0, 34), paints.ball('#ff9a74', '#f5673f', '#d94a2b'), { depth: 5 })
  return paints.svg(
    100,
    100,
    at(0, 0, spokes.join('') + rim(paints, 112, 34) + hub, { scale: 0.3 }),
    '-50 -50 100 100',
  )
}
