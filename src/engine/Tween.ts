import { type Easing, ease } from './ease'
import { forEachSafely } from './forEachSafely'

type Numbers<T> = { [K in keyof T as T[K] extends number ? K : never]?: number }

/** A piece of a movement. `step` returns the time left over once it has ended, and -1 while it goes on. */
interface Action {
  begin(): void
  stop?(): void
  step(dt: number): number
}

/** How many rounds of a repeated movement one frame can run; the time that is left after that is dropped. */
const maxRounds = 100

/**
 * Moves numbers of an object over time: `tween(node).to(0.2, { scale: 1 }, ease.backOut).call(done).start()`.
 * Steps run one after another. The tweens of a node stand still while it is hidden and end with it; a tween
 * that has been stopped runs none of its remaining steps.
 */
export class Tween<T extends object = object> implements Action {
  private actions: Action[] = []
  private current = 0
  private rounds = 1
  private round = 0
  private isStopped = false
  private begins = 0
  tagNumber = 0

  constructor(readonly target: T) {}

  /** Moves the given values to these ends. */
  to(seconds: number, ends: Numbers<T>, easing: Easing = ease.linear): this {
    return this.add(new Move(this.target, seconds, ends as Record<string, number>, false, easing))
  }

  /** Moves the given values by these amounts. */
  by(seconds: number, amounts: Numbers<T>, easing: Easing = ease.linear): this {
    return this.add(new Move(this.target, seconds, amounts as Record<string, number>, true, easing))
  }

  /** Calls `progress` every frame with the share of the way, ending with exactly 1. */
  run(seconds: number, progress: (share: number) => void, easing: Easing = ease.linear): this {
    return this.add(new Run(seconds, progress, easing))
  }

  set(values: Partial<T>): this {
    return this.call(() => Object.assign(this.target, values))
  }

  delay(seconds: number): this {
    return this.add(new Run(seconds, () => {}, ease.linear))
  }

  call(callback: () => void): this {
    return this.add({
      begin: () => {},
      step: dt => {
        callback()
        return dt
      },
    })
  }

  /** Runs other tweens side by side as one step, which ends with the longest. */
  together(...tweens: Tween<object>[]): this {
    return this.add(new Together(tweens))
  }

  /** Adds another tween as one step of this one. */
  include(tween: Tween<object>): this {
    return this.add(tween)
  }

  /** Runs all steps this many times; without a number, for ever. */
  repeat(times = Infinity): this {
    this.rounds = times
    return this
  }

  /** A number by which `stopTweens` and `isTweening` find this tween. */
  tag(value: number): this {
    this.tagNumber = value
    return this
  }

  /** False before its start and after its end. */
  get isRunning(): boolean {
    return running.has(this)
  }

  start(): this {
    this.begin()
    running.add(this)
    return this
  }

  stop(): void {
    this.isStopped = true
    running.delete(this)
    for (const action of this.actions) action.stop?.()
  }

  begin(): void {
    this.isStopped = false
    this.begins++
    this.round = 0
    this.current = 0
    this.actions[0]?.begin()
  }

  step(dt: number): number {
    if (this.isStopped) return -1
    const { begins } = this
    let before = dt
    for (let turns = 0; turns <= maxRounds; ) {
      const action = this.actions[this.current]
      if (action) {
        dt = action.step(dt)
        // A callback may have stopped the tween that it belongs to, or started it anew.
        if (dt < 0 || this.isStopped || this.begins !== begins) return -1
        this.current++
        if (this.current < this.actions.length) {
          this.actions[this.current]!.begin()
          continue
        }
      }
      this.round++
      turns++
      if (this.round >= this.rounds) return dt
      this.current = 0
      this.actions[0]?.begin()
      // An endless repeat that takes no time runs once per frame.
      if (this.rounds === Infinity && dt === before) return -1
      before = dt
    }
    return -1
  }

  private add(action: Action): this {
    this.actions.push(action)
    return this
  }
}

class Run implements Action {
  private elapsed = 0

  constructor(
    private readonly seconds: number,
    private readonly progress: (share: number) => void,
    private readonly easing: Easing,
  ) {}

  begin(): void {
    this.elapsed = 0
  }

  step(dt: number): number {
    this.elapsed += dt
    const left = this.elapsed - this.seconds
    this.progress(left >= 0 ? 1 : this.easing(this.elapsed / this.seconds))
    return left >= 0 ? left : -1
  }
}

class Move extends Run {
  private readonly target: Record<string, number>
  private readonly names: string[]
  private from: number[] = []
  private to: number[] = []

  constructor(
    target: object,
    seconds: number,
    private readonly values: Record<string, number>,
    private readonly relative: boolean,
    easing: Easing,
  ) {
    super(seconds, share => this.place(share), easing)
    this.target = target as Record<string, number>
    this.names = Object.keys(values)
  }

  override begin(): void {
    super.begin()
    this.from = this.names.map(name => this.target[name]!)
    this.to = this.names.map((name, i) => this.values[name]! + (this.relative ? this.from[i]! : 0))
  }

  private place(share: number): void {
    if (this.target.isValid === (false as unknown)) return
    for (let i = 0; i < this.names.length; i++) {
      const from = this.from[i]!
      this.target[this.names[i]!] = share === 1 ? this.to[i]! : from + (this.to[i]! - from) * share
    }
  }
}

class Together implements Action {
  private waiting: Action[] = []
  private left = 0

  constructor(private readonly actions: Action[]) {}

  begin(): void {
    this.waiting = [...this.actions]
    this.left = Infinity
    for (const action of this.waiting) action.begin()
  }

  stop(): void {
    for (const action of this.actions) action.stop?.()
  }

  step(dt: number): number {
    if (this.actions.length === 0) return dt
    this.waiting = this.waiting.filter(action => {
      const left = action.step(dt)
      if (left >= 0) this.left = left
      return left < 0
    })
    return this.waiting.length === 0 ? Math.min(this.left, dt) : -1
  }
}

const running = new Set<Tween<object>>()

export function tween<T extends object>(target: T): Tween<T> {
  return new Tween(target)
}

/** Stops the tweens of an object: all of them, or those with this tag. */
export function stopTweens(target: object, tag?: number): void {
  for (const one of running) if (matches(one, target, tag)) one.stop()
}

export function isTweening(target: object, tag?: number): boolean {
  for (const one of running) if (matches(one, target, tag)) return true
  return false
}

function matches(one: Tween<object>, target: object, tag?: number): boolean {
  return one.target === target && (tag === undefined || one.tagNumber === tag)
}

export function runningTweens(): Tween<object>[] {
  return [...running]
}

export function stepTweens(tweens: Tween<object>[], dt: number): void {
  forEachSafely(tweens, one => {
    // One that an earlier callback stopped is no longer in the set.
    if (!running.has(one) || !isAwake(one.target)) return
    let left = 0
    try {
      left = one.step(dt)
    } finally {
      // One that has failed would fail again in every frame.
      if (left >= 0) running.delete(one)
    }
  })
}

export function stopAllTweens(): void {
  for (const one of running) one.stop()
}

/** Hidden nodes and components pause their tweens. Other objects have neither field, so theirs always run. */
function isAwake(target: { isLive?: boolean; isRunning?: boolean }): boolean {
  return (target.isLive ?? true) && (target.isRunning ?? true)
}
