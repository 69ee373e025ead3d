/*
 * Fills for simple drawings: each function returns a reference, and `svg` adds the gradient that belongs to
 * it. Larger drawings use `Paints`.
 */

/** A fill that changes from the top of a shape to its bottom. */
export function down(...colours: string[]): string {
  return paint('down', colours)
}

/** A fill that makes a shape look round: lit from the top left, darker towards its edge. */
export function ball(...colours: string[]): string {
  return paint('ball', colours)
}

/** A fill that is opaque in the middle of a shape and transparent at its edge. */
export function glow(colour: string): string {
  return paint('glow', [colour, `${colour}00`])
}

function paint(kind: string, colours: string[]): string {
  return `url(#${kind}${colours.map(colour => colour.replace('#', '-')).join('')})`
}

/** The gradients to which `body` refers. */
export function definitionsFor(body: string): string {
  const names = new Set(body.match(/(?<=url\(#)(down|ball|glow)(-[0-9a-f]+)+/g))
  return [...names].map(gradient).join('')
}

function gradient(name: string): string {
  const [kind, ...colours] = name.split('-')
  const stops = colours.map((colour, index) => {
    return `<stop offset="${index / (colours.length - 1)}" stop-color="#${colour}"/>`
  })
  if (kind === 'ball' || kind === 'glow') {
    const circle = kind === 'ball' ? 'cx="0.35" cy="0.3" r="0.75"' : 'cx="0.5" cy="0.5" r="0.5"'
    return `<radialGradient id="${name}" ${circle}>${stops.join('')}</radialGradient>`
  }
  return `<linearGradient id="${name}" x1="0" y1="0" x2="0" y2="1">${stops.join('')}</linearGradient>`
}
