import { Paints } from '../kit/paints'
import { times } from '../kit/repeat'
import { stroke } from '../kit/shapes'
import { ring } from './furniture-tools'
import { type Plate, plate } from './ui'

/** A round window that shows a building before or after its task. The opening is 82 % of the width. */
export function porthole(size: number, worn: boolean): Plate {
  const paints = new Paints()
  const middle = size / 2
  const [outer, inner] = [middle - 2, middle * 0.82]
  const tones = worn ? ['#d8c3a0', '#b0946c', '#8f744e'] : ['#ffe79a', '#f7bf45', '#d98f26']
  const rivets = times(worn ? 8 : 12, index => {
    const angle = (index / (worn ? 8 : 12)) * 2 * Math.PI + 0.2
    const away = (outer + inner) / 2
    const [x, y] = [middle + away * Math.cos(angle), middle + away * Math.sin(angle)]
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${size * 0.011 + 1}" fill="#fff6dc" opacity=".85"/>`
  }).join('')
  const frame = ring(middle, middle, outer, inner)
  const body = [
    `<path d="${frame}" fill="#4a2410" opacity=".4" transform="translate(0 7)" filter="${paints.blur(5)}"/>`,
    `<circle cx="${middle}" cy="${middle}" r="${outer}" fill="none" stroke="#ffffff" stroke-width="7"/>`,
    paints.piece(frame, paints.slant(...tones), { depth: 4, dark: '#6b3a12', shade: 0.5, shine: 0.7 }),
    rivets,
    `<circle cx="${middle}" cy="${middle}" r="${inner - 1}" fill="none" stroke="#ffffff" stroke-width="4" opacity=".9"/>`,
  ]
  return plate(paints, size, size, body, 16)
}

/** The sparkle between the pictures of before and after, 90 x 110. */
export function twinkle(): string {
  const paints = new Paints()
  const star = 'M45 6Q50 48 84 55Q50 62 45 104Q40 62 6 55Q40 48 45 6Z'
  return paints.svg(
    90,
    110,
    `<g filter="${paints.blur(4)}">${stroke(star, '#ffb52e', 9)}</g>` +
      `<path d="${star}" fill="${paints.down('#ffffff', '#fff3b0', '#ffd24a')}" stroke="#ffffff" stroke-width="3"/>`,
  )
}
