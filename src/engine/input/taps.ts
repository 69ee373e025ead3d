import type { Node } from '../Node'

/** Touches that begin sooner than this after each other, such as quick taps, are one series. */
const quickSeconds = 0.4
/** How long a series may go on after a change until it is meant for what can be seen since. */
const reactionSeconds = 2
/** Where something has just appeared, slower taps are a series, too, if they are no further apart than this. */
const slowSeconds = 0.9
const placeSize = 60
/** A finger that was down for longer counts, once it has bought something, as if it had been down for this time. */
const pressSeconds = 0.15

/** Where a finger came down, and the node that got the touch. */
interface Place {
  x: number
  y: number
  target: Node | null
}

interface Tap extends Place {
  seconds: number
}

/** Tells taps that are meant for what can be seen now from quick ones that go on after it has changed. */
class Taps {
  private seconds = 0
  /** The number of the latest series. */
  private series = 0
  /** When something last appeared or went, the series that was the latest then, and until when nobody has seen it. */
  private change = { seconds: 0, series: 0, seenAt: 0 }
  private last: Tap = { x: 0, y: 0, seconds: -Infinity, target: null }
  /** The latest touch that began or ended: what acts now does so because of it. */
  private acting = this.last
  /** Taps of the latest series that did something which the others must not repeat. */
  private unrepeatable: Tap[] = []

  /** Whether the latest tap is meant for what can be seen now. */
  get areDeliberate(): boolean {
    const { seconds, series } = this.change
    const { acting } = this
    if (this.unrepeatable.some(one => one.target === acting.target || areClose(one, acting))) return false
    return this.series > series || this.seconds - seconds >= reactionSeconds
  }

  /**
   * Called when something has appeared, or has gone and uncovered what lay below it. For the next `unseen` seconds
   * whoever taps on at the same place hasn't seen it yet.
   */
  noteChange(unseen = 0): void {
    const { seconds, series } = this
    this.change = { seconds, series, seenAt: seconds + unseen }
  }

  /**
   * Called when a tap does something that quick taps at the same place must not do again, such as to buy: the price may
   * rise, or the button turn into another one.
   */
  dontRepeat(): void {
    const { acting, last } = this
    if (acting.target) this.unrepeatable.push(acting)
    last.seconds = Math.max(last.seconds, acting.seconds - pressSeconds)
  }

  /** Called when a tap has given the other buttons a new meaning, such as by choosing another thing. */
  allowRepeats(): void {
    this.unrepeatable = []
  }

  step(dt: number): void {
    this.seconds += dt
  }

  /**
   * A finger comes down, `late` seconds after the latest frame began. On a slow phone, whose frames are long, taps would
   * otherwise seem quicker than they are.
   */
  start(place: Place, late: number): void {
    const tap = { ...place, seconds: this.seconds + late }
    const isUnseen = tap.seconds < this.change.seenAt && areClose(tap, this.last)
    if (tap.seconds - this.last.seconds >= (isUnseen ? slowSeconds : quickSeconds)) {
      this.series++
      this.unrepeatable = []
    }
    this.last = this.acting = tap
  }

  /** The finger that came down at this place leaves the screen. */
  end(place: Place, late: number): void {
    this.acting = { ...place, seconds: this.seconds + late }
  }

  clear(): void {
    this.last.seconds = -Infinity
    this.unrepeatable = []
  }
}

function areClose(one: Place, other: Place): boolean {
  return Math.hypot(one.x - other.x, one.y - other.y) <= placeSize
}

export const taps = new Taps()
