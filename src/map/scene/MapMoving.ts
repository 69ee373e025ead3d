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

/** The floors of the carousel and of the teacups: from the middle to where horses and cups stand, and how high that is. */
const [carousel, teaFloor] = [
  { wide: 102, high: 12, ground: 24, seconds: 13 },
  { wide: 87, high: 22, ground: 3, seconds: 10 },
]

/** The small train comes and goes, with some time to get on and off. */
const journey = { far: 80, seconds: 11 }
const puffSeconds = journey.seconds / 10

/** Parts of one thing that keep their distance from each other. */
const companions: ReadonlySet<Moving> = new Set(['rides', 'dances', 'shuttles', 'steams'])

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
  pours: (part, node) => {
    const { y } = node
    return part.run(0.9, share => {
      node.y = y - 22 * share
      node.opacity = 255 * Math.sin(Math.PI * share)
    })
  },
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
  rides: (part, node) =>
    goRound(part, node, carousel, way => {
      const ahead = Math.cos(way)
      node.y += 5 * Math.sin(4 * way)
      // Seen side-on only at the front and the back, where they pass behind what stands in the middle.
      node.scaleX = Math.sign(ahead) * (0.45 + 0.55 * Math.abs(ahead))
      node.zIndex = Math.round(10 * ahead)
    }),
  dances: (part, node) =>
    goRound(part, node, teaFloor, way => {
      node.angle = 7 * Math.sin(5 * way)
      node.zIndex = Math.round(10 * Math.cos(way)) + 10
    }),
  shuttles: (part, node) => {
    const { x } = node
    return part.run(journey.seconds, share => (node.x = x + journeyAt(share)))
  },
  steams: (part, node) => {
    const { x, y } = node
    return part.run(journey.seconds, share => {
      const puff = ((share * journey.seconds) / puffSeconds) % 1
      node.setPosition(x + journeyAt(share), y + 16 * puff)
      node.scale = 0.5 + 0.7 * puff
      node.opacity = 255 * (1 - puff)
    })
  },
}

interface Floor {
  wide: number
  high: number
  ground: number
  seconds: number
}

/** Goes round a floor from where it stands; `turn` gets the angle, from the front. */
function goRound(
  part: Tween<Node>,
  node: Node,
  { wide, high, ground, seconds }: Floor,
  turn: (way: number) => void,
): Tween<Node> {
  const begun = Math.atan2(node.x / wide, (ground - node.y) / high)
  return part.run(seconds, share => {
    const way = begun + 2 * Math.PI * share
    node.setPosition(wide * Math.sin(way), ground - high * Math.cos(way))
    turn(way)
  })
}

/** How far the train is from its station. */
function journeyAt(share: number): number {
  const there = Math.min(1, Math.max(0, 1.6 - Math.abs(share - 0.5) * 4))
  return journey.far * ease.sineInOut(there)
}

/** A part of a thing on the map that never stands still before the player's eyes. */
export class MapMoving extends MapMotion {
  static override copied = ['how']

  how: Moving = 'breathes'
  private rest: Pick<Node, 'x' | 'y' | 'scaleX' | 'scaleY' | 'angle' | 'opacity' | 'zIndex'> | null = null

  /** Whether it leaves its place. */
  get isDriving(): boolean {
    return this.how === 'circles' || this.how === 'orbits' || companions.has(this.how)
  }

  override onEnable(): void {
    const { node } = this
    const { x, y, scaleX, scaleY, angle, opacity, zIndex } = node
    this.rest ??= { x, y, scaleX, scaleY, angle, opacity, zIndex }
    const begin = () => movements[this.how](tween(node).tag(tag), node).repeat().start()
    // Neighbours don't move in step.
    tween(node)
      .tag(tag)
      .delay(companions.has(this.how) ? 0 : 2 * host.random())
      .call(begin)
      .start()
  }

  /** Puts the part back, so that it begins in the same place the next time. */
  override onDisable(): void {
    stopTweens(this.node, tag)
    Object.assign(this.node, this.rest)
  }
}
