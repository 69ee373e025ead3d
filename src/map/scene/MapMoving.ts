import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, type Tween, tween } from '../../engine/Tween'
import { host } from '../../host/Host'
import type { Moving } from '../../world/mapData'
import { MapMotion } from './MapMotion'

const tag = 7

/** The track of the toy train, from its middle to its sides. */
const track = { wide: 178, high: 58, seconds: 14 }

const orbit = { wide: 139, high: 35 }

/** How each of them moves, over and over. */
const movements: Record<Moving, (part: Tween<Node>, rest: Node) => Tween<Node>> = {
  breathes: part => part.to(1.4, { scaleY: 1.025 }, ease.sineInOut).to(1.4, { scaleY: 1 }, ease.sineInOut),
  turns: part => part.by(40, { angle: -360 }),
  rolls: part => part.by(12, { angle: 360 }),
  blinks: part => part.to(1.2, { opacity: 60 }, ease.sineInOut).to(1.2, { opacity: 255 }, ease.sineInOut),
  flows: part =>
    part
      .to(0.5, { scaleY: 0.9, opacity: 190 }, ease.sineInOut)
      .to(0.6, { scaleY: 1.04, opacity: 255 }, ease.sineInOut),
  sways: part => part.to(1.8, { angle: 4 }, ease.sineInOut).to(1.8, { angle: -4 }, ease.sineInOut),
  circles: (part, node) => {
    const { x, y } = node
    return part.run(track.seconds, share => {
      const angle = 2 * Math.PI * share
      node.setPosition(x - track.wide * Math.sin(angle), y - track.high * Math.cos(angle))
      node.scaleX = Math.cos(angle) < 0 ? 1 : -1
    })
  },
  // Each planet has a pace of its own.
  orbits: (part, node) => {
    const { x, y } = node
    const begun = host.random()
    return part.run(9 + 7 * host.random(), share => {
      const angle = 2 * Math.PI * (share + begun)
      node.setPosition(x + orbit.wide * Math.cos(angle), y + orbit.high * Math.sin(angle))
    })
  },
  rides: part => part.by(0.7, { y: 7 }, ease.sineInOut).by(0.7, { y: -7 }, ease.sineInOut),
}

/** A part of a thing on the map that never stands still before the player's eyes. */
export class MapMoving extends MapMotion {
  how: Moving = 'breathes'
  private rest: Pick<Node, 'x' | 'y' | 'scaleX' | 'scaleY' | 'angle' | 'opacity'> | null = null

  /** Whether it leaves its place. */
  get isDriving(): boolean {
    return this.how === 'circles' || this.how === 'orbits'
  }

  override onEnable(): void {
    const { node } = this
    const { x, y, scaleX, scaleY, angle, opacity } = node
    this.rest ??= { x, y, scaleX, scaleY, angle, opacity }
    const begin = () => movements[this.how](tween(node).tag(tag), node).repeat().start()
    // Neighbours don't move in step.
    tween(node)
      .tag(tag)
      .delay(2 * host.random())
      .call(begin)
      .start()
  }

  /** The next time it begins where it did. */
  override onDisable(): void {
    stopTweens(this.node, tag)
    Object.assign(this.node, this.rest)
  }
}
