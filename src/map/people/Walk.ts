import type { Point } from '../../engine/Node'
import { directionTo } from './direction'
import type { Figure } from './Figure'
import type { Footing } from './Footing'
import { Room } from './Room'

/** People who stand closer than this overlap. */
const elbowRoom = 70
/** People who are this deep in somebody's room can't walk around them any more. */
const deepIn = 0.6

interface Step {
  to: Point
  speed: number
  done: () => void
}

/** Everybody who is about on a map. */
const crowd = new Set<Walk>()

/** Walks from one point of the map to another, around whoever stands in between, and may stop on the way for a moment. */
export class Walk {
  private isHeroine = false
  private step: Step | null = null
  private stopSeconds = 0
  private pause: { seconds: number; done: () => void } | null = null

  constructor(
    private readonly figure: Figure,
    private readonly footing: Footing,
  ) {}

  /** From now on others walk around this one, until `leaveCrowd`. The heroine walks around nobody. */
  joinCrowd(isHeroine: boolean): void {
    this.isHeroine = isHeroine
    crowd.add(this)
  }

  leaveCrowd(): void {
    crowd.delete(this)
  }

  /** The point to which somebody is walking. */
  get goal(): Point | null {
    return this.step?.to ?? null
  }

  get isMoving(): boolean {
    return !!this.step && this.stopSeconds <= 0
  }

  /** Whether nobody else stands here. People who are only passing don't count. */
  get hasRoom(): boolean {
    const { position } = this.footing
    return this.others.every(one => one.isMoving || distance(one.footing.position, position) >= elbowRoom)
  }

  /** Walks to a point. The speed is in units of the map a second. */
  to(to: Point, speed: number, done: () => void): void {
    this.step = { to, speed, done }
  }

  /** Turns to somebody or something beside the way for a while, and makes a gesture. */
  stop(seconds: number, { x }: Point, gesture: string): void {
    const { step } = this
    this.stopSeconds = seconds
    this.figure.face(directionTo({ x: this.footing.position.x, y: 1 }, { x, y: 0 }))
    this.figure.playOnce(gesture, () => {
      if (this.step === step) this.figure.loop('_idle')
    })
  }

  /** Rests for a while, or until the heroine comes to the same place. The returned function ends it, too. */
  rest(seconds: number, done: () => void): () => void {
    const pause = { seconds, done }
    this.pause = pause
    return () => {
      pause.seconds = 0
    }
  }

  end(): void {
    this.step = null
    this.pause = null
    this.stopSeconds = 0
  }

  update(dt: number): void {
    const { step, pause } = this
    if (this.stopSeconds > 0) {
      this.stopSeconds -= dt
      if (this.stopSeconds > 0) return
      if (step) this.setOut(step)
    }
    if (pause) {
      pause.seconds -= dt
      if (pause.seconds > 0 && !this.isInHer) return
      this.pause = null
      pause.done()
    } else if (step) this.goOn(step, step.speed * dt)
  }

  private setOut({ to, speed }: Step): void {
    const { position } = this.footing
    this.figure.face(directionTo(position, to))
    this.figure.stride(position, to, speed)
  }

  private goOn({ to, done }: Step, length: number): void {
    const from = this.footing.position
    const room = this.inTheWay(from, to)
    const next = room?.wayPast(from, to) ?? to
    const [x, y] = [next.x - from.x, next.y - from.y]
    const share = length / (Math.hypot(x, y) || length)
    const position = share < 1 ? { x: from.x + x * share, y: from.y + y * share } : next
    this.footing.position = position
    if (position !== to && !room?.endsWay(position, to)) return
    this.step = null
    done()
  }

  private get others(): Walk[] {
    const { insertNode } = this.footing
    return [...crowd].filter(
      one => one !== this && one.footing.insertNode === insertNode && one.footing.isShown,
    )
  }

  /** Two who are both walking each give way by half. */
  private get room(): Room {
    return new Room(this.footing.position, this.isHeroine || !this.isMoving ? 1 : 0.5)
  }

  /** The heroine has come to where this one stands. */
  private get isInHer(): boolean {
    return !this.isHeroine && this.others.some(one => one.isHeroine && one.room.has(this.footing.position))
  }

  /** The room to walk around: the heroine's, or else the nearest. People who overlap go straight on. */
  private inTheWay(from: Point, to: Point): Room | null {
    if (this.isHeroine) return null
    const inWay = this.others.flatMap(one => {
      const { isHeroine, room, footing } = one
      if (!room.wayPast(from, to) || (!isHeroine && room.has(from, deepIn))) return []
      return { room, far: isHeroine ? 0 : distance(footing.position, from) }
    })
    return inWay.sort((a, b) => a.far - b.far)[0]?.room ?? null
  }
}

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y)
