/** The lit and the shaded side of a thing. */
export type Colours = [light: string, dark: string]

const channels = (colour: string) => [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16))

export function mix(from: string, to: string, share: number): string {
  const other = channels(to)
  const mixed = channels(from).map((value, index) => Math.round(value + (other[index]! - value) * share))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}
export const lighter = (colour: string, share = 0.2): string => mix(colour, '#ffffff', share)
export const darker = (colour: string, share = 0.2): string => mix(colour, '#4a2410', share)

/** The colour of a neglected thing. */
export function faded(colour: string): string {
  if (!/^#[0-9a-f]{6}/i.test(colour)) return colour
  const [red, green, blue] = channels(colour) as [number, number, number]
  const grey = Math.round(red * 0.35 + green * 0.5 + blue * 0.15)
  const level = grey.toString(16).padStart(2, '0')
  return mix(mix(colour, `#${level}${level}${level}`, 0.36), '#a98660', 0.3) + colour.slice(7)
}
