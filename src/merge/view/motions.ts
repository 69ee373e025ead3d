import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'

// How the pictures of items move. Size, turn and place move separately, so that none stops the others half-way.

const size = 0
const turn = 1
const place = 2
/** A dragged thing leans no further than this, in degrees. */
const maxLean = 16

/** Shrinks and springs back, or swells for a depth above 1. */
export function nod(node: Node, depth = 0.8, seconds = 0.1): void {
  stopTweens(node, size)
  tween(node).to(seconds, { scale: depth }, ease.quadIn).to(seconds, { scale: 1 }, ease.backOut).start()
}

/** Takes another size and keeps it. */
export function swell(node: Node, scale: number): void {
  stopTweens(node, size)
  tween(node).to(0.12, { scale }, ease.backOut).start()
}

/** Squats and stretches, as something that throws a thing out. */
export function heave(node: Node): void {
  stopTweens(node, size)
  tween(node)
    .to(0.07, { scaleX: 1.18, scaleY: 0.76 }, ease.quadOut)
    .to(0.1, { scaleX: 0.88, scaleY: 1.2 }, ease.quadOut)
    .to(0.18, { scaleX: 1, scaleY: 1 }, ease.backOut)
    .start()
}

/** Gives a little under its own weight. */
export function settle(node: Node): void {
  stopTweens(node, size)
  tween(node)
    .to(0.06, { scaleX: 1.14, scaleY: 0.84 }, ease.quadOut)
    .to(0.18, { scaleX: 1, scaleY: 1 }, ease.backOut)
    .start()
}

/** Says no. */
export function shake(node: Node): void {
  stopTweens(node, turn)
  tween(node)
    .tag(turn)
    .to(0.05, { angle: 13 }, ease.sineOut)
    .to(0.09, { angle: -11 }, ease.sineInOut)
    .to(0.08, { angle: 7 }, ease.sineInOut)
    .to(0.07, { angle: 0 }, ease.sineInOut)
    .start()
}

/** Hangs behind a movement to the side, and swings back. */
export function lean(node: Node, distance: number): void {
  stopTweens(node, turn)
  node.angle = Math.min(Math.max(node.angle - 0.5 * distance, -maxLean), maxLean)
  tween(node).tag(turn).to(0.3, { angle: 0 }, ease.backOut).start()
}

/** Makes room for a moment. */
export function giveWay(node: Node, x: number, y: number): void {
  stopTweens(node, place)
  tween(node).tag(place).to(0.07, { x, y }, ease.quadOut).to(0.24, { x: 0, y: 0 }, ease.backOut).start()
}

/** Ends all of it. */
export function endMotions(node: Node): void {
  stopTweens(node)
  Object.assign(node, { scale: 1, angle: 0, x: 0, y: 0 })
}
