import type { Node, Point } from '../engine/Node'
import { GuideFinger } from './GuideHand'
import type { Area } from './shape'

/** The light's soft edge lies outside of what it shows. */
const rim = 8

export const wholeBoard = { x: 0, y: -85, width: 740, height: 940, round: 30 }

export const at = ({ x, y }: Point, right: number, up: number): Point => ({ x: x + right, y: y + up })
export const area = ({ x, y }: Point, width: number, height: number): Area => ({ x, y, width, height })
export const fingerAt = (point: Point, kind = GuideFinger.Click3, isMirrored = false) => ({
  kind,
  at: point,
  isMirrored,
})

/** A light in the shape of a node, whose corners have this radius. */
export function lightAround(overlay: Node, { worldRect }: Node, round: number): Area & { round: number } {
  const { x, y, width, height } = worldRect
  const middle = overlay.toLocal(x + width / 2, y + height / 2)
  return { ...middle, width: width + 2 * rim, height: height + 2 * rim, round: round + rim }
}
