import { forEachSafely } from './forEachSafely'

export type TimerCallback = (dt: number) => void

interface TimerOwner {
  isRunning: boolean
  isValid: boolean
}

interface Timer {
  owner: TimerOwner
  callback: TimerCallback
  interval: number
  elapsed: number
  left: number
  ended: boolean
}

/** The frame-bound timers of all components. */
class Timers {
  private list: Timer[] = []

  /** Starts a timer. The same callback of the same owner starts anew instead of running twice. */
  add(owner: TimerOwner, callback: TimerCallback, interval: number, times: number): void {
    this.remove(owner, callback)
    this.list.push({ owner, callback, interval, elapsed: 0, left: times, ended: false })
  }

  /** Ends one timer of the owner, or all of them. */
  remove(owner: TimerOwner, callback?: TimerCallback): void {
    for (const timer of this.list) {
      if (timer.owner === owner && (!callback || timer.callback === callback)) timer.ended = true
    }
  }

  step(dt: number): void {
    // Timers started by a callback of this frame begin to count with the next one.
    this.list = this.list.filter(timer => !timer.ended && timer.owner.isValid)
    forEachSafely([...this.list], timer => advance(timer, dt))
  }

  clear(): void {
    for (const timer of this.list) timer.ended = true
    this.list = []
  }
}

function advance(timer: Timer, dt: number): void {
  if (timer.ended || !timer.owner.isRunning) return
  timer.elapsed += dt
  if (timer.elapsed < timer.interval) return
  const { elapsed } = timer
  timer.elapsed = timer.interval > 0 ? elapsed % timer.interval : 0
  timer.left -= 1
  if (timer.left <= 0) timer.ended = true
  timer.callback(elapsed)
}

export const timers = new Timers()
