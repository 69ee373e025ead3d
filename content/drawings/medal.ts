import { Paints } from '../kit/paints'
import { times } from '../kit/repeat'

/** The medal below a reward, 190 x 190, in the colours of its quality. */
export function medal([light, dark]: readonly [light: string, dark: string]): string {
  const paints = new Paints()
  const around = (radius: number) =>
    times(16, index => {
      const angle = (index / 16) * 2 * Math.PI
      const [x, y] = [95 + 68 * Math.sin(angle), 91 - 68 * Math.cos(angle)]
      return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${radius}"/>`
    }).join('')
  const lobes = (radius: number) => `${around(radius)}<circle cx="95" cy="91" r="${52 + radius}"/>`
  const face = paints.down('#ffffff', light, light)
  return paints.svg(
    190,
    190,
    `<g fill="${dark}" opacity=".7" transform="translate(0 6)" filter="${paints.blur(4)}">${lobes(18)}</g>` +
      `<g fill="${dark}" transform="translate(0 4)">${lobes(18)}</g>` +
      `<g fill="#ffffff">${lobes(18)}</g><g fill="${paints.down(light, dark)}">${lobes(12.5)}</g>` +
      `<circle cx="95" cy="91" r="61" fill="${face}"/>`,
  )
}
