import { Paints } from '../kit/paints'
import { times } from '../kit/repeat'
import { at, stroke } from '../kit/shapes'
import { busts } from './busts/all'
import { figure } from './people'

/** What letters are made of. Text and presents come on top of them. */

const paperColours = ['#ffffff', '#fff6e4'] as const

/** A sheet with the striped border of airmail. It sticks in an envelope, so its lower edge is straight. */
export function letterPaper(width = 612, height = 850): string {
  const paints = new Paints()
  const sheet = `M24 8H${width - 24}Q${width - 6} 8 ${width - 6} 26V${height}H6V26Q6 8 24 8Z`
  const count = Math.ceil((width + height) / 30)
  const stripes = times(count, index => {
    const from = index * 60 - height
    return `<path d="M${from} ${height}l${height} ${-height}h24l${-height} ${height}Z" fill="${index % 2 ? '#5fb4ee' : '#f0695a'}"/>`
  }).join('')
  const inside = `M36 28H${width - 36}V${height}H26V38Q26 28 36 28ZM${width - 36} 28Q${width - 26} 28 ${width - 26} 38V${height}H${width - 40}Z`
  return paints.svg(
    width,
    height,
    `<path d="${sheet}" fill="#4a2410" opacity=".3" filter="${paints.blur(4)}"/>` +
      `<g clip-path="${paints.clip(sheet)}"><path d="${sheet}" fill="#ffffff"/>${stripes}</g>` +
      `<path d="${inside}" fill="${paints.down(...paperColours)}"/>`,
  )
}

/** The front of an open envelope, over the lower end of a letter: 690 x 400. */
export function envelope(width = 690, height = 400): string {
  const paints = new Paints()
  const middle = width / 2
  const [left, right, foot] = [7, width - 7, height - 17]
  const front = `M${left} 26Q${left} 4 ${left + 22} 12L${middle - 40} 152Q${middle} 172 ${middle + 40} 152L${right - 22} 12Q${right} 4 ${right} 26V${foot - 34}Q${right} ${foot} ${right - 34} ${foot}H${left + 34}Q${left} ${foot} ${left} ${foot - 34}Z`
  const fold = `M${left + 10} ${foot}L${middle - 50} ${height * 0.56}Q${middle} ${height * 0.48} ${middle + 50} ${height * 0.56}L${right - 10} ${foot}Z`
  return paints.svg(
    width,
    height,
    `<path d="${front}" fill="#4a2410" opacity=".35" transform="translate(0 12)" filter="${paints.blur(5)}"/>` +
      `<path d="${front}" fill="#c98a45" transform="translate(0 10)"/>` +
      `<path d="${front}" fill="${paints.down('#ffe1a6', '#fbc06a')}" stroke="#ffffff" stroke-width="7" stroke-linejoin="round"/>` +
      `<g clip-path="${paints.clip(front)}">` +
      `<path d="${fold}" fill="#a85f1e" opacity=".3" transform="translate(0 -5)" filter="${paints.blur(6)}"/>` +
      `<path d="${fold}" fill="${paints.down('#ffd68e', '#f9b055')}"/></g>` +
      `<path d="${front}" fill="none" stroke="#ffffff" stroke-width="7" stroke-linejoin="round"/>`,
  )
}

/** A stamp with the old sailor on it, 130 x 160. */
export function stamp(): string {
  const paints = new Paints()
  const [width, height, tooth] = [130, 160, 10]
  const along = (count: number, x: number, y: number, dx: number, dy: number) =>
    times(count, n => `<circle cx="${x + dx * n}" cy="${y + dy * n}" r="3.4"/>`).join('')
  const across = (width - 20) / tooth
  const down = (height - 20) / tooth
  // The perforation along all four edges
  const holes =
    along(across + 1, 10, 8, tooth, 0) +
    along(across + 1, 10, height - 8, tooth, 0) +
    along(down + 1, 8, 10, 0, tooth) +
    along(down + 1, width - 8, 10, 0, tooth)
  const view = 'M22 22H108V138H22Z'
  const sailor = at(12, 30, figure(paints, busts.sailor, 'laugh'), { scale: 0.222 })
  return paints.svg(
    width,
    height,
    `<path d="M8 10H122V152H8Z" fill="#4a2410" opacity=".35" filter="${paints.blur(4)}"/>` +
      `<mask id="perforation"><path d="M0 0H130V160H0Z" fill="#ffffff"/><g fill="#000000">${holes}</g></mask>` +
      '<g mask="url(#perforation)"><path d="M8 8H122V152H8Z" fill="#ffffff"/></g>' +
      `<path d="${view}" fill="${paints.down('#6fc6f2', '#bfeaf6')}"/>` +
      `<g clip-path="${paints.clip(view)}">${sailor}</g>`,
  )
}

/** The harbour's postmark, 110 x 110. */
export function postmark(): string {
  const paints = new Paints()
  const colour = '#8792c9'
  const circle = (radius: number, width: number) =>
    `<circle cx="55" cy="55" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`
  const anchor =
    stroke('M55 38V78M44 48H66M35 62Q37 78 55 78T75 62', colour, 4.5) +
    `<circle cx="55" cy="33" r="5" fill="none" stroke="${colour}" stroke-width="4"/>`
  return paints.svg(110, 110, `<g opacity=".75">${circle(50, 3)}${circle(42, 2)}${anchor}</g>`)
}
