import type { Point } from '../engine/Node'
import { GuideFinger } from './GuideHand'
import type { Area } from './shape'

export const wholeBoard: Area = { x: 0, y: -85, width: 740, height: 940 }

export const at = ({ x, y }: Point, right: number, up: number): Point => ({ x: x + right, y: y + up })
export const area = ({ x, y }: Point, width: number, height: number): Area => ({ x, y, width, height })
export const tap = (point: Point, kind = GuideFinger.Click3, isMirrored = false) => ({
  kind,
  at: point,
  isMirrored,
})
