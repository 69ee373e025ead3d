import type { Point } from '../../engine/Node'
import { host } from '../../host/Host'
import type { Insert } from '../../world/UIMapPath'
import { directionTo, turnedToUs } from './direction'
import type { Figure } from './Figure'
import type { Footing } from './Footing'
import type { Walk } from './Walk'

const pauseSeconds = 5
/** People who are this close to the first point begin their way where they stand. */
const near = 150

/** Points of the map, and what is around somebody at each of them. */
export interface Way {
  points: Point[]
  inserts: Insert[]
}

interface Traveller {
  speed: number
  readonly figure: Figure
  readonly footing: Footing
  readonly walk: Walk
}

interface Plan {
  /** What is played at the first point, and at the last one. */
  startAct?: string
  endAct?: string
  /** Looks around now and then, where there is room for it. */
  isIdle?: boolean
  /** Also acts where people only pass by. */
  actsAnywhere?: boolean
  /** Called before the last act. */
  atEnd?: () => void
  done: () => void
}

/** A way over several points, with something to do at its beginning and its end. */
export class Journey {
  private index = 1

  constructor(
    private readonly who: Traveller,
    private readonly way: Way,
    private readonly plan: Plan,
  ) {}

  begin(): void {
    const { who, way } = this
    const [first, to] = way.points
    // When people walk up and down, others may keep them from reaching the first point exactly.
    const from = isNear(who.footing.position, first!) ? who.footing.position : first!
    who.footing.stand(from, way.inserts[0])
    if (!to) return
    who.figure.face(directionTo(from, to))
    who.footing.stand(from, way.inserts[1], who.figure.direction)
    this.act(this.plan.startAct, () => this.goOn())
  }

  /** Stops people where they are. */
  end(): void {
    this.who.walk.end()
  }

  private readonly goOn = () => {
    const { who, way, index } = this
    const [from, to] = [who.footing.position, way.points[index]!]
    who.figure.face(directionTo(from, to))
    who.footing.stand(from, way.inserts[index], who.figure.direction)
    who.figure.stride(from, to, who.speed)
    who.walk.to(to, who.speed, () => this.reach())
  }

  private reach(): void {
    const { who, way, plan } = this
    this.index++
    if (this.index >= way.points.length) {
      plan.atEnd?.()
      this.act(plan.endAct, plan.done)
    } else if (plan.isIdle && !this.isPassed && host.random() < 0.5 && who.walk.hasRoom) {
      who.figure.face(turnedToUs(who.figure.direction))
      who.figure.loop('_idle')
      who.walk.rest(pauseSeconds, this.goOn)
    } else this.goOn()
  }

  private act(suffix: string | undefined, done: () => void): void {
    const { isIdle, actsAnywhere } = this.plan
    const isQuiet = this.isPassed || (isIdle && !this.who.walk.hasRoom)
    if (!suffix || (isQuiet && !actsAnywhere)) done()
    else this.who.figure.playOnce(suffix, this.who.walk.rest(Infinity, done))
  }

  /** Whether an act at the point that was just reached would go unseen. */
  private get isPassed(): boolean {
    return !!this.way.inserts[this.index - 1]?.isPassed
  }
}

const isNear = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y) < near
