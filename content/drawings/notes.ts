import { Paints } from '../kit/paints'

const single = 'M46 10L52 8C54 26 70 28 66 46C64 36 56 32 52 32V72A16 13 -20 1 1 44 61Z'
const pair = 'M30 16L76 6V64A14 11.500 -20 1 1 68 53V26L38 32V74A14 11.500 -20 1 1 30 63Z'

/** A note of music with a white rim, 90 x 96. */
export function note(kind: 'single' | 'pair', [light, deep]: readonly [light: string, deep: string]): string {
  const paints = new Paints()
  const shape = kind === 'single' ? single : pair
  const body = paints.piece(shape, paints.slant(light, deep), { depth: 2.5, dark: '#5a2a50', shade: 0.4 })
  return paints.svg(
    90,
    96,
    `<path d="${shape}" fill="#4a2410" opacity=".3" transform="translate(0 4)" filter="${paints.blur(3)}"/>` +
      `<path d="${shape}" fill="#ffffff" stroke="#ffffff" stroke-width="7" stroke-linejoin="round"/>${body}`,
  )
}
