import type { Node } from '../../engine/Node'

/** From one pair of chips to the next. */
export const chipPitch = 94
/** How far the chips of a pair stand from the middle of the row. */
const chipY = 38.5

/**
 * Stacks the buttons of events in pairs, one above the other, so that the orders get the room. Each takes half of a
 * pair's width; its chip, which is its first child, lies over the whole of it.
 */
export function stackInPairs(entries: readonly Node[]): void {
  for (const [n, entry] of entries.entries()) {
    const isUpper = n % 2 === 0
    const isAlone = isUpper && n === entries.length - 1
    entry.width = isAlone ? chipPitch : chipPitch / 2
    const x = isAlone ? 0 : chipPitch / 4
    if (isUpper) entry.children[0]!.setPosition(x, chipY)
    else entry.children[0]!.setPosition(-x, -chipY)
  }
}
