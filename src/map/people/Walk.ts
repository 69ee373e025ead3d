import type { Point } from '../../engine/Node'
import { directionTo } from './direction'
import type { Figure } from './Figure'
import type { Footing } from './Footing'

interface Step {
  from: Point
  to: Point
  speed: number
  seconds: number
  elapsed: number
  done: () => void
}

/** Walks straight from one point of the map to another, and may stop on the way for a moment. */
export class Walk {
  private step: Step | null = null
  private stopSeconds = 0

  constructor(
    private readonly figure: Figure,
    private readonly footing: Footing,
  ) {}

  /** Where somebody is on the way to. */
  get goal(): Point | null {
    return this.step?.to ?? null
  }

  get isMoving(): boolean {
    return !!this.step && this.stopSeconds <= 0
  }

  /** The speed is in units of the map a second. */
  to(to: Point, speed: number, done: () => void): void {
    const from = this.footing.place
    const distance = Math.hypot(to.x - from.x, to.y - from.y)
    const seconds = Math.floor((1000 * distance) / speed) / 1000
    this.step = { from, to, speed, seconds, elapsed: 0, done }
  }

  /** Turns to somebody or something beside the way for so long, and makes a gesture. */
  stop(seconds: number, { x }: Point, gesture: string): void {
    const { step } = this
    this.stopSeconds = seconds
    this.figure.face(directionTo({ x: this.footing.place.x, y: 1 }, { x, y: 0 }))
    this.figure.playOnce(gesture, () => {
      if (this.step === step) this.figure.loop('_idle')
    })
  }

  end(): void {
    this.step = null
    this.stopSeconds = 0
  }

  update(dt: number): void {
    const { step } = this
    if (this.stopSeconds > 0) {
      this.stopSeconds -= dt
      if (this.stopSeconds > 0) return
      if (step) {
        this.figure.face(directionTo(step.from, step.to))
        this.figure.stride(step.from, step.to, step.speed)
      }
    }
    if (!step) return
    step.elapsed += dt
    const share = step.seconds > 0 ? Math.min(step.elapsed / step.seconds, 1) : 1
    const { from, to } = step
    this.footing.place = { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
    if (share < 1) return
    this.step = null
    step.done()
  }
}
